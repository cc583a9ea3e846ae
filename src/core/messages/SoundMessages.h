#pragma once

// Sounds of city and world; in all other scenes nobody hears them.

struct PLAY_DEFAULT_MUSIC {};  ///< a click
struct PLAY_LVUP_MUSIC {};     ///< a building has risen
