#pragma once

#include "base/Data.h"

// Events of `gEvent` that count battles for the daily tasks. `data` is the `info` of the server's verdict.

/// A battle on a stage of the campaign, won or lost, or a sweep of one battle. `data` also has `stage_id` and
/// `dungeon_type`, and after a sweep `num`.
struct CHALLENGE_FB {
    Data data;
};
/// The same for a sweep of several battles.
struct CHALLENGE_TENFB {
    Data data;
};
struct CHALLENGE_DUNGEON {
    Data data;
};
struct CHALLENGE_ARENA {
    Data data;
};
struct CHALLENGE_GUILDBOSS {
    Data data;
};
