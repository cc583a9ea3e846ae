/*
 * Binds the table `gem_unlock` to rows whose `unlock_lv` is required.
 */
#include "game/items/gems/GemSlots.h"

template <>
Fields<GemSlotRow> fieldsOf() {
    return {{"unlock_lv", &GemSlotRow::unlock_lv, required}};
}
const ConfigTable<GemSlotRow> gemSlots{"gem_unlock"};
