/*
 * Gives buildings of class "B14" a button of their own, which opens the view of the soldiers
 * standing by in the city.
 */
#include "game/army/barracks/BarracksMessages.h"
#include "game/city/CityMgr.h"
#include "game/city/views/buildings/BuildingBase.h"

class WarWagonBuilding : public BuildingBase {
    using BuildingBase::BuildingBase;

    std::vector<BuildingBtn> ownButtons() override {
        return {{"army", "icon_tran_soldier.png", "warChariot_armyDetails",
                 [] { gCityMgr->openView(ArmyCount{}); }}};
    }
};

static const BuildingClass<WarWagonBuilding> row{"B14"};
