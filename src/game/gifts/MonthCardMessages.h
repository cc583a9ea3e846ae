#pragma once

#include "base/Scoped.h"
#include "core/tables/Cost.h"

#include <optional>

/// The ordinary month card, as the hero shop shows it.
struct HeroMonthCard {
    Amounts<double> item;            ///< what it gives each day
    std::optional<double> end_time;  ///< nothing while the player has none
    double next_time = 0;            ///< 0: today's reward waits
};
/// Fetches it.
struct GetHeroMonthCardData {
    Scoped<const HeroMonthCard&> arrived;
};
/// Takes today's reward and shows it.
struct ClaimHeroMonthCard {
    Scoped<> claimed;
};
