#pragma once

#include "base/Data.h"
#include "core/tables/Cost.h"

#include <string>

namespace noviceReward {

/// What a new player gets at the end of the tutorial.
const Amounts<double>& getItemInfo();

}  // namespace noviceReward

/// What the server knows of the reward for the guide.
struct ViewNoviceGuideReward {
    static constexpr auto action = "FeedAction.noviceGuideRewardView";
    using Answer = Data;  ///< has the states as `list`
};
struct ClaimNoviceGuideReward {
    static constexpr auto action = "FeedAction.getNoviceGuideReward";
    std::string id;
    Data fields() const { return Data::map({{"id", id}}); }
    using Answer = Data;
};
