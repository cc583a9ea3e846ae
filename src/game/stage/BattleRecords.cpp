/*
 * Ties the server's field names to the members of the battle's records, and reads verdicts and
 * damage rankings with them. Both readers also keep the answer whole in `info`, from which later
 * steps take the fields that have no member.
 */
#include "game/stage/BattleRecords.h"

#include "battle/RecordReader.h"
#include "core/tables/ServerRecord.h"

#include <algorithm>

template <>
Fields<BattleHero> fieldsOf() {
    return {{"id", &BattleHero::id},
            {"lv", &BattleHero::lv},
            {"star", &BattleHero::star},
            {"exp", &BattleHero::exp},
            {"sword", &BattleHero::sword},
            {"exp_obtain", &BattleHero::exp_obtain},
            {"exp_rate", &BattleHero::exp_rate},
            {"vip_add_exp", &BattleHero::vip_add_exp}};
}

template <>
Fields<SoldierLosses> fieldsOf() {
    return {{"dead", &SoldierLosses::dead}, {"hurt", &SoldierLosses::hurt}, {"num", &SoldierLosses::num}};
}

template <>
Fields<BattleResult> fieldsOf() {
    return {{"win", &BattleResult::win},
            {"star", &BattleResult::star},
            {"item_list", &BattleResult::item_list},
            {"hero_list", &BattleResult::hero_list},
            {"names", &BattleResult::names},
            {"output", &BattleResult::output},
            {"soldier_dead_array", &BattleResult::soldier_dead_array},
            {"pk_type", &BattleResult::pk_type}};
}

BattleResult BattleResult::read(const Data& info) {
    // An answer that is neither map nor list gives the default verdict instead of an error, and
    // `info` still shows what came.
    BattleResult result = info.isContainer() ? readServerRecord<BattleResult>(info) : BattleResult{};
    result.info = info;
    return result;
}

HarmRank HarmRank::read(const Data& info) {
    HarmRank rank{.info = info};
    if (const auto place = info["my_rank"].asWhole()) rank.my_rank = static_cast<int>(*place);
    // Currencies and the like come beside the rows.
    for (const Data& row : info.values())
        if (row.has("output_num")) rank.rows.push_back({row["name"].text(), row["output_num"].number()});
    // Stable, so rows with equal damage keep the server's order: 50, 80, 50 becomes 80, the first
    // 50, the second 50.
    std::ranges::stable_sort(rank.rows, std::greater(), &Row::output_num);
    return rank;
}
