// What each kind of building offers, when it is locked, and what its commands know of it.

#include "core/Edition.h"
#include "game/army/ArmyMessages.h"
#include "game/army/barracks/BarracksMessages.h"
#include "game/campaign/CampaignMessages.h"
#include "game/city/BuildingMessages.h"
#include "game/city/CityShowMessages.h"
#include "game/city/views/buildings/TestCity.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/cityfunctions/altar/HAltarCommand.h"
#include "game/cityfunctions/prison/HPrisonCommand.h"
#include "game/cityfunctions/ship/HShipCommand.h"
#include "game/gifts/FloatTipMessages.h"
#include "game/lord/UserLordMgr.h"
#include "game/platform/PlatformMessages.h"
#include "game/redtips/RedTips.h"
#include "game/research/TechnologyMessages.h"
#include "game/wall/HCityWallCommand.h"
#include "game/wall/WallMessages.h"
#include "net/ProxyManager.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <gtest/gtest.h>

namespace {

constexpr int wall = 2, portal = 5, tavern = 6, ship = 7, embassy = 21, altar = 22, prison = 24, forge = 25;

/// Brings back the bare city, whatever a building has opened.
void closeScreens(TestCity& city) {
    gSceneMgr->enterMainCity();
    city.pass(2s);
}

}  // namespace

TEST(BuildingClasses, EachHasItsRingOrItsTap) {
    struct Case {
        int slot;
        const char *ring, *button, *sent;
        // The prison alone sets this: its ring is still there after "enter" is pressed, while the
        // other rings go with the press.
        bool staysOpen = false;
    };
    const Case cases[] = {
        {wall, "buildingInfo upgrade wall", "wall", "SHOW_CITY_WALL_MAIN_VIEW"},
        {3, "buildingInfo upgrade enter", "enter", "SHOW_OBSERVATIONTOWERVIEW"},
        {4, "buildingInfo upgrade army", nullptr, ""},
        {ship, "", nullptr, "SHOW_SHIPVIEW"},
        {9, "", nullptr, "SHOW_SANCTUARYINFOVIEW"},
        {10, "", nullptr, "SHOW_ALCHEMY_VIEW"},
        {20, "buildingInfo upgrade study", "study", "SHOW_RESEARCHINSTITUTEVIEW"},
        {embassy, "buildingInfo upgrade refinforce station", "station", "SHOW_EMBASSY_STATION_VIEW"},
        {altar, "buildingInfo upgrade enter", "enter", "SHOW_ALTAR_VIEW"},
        {23, "buildingInfo upgrade", nullptr, ""},
        {prison, "buildingInfo upgrade enter", "enter", "SHOW_PERSION_MAIN_VIEW", true},
        {41, "buildingInfo upgrade enter", "enter", "SHOW_BARRACKSVIEW"},
        {forge, "buildingInfo upgrade advance", "advance", ""},
    };
    TestCity city("veteran");
    // The forge needs level 11, as it is still locked at 10. The institute's tech_id and the
    // barracks' train are emptied so that their rings hold "study" and "enter", the buttons of an
    // idle building.
    city.comeBackTo([](Data& state) {
        state["lord"].set("lv", 11);
        state["maincity"]["building_list"]["20"].set("tech_id", {});
        state["maincity"]["building_list"]["41"].set("train", {});
    });
    for (const Case& one : cases) {
        SCOPED_TRACE(one.slot);
        // Back to the bare city first, so that a screen or ring left by the case before can't take
        // the tap.
        closeScreens(city);
        city.hear<SHOW_CITY_WALL_MAIN_VIEW, SHOW_OBSERVATIONTOWERVIEW, SHOW_SHIPVIEW, SHOW_SANCTUARYINFOVIEW,
                  SHOW_ALCHEMY_VIEW, SHOW_RESEARCHINSTITUTEVIEW, SHOW_EMBASSY_STATION_VIEW, SHOW_ALTAR_VIEW,
                  SHOW_PERSION_MAIN_VIEW, SHOW_BARRACKSVIEW>();
        city.tapBuilding(one.slot);
        EXPECT_EQ(city.ring(), one.ring);
        // Without a button the tap is the whole action: the ship, whose ring is empty, must have
        // sent SHOW_SHIPVIEW by now, while slots 4 and 23 show a ring and send nothing.
        if (one.button) {
            city.press(one.button);
            EXPECT_EQ(city.has("buildControl"), one.staysOpen);
        }
        EXPECT_EQ(city.heard(), one.sent);
    }
    // The forge's case expects no message, so its screen is looked for instead. This works because
    // the forge is the last case: a further turn would have closed the screen first.
    EXPECT_TRUE(gLordMgr->getView<ForgingHouse>());
}

TEST(BuildingClasses, AMissingPackageIsOfferedInPlaceOfTheFunction) {
    TestCity city("veteran");
    gEdition->IS_SMALL_PKG = true;
    city.hear<SHOW_ALTAR_VIEW>();
    city.tapBuilding(altar);
    city.press("enter");
    EXPECT_EQ(city.heard(), "");
    EXPECT_TRUE(gSceneMgr->getScene().getView<BigPackageMain>());
}

TEST(BuildingClasses, LocksFollowTheLordAndNeverShowDuringAConstruction) {
    TestCity city("veteran");
    city.comeBackTo([](Data& state) { state["lord"].set("lv", 10); });
    EXPECT_TRUE(city.has("building25.lock")) << "the forge wants more than its function's level 10";
    city.tapBuilding(forge);
    EXPECT_EQ(city.ring(), "");
    EXPECT_TRUE(city.has("prompt"));

    // Level 5 locks both altar and prison, but the prison is also under construction and hides its
    // lock until the work ends. The castle on slot 1 has no lock at this level.
    city.comeBackTo([](Data& state) {
        state["lord"].set("lv", 5);
        state["maincity"]["queue"]["1"].set("build_idu", prison);
    });
    EXPECT_TRUE(city.has("building22.lock"));
    EXPECT_FALSE(city.has("building1.lock"));
    EXPECT_FALSE(city.has("building24.lock"));
    city.hear<SHOW_SHIPVIEW>();
    city.tapOver(ship, "goods");
    EXPECT_EQ(city.heard(), "") << "the ship is locked";
    // Moves the time past the end of the prison's work. The lord is still at level 5, so the lock
    // the work had hidden must now appear.
    city.clock.pass(100);
    city.pass(1.2s);
    EXPECT_TRUE(city.has("building24.lock"));
}

TEST(BuildingClasses, MarkersFollowTheirCommands) {
    TestCity city("veteran");
    // The count of ordinary campaign tips drives the portal's marker: 1 shows it, 0 takes it away.
    // No time passes between set(0) and its check, so the marker has to go at once.
    gRedTips->campaign.ordinary.set(1);
    city.tapOver(portal, "rewards");
    city.pass(0.5s);
    EXPECT_TRUE(gSceneMgr->getScene().getViewEx<DungeonMap>());
    gSceneMgr->getScene().closeAllViewEx();
    gRedTips->campaign.ordinary.set(0);
    EXPECT_FALSE(city.isOver(portal, "rewards"));

    const auto isPadlockShown = [] {
        return getCityView()->getBuilding(prison)->child("LordGrab")->isVisible();
    };
    // The order 1, 0, 2 makes the padlock come, go and come again, and leaves 2 in the command for
    // the check after the loop.
    for (const int prisoners : {1, 0, 2}) {
        _GPHC<HPrisonCommand>()->setPrisonerNums(prisoners);
        EXPECT_EQ(isPadlockShown(), prisoners > 0);
    }
    closeScreens(city);
    // The city has been entered anew and no count was set since, so the padlock must come from the
    // 2 the command still holds.
    EXPECT_TRUE(isPadlockShown());

    auto& goods = *_GPHC<HShipCommand>();
    goods.onRecvShipViewData({.normal = {{1, HShipCommand::Bought}}});
    EXPECT_FALSE(city.isOver(ship, "goods"));
    _GSN(REMOVE_QUEUE_VIEW{});  // at the edge of the map the ship lies under the strips
    city.lookAt(ship);
    city.drag("building7.picture", {40, 0});
    city.pass(0.3s);
    EXPECT_TRUE(city.isOver(ship, "goods")) << "a drag that ends on the ship asks for its goods";
}

TEST(BuildingClasses, TheTavernsSignStandsUnlessBothSummonsWait) {
    TestCity city("veteran");
    const auto summon = [&](const char* kind, double wait) {
        gUser->getModuleData("summonInfo")
            .set(kind, Data::map({{"num", 0}, {"endTime", city.clock.now() + wait}}));
        city.pass(1.2s);
        return city.isOver(tavern, "freeSummon");
    };
    EXPECT_TRUE(city.isOver(tavern, "freeSummon")) << "the top summon is free";
    EXPECT_FALSE(summon("free_top", 50));
    closeScreens(city);
    EXPECT_FALSE(city.isOver(tavern, "freeSummon"));
    // The city has been entered twice by now, yet the lottery was asked for once: the second time
    // the sign follows the data already held.
    EXPECT_EQ(city.server.received("FeedAction.viewLottery").size(), 1);
    city.clock.pass(50);
    city.pass(1.2s);
    EXPECT_TRUE(city.isOver(tavern, "freeSummon"));
    // The top summon waits again and takes the sign away; then the normal one, with a wait of 0,
    // brings it back alone.
    EXPECT_FALSE(summon("free_top", 50));
    EXPECT_TRUE(summon("free_normal", 0));

    for (const bool plays : {true, false}) {
        tell(TavernAnimation{TavernAnimation::Kind::Thunder, plays});
        EXPECT_EQ(city.has("building6.summon_top_thunder"), plays);
    }
}

TEST(BuildingClasses, CommandsFollowTheirBuildingsInEveryScene) {
    TestCity city("veteran");
    city.comeBackTo([](Data& state) { state["maincity"]["queue"]["1"].set("build_idu", wall); });
    EXPECT_EQ(_GPHC<HCityWallCommand>()->getLv(), 3) << "level 4 is still being built";
    // The prison's slot is taken, so the two buildings change places: the altar gets 24, the
    // prison 22, and both commands must name their new slots.
    gCityMgr->orders.move(city.on(altar), prison);
    city.pass(0.3s);
    EXPECT_EQ(_GPHC<HAltarCommand>()->getIdu(), "24");
    EXPECT_EQ(_GPHC<HPrisonCommand>()->getIdu(), "22");

    gSceneMgr->enterWorld();
    city.pass(3s);
    // Counted after the world has been entered, so that the one request more belongs to the end of
    // the wall's work, which the command has to notice outside the city.
    const auto asked = city.server.received("City_Wall_View_Data").size();
    city.clock.pass(100);
    city.pass(1.2s);
    EXPECT_EQ(_GPHC<HCityWallCommand>()->getLv(), 4);
    EXPECT_EQ(city.server.received("City_Wall_View_Data").size(), asked + 1);
}

TEST(BuildingClasses, TheInstitutesNewsComeAtLevelFifteenOnly) {
    TestCity city;
    city.obey<ShowFloatMsgTip>();
    for (const int lv : {14, 15, 16}) {
        // The level is written straight into the building and its queue reported as ended. The
        // turn with 16 expects nothing after the message at 15, so heard() has to empty what it
        // returns.
        city.on(20).lv = lv;
        gCityMgr->queues.ended(city.on(20));
        EXPECT_EQ(city.heard(), lv == 15 ? "ShowFloatMsgTip" : "");
    }
}

TEST(BuildingClasses, ARingGoesWithItsBuilding) {
    TestCity city;
    getCityView()->getBuilding(73)->select();
    city.pass(1s);
    gCityMgr->orders.remove(city.on(73));
    city.pass(0.5s);
    EXPECT_FALSE(city.has("buildControl"));
}

TEST(BuildingClasses, AFixedSlotTakesNoOtherBuilding) {
    TestCity city;
    city.comeBackTo([](Data& state) {
        for (const char* slot : {"4", "8"}) state["maincity"]["building_list"].set(slot, {});
    });
    // Slot 8 has to come first: once B14 stands on 4, hasBuilding() would be true in the other
    // turn as well and tell nothing of slot 8.
    for (const int slot : {8, 4}) {
        gCityMgr->orders.build({.build_id = "B14", .slot = slot, .quick = true});
        city.pass(0.3s);
        EXPECT_EQ(gCityMgr->buildings.hasBuilding("B14"), slot == 4);
    }
}

TEST(BuildingClasses, AStableIsLockedUnlessItIsBuiltAndNeverOpensARing) {
    TestCity city;
    const auto create = BuildingClasses::find("StableBuilding")->make;
    // Just the views are exchanged. The stables are made from the data of the buildings on these
    // slots, so 23 stands idle and 74 is still under work, the two states the lock depends on.
    for (const int slot : {23, 74}) {
        getCityView()->getBuilding(slot)->remove();
        getCityView()->add(create(gCityMgr->buildings.getBuildings().at(slot)));
    }
    city.tapBuilding(23);
    EXPECT_TRUE(city.has("building23.lock"));
    EXPECT_TRUE(city.has("prompt"));
    EXPECT_EQ(city.ring(), "");

    EXPECT_FALSE(city.has("building74.lock"));
    city.tapBuilding(74);
    city.pass(1s);
    EXPECT_TRUE(city.has("building74.lock")) << "the touch has finished it for free";
}

TEST(BuildingClasses, AFloatingButtonOverAFreeSlotOpensNoPicker) {
    TestCity city;
    city.comeBackTo([](Data& state) { state["maincity"]["queue"]["1"].set("build_idu", wall); });
    getCityView()->lookAt(CityView::placeOf(wall) + Vec2{0, 400});
    city.pass(0.1s);
    // The tap must stop at the button: were it to reach the free slot beneath as well, the build
    // wheel would open.
    city.tap("over2.free");
    city.pass(1.2s);
    EXPECT_FALSE(city.on(wall).isWorkedOn());
    EXPECT_FALSE(city.has("buildWheel"));
}
