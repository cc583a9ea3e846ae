#pragma once

#include "core/tables/ConfigTable.h"
#include "core/tables/Cost.h"

#include <string>
#include <vector>

/// A goal of the race that opens a new server: only its first players get the reward.
struct NewServerGoalRow {
    std::string condition;  ///< the level to reach
    int num_limit = 0;      ///< so many players
    double reward_value = 0;
    Amounts<double> reward;                ///< in the order of the screen
    std::vector<std::string> reward_sort;  ///< the same order
    std::string picture;                   ///< "lord_lv", "B1_lv"
    int type = 0, type_sort = 0;
    double duration_time = 0;  ///< seconds

    // --- Of the goals for buying diamonds alone
    double recieve_prize_time = 0;  ///< seconds after the end in which rewards can still be taken
    int svip_see = 0;
};

/// A kind of goals, with a tab of its own.
struct NewServerTab {
    std::string key;  ///< of `getDataById`
    int sort = 0;
    std::string name;
};
namespace payment_server_new {

/// In their order on the screen.
std::vector<NewServerTab> getTabInfo();
/// The goals of a tab; empty for a tab that there isn't.
const std::vector<NewServerGoalRow>& getDataById(const std::string& key);

}  // namespace payment_server_new
