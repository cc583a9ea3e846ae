/*
 * Maps building ids to the names of the classes that show them, and creates the node for a
 * building through the registry under that name.
 */
#include "game/city/views/buildings/BuildingBase.h"

#include <map>
#include <string_view>

namespace {

const BuildingClass<BuildingBase> row;

// Several ids may share a class, as B3 to B6 and B11 do. The views point at literals, which last
// as long as the program.
const std::map<std::string_view, std::string_view> classes{
    {"B1", "CastleBuilding"},    {"B2", "DefenceBuilding"},    {"B3", "ResBuilding"},
    {"B4", "ResBuilding"},       {"B5", "ResBuilding"},        {"B6", "ResBuilding"},
    {"B7", "BarracksBuilding"},  {"B8", "BarracksBuilding"},   {"B9", "BarracksBuilding"},
    {"B10", "BarracksBuilding"}, {"B11", "ResBuilding"},       {"B12", "DiamondFactoryBuilding"},
    {"B13", "WatchTower"},       {"B14", "WarWagonBuilding"},  {"B15", "SummonBuilding"},
    {"B16", "UnitingBuilding"},  {"B17", "HospitalBuilding"},  {"B18", "EmbassyBuilding"},
    {"B19", "InsituteBuilding"}, {"B20", "WarehouseBuilding"}, {"B21", "SpriteTowerBuilding"},
    {"B22", "ForgingBuilding"},  {"B24", "MarchTentBuilding"}, {"B25", "PrisonBuilding"},
    {"B27", "MassHallBuilding"}, {"B28", "ShipBuilding"},      {"B29", "AlchemyBuilding"},
    {"B30", "DeliveryDoor"},     {"B31", "SanctuaryBuilding"},
};

}  // namespace

// True just for the ids in the table, so false for B23 and B26.
bool hasBuildingClass(const std::string& build_id) { return classes.contains(build_id); }

std::unique_ptr<BuildingBase> createBuilding(std::shared_ptr<Building> building) {
    const auto found = classes.find(building->build_id);
    // An id outside the table gets an empty name, with "BuildingBase" handed over as the one to
    // fall back on.
    const auto name = found == classes.end() ? "" : found->second;
    return (*BuildingClasses::findOr(name, "BuildingBase"))(std::move(building));
}
