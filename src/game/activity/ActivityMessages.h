#pragma once

#include "base/Data.h"

#include <optional>
#include <string>

/// The rewards that wait for the player, by pages.
struct ActivitySets {
    std::optional<std::string> tabIndex;  ///< without one it opens where something waits
};
struct ActivityEntry {};
/// What makes the player stronger.
struct ActivityEnhance {};

/// What a new server gives its first players.
struct SetServerStartInfo {
    Data info;
};

// --- Gifts and offers
struct TotalLogin {};
struct FirstPayGift {};
struct NewSvrActMain {};
struct NewLoginAndTotalLogin {};
/// A month card was bought or has run out.
struct RefreshMonthCard {};
struct CanBuyMonthCard {
    int card = 1;  ///< 1 or 2
    using Answer = bool;
};

// --- The lord has gained experience
/// Offers the first reward for growing whose level lies above `oldLv` and at most at `newLv`.
struct ShowRewardPanel {
    int newLv = 0;
    int oldLv = 0;
};
/// The events of a new server ask for their data again: the lord or the castle has another level.
struct UpdateNewServerActivity {};
