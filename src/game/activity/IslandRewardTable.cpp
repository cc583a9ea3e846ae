/*
 * Finds the daily island reward for a number of medals by walking the table's rows.
 */
#include "game/activity/IslandRewardTable.h"

#include "core/tables/ConfigTable.h"

namespace {

struct IslandRewardRow {
    int num_min = 0, num_max = 0;  ///< both included
    Amounts<double> medal_reward;
    std::map<int, Amounts<double>> challenge_reward;
    std::map<std::string, std::map<int, Amounts<double>>> activity_challenge_reward;  ///< by event
};

}  // namespace

template <>
Fields<IslandRewardRow> fieldsOf() {
    // The range is required because its defaults, 0 to 0, would match a player without medals.
    return {{"num_min", &IslandRewardRow::num_min, required},
            {"num_max", &IslandRewardRow::num_max, required},
            {"medal_reward", &IslandRewardRow::medal_reward},
            {"challenge_reward", &IslandRewardRow::challenge_reward, required},
            {"activity_challenge_reward", &IslandRewardRow::activity_challenge_reward}};
}

static const ConfigTable<IslandRewardRow> rows{"isres_daily_reward"};

const std::map<int, Amounts<double>>* isres_daily_reward::getRewardByMedalNum(int medals) {
    // The first row whose range holds the count wins, both ends included. The result points into
    // the table, which keeps ownership.
    for (const auto& [position, row] : rows)
        if (medals >= row.num_min && medals <= row.num_max) return &row.challenge_reward;
    return nullptr;
}
