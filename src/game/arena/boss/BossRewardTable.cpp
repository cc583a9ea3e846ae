/*
 * Reads the prizes of world bosses, nested as rows, rank bands and items.
 */
#include "game/arena/boss/BossRewardTable.h"

template <>
Fields<BossPrize> fieldsOf() {
    return {{"item", &BossPrize::item, required}, {"a", &BossPrize::a}, {"b", &BossPrize::b}};
}

template <>
Fields<BossPrizeBand> fieldsOf() {
    return {{"start_rank", &BossPrizeBand::start_rank},
            {"end_rank", &BossPrizeBand::end_rank},
            {"reward", &BossPrizeBand::reward}};
}

template <>
Fields<BossRewardRow> fieldsOf() {
    // The member is called `guilds` because `union` is a C++ keyword; the table's key keeps that
    // word.
    return {{"person", &BossRewardRow::person},
            {"union", &BossRewardRow::guilds},
            {"kill", &BossRewardRow::kill}};
}

const ConfigTable<BossRewardRow> worldboss_reward{"worldboss_reward"};
