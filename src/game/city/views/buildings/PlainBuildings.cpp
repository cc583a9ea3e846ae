#include "core/messages/Questions.h"
#include "core/player/FunctionUnlock.h"
#include "game/army/barracks/BarracksMessages.h"
#include "game/city/CityMgr.h"
#include "game/city/views/buildings/BuildingBase.h"
#include "game/city/views/buildings/BuildingButtons.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/cityfunctions/sanctuary/HSanctuaryCommand.h"
#include "game/lord/LordMessages.h"
#include "game/redtips/RedTipChecks.h"
#include "game/update/MissingPackage.h"
#include "game/wall/WallMessages.h"
#include "net/ProxyManager.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/NotificationCenter.h"

// The classes that add no more than a button, a tap or a lock to the base.

class WarehouseBuilding : public BuildingBase {
    using BuildingBase::BuildingBase;
};

class MarchTentBuilding : public BuildingBase {
    using BuildingBase::BuildingBase;
};

class MassHallBuilding : public BuildingBase {
    using BuildingBase::BuildingBase;
};

class SpriteTowerBuilding : public BuildingBase {
    using BuildingBase::BuildingBase;
};

/// The city wall.
class DefenceBuilding : public BuildingBase {
    using BuildingBase::BuildingBase;

    std::vector<BuildingBtn> ownButtons() override {
        return {{"wall", "icon_defence.png", "build_name_B2", [] { _GSN(SHOW_CITY_WALL_MAIN_VIEW{}); }}};
    }
    Vec2 ringOffset() const override { return {30, 40}; }
};

class WatchTower : public BuildingBase {
    using BuildingBase::BuildingBase;

    std::vector<BuildingBtn> ownButtons() override {
        return {{"enter", "icon_train_soldier.png", "word_gI", [] { _GSN(SHOW_OBSERVATIONTOWERVIEW{}); }}};
    }
};

class WarWagonBuilding : public BuildingBase {
    using BuildingBase::BuildingBase;

    std::vector<BuildingBtn> ownButtons() override {
        return {{"army", "icon_tran_soldier.png", "warChariot_armyDetails",
                 [] { gCityMgr->openView(ArmyCount{}); }}};
    }
};

/// Houses the altar.
class UnitingBuilding : public BuildingBase {
    using BuildingBase::BuildingBase;

    static void enter() {
        if (!openPackageDownload()) _GSN(SHOW_ALTAR_VIEW{});
    }
    std::vector<BuildingBtn> ownButtons() override {
        return {{"enter", "icon_defence.png", "word_gI", enter}};
    }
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
        tell(OpenForging{});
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

class SanctuaryBuilding : public BuildingBase {
    using BuildingBase::BuildingBase;

    bool hasRing() const override { return false; }
    void onClicked() override {
        _GPHC<HSanctuaryCommand>()->getData() ? _GSN(SHOW_SANCTUARYINFOVIEW{})
                                              : _GSN(SHOW_SANCTUARYSELECTVIEW{});
    }
};

/// A sanctuary that is not open: it can be built and moved, and nothing else. No id selects it.
class StableBuilding : public BuildingBase {
    using BuildingBase::BuildingBase;

    BuildingLock lock() const override { return {.isClosed = !building().isWorkedOn()}; }
    bool onTouchBegan() override {
        if (isMapMoving()) return true;
        if (!pressWorkButton()) showMsg("castle_tips13");
        return false;
    }
};

static const BuildingClass<WarehouseBuilding> warehouseBuilding;
static const BuildingClass<MarchTentBuilding> marchTentBuilding;
static const BuildingClass<MassHallBuilding> massHallBuilding;
static const BuildingClass<SpriteTowerBuilding> spriteTowerBuilding;
static const BuildingClass<DefenceBuilding> defenceBuilding;
static const BuildingClass<WatchTower> watchTower;
static const BuildingClass<WarWagonBuilding> warWagonBuilding;
static const BuildingClass<UnitingBuilding> unitingBuilding;
static const BuildingClass<ForgingBuilding> forgingBuilding;
static const BuildingClass<SanctuaryBuilding> sanctuaryBuilding;
static const BuildingClass<StableBuilding> stableBuilding;
