/*
 * Binds two tables to types: the rewards by kind of box, and the single rules, which are looked up
 * by name and gathered into one struct.
 */
#include "game/campaign/MisteryBoxTables.h"

template <>
Fields<MisteryBoxRewardRow> fieldsOf() {
    using Row = MisteryBoxRewardRow;
    return {{"odds", &Row::odds}, {"r1", &Row::r1}, {"r2", &Row::r2}, {"reward", &Row::reward}};
}

const ConfigTable<MisteryBoxRewardRow> mysterybox_reward{"mysterybox_reward"};

static const ConfigTable<double> rules{"mysterybox_rule"};

MisteryBoxRule mysterybox_rule() {
    // The rules table holds doubles, and the cast cuts any fraction off. `help_addition` bypasses
    // this because it is a share, which would otherwise be cut to a whole number.
    const auto whole = [](std::string_view name) { return static_cast<int>(rules[name]); };
    return {.auto_open_time = whole("auto_open_time"),
            .help_people_limit = whole("help_people_limit"),
            .help_addition = rules["help_addition"],
            .free_help_time = whole("free_help_time"),
            .buy_help_a = whole("buy_help_a"),
            .buy_help_b = whole("buy_help_b"),
            .help_time_limit = whole("help_time_limit")};
}
