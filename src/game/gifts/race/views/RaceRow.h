#pragma once

#include <functional>
#include <memory>

class Layout;

/// A goal of the race, whose record the manager must have.
struct RaceGoalId {
    int type = 0;    ///< a key of `payment_server_new`
    int number = 0;  ///< its place there, from 1
};

/// Shows a goal, its reward and how many of it are left. Its button claims the reward, or closes the reward
/// centre and leads to where the goal is met.
std::unique_ptr<Layout> createRaceRow(const RaceGoalId& id, std::function<void()> closeCentre);
