#pragma once

#include "base/Data.h"
#include "core/tables/CommonEnums.h"

#include <string>

// What the server tells of buildings, buffs and neighbours. `readServerRecord<TrapsDataStruct>(data)` makes
// one. Times are seconds on the server's clock.

struct BarrackDataStruct {
    std::string idu;  ///< the key under which the server lists the building
    std::string build_id;
    int build_lv = 0;
    int unique_id = 0;  ///< stays when the building moves
};

struct AllTechnologyDataStruct {
    std::string id;
    int lv = 0;
};

/// The running research.
struct TechnolohyQueueDataStruct {
    std::string tech_id;
    double endTime = 0;
    int tech_lv = 0;  ///< the level that it reaches; 0 when the server hasn't told
};

/// The running conversion of the alchemist.
struct AlchemyChangeQueueDataStruct {
    std::string item_id;
    double endTime = 0;
    double totalTime = 0;
};

struct CommonBuffDataStruct {
    std::string buff_id;
    double value = 0;
    double endTime = -1;  ///< -1: for good
    double startTime = -1;
};

struct TimeBuffDataStruct {
    std::string buff_id;
    Data buff_array;
};

/// The stock of one kind of trap on the city wall.
struct TrapsDataStruct {
    std::string trapId;  ///< the key under which the server lists the trap
    int currentCanUseNum = 0;
    int hurt = 0;

    int sum() const { return currentCanUseNum + hurt; }
};

/// A warning of the watchtower.
struct ObservationTowerDataStruct {
    struct Offensive {
        double endTime = 0;
        double arriveTime = 0;
        std::string name;
        std::string img;
        std::string head;
        std::string guildName;
        std::string kingdom = "0";
        double x = 0, y = 0;
        Data terrainType;
        Data c_k, c_x, c_y;
        // the higher the tower, the more of these come
        Data haveLord;
        Data heroNums, heroInfo, hero;
        Data soldierNums, soldierNumE, soldierType, soldierInfo, soldierInfoE;
    };

    ObservationTower_Type type{};
    double time = 0;
    std::string marchId;
    Offensive info;
};

/// A lord in the player's prison.
struct PrisonCellDataStrcut {
    std::string uid;
    std::string name;
    std::string head = "1001";
    std::string img;
    int lv = 0;
    std::string kingdom;
    int x = 0, y = 0;
    int ransom = 0;
    JailState state{};
    double startTime = 0;
    double endTime = 0;
    std::string guildId = "0";
    std::string guildName;
    std::string guildShortName;
    std::string wingId, weaponId, fashionId;
};

/// Another player's lord in the player's embassy.
struct StationedLordDataStruct {
    std::string uid;
    std::string head;
    std::string img;
    std::string name;
    std::string kingdom;
    int x = 0, y = 0;
};
