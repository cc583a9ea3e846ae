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
/// One row of what the ruler has ordered for everybody: a widget for lists.
struct KingEnhanceCell {
    std::string item;  ///< that it takes
    std::string id;
};

// --- What the server has told of the kingdom. The screens read it from `HKingCommand`.
struct SC_WONDER_VIEW_DATA {};
struct SC_READ_NOTICE_DATA {};
struct SC_READ_KING_GRANT {};
struct SC_KING_TITLE_DATA {};
struct SC_KINGDOM_ENHANCE_DATA {};
struct SC_WORLD_THUMBNAIL_DATA {};

/// A member of the guild, for whom the king chooses a title or a grant; without a uid the screen asks for
/// one.
struct KingsFavour {
    std::string uid;
    std::string name;
};
struct SHOW_KING_TITLE_VIEW : KingsFavour {};
struct SHOW_KINGDOM_GRANT_VIEW : KingsFavour {};

/// The wonder whose garrison the player looks at.
struct ShownGarrison {
    using Answer = std::optional<int>;
};
