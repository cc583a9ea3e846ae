#pragma once

#include "core/tables/ConfigTable.h"

struct GemSlotRow {
    int unlock_lv = 0;  ///< compare `getEquipQuailtyLv`
};
/// The slots for gems on a piece of equipment, 1 to 4.
extern const ConfigTable<GemSlotRow> gemSlots;
