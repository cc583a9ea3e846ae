#pragma once

#include "base/Data.h"

/// All boosts that items can give the city.
struct SHOW_CITYINCREASEVIEW {};
struct REMOVE_CITYINCREASEVIEW {};
struct UPDATE_CITYINCREASEVIEW {};
/// What the castle gives, as the server tells it.
struct SHOW_CASTLE_INFO_VIEW {
    Data info;
};
struct REMOVE_CASTLE_INFO_VIEW {};
