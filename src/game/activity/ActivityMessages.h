#pragma once

#include "base/Data.h"

#include <string>

/// The rewards that wait for the player, by pages.
struct ActivitySets {
    std::string tabIndex = "LODIN";
};
struct ActivityEntry {};
/// What makes the player stronger.
struct ActivityEnhance {};

struct UPDATE_SINGLEACTIVITYVIEW {};

/// What a new server gives its first players.
struct SetServerStartInfo {
    Data info;
};
/// What it gives hangs on the castle, which has another level.
struct UpdateServerStartEvents {};

// --- Gifts and offers
struct TotalLogin {};
struct FirstPayGift {};
struct NewSvrActMain {};
struct NewLoginAndTotalLogin {};
/// A month card was bought or has run out.
struct RefreshMonthCard {};
