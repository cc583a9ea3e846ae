#pragma once

#include "localserver/Actions.h"

#include <vector>

namespace localserver {

/// What a producer makes for this player: the table's figures of its level, and all that adds to them.
class Production {
public:
    /// `level` is the `effect` of the level's row.
    Production(Caller& caller, const Data& level);

    double speed() const;  ///< a second, as it is now
    double limit() const;  ///< what it can hold now
    /// Since then, as far as it can be held.
    double madeSince(double start) const;
    /// What is added now, as the client reads it in the building's `effect`.
    Data additions(double lastHarvest) const;

private:
    struct Boosted {
        double speed, start, end;
    };
    double boostedSince(double start) const;

    double now_, speed_, limit_;
    double research_ = 0, guild_ = 0, boosted_ = 0;  ///< a second; what the lord wears counts as research
    double room_ = 0;
    std::vector<Boosted> boosts_;  ///< those that are over, too
};

/// Writes the additions into the records of all producers, for a client who gets the city.
void noteProduction(Caller& caller);

}  // namespace localserver
