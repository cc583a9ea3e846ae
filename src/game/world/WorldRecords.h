#pragma once

#include "base/Data.h"
#include "core/tables/Cost.h"
#include "game/army/ArmyRecords.h"
#include "game/world/WorldEnums.h"

#include <map>
#include <optional>
#include <string>
#include <utility>
#include <vector>

class Reading;

// What the server tells of the cells of the world map. Times are seconds on its clock.

/// A cell of the world map: x has the parity of y.
struct MeshId {
    int x = 0, y = 0;
    friend bool operator==(MeshId, MeshId) = default;
    /// "120,240", by which cells are kept.
    std::string key() const { return std::to_string(x) + ',' + std::to_string(y); }
};

// --- Cells

/// The state of what stands on a cell.
struct MapCellInfo {
    std::string type;  ///< its id
    double endTime = 0;
    double num = 0;
    double hp = 0;
    double power = 0;
    Data shield;
    int jail = 0;  ///< lords in prison there
    Data attack;   ///< `CityWallState`
    std::string title;
    int npcType = 1;
    std::string gImg;  ///< the guild's flag
    int state = 0;
    double nextOpenTime = 0;
    double pkEndTime = 0;
};

struct MapDataStruct {
    std::string uid;
    int kingdom = 0;
    int x = 0, y = 0;
    int lv = 0;
    TerrainType type{};
    std::string userName;
    std::string guildName;
    std::string guildId = "0";
    std::string marchId;
    MapCellInfo info;

    MeshId meshId() const { return {x, y}; }
};

struct MapCityDetailDataStruct {
    std::string uid;
    std::string name;
    std::string guildName;
    std::string power = "0";
    std::string killNum = "0";
    std::string img;
    std::string head = "1001";
    std::string guildId;
    int kid = 0;
    int vipLv = 0;
    std::string guildOrder;
    std::string titleStr;
    bool hasEmbassy = false;
    std::optional<std::vector<std::pair<std::string, std::string>>> soldier, hero;  ///< counts by their ids
    int mainCityLv = 1;
    std::optional<int> lordState;
    std::optional<std::vector<KV>> jailList;
};
struct MapResDetailDataStruct {
    std::string uid;  ///< who gathers
    std::string guildId;
    std::string guildName;
    int maxNum = 1;
    double startTime = 0;
    double endTime = 1;
    int weight = 1;
    int lv = 1;
};
struct MapCreepDetailDataStruct {
    std::string id;
    double hp = 100;
    double endTime = 1;
    std::string power = "0";
    int lv = 1;
    int type = 1;
};
struct MapNestDetailDataStruct {
    std::string id;
    std::string power = "0";
    double endTime = 1;
    int lv = 1;
};
struct MapWonderDetailDataStruct {
    std::string id;
    std::string name;
    std::string gid;  ///< the guild that holds it
    std::string gImg;
    WonderType type = WonderType::Wonder_Big;
    Wonder_State state{};
    double nextOpenTime = 1;
    double pkEndTime = 1;
    std::string gFName, gSName;
    int lv = 1;
    int kid = 0;
};

// The same cells in short.
struct MapResDataStruct {
    std::string type;
    double endTime = 0;
    double num = 0;
};
struct MapPowerDataStruct {
    std::string type;
    double endTime = 0;
    double power = 0;
};
struct MapCreepsDataStruct {
    std::string type;
    double endTime = 0;
    double hp = 0;
};

/// The answer to a question about one cell; only what stands there has a detail.
struct MapMeshDetailDataStruct {
    int kingdom = 0;
    int x = 0, y = 0;
    TerrainType type{};
    std::optional<MapCityDetailDataStruct> mapCityDetail;
    std::optional<MapResDetailDataStruct> mapResDetail;
    std::optional<MapCreepDetailDataStruct> mapCreepDetail;
    std::optional<MapNestDetailDataStruct> mapNestDetail;
    std::optional<MapWonderDetailDataStruct> mapWonderDetail;

    MeshId meshId() const { return {x, y}; }
};
