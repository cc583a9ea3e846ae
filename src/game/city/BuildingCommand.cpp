/*
 * Looks the building up again at each change of the city; if it is gone, the slot empties and the
 * old level stays.
 */
#include "game/city/BuildingCommand.h"

#include "game/city/CityMgr.h"

BuildingCommand::BuildingCommand(const char* build_id) {
    gCityMgr->changed.connect(scope(), [this, build_id] {
        const Building* building = gCityMgr->buildings.getBuildingByBuildId(build_id);
        setIdu(building ? text::of(building->build_idu) : "");
        if (building) setLv(building->build_lv());
    });
}
