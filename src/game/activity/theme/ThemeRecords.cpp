/*
 * Ties the keys of the server's event record to the members that hold them, from the whole
 * ActivityInfo down to single log entries. The nested types have their own bindings, so a key
 * added to one of them needs a line in that type's list only. A small helper at the end picks the
 * theme's own coin out of the counts.
 */
#include "game/activity/theme/ThemeRecords.h"

#include "base/Record.h"

template <>
Fields<ThemePhases> fieldsOf() {
    return {{"start_time", &ThemePhases::start_time},
            {"end_time", &ThemePhases::end_time},
            {"reward_time", &ThemePhases::reward_time}};
}
template <>
Fields<ThemeRankTime> fieldsOf() {
    return {{"start_time", &ThemeRankTime::start_time},
            {"reward_time", &ThemeRankTime::reward_time},
            {"end_time", &ThemeRankTime::end_time}};
}
template <>
Fields<ThemeSpan> fieldsOf() {
    return {{"start", &ThemeSpan::start}, {"end", &ThemeSpan::end}};
}
template <>
Fields<ThemeProgress> fieldsOf() {
    return {{"num", &ThemeProgress::num}, {"got", &ThemeProgress::got}};
}
template <>
Fields<ThemeState> fieldsOf() {
    return {{"task", &ThemeState::task},
            {"shop", &ThemeState::shop},
            {"shop2", &ThemeState::shop2},
            {"coins", &ThemeState::coins}};
}
template <>
Fields<ThemeNotice> fieldsOf() {
    return {{"key", &ThemeNotice::key}, {"name", &ThemeNotice::name}, {"num", &ThemeNotice::num}};
}
template <>
Fields<ThemeRankRow> fieldsOf() {
    return {{"uid_w", &ThemeRankRow::uid_w}, {"name", &ThemeRankRow::name}, {"g_name", &ThemeRankRow::g_name},
            {"num", &ThemeRankRow::num},     {"like", &ThemeRankRow::like}, {"head", &ThemeRankRow::head}};
}
template <>
Fields<ThemeRanking> fieldsOf() {
    // `reward` is the claim state as a number here, which getRankReward() sets to
    // ThemeProgress::taken. In SmashedEgg below the same key holds amounts.
    return {{"rank", &ThemeRanking::rank},
            {"my_rank", &ThemeRanking::my_rank},
            {"num", &ThemeRanking::num},
            {"like_num", &ThemeRanking::like_num},
            {"reward", &ThemeRanking::reward}};
}
template <>
Fields<ActivityInfo> fieldsOf() {
    // The only key marked as required: without a theme id the manager couldn't tell which tables
    // to open.
    return {{"theme_id", &ActivityInfo::theme_id, required},
            {"time_arr", &ActivityInfo::time_arr},
            {"task_time_arr", &ActivityInfo::task_time_arr},
            {"state", &ActivityInfo::state},
            {"sum", &ActivityInfo::sum},
            {"log", &ActivityInfo::log},
            {"rank_time", &ActivityInfo::rank_time},
            {"base_data", &ActivityInfo::base_data},
            {"eggs_start", &ActivityInfo::eggs_start},
            {"eggs_end", &ActivityInfo::eggs_end},
            {"shop1", &ActivityInfo::shop1},
            {"king_start", &ActivityInfo::king_start},
            {"king_end", &ActivityInfo::king_end},
            {"king_s_1", &ActivityInfo::king_s_1},
            {"king_s_2", &ActivityInfo::king_s_2}};
}
template <>
Fields<SmashedEgg> fieldsOf() {
    return {{"type", &SmashedEgg::type}, {"reward", &SmashedEgg::reward}};
}

std::string theme::coinOf(const ThemeCoins& coins) {
    // The map is sorted by code, so the first entry other than the silver hammers wins: A_COIN
    // with 7 and S_HAMMER with 3 give "A_COIN". The count plays no part, and a coin at 0 is found
    // as well.
    for (const auto& [code, count] : coins)
        if (code != silverHammer) return code;
    return {};
}
