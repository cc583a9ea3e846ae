/*
 * Reads the goals of the race from a configuration table, chosen by the channel, and derives the
 * tabs from it. Both lookups go through goals(), so tabs and rows come from the same table.
 */
#include "game/gifts/race/NewServerTable.h"

#include "core/Channel.h"

#include <algorithm>

template <>
Fields<NewServerGoalRow> fieldsOf() {
    using Row = NewServerGoalRow;
    return {{"condition", &Row::condition, required},
            {"num_limit", &Row::num_limit},
            {"reward_value", &Row::reward_value},
            {"reward", &Row::reward, required},
            {"reward_sort", &Row::reward_sort},
            {"picture", &Row::picture},
            {"type", &Row::type},
            {"type_sort", &Row::type_sort},
            {"duration_time", &Row::duration_time},
            {"recieve_prize_time", &Row::recieve_prize_time},
            {"svip_see", &Row::svip_see}};
}

namespace {

using Goals = ConfigTable<std::vector<NewServerGoalRow>>;
const Goals usualGoals{"new_server_fourteenday2"}, russianGoals{"payment_server_new_RU"};

/// The goals for buying diamonds, which have a page of their own.
constexpr const char* purchases = "D_payment";

const Goals& goals() { return isChannel(ChannelType::PLATFORM_Russia) ? russianGoals : usualGoals; }

}  // namespace

std::vector<NewServerTab> payment_server_new::getTabInfo() {
    std::vector<NewServerTab> tabs;
    // The first row speaks for its whole tab, giving the place and the picture that serves as its
    // name, so a key without rows has to be skipped.
    for (const auto& [key, rows] : goals())
        if (key != purchases && !rows.empty())
            tabs.push_back({key, rows.front().type_sort, rows.front().picture});
    std::ranges::stable_sort(tabs, {}, &NewServerTab::sort);
    return tabs;
}

const std::vector<NewServerGoalRow>& payment_server_new::getDataById(const std::string& key) {
    // The key of the diamond goals is exchanged before the lookup, so asking for it by name
    // doesn't lead to its rows.
    return goals()[key == purchases ? "" : key];
}
