#pragma once

#include "base/Data.h"
#include "core/tables/CommonEnums.h"

#include <optional>
#include <string>
#include <utility>
#include <vector>

class Reading;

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
    int tech_lv = 0;       ///< the level that it reaches; 0 when the server hasn't told
    double startTime = 0;  ///< or a later moment at which it was running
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

/// A warning of the watchtower: another lord's march to the player.
struct ObservationTowerDataStruct {
    struct Hero {
        std::optional<int> lv;  ///< with it comes the star
        int star = 0;
    };
    using Counts = std::vector<std::pair<std::string, int>>;  ///< by soldier
    /// The higher the tower, the more of this comes.
    struct Offensive {
        double endTime = 0;
        double arriveTime = 0;  ///< 0: not revealed
        std::string name;
        std::string img;
        std::string head;
        std::string guildName;
        std::string kingdom = "0";
        int x = 0, y = 0;                ///< where he comes from; 0: not revealed
        std::optional<int> terrainType;  ///< of the target
        std::optional<int> c_k, c_x, c_y;
        int haveLord = 0;  ///< 0: not revealed, 1: he stays at home, above: he leads them
        std::optional<int> heroNums;
        Data heroInfo;
        std::vector<std::pair<std::string, Hero>> hero;
        std::optional<int> soldierNums, soldierNumE;      ///< exact and estimated
        std::optional<Counts> soldierInfo, soldierInfoE;  ///< the same of each kind
        std::vector<std::string> soldierType;             ///< "1" for the soldier "S1"
    };

    ObservationTower_Type type{};
    double time = 0;  ///< at which it set out
    std::string marchId;
    Offensive info;
};
/// A hero of whom only the id is known comes as "".
bool readValue(ObservationTowerDataStruct::Hero& hero, const Data& data, Reading& reading);

/// A lord in the player's prison.
struct PrisonCellDataStrcut {
    std::string uid;
    std::string name;
    std::string head = "1001";
    std::string img;
    int lv = 0;
    std::string kingdom;
    int x = 0, y = 0;
    std::int64_t ransom = 0;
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
