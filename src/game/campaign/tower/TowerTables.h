#pragma once

#include "core/tables/ConfigTable.h"
#include "core/tables/Cost.h"
#include "game/campaign/UnitTables.h"

#include <map>
#include <string>
#include <string_view>
#include <vector>

// The tower's difficulties ("DG3"), floors ("DG3_15") and levels ("DG3_15_2"), which are floors at one of
// three grades. `tools/tables/tower.py` writes the tables.

namespace tower {

inline constexpr int topGrade = 3;

std::string difficultyId(int number);
std::string floorKey(std::string_view difficulty, int floor);
std::string levelKey(std::string_view difficulty, int floor, int grade);
/// The 3 of "DG3"; 0 for any other text.
int numberOf(std::string_view difficulty);
/// The 15 of "DG3_15"; 0 for what is no floor key.
int floorOf(std::string_view floorKey);

}  // namespace tower

struct TowerLevelRow {
    std::int64_t advice_fightingF = 0;  ///< the power that the player should have
    std::string boss_id;
    std::string hero;  ///< the kind of heroes that he should bring: "atk_p" …
    std::int64_t power = 0;
    std::string scene = "BR6";
    std::vector<std::string> formation;  ///< keys of `barrier_h`, from team position 1 on
    std::string need_barrier1;           ///< the floor below
    std::string iconName;
    int type = 0;
};

namespace dungeon {

const ConfigTable<TowerLevelRow>& getData();
/// Null for an unknown level.
const TowerLevelRow* getConfigById(std::string_view level);
const std::string& getBattleMapId(std::string_view level);
/// How many floors a difficulty has: all up to the first gap.
int getMaxLvByType(std::string_view difficulty);

struct Formation {
    UnitKeys units;
    std::int64_t power = 0;
};
Formation getFormationById(std::string_view level);

}  // namespace dungeon

namespace dungeon_chanllenge {

int barrier_num();  ///< the floors of a difficulty
int daily_num();    ///< free attempts a day
int buy_num();      ///< attempts that can be bought in a day
int reset_price();  ///< diamonds
/// Diamonds for the next attempt, after `bought` of them today.
int attemptPrice(int bought);

int getStoreRefreshTime();
/// Tower coins for each of the day's refreshes of the store.
std::vector<int> getStoreRefreshPrice();
int getStoreMaxRefreshTimes();

}  // namespace dungeon_chanllenge

struct TowerRewardRow {
    Amounts<double> reward;
    int sweep = 0;  ///< 1 on the grade that the server pays for a sweep
};
/// By level.
extern const ConfigTable<TowerRewardRow> dungeon_reward;
/// By difficulty its completion reward, and by floor its box.
extern const ConfigTable<TowerRewardRow> dungeon_reward_target;

struct TowerDifficultyRow {
    int name = 0;  ///< its number
    int lord_lv = 0;
    std::string condition;              ///< the difficulty that comes before it
    std::map<int, std::string> reward;  ///< the items that its card shows
};
extern const ConfigTable<TowerDifficultyRow> dungeon_show;
