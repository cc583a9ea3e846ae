/*
 * Tells the reader of server answers which key fills which member of the reward, month card and
 * event records, then puts the filled records in order. Most types need just a `fieldsOf` table.
 * Three have a `readValue` of their own: two refuse rewards that bring nothing, and one reads an
 * object that comes in two shapes. The `completed` methods rely on fields that are already filled,
 * so they belong after the reading; one marks taken rewards, the other stamps the time from which
 * the rows' seconds count.
 */
#include "game/activity/ActivityRecords.h"

#include "core/ServerClock.h"
#include "core/tables/ServerRecord.h"

#include <algorithm>

// These have forms of their own; see below.
bool readValue(OnlineReward& value, const Data& data, Reading& reading);
bool readValue(ConditionReward& value, const Data& data, Reading& reading);
bool readValue(ActivityTimes& value, const Data& data, Reading& reading);

template <>
Fields<OnlineReward> fieldsOf() {
    return {{"get", &OnlineReward::get},
            {"item_id", &OnlineReward::item_id},
            {"item_num", &OnlineReward::item_num},
            {"time", &OnlineReward::time}};
}
template <>
Fields<ConditionReward> fieldsOf() {
    return {{"get", &ConditionReward::get},
            {"condition", &ConditionReward::condition},
            {"reward", &ConditionReward::reward}};
}
template <>
Fields<OnlineRewards> fieldsOf() {
    // The server's key `double` is a C++ keyword, so its member has to bear another name.
    return {{"id", &OnlineRewards::id},
            {"next_time", &OnlineRewards::next_time},
            {"double", &OnlineRewards::isDouble},
            {"list", &OnlineRewards::list}};
}
template <>
Fields<LoginRewards> fieldsOf() {
    return {
        {"id", &LoginRewards::id}, {"next_time", &LoginRewards::next_time}, {"list", &LoginRewards::list}};
}
template <>
Fields<GrowthRewards> fieldsOf() {
    return {{"list", &GrowthRewards::list}};
}
template <>
Fields<MonthCardProduct> fieldsOf() {
    return {{"Android_id", &MonthCardProduct::Android_id},
            {"diamond", &MonthCardProduct::diamond},
            {"usual_giving_diamond", &MonthCardProduct::usual_giving_diamond},
            {"duration_time", &MonthCardProduct::duration_time},
            {"item", &MonthCardProduct::item},
            {"reward_sort", &MonthCardProduct::reward_sort}};
}
template <>
Fields<MonthCard> fieldsOf() {
    return {{"can_buy", &MonthCard::can_buy},
            {"is_get", &MonthCard::is_get},
            {"next_time", &MonthCard::next_time},
            {"end_time", &MonthCard::end_time},
            {"list", &MonthCard::list}};
}
template <>
Fields<WelfareRecord> fieldsOf() {
    // Both month cards go through the same `MonthCard` table, so a key added there is read for
    // each.
    return {{"online_reward", &WelfareRecord::online_reward},
            {"seven_day", &WelfareRecord::seven_day},
            {"lgu_award", &WelfareRecord::lgu_award},
            {"month_card", &WelfareRecord::month_card},
            {"month_card2", &WelfareRecord::month_card2}};
}

template <>
Fields<WorldBossPeriod> fieldsOf() {
    return {{"on", &WorldBossPeriod::on}, {"last_time", &WorldBossPeriod::last_time}};
}
template <>
Fields<ActivityRow> fieldsOf() {
    return {{"key", &ActivityRow::key},
            {"open", &ActivityRow::open},
            {"fn", &ActivityRow::fn},
            {"lv", &ActivityRow::lv},
            {"last_time", &ActivityRow::last_time},
            {"time", &ActivityRow::time},
            {"revive_time", &ActivityRow::revive_time},
            {"section", &ActivityRow::section},
            {"rewardID", &ActivityRow::rewardID},
            {"scores", &ActivityRow::scores},
            {"endTime", &ActivityRow::endTime}};
}
template <>
Fields<ActivityRows> fieldsOf() {
    return {{"data", &ActivityRows::data}};
}

// --- What can't be shown is left out

bool readValue(OnlineReward& value, const Data& data, Reading& reading) {
    // The reward is checked only once the fields have been read, so `leaveOut` isn't called for an
    // entry that has already failed.
    return readFields(data, reading, value) &&
           (!value.item_id.empty() || reading.leaveOut("without a reward"));
}
// Here a reward is a set of amounts, and an empty set counts as none.
bool readValue(ConditionReward& value, const Data& data, Reading& reading) {
    return readFields(data, reading, value) &&
           (!value.reward.empty() || reading.leaveOut("without a reward"));
}

/// The world boss has a map of his stays there, and other events the fields of one phase.
bool readValue(ActivityTimes& value, const Data& data, Reading& reading) {
    // Read by hand rather than by a field table, because the same object may hold these three keys
    // or a map of stays.
    value.time_part = static_cast<int>(data["time_part"].whole());
    value.start = data["start"].number();
    value.end = data["end"].number();
    // The three plain numbers above are values of this map too; `isContainer` skips them, so that
    // only nested objects are tried as stays.
    for (const Data& entry : data.values())
        if (WorldBossPeriod period; entry.isContainer() && readValue(period, entry, reading))
            value.periods.push_back(period);
    // True whatever was found: a stay that can't be read is dropped alone, and the event keeps its
    // other times.
    return true;
}

void WelfareRecord::completed() {
    // Generic because the two lists hold different reward types. It overrides the state that was
    // read: with `last` 3, rewards 1, 2 and 3 become `Taken` and 4 keeps its own.
    const auto markTaken = [](auto& list, int last) {
        for (auto& [number, reward] : list)
            if (number <= last) reward.get = WelfareState::Taken;
    };
    if (online_reward) markTaken(online_reward->list, online_reward->id);
    constexpr int cycle = 7;  // after its last day the next one begins
    // With `id` 3, days 1 to 3 are marked. With 7 the cycle is complete, so 0 is passed and days
    // numbered from 1 keep the state that the server gave them.
    if (seven_day) markTaken(seven_day->list, seven_day->id < cycle ? seven_day->id : 0);
}

// The map is ordered by slot, so a key needs a walk through the rows. The pointer leads into
// `data` and is good only until that row is erased or the list replaced.
const ActivityRow* ActivityRows::find(std::string_view key) const {
    const auto found = std::ranges::find(data, key, [](const auto& row) { return row.second.key; });
    return found == data.end() ? nullptr : &found->second;
}

// Rows give seconds from the answer, so this moment turns them into clock times: with `since`
// 1000, a `last_time` of 60 ends at 1060.
void ActivityRows::completed() { since = getServerTime(); }
