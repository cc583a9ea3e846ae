#pragma once

#include "core/LorwickConfig.h"
#include "core/tables/Cost.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

// What battles of the campaign cost and what they bring.

/// The rules of one difficulty.
struct DifficultyRow {
    int free_time = 0;                ///< battles on one stage until it must be reset
    int purchase_num = 0;             ///< resets of one stage in a day, without those of VIP
    int a = 0, b = 0, price_max = 0;  ///< the first reset's price, what each reset adds, the highest price
    int P_win = 0;                    ///< stamina
    int sweeping_num = 0;
    int star1 = 0, star2 = 0, star3 = 0;  ///< so many fallen heroes forfeit that star; the server rates
};

namespace barrier_general {

/// An empty row for an unknown difficulty.
const DifficultyRow& getConfigById(DUNGEON_TYPE type);
/// Diamonds for the next reset, after `count` of them.
int calcPriceByTypeAndCurCount(DUNGEON_TYPE type, int count = 0);

}  // namespace barrier_general

struct StageDrop {
    std::string id;  ///< "item" in the table
    double num = 0;
    double rate = 0;  ///< its chance, up to 1
};

struct StageRewardRow {
    int P_win = 0, P_failure = 0;  ///< stamina
    int hero_exp = 0;              ///< for each hero of the formation
    std::vector<StageDrop> reward;
    std::vector<Amounts<double>> boss_reward;
};

namespace barrier_reward {

/// An empty row for an unknown stage.
std::shared_ptr<const StageRewardRow> getConfigById(std::string_view stage);
int getWinPowerCostById(std::string_view stage);
int getLosePowerCostById(std::string_view stage);
int getHeroExpById(std::string_view stage);
/// All possible drops; of two entries for one item the later one counts.
Amounts<double> getRewardById(std::string_view stage);
/// What the box of a boss stage holds.
Amounts<double> getBossRewardById(std::string_view stage);
/// The possible drops and the heroes' experience as "EXP_H", in the order of the item table.
std::vector<StageDrop> getRadomRewardListById(std::string_view stage);

}  // namespace barrier_reward
