#include "game/lord/LordTables.h"

template <>
Fields<LordLevelRow> fieldsOf() {
    return {{"exp_need", &LordLevelRow::exp_need, required}};
}
const ConfigTable<LordLevelRow> lordLevels{"lord_exp"};

template <>
Fields<LordStaminaRow> fieldsOf() {
    return {{"power_restore", &LordStaminaRow::power_restore, required},
            {"power_max", &LordStaminaRow::power_max, required},
            {"power_item", &LordStaminaRow::power_item, required}};
}
const ConfigTable<LordStaminaRow> lordStamina{"lord_power"};
