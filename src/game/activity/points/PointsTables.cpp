/*
 * Maps the columns of three configuration tables to their rows and looks these up by band, period
 * or source. The periods and the rank brackets are lists under the number of a band, while a point
 * source has a row of its own. Callers get references or pointers into the tables, not copies.
 */
#include "game/activity/points/PointsTables.h"

#include "core/tables/ConfigTable.h"

template <>
Fields<PointsPeriodRow> fieldsOf() {
    return {
        {"target", &PointsPeriodRow::target, required},
        {"target_value", &PointsPeriodRow::target_value},
        {"reward_1", &PointsPeriodRow::reward_1},
        {"reward_2", &PointsPeriodRow::reward_2},
        {"reward_3", &PointsPeriodRow::reward_3},
        {"type_show", &PointsPeriodRow::type_show},
        {"task_type", &PointsPeriodRow::task_type},
        {"special_reward_1", &PointsPeriodRow::special_reward_1},
        {"special_reward_2", &PointsPeriodRow::special_reward_2},
        {"special_reward_3", &PointsPeriodRow::special_reward_3},
    };
}
template <>
Fields<PointSourceRow> fieldsOf() {
    return {{"panel_key", &PointSourceRow::panel_key, required},
            {"tips_key", &PointSourceRow::tips_key, required},
            {"score", &PointSourceRow::score}};
}
template <>
Fields<PointsRankRow> fieldsOf() {
    return {{"rank_max", &PointsRankRow::rank_max, required},
            {"rank_min", &PointsRankRow::rank_min, required},
            {"reward", &PointsRankRow::reward},
            {"special_reward", &PointsRankRow::special_reward}};
}

static const ConfigTable<std::vector<PointsPeriodRow>> periods{"personal_activity_reward"};
static const ConfigTable<PointSourceRow> sources{"personal_activity_task"};
static const ConfigTable<std::vector<PointsRankRow>> ranks{"personal_activity_rank"};

// Phases count from 1 to 3. Any other number gives the third reward, so callers have to keep to
// that range.
const Amounts<double>& PointsPeriodRow::rewardOf(int phase) const {
    return phase == 1 ? reward_1 : phase == 2 ? reward_2 : reward_3;
}

const PointsPeriodRow* personal_activity_reward::getConfigByTypeId(int section, int rewardID) {
    // The number of the period is its place in the band's list, from 1. In a band of four periods,
    // 4 gives the last one at index 3, while 0 and 5 give null. An empty band gives null for every
    // number.
    const auto& band = periods[section];
    return rewardID >= 1 && rewardID <= std::ssize(band) ? &band[rewardID - 1] : nullptr;
}

const PointSourceRow& personal_activity_task::getConfigById(int id) { return sources[id]; }

const std::vector<PointsRankRow>& personal_activity_rank::getConfigByType(int section) {
    return ranks[section];
}
