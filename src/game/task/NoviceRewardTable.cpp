/*
 * Reads the tutorial's reward from a configuration table; row 1 is the one that counts, and a row
 * must have a reward.
 */
#include "game/task/NoviceRewardTable.h"

#include "core/tables/ConfigTable.h"

struct NoviceRewardRow {
    Amounts<double> reward;
};

template <>
Fields<NoviceRewardRow> fieldsOf() {
    return {{"reward", &NoviceRewardRow::reward, required}};
}

static const ConfigTable<NoviceRewardRow> rows{"novice_reward"};

const Amounts<double>& noviceReward::getItemInfo() { return rows[1].reward; }
