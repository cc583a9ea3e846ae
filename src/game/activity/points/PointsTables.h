#pragma once

#include "core/tables/Cost.h"

#include <map>
#include <string>
#include <vector>

// The personal points event. Players are put into bands, and each band has its own periods and prizes.

/// One period: the thresholds that divide it into three phases, and what each of these brings.
struct PointsPeriodRow {
    static constexpr int phases = 3;

    std::map<int, double> target;        ///< points, by phase from 1, ascending
    std::map<int, double> target_value;  ///< what the phase's reward is worth
    Amounts<double> reward_1, reward_2, reward_3;
    std::vector<int> type_show;  ///< the point sources that the screen lists
    // For the server
    std::vector<int> task_type;  ///< the point sources that count
    Amounts<double> special_reward_1, special_reward_2, special_reward_3;

    double targetOf(int phase) const { return numberOf(target, phase); }
    double valueOf(int phase) const { return numberOf(target_value, phase); }
    const Amounts<double>& rewardOf(int phase) const;

private:
    static double numberOf(const std::map<int, double>& numbers, int phase) {
        const auto found = numbers.find(phase);
        return found == numbers.end() ? 0 : found->second;
    }
};

namespace personal_activity_reward {
/// Null for a band or a period that there isn't. Both count from 1.
const PointsPeriodRow* getConfigByTypeId(int section, int rewardID);
}  // namespace personal_activity_reward

/// What brings points.
struct PointSourceRow {
    std::string panel_key, tips_key;      ///< texts: its name, and an explanation in markup
    std::map<std::string, double> score;  ///< points by level or resource; for the server
};

namespace personal_activity_task {
const PointSourceRow& getConfigById(int id);
}

/// A bracket of ranks at the end of a period.
struct PointsRankRow {
    int rank_max = 0, rank_min = 0;  ///< its best and its worst rank
    Amounts<double> reward;
    Amounts<double> special_reward;  ///< for the server
};

namespace personal_activity_rank {
/// The brackets of a band, the best first; none for an unknown band.
const std::vector<PointsRankRow>& getConfigByType(int section);
}  // namespace personal_activity_rank
