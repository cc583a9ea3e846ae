#pragma once

// Events of `gEvent` that count for daily and seven-day tasks. Those of battles stand in
// `ChallengeMessages.h`.

/// Cards were drawn in the tavern.
struct PUB_DRAW {
    int num = 1;
    int type = 0;  ///< a `SummonRecord::Type`
};
/// Members of the guild were helped.
struct HELP_ALLY {
    int num = 1;
};
struct USE_ALTAR {};
struct ONLINE_REWARD {};
/// Something was bought in the mystery shop.
struct MYS_SHOP_BUY_ITEM {};
struct EVENT_SUMMON_GROUP_BOSS {};

// --- Tasks know these, and no feature does them yet
struct CHALLENGE_TERRITORY {};
struct GUILD_TECHOLOGY {};
struct LOGIN_EVERYDAY {};
struct SOLDIER_LV_UP {};
