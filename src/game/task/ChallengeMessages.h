#pragma once

#include "base/Data.h"

// Events of `gEvent` that count battles for the daily tasks. `data` is the `info` of the server's verdict.

struct CHALLENGE_DUNGEON {
    Data data;
};
struct CHALLENGE_ARENA {
    Data data;
};
struct CHALLENGE_GUILDBOSS {
    Data data;
};
