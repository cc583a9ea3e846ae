#pragma once

// Notifications that play a sound in the city and the world; other scenes drop them.

struct PLAY_DEFAULT_MUSIC {};  ///< a click
struct PLAY_LVUP_MUSIC {};     ///< a building has gained a level
