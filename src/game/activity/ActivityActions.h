#pragma once

#include "base/Data.h"
#include "core/tables/Cost.h"
#include "game/activity/ActivityRecords.h"

#include <optional>

/// The record of all welfare rewards.
struct ViewWelfare {
    static constexpr auto action = "FeedAction.ViewAccumulateReward";
    using Answer = Data;
};

enum class WelfareKind { Online = 1, Login, Growth, MonthCard, VipCard };

struct ClaimWelfare {
    static constexpr auto action = "FeedAction.getAccumulateReward";
    WelfareKind type{};
    std::optional<int> index;  ///< the reward's number, day or level; nothing for a card
    Data fields() const { return Data::map({{"type", type}, {"index", index}}); }
    struct Answer {
        Amounts<double> item_list;
        double next_time = 0;  ///< seconds until the reward after it
    };
};

struct ViewActivities {
    static constexpr auto action = "AttackAction.ActivityView";
    using Answer = ActivityRows;
};

struct ViewPaymentRanking {
    static constexpr auto action = "FeedAction.viewAccumulatedRank";
    using Answer = Data;
};

/// The player's friends in the social network.
struct ViewFriends {
    static constexpr auto action = "FriendAction.run";
    /// How many of them don't play yet; nothing when the server can't tell.
    struct Answer {
        std::optional<int> strangers;
    };
    static Answer read(const Data& info);
};
