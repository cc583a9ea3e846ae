/*
 * Answers what a battle or a reset costs and what a stage can drop. The rules by difficulty come
 * from a plain table, the rewards by stage from a packed one. Unknown stages lead to empty rows,
 * so the functions that build lists need no check of their own. Lists of amounts are built through
 * `put`, which keeps one entry for each item.
 */
#include "game/campaign/StageRuleTables.h"

#include "base/PackedTable.h"
#include "core/tables/ItemTable.h"

#include <algorithm>

template <>
Fields<DifficultyRow> fieldsOf() {
    using Row = DifficultyRow;
    return {{"free_time", &Row::free_time},
            {"purchase_num", &Row::purchase_num},
            {"a", &Row::a},
            {"b", &Row::b},
            {"price_max", &Row::price_max},
            {"P_win", &Row::P_win},
            {"sweeping_num", &Row::sweeping_num},
            {"star1", &Row::star1},
            {"star2", &Row::star2},
            {"star3", &Row::star3}};
}

template <>
Fields<StageDrop> fieldsOf() {
    return {{"item", &StageDrop::id, required}, {"num", &StageDrop::num}, {"rate", &StageDrop::rate}};
}

template <>
Fields<StageRewardRow> fieldsOf() {
    using Row = StageRewardRow;
    return {{"P_win", &Row::P_win},
            {"P_failure", &Row::P_failure},
            {"hero_exp", &Row::hero_exp},
            {"reward", &Row::reward},
            {"boss_reward", &Row::boss_reward}};
}

namespace {

const ConfigTable<DifficultyRow> difficulties{"barrier_general"};
const PackedTable<StageRewardRow> stageRewards{"barrier_reward"};

// Asks the packed table for a single column, without fetching the whole row as `getConfigById`
// does.
int numberOf(std::string_view stage, std::string_view column) {
    return static_cast<int>(stageRewards.field(stage, column).whole());
}

// Sets the count and does not add to it. Putting A 5, B 1 and then A 3 gives A 3, B 1: the later
// count wins, but the item keeps its first place.
void put(Amounts<double>& amounts, const std::string& code, double count) {
    const auto known = std::ranges::find(amounts, code, &Amounts<double>::value_type::first);
    if (known == amounts.end())
        amounts.emplace_back(code, count);
    else
        known->second = count;
}

}  // namespace

const DifficultyRow& barrier_general::getConfigById(DUNGEON_TYPE type) {
    return difficulties[static_cast<std::int64_t>(type)];
}

// The price grows by `b` with each reset up to `price_max`. With `a` 50, `b` 50 and `price_max`
// 200, counts 0, 1 and 5 give 50, 100 and 200, the last cut down from 300. The sum is made in 64
// bits so that a large count cannot overflow before the cap applies.
int barrier_general::calcPriceByTypeAndCurCount(DUNGEON_TYPE type, int count) {
    const DifficultyRow& row = getConfigById(type);
    return static_cast<int>(std::min<std::int64_t>(row.a + std::int64_t{row.b} * count, row.price_max));
}

// Never returns null. The caller shares ownership, so the row lives as long as he holds the
// pointer; the functions below keep it in a local while they loop.
std::shared_ptr<const StageRewardRow> barrier_reward::getConfigById(std::string_view stage) {
    const auto row = stageRewards.find(stage);
    return row ? row : std::make_shared<const StageRewardRow>();
}

int barrier_reward::getWinPowerCostById(std::string_view stage) { return numberOf(stage, "P_win"); }
int barrier_reward::getLosePowerCostById(std::string_view stage) { return numberOf(stage, "P_failure"); }
int barrier_reward::getHeroExpById(std::string_view stage) { return numberOf(stage, "hero_exp"); }

Amounts<double> barrier_reward::getRewardById(std::string_view stage) {
    const auto row = getConfigById(stage);
    Amounts<double> drops;
    for (const StageDrop& drop : row->reward) put(drops, drop.id, drop.num);
    return drops;
}

// The parts are merged through `put`, so an item that stands in two parts gets the count of the
// later one, not the sum.
Amounts<double> barrier_reward::getBossRewardById(std::string_view stage) {
    const auto row = getConfigById(stage);
    Amounts<double> merged;
    for (const auto& part : row->boss_reward)
        for (const auto& [code, count] : part) put(merged, code, count);
    return merged;
}

// Works on a copy, as the row is shared. The experience is added even when it is 0, so an unknown
// stage yields just that one entry. Its rate of 1 marks it as certain. The stable sort keeps the
// table's order among items of equal `sort`.
std::vector<StageDrop> barrier_reward::getRadomRewardListById(std::string_view stage) {
    const auto row = getConfigById(stage);
    std::vector<StageDrop> drops = row->reward;
    drops.push_back({.id = "EXP_H", .num = double(row->hero_exp), .rate = 1});
    std::ranges::stable_sort(drops, {}, [](const StageDrop& drop) { return items[drop.id].sort; });
    return drops;
}
