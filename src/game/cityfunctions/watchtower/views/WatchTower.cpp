/*
 * Makes the watchtower a building of the city, with one button of its own that opens the list of
 * marches by sending SHOW_OBSERVATIONTOWERVIEW.
 */
#include "game/city/BuildingTable.h"
#include "game/city/views/buildings/BuildingBase.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "ui/screens/NotificationCenter.h"

class WatchTower : public BuildingBase {
    using BuildingBase::BuildingBase;

    std::vector<BuildingBtn> ownButtons() override {
        return {{"enter", "icon_train_soldier.png", "word_gI", [] { _GSN(SHOW_OBSERVATIONTOWERVIEW{}); }}};
    }
};

static const BuildingClass<WatchTower> row{building::watchtower, {.camera = {50, 120}}};
