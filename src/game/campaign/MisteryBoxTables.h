#pragma once

#include "core/tables/ConfigTable.h"
#include "core/tables/Cost.h"

/// One kind of surprise box, under its `box_id`.
struct MisteryBoxRewardRow {
    int odds = 0;        ///< out of a million
    int r1 = 0, r2 = 0;  ///< the draws that give it
    Amounts<double> reward;
};
extern const ConfigTable<MisteryBoxRewardRow> mysterybox_reward;

/// The rules that the screens show. The table has more, which only the server goes by.
struct MisteryBoxRule {
    int auto_open_time = 0;              ///< seconds until a box opens by itself
    int help_people_limit = 0;           ///< helpers of one box
    double help_addition = 0;            ///< the share of the content that each helper adds
    int free_help_time = 0;              ///< helps that a player gives for free
    int buy_help_a = 0, buy_help_b = 0;  ///< the first bought help's price, and what each one adds
    int help_time_limit = 0;             ///< helps in all

    int helpsLeft(int bought, int given) const { return free_help_time + bought - given; }
    bool canBuyHelp(int bought) const { return bought < help_time_limit - free_help_time; }
    int priceOfHelp(int bought) const { return buy_help_a + bought * buy_help_b; }
};
MisteryBoxRule mysterybox_rule();
