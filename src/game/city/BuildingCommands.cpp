/*
 * Passes data from the city's buildings on to the commands that work with them. One function tells
 * slots and levels, the other the running trainings and the research. Both only read the buildings
 * and hand over copied values, and both go through barracksOf, because there can be several
 * barracks but the other commands follow one building each.
 */
#include "game/city/BuildingCommands.h"

#include "game/army/CityArmy.h"
#include "game/army/barracks/HBarracksCommand.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityBuildings.h"
#include "game/cityfunctions/altar/HAltarCommand.h"
#include "game/cityfunctions/prison/HPrisonCommand.h"
#include "game/cityfunctions/sanctuary/HSanctuaryCommand.h"
#include "game/cityfunctions/watchtower/HObservationTowerCommand.h"
#include "game/research/HTechnologyCommand.h"
#include "game/wall/HCityWallCommand.h"
#include "net/ProxyManager.h"

namespace {

/// Without its building a command has no slot, and its level means nothing.
template <class Command>
void tellCommand(const CityBuildings& buildings, const char* build_id) {
    const Building* building = buildings.getBuildingByBuildId(build_id);
    _GPHC<Command>()->setIdu(building ? text::of(building->build_idu) : "");
    // The level is left as it was when there is no building, so the empty slot is what tells that
    // it is missing.
    if (building) _GPHC<Command>()->setLv(building->build_lv());
}

// Goes type by type through building::barracks. The pointers still belong to the city, so they are
// for use at once and not for keeping.
std::vector<const Building*> barracksOf(const CityBuildings& buildings) {
    std::vector<const Building*> all;
    for (const char* build_id : building::barracks)
        for (const Building* building : buildings.getAllBuildingsByBuildId(build_id)) all.push_back(building);
    return all;
}

}  // namespace

void tellCommandsTheirBuildings(const CityBuildings& buildings) {
    tellCommand<HCityWallCommand>(buildings, building::wall);
    tellCommand<HObservationTowerCommand>(buildings, building::watchtower);
    tellCommand<HAltarCommand>(buildings, building::altar);
    tellCommand<HTechnologyCommand>(buildings, building::institute);
    tellCommand<HPrisonCommand>(buildings, building::prison);
    tellCommand<HSanctuaryCommand>(buildings, building::sanctuary);

    std::vector<BarrackDataStruct> barracks;
    // build_lv() gives the level in force: a barracks being raised to 5 is passed on as 4.
    for (const Building* one : barracksOf(buildings))
        barracks.push_back({text::of(one->build_idu), one->build_id, one->build_lv(), one->unique_id});
    // Handed over even when empty, so the command also hears that there are no barracks.
    _GPHC<HBarracksCommand>()->setBarracks(barracks);
}

void tellCommandsTheirJobs(const CityBuildings& buildings) {
    std::vector<SoldierTrainQueueDataStruct> trainings;
    for (const Building* one : barracksOf(buildings)) {
        // An empty record means that nobody is trained here; one that can't be read is skipped
        // below without losing the others.
        if (!one->train.size()) continue;
        const auto training = readServerEntry<SoldierTrainQueueDataStruct>(one->train);
        if (!training) continue;
        trainings.push_back(*training);
        // The slot is taken from the building and written into the copy just added.
        trainings.back().buildingIdu = text::of(one->build_idu);
    }
    _GPHC<HBarracksCommand>()->takeTrainings(trainings);

    const Building* institute = buildings.getBuildingByBuildId(building::institute);
    // Without an institute an empty research is handed over, so the command is told in either
    // case.
    _GPHC<HTechnologyCommand>()->takeResearch(
        institute ? TechnolohyQueueDataStruct{institute->tech_id, institute->end_time, institute->tech_lv}
                  : TechnolohyQueueDataStruct{});
}
