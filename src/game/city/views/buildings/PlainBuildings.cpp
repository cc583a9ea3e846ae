#include "core/player/FunctionUnlock.h"
#include "game/city/BuildingTable.h"
#include "game/city/views/buildings/BuildingBase.h"
#include "game/lord/UserLordMgr.h"
#include "game/redtips/RedTipChecks.h"
#include "game/update/MissingPackage.h"

// The classes that add no more than a button, a tap or a lock to the base.

class WarehouseBuilding : public BuildingBase {
    using BuildingBase::BuildingBase;
};

class MarchTentBuilding : public BuildingBase {
    using BuildingBase::BuildingBase;
};

/// Our tables have no row for it, since other buildings fill the castle's six places. Those of a server may.
class MassHallBuilding : public BuildingBase {
    using BuildingBase::BuildingBase;
};

class SpriteTowerBuilding : public BuildingBase {
    using BuildingBase::BuildingBase;
};

class ForgingBuilding : public BuildingBase {
    using BuildingBase::BuildingBase;

    void init() override { checkCanAdvanceEquip(); }
    /// The lord must be above the function's level, not at it.
    BuildingLock lock() const override {
        return {.lord_lv = functions::getLordLvByItemType("INTENSIFY") + 1};
    }

    void advance() {
        if (openPackageDownload()) return;
        gLordMgr->forge.forgingView({}, ForgeType::Advance);
        unselect();
    }
    std::vector<BuildingBtn> ownButtons() override {
        return {{.name = "advance",
                 .icon = "lvup_eq_icon.png",
                 .text = "word_advanced",
                 .onClicked = [this] { advance(); },
                 .leavesRingOpen = true}};
    }
};

static const BuildingClass<WarehouseBuilding> warehouse{building::warehouse};
static const BuildingClass<MarchTentBuilding> marchTent{"B24"};
static const BuildingClass<MassHallBuilding> massHall{"B27", {.picture = {-10, -10}}};
static const BuildingClass<SpriteTowerBuilding> spriteTower{"B21", {.picture = {0, -15}}};
static const BuildingClass<ForgingBuilding> forge{"B22", {.ambients = {{"ForgeHouse"}, {"ForgeHouse2"}}}};
