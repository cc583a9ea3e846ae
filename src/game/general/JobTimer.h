#pragma once

#include <functional>
#include <string>

class Scope;

/// A work of the server's that the client counts down under a timer's name.
struct JobTimer {
    std::string name;
    double endTime = 0;  ///< on the server's clock
    double total = 0;    ///< seconds that a full bar stands for; never fewer than are left
};

/// Starts or replaces the count-down; for a job that is over it only stops the old one. The timer is no
/// longer running when `ended` is called.
void startJobTimer(const JobTimer& job, const Scope& owner, std::function<void()> ended = {});

/// Moves the end of a running count-down. One that is over by this ends with its next tick.
void hurryJobTimer(const std::string& name, double endTime);
