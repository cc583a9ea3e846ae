#pragma once

#include "localserver/Actions.h"

#include <cstdint>
#include <string>

namespace localserver {

/// What the row of a main or branch task asks: one count or level.
struct Goal {
    explicit Goal(const Data& row);

    std::int64_t type;
    std::string key;  ///< a stage, building, soldier, hero or deed; empty for a row without `params`
    std::int64_t need = 1;

    /// Whether it asks for deeds, which count from the task's acceptance on.
    bool countsDeeds() const;
    /// Where the player stands; for deeds, all that he has ever done.
    std::int64_t standing(Caller& caller) const;
};

/// Whether the player meets the condition in the row of a growth task.
bool meetsGrowthTask(Caller& caller, const Data& row);

}  // namespace localserver
