#pragma once

#include "core/tables/ConfigTable.h"

/// What a prisoner of some level is worth to the soldiers of whoever holds him.
struct PrisonRow {
    int imprison_low_lv = 0, imprison_limit_lv = 0;  ///< both belong to it
    struct Effect {
        double atk_a = 0;  ///< a share
    } effect;
};
extern const ConfigTable<PrisonRow> prisonEffects;

/// Nothing for a level that lies in no row.
const PrisonRow* matchEffect(int prisonerLv);
