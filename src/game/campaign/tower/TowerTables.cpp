/*
 * Gives the tower's code its tables, its keys and its rules. `levels` and `rules` are private to
 * these functions, so other code reaches them through `dungeon` and `dungeon_chanllenge`, while
 * the reward and display tables are open to all. The key functions build on each other, from
 * difficulty to floor to level, and the parsers take such text apart again, with 0 for what
 * doesn't fit.
 */
#include "game/campaign/tower/TowerTables.h"

template <>
Fields<TowerLevelRow> fieldsOf() {
    using Row = TowerLevelRow;
    return {{"advice_fightingF", &Row::advice_fightingF},
            {"boss_id", &Row::boss_id},
            {"hero", &Row::hero},
            {"power", &Row::power},
            {"scene", &Row::scene},
            {"formation", &Row::formation},
            {"need_barrier1", &Row::need_barrier1},
            {"iconName", &Row::iconName},
            {"type", &Row::type}};
}

template <>
Fields<TowerRewardRow> fieldsOf() {
    return {{"reward", &TowerRewardRow::reward}, {"sweep", &TowerRewardRow::sweep}};
}

template <>
Fields<TowerDifficultyRow> fieldsOf() {
    using Row = TowerDifficultyRow;
    return {{"name", &Row::name, required},
            {"lord_lv", &Row::lord_lv},
            {"condition", &Row::condition},
            {"reward", &Row::reward}};
}

const ConfigTable<TowerRewardRow> dungeon_reward{"dungeon_reward"};
const ConfigTable<TowerRewardRow> dungeon_reward_target{"dungeon_reward_target"};
const ConfigTable<TowerDifficultyRow> dungeon_show{"dungeon_show"};

namespace {

const ConfigTable<TowerLevelRow> levels{"dungeon"};
const ConfigTable<Data> rules{"dungeon_chanllenge"};

constexpr std::string_view prefix = "DG";

int rule(std::string_view name) { return static_cast<int>(rules[name].whole()); }
// Text that is no number becomes 0, the value by which `numberOf` and `floorOf` say that there is
// none.
int numberIn(std::string_view digits) { return static_cast<int>(text::toWhole(digits).value_or(0)); }

}  // namespace

// --- Keys

std::string tower::difficultyId(int number) { return text::of(prefix, number); }

std::string tower::floorKey(std::string_view difficulty, int floor) {
    return text::of(difficulty, "_", floor);
}

// Extends the floor key, so the levels of a floor share its beginning: "DG3_15" with grade 2 is
// "DG3_15_2".
std::string tower::levelKey(std::string_view difficulty, int floor, int grade) {
    return text::of(floorKey(difficulty, floor), "_", grade);
}

int tower::numberOf(std::string_view difficulty) {
    return difficulty.starts_with(prefix) ? numberIn(difficulty.substr(prefix.size())) : 0;
}

int tower::floorOf(std::string_view floorKey) {
    // The number starts after the first underscore. The part between prefix and underscore isn't
    // checked, so a caller that cares about the difficulty must compare it, as `bolDnfLvMatch`
    // does.
    const std::size_t joint = floorKey.find('_');
    return floorKey.starts_with(prefix) && joint != floorKey.npos ? numberIn(floorKey.substr(joint + 1)) : 0;
}

// --- Levels

const ConfigTable<TowerLevelRow>& dungeon::getData() { return levels; }

const TowerLevelRow* dungeon::getConfigById(std::string_view level) { return levels.find(level); }

const std::string& dungeon::getBattleMapId(std::string_view level) { return levels[level].scene; }

int dungeon::getMaxLvByType(std::string_view difficulty) {
    constexpr int mostFloors = 100;
    int floors = 0;
    while (floors < mostFloors && levels.find(tower::levelKey(difficulty, floors + 1, 1))) ++floors;
    return floors;
}

dungeon::Formation dungeon::getFormationById(std::string_view level) {
    const TowerLevelRow& row = levels[level];
    Formation formation{.power = row.power};
    int position = 0;
    // Positions start at 1, hence the increment before use: the first unit of the row goes to
    // `units[1]`.
    for (const std::string& unit : row.formation) formation.units[++position] = unit;
    return formation;
}

// --- Rules

int dungeon_chanllenge::barrier_num() { return rule("barrier_num"); }
int dungeon_chanllenge::daily_num() { return rule("daily_num"); }
int dungeon_chanllenge::buy_num() { return rule("buy_num"); }
int dungeon_chanllenge::reset_price() { return rule("reset_price"); }
int dungeon_chanllenge::attemptPrice(int bought) {
    // The price rises evenly: with coefficients 10 and 5 the first attempt costs 10, and the
    // third, after two bought, 20.
    return rule("coefficient_a") + rule("coefficient_b") * bought;
}
int dungeon_chanllenge::getStoreRefreshTime() { return rule("store_refresh_time"); }
// There is no separate limit in the rules: the store can be refreshed as often as there are
// prices, so a list of four allows four.
int dungeon_chanllenge::getStoreMaxRefreshTimes() { return static_cast<int>(getStoreRefreshPrice().size()); }

std::vector<int> dungeon_chanllenge::getStoreRefreshPrice() {
    std::vector<int> prices;
    for (const Data& price : rules["store_refresh_price"].values())
        prices.push_back(static_cast<int>(price.whole()));
    return prices;
}
