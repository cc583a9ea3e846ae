#pragma once

#include "game/world/WorldMessages.h"

#include <string>

// Screens of the kingdom and its wonders.

struct WonderPlace : MapPlace {
    int wonderId = 100;  ///< `WonderType`
};
/// Who holds the wonder, and what the king can do from there.
struct SHOW_WONDER_MAIN_VIEW : WonderPlace {};
/// Its garrison.
struct SHOW_KINGDOM_STATION_ARMY_INFO_VIEW : WonderPlace {};
/// What it gives to its holders.
struct SHOW_TIPS_WONDER_MAIN_VIEW {
    int wonderId = 100;
};

struct SHOW_KINGDOM_NOTICE_VIEW {
    int kingdom = 1;
};
struct SHOW_KINGDOM_SET_NOTICE_VIEW {};
struct SHOW_KINGDOM_ENHANCE_VIEW {
    int kingdom = 1;
};
/// The king pays for one.
struct SHOW_USE_ENCHANCE_ITEM_VIEW {
    std::string id;  ///< row of `kingdomBuffs`
};
/// Who has got a grant.
struct SHOW_KINGDOM_GRANT_NAME_LIST_VIEW {
    int id = 0;  ///< row of `kingdomRewards`
};
