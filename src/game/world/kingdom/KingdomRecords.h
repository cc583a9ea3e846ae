#pragma once

#include "game/world/WorldEnums.h"

#include <string>
#include <vector>

// What the server tells of a kingdom, and places that the player has marked. Times are seconds on its clock.

/// Who holds the wonder.
struct WonderViewDataStruct {
    std::string guildId = "0";
    std::string guildName, guildShortName;
    std::string gImg;  ///< the guild's flag
    std::string kingUid;
    std::string kingName;
    std::string kingWingId, kingFashionId, kingWeaponId;
    Wonder_State state{};
    double nextOpenTime = 0;
    double pkEndTime = 0;
    std::string kingdom;
    int x = 0, y = 0;
};

struct KingdomTitleDataStruct {
    std::string titleId;
    std::string uid;
    std::string name;
    std::string guildShortName;
    std::string head = "1001";
    std::string img;
    int kingdom = 0;
    int x = 0, y = 0;
};

/// Whom the king has given one kind of present.
struct KingdomGrantDataStruct {
    struct Receiver {
        std::string uid;
        std::string name;
        std::string gSName;
    };
    int id = 0;  ///< the key under which the server lists the receivers
    std::vector<Receiver> list;
};

/// A buff of the whole kingdom.
struct KingEnchanceDataStruct {
    std::string id;
    double startTime = 0, endTime = 0;
};

struct BookmarkDataStruct {
    BookmarkType type{};
    std::string name;
    std::string kingdom;
    int x = 0, y = 0;
};
