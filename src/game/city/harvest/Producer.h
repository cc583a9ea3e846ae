#pragma once

#include "base/Data.h"

#include <string>

class Building;

/// What a building makes between two harvests, as the player sees it grow. The server knows what it really
/// pays.
class Producer {
public:
    explicit Producer(Building& building) : building_(building) {}

    /// Counts from the last harvest on.
    void begin();
    /// Counts what was made since the last call: nothing while somebody works on the building.
    void goOn();

    std::string getResource() const;  ///< its code; empty for a level without one
    double getProducedNum() const { return produced_; }
    /// What research, guild and buff add to the level's production, in a second.
    double extra_speed() const;
    bool isFull() const { return produced_ >= limit(); }
    /// There is something, and the last harvest is long enough ago.
    bool isReady() const;

    /// Adds it to the player's resources at once, and tells the server soon. Gives the amount.
    double harvest();

private:
    Data effect() const;
    Data buff() const;
    double lastingExtra() const;  ///< of research and guild
    double madeSince(double time) const;
    double limit() const;

    Building& building_;
    double produced_ = 0;
    double lastTime_ = 0;     ///< on the server's clock
    double lastHarvest_ = 0;  ///< of which the server may not know yet
    Data told_;               ///< the building's effects, as they were counted
};
