#include "game/city/BuildingTable.h"
#include "game/city/views/buildings/BuildingBase.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/cityfunctions/sanctuary/HSanctuaryCommand.h"
#include "net/ProxyManager.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/NotificationCenter.h"

class SanctuaryBuilding : public BuildingBase {
    using BuildingBase::BuildingBase;

    bool hasRing() const override { return false; }
    void onClicked() override {
        _GPHC<HSanctuaryCommand>()->getData() ? _GSN(SHOW_SANCTUARYINFOVIEW{})
                                              : _GSN(SHOW_SANCTUARYSELECTVIEW{});
    }
};

/// A sanctuary that is not open: it can be built and moved, and nothing else. No id selects it, so it goes by
/// its own name.
class StableBuilding : public BuildingBase {
    using BuildingBase::BuildingBase;

    BuildingLock lock() const override { return {.isClosed = !building().isWorkedOn()}; }
    bool onTouchBegan() override {
        if (isMapMoving()) return true;
        if (!pressWorkButton()) showMsg("castle_tips13");
        return false;
    }
};

static const BuildingClass<SanctuaryBuilding> row{building::sanctuary};
static const BuildingClass<StableBuilding> closed{"StableBuilding"};
