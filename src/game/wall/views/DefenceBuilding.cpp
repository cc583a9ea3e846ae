/*
 * Gives the city wall its single button, which opens the wall's main screen, and its offsets for
 * ring, fire and camera, and registers the class for building::wall.
 */
#include "game/city/BuildingTable.h"
#include "game/city/views/buildings/BuildingBase.h"
#include "game/wall/WallMessages.h"
#include "ui/screens/NotificationCenter.h"

/// The city wall.
class DefenceBuilding : public BuildingBase {
    using BuildingBase::BuildingBase;

    std::vector<BuildingBtn> ownButtons() override {
        return {{"wall", "icon_defence.png", "build_name_B2", [] { _GSN(SHOW_CITY_WALL_MAIN_VIEW{}); }}};
    }
    Vec2 ringOffset() const override { return {30, 40}; }
};

static const BuildingClass<DefenceBuilding> row{building::wall, {.fire = {70, 50}, .camera = {90, 120}}};
