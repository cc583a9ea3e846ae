#pragma once

#include "core/tables/Cost.h"

#include <map>
#include <string>
#include <string_view>

// Players with a super-VIP level are ranked by the diamonds that they buy in a period.

struct PaymentRankReward {
    Amounts<double> reward;
};
struct PaymentRankRow {
    int rank = 0;
    std::string uid;
    double num = 0;  ///< diamonds bought in the period

    /// The player as others see him: without the first three signs of his number.
    std::string maskedUid() const;
    /// Whether somebody of that rank may see the diamonds.
    bool isNumShownTo(int viewerRank) const;
};
struct PaymentRanking {
    double my_num = 0;
    int my_rank = 0;      ///< 0 without one
    double end_time = 0;  ///< on the server's clock
    std::map<int, PaymentRankReward> top_reward;
    std::map<int, PaymentRankRow> rank_list;

    // --- Of the period before
    std::map<int, PaymentRankRow> last_rank_list;
    double last_reward_time = 0;
    int last_my_rank = 0;
};
