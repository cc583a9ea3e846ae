#pragma once

#include "localserver/buffs/Boosts.h"

#include <string>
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
    Data additions() const;

private:
    double now_, speed_, limit_;
    double research_ = 0, guild_ = 0;  ///< a second; what he wears and his VIP count as research
    double room_ = 0;                  ///< that research adds
    std::vector<Boost> boosts_;
};

/// Writes the additions into the records of all producers, for a client who gets the city.
void noteProduction(Caller& caller);

}  // namespace localserver
