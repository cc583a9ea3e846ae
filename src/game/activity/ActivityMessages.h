#pragma once

#include <string>

/// The rewards that wait for the player, by pages.
struct ActivitySets {
    std::string tabIndex = "LODIN";
};
struct ActivityEntry {};
/// What makes the player stronger.
struct ActivityEnhance {};

// --- Gifts and offers
struct TotalLogin {};
struct FirstPayGift {};
struct NewSvrActMain {};
struct NewLoginAndTotalLogin {};
