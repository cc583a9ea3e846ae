#pragma once

#include "core/tables/ConfigTable.h"
#include "core/tables/Cost.h"

#include <map>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

/// One level of a kind of building, under "B20_4".
struct BuildingRow : Cost {
    std::string build_id;  ///< empty when there is no such level
    int lv = 0;
    std::string type;       ///< of the places where it may stand
    std::vector<int> site;  ///< those places, the best one first
    int lord_lv = 0;        ///< that the player needs
    int open_mb = 1;        ///< 2: closed for everybody
    bool upgrade = false;   ///< the player can raise it further
    int removable = 1;
    int strength = 0;
    std::optional<int> power_num;
    Data effect;               ///< what the level gives, by names that depend on the kind
    Data effect_show;          ///< the same as the player reads it
    std::string extra_effect;  ///< a text key for what else it opens
};

extern const ConfigTable<BuildingRow> buildingTable;

namespace building {

inline constexpr const char *castle = "B1", *wall = "B2", *watchtower = "B13", *altar = "B16",
                            *hospital = "B17", *embassy = "B18", *institute = "B19", *warehouse = "B20",
                            *prison = "B25", *sanctuary = "B31";
inline constexpr const char* barracks[] = {"B7", "B8", "B9", "B10"};

/// An empty row when there is no such level.
const BuildingRow& getConfigById_Lv(std::string_view build_id, int lv);
Data getEffect(std::string_view build_id, int lv);
Data getEffectShow(std::string_view build_id, int lv);
/// The type of the places on which it stands.
const std::string& getType(std::string_view build_id);
/// At least 1.
int getBuildingMaxLvById(std::string_view build_id);
/// What is safe of a resource without a warehouse; nothing for what no warehouse keeps.
std::optional<double> getResLimiteNumByType(std::string_view code);

// --- What a level opens
/// The buildings that a castle of this level may have.
std::set<std::string> getUnlockBuildings(int castleLv);
/// The castle level from which on the building is allowed; nothing when none allows it.
std::optional<int> getUnlocklv(std::string_view build_id);

// --- Barracks
std::optional<int> getSoldierUnlockLv(std::string_view build_id, std::string_view soldier_id);
std::set<std::string> getCanTrainedSoldier(std::string_view build_id);
/// Those that this level adds.
std::set<std::string> getCanUnlockSoldier(std::string_view build_id, int lv);

/// Levels that some other building asks for, by their buildings.
std::map<std::string, std::set<int>> getCanunlockBuildWithLv();

}  // namespace building
