/*
 * Reads the table of prisoner levels and finds the row for a level.
 */
#include "game/cityfunctions/prison/PrisonTable.h"

template <>
Fields<PrisonRow::Effect> fieldsOf() {
    return {{"atk_a", &PrisonRow::Effect::atk_a}};
}

template <>
Fields<PrisonRow> fieldsOf() {
    return {
        {"imprison_low_lv", &PrisonRow::imprison_low_lv, required},
        {"imprison_limit_lv", &PrisonRow::imprison_limit_lv, required},
        {"effect", &PrisonRow::effect},
    };
}

const ConfigTable<PrisonRow> prisonEffects{"brannock_imprison_effect"};

const PrisonRow* matchEffect(int prisonerLv) {
    // Both ends count, and the first match wins. With rows 1 to 10 and 11 to 20, level 10 takes
    // the first.
    for (const auto& [number, row] : prisonEffects)
        if (row.imprison_low_lv <= prisonerLv && prisonerLv <= row.imprison_limit_lv) return &row;
    return nullptr;
}
