/*
 * Ties the ranking's fields to the keys under which they are read from a server record, and
 * decides how much of a row other players may see.
 */
#include "game/activity/welfare/PaymentRankRecords.h"

#include "base/Record.h"

template <>
Fields<PaymentRankReward> fieldsOf() {
    return {{"reward", &PaymentRankReward::reward}};
}
template <>
Fields<PaymentRankRow> fieldsOf() {
    return {{"rank", &PaymentRankRow::rank}, {"uid", &PaymentRankRow::uid}, {"num", &PaymentRankRow::num}};
}
template <>
Fields<PaymentRanking> fieldsOf() {
    return {{"my_num", &PaymentRanking::my_num},
            {"my_rank", &PaymentRanking::my_rank},
            {"end_time", &PaymentRanking::end_time},
            {"top_reward", &PaymentRanking::top_reward},
            {"rank_list", &PaymentRanking::rank_list},
            {"last_rank_list", &PaymentRanking::last_rank_list},
            {"last_reward_time", &PaymentRanking::last_reward_time},
            {"last_my_rank", &PaymentRanking::last_my_rank}};
}

// "1234567" becomes "***4567"; a number of three signs or fewer becomes just "***".
std::string PaymentRankRow::maskedUid() const {
    constexpr std::size_t hidden = 3;
    return "***" + (uid.size() > hidden ? uid.substr(hidden) : "");
}

/// The best five see all, others those from the fifth place down, and who has no rank only the tenth.
bool PaymentRankRow::isNumShownTo(int viewerRank) const {
    constexpr int best = 5, forAll = 10;
    // Place 10 is tested first, so it is open even to a viewer of rank 0.
    if (rank == forAll || (viewerRank >= 1 && viewerRank <= best)) return true;
    // A viewer of rank 8 sees places 5 and below but not 4.
    return viewerRank > best && rank >= best;
}
