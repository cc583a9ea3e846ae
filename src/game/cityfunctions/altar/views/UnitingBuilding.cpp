/*
 * Gives the altar's building a button that opens the altar screen, unless openPackageDownload has
 * opened a download in its stead.
 */
#include "game/city/BuildingTable.h"
#include "game/city/views/buildings/BuildingBase.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/update/MissingPackage.h"
#include "ui/screens/NotificationCenter.h"

/// Houses the altar.
class UnitingBuilding : public BuildingBase {
    using BuildingBase::BuildingBase;

    // It is static, as it needs nothing of the building, so the button can keep it as a plain
    // function.
    static void enter() {
        if (!openPackageDownload()) _GSN(SHOW_ALTAR_VIEW{});
    }
    std::vector<BuildingBtn> ownButtons() override {
        return {{"enter", "icon_defence.png", "word_gI", enter}};
    }
};

static const BuildingClass<UnitingBuilding> row{building::altar, {.ambients = {{"Cultivation"}}}};
