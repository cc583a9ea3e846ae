#pragma once

#include "base/Data.h"

/// What any answer of the server may tell of the player's buffs, whose ids are like "10_spd_train".
struct UpdateBuffs {
    Data lasting;  ///< the new totals of some, as shares
    Data passing;  ///< all that hold for some time, as lists of {"add", "endTime"}
};
