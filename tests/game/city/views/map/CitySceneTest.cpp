// The city as the player sees it and touches it, against the local server.

#include "core/messages/Questions.h"
#include "core/player/User.h"
#include "engine/Engine.h"
#include "engine/nodes/Touches.h"
#include "game/Finger.h"
#include "game/city/BuildingMessages.h"
#include "game/city/CityMgr.h"
#include "game/city/views/buildings/TestCity.h"

#include <gtest/gtest.h>

TEST(CityScene, AHarvestCountsAtOnceAndThenAsTheServerSays) {
    TestGame city;
    city.login();
    getCityView()->lookAt(CityView::placeOf(45));
    const double gold = gUser->getItem("G");
    city.pass(1s);
    // The gold is counted and the bubble removed before the server hears of it; a single request
    // follows within the next 1.2 s.
    city.tap("harvest45");
    EXPECT_GT(gUser->getItem("G"), gold);
    EXPECT_FALSE(city.has("harvest45"));
    EXPECT_TRUE(city.server.received("BuildingAction.win").empty());

    city.pass(1.2s);
    EXPECT_EQ(city.server.received("BuildingAction.win").size(), 1);
    const double counted = gUser->getItem("G");
    // About 293 s after the harvest nothing is ripe yet, and some 17 s later it is, so the field's
    // pause ends between the two.
    city.clock.pass(290);
    city.pass(2s);
    EXPECT_FALSE(city.has("harvest45"));
    city.clock.pass(15);
    city.pass(2s);
    EXPECT_TRUE(city.has("harvest45"));

    city.restart();
    city.login();
    // The new login takes the gold from the server, so the server's count has to equal the sum
    // shown beforehand.
    EXPECT_EQ(gUser->getItem("G"), counted);
}

TEST(CityScene, TheMapFollowsTheFingerAndAlwaysCoversTheScreen) {
    TestGame city;
    city.login();
    const auto map = [&] { return city.box("cityView"); };
    const Rect screen{0, 0, 1136, 640};
    const auto covers = [&] {
        return map().x <= 0 && map().y <= 0 && map().right() >= screen.right() && map().top() >= screen.top();
    };
    const float before = map().x;
    // Slow, so that no glide is added to the way of the finger. The quick drags below do glide on
    // and must still stop at the map's edges.
    city.drag("cityView", {-100, 0}, 1s);
    EXPECT_NEAR(map().x, before - 100, 15);
    for (const Vec2 way : {Vec2{900, 500}, Vec2{900, 500}, Vec2{-900, -500}}) {
        city.drag("cityView", way, 0.1s);
        city.pass(0.5s);
        EXPECT_TRUE(covers());
    }
    city.pinch("cityView", 0.2f, 1s);
    EXPECT_TRUE(covers());
    EXPECT_LT(map().width, 3000);

    const float far = map().width;
    city.window().post(KeyEvent{.key = "Left Ctrl"});
    city.drag("cityView", {200, 0}, 1s);
    EXPECT_GT(map().width, far) << "a mouse pinches, too";
    const float near = map().width;
    // With the key released the same kind of drag moves the map again and leaves its size exactly
    // as it was.
    city.window().post(KeyEvent{.key = "Left Ctrl", .down = false});
    city.drag("cityView", {-200, 0}, 1s);
    EXPECT_EQ(map().width, near);
}

TEST(CityScene, BuildingsMoveToAFreePlaceAndChangePlaces) {
    TestGame city;
    city.login();
    const auto idAt = [](int slot) {
        const Building* building = gCityMgr->buildings.getBuildingById(slot);
        return building ? building->build_id : "";
    };
    const auto move = [&](int from, const char* target) {
        getCityView()->lookAt(CityView::placeOf(from));
        getCityView()->move().begin();
        city.tap(text::of("building", from, ".picture"));
        city.tap(target);
        city.pass(0.5s);
        city.tap("btn1");
        city.pass(0.2s);
        EXPECT_FALSE(city.has("movePrompt"));
    };
    move(73, "slot76");
    // An empty slot adds nothing to the text, so "B4" would also be read if the building had
    // stayed on 73; the level number on 76 settles it.
    EXPECT_EQ(idAt(73) + idAt(76), "B4");
    EXPECT_TRUE(city.has("level76") && !city.has("level73")) << "its number goes along";
    move(71, "building74.picture");
    EXPECT_EQ(idAt(71) + idAt(74), "B6B3");
    EXPECT_EQ(gUser->getItem("D"), 400);

    city.restart();
    city.login();
    EXPECT_EQ(idAt(71) + idAt(74) + idAt(76), "B6B3B4");
    // The work begun on 74 went along with its building: after the exchange and a new login it
    // goes on at slot 71.
    EXPECT_TRUE(gCityMgr->buildings.getBuildingById(71)->isUpgrading());
}

TEST(CityScene, AWorkIsFinishedForFreeNearItsEndAndForDiamondsBefore) {
    TestGame city;
    city.login();
    // Returns a copy of the building as it is at the call, so the checks call it again instead of
    // keeping one.
    const auto farm = [] { return *gCityMgr->buildings.getBuildingById(74); };
    city.server.with([&](localserver::World& world) {
        // 901 s is too long for the free finish, so the ring has to offer the purchase. The login
        // that follows brings the changed time to the player.
        for (auto& [token, account] : world.accounts)
            account.state["maincity"]["queue"]["1"].set("time", city.clock.now() + 901);
    });
    city.restart();
    city.login();
    getCityView()->lookAt(CityView::placeOf(74));
    gCityMgr->buildings.getBuildingById(74)->can_get_help = false;  // or the tap would ask for that
    city.pass(1.1s);
    city.tap("building74.picture");
    city.pass(0.5s);
    EXPECT_FALSE(city.has("buildControl.upgrade"));
    const Rect button = city.box("buildControl.speedUp_imme");
    engine().touches().tap({button.centre().x, button.y - 5});  // on its caption
    city.pass(0.6s);
    city.tap("btn1");
    city.pass(1.2s);
    EXPECT_EQ(farm().build_lv(), 4);
    EXPECT_EQ(gUser->getItem("D"), 525);

    gCityMgr->orders.levelUp(farm());
    city.pass(1s);
    EXPECT_TRUE(farm().isUpgrading());
    const Vec2 building = city.box("building74.picture").centre();
    // The first work was bought, this one is short enough to end for free: two quick taps raise
    // the farm by one level, from 4 to 5, leave no ring open and cost nothing.
    for (int taps = 0; taps < 2; ++taps) fingerTap(city, building, 0.3s);
    city.pass(1.2s);
    EXPECT_EQ(farm().build_lv(), 5);
    EXPECT_FALSE(city.has("buildControl"));
    EXPECT_EQ(gUser->getItem("D"), 525);
}

TEST(CityScene, ADoubleTapOpensOrClosesTheButtonsOfABuilding) {
    TestCity city;
    city.lookAt(20);
    // A pair of taps has to act as one. If both switched the ring, the first pair would open and
    // shut it again and the first check would fail.
    for (const bool opens : {true, false}) {
        const Vec2 building = city.box("building20.picture").centre();
        for (int taps = 0; taps < 2; ++taps) fingerTap(city, building, 0.2s);
        city.pass(1s);
        EXPECT_EQ(city.has("buildControl"), opens);
    }
}

TEST(CityScene, ARaisedCastleOpensItsPlacesWhenTheWorkEnds) {
    TestGame city;
    city.login();
    const auto isOpen = [] { return getCityView()->pedestals().at(48)->isUnlocked(); };
    gCityMgr->orders.finishForFree(*gCityMgr->buildings.getBuildingById(74));
    city.pass(1.2s);

    gCityMgr->openView(BuildLvUpCommon{1});
    city.pass(0.5s);
    city.tap("btnUpgrade");
    city.pass(0.5s);
    EXPECT_FALSE(city.has("btnUpgrade"));
    // A harvest goes through while the castle is still being raised. It must neither lift the
    // level to 6 nor open slot 48 early.
    gCityMgr->harvests.push(45, "G");
    city.pass(2s);
    EXPECT_EQ(gCityMgr->getCastleLv(), 5);
    EXPECT_FALSE(isOpen());

    city.clock.pass(820);
    city.pass(2s);
    EXPECT_EQ(gCityMgr->getCastleLv(), 6);
    EXPECT_TRUE(isOpen());
}

TEST(CityScene, TheUpgradeSaysWhatIsMissing) {
    TestGame city;
    city.login();
    gCityMgr->openView(BuildLvUpCommon{20});
    city.pass(0.5s);
    city.tap("btnUpgrade");  // the only queue is busy
    city.pass(0.5s);
    EXPECT_TRUE(city.server.received("BuildingAction.buildingUpgrade").empty());
    // The upgrade screen stays open behind the question, so after the renting its button can be
    // pressed again, and the work goes to queue 2.
    city.tap("btn1");  // rents the second one
    city.pass(0.5s);
    EXPECT_EQ(gUser->getItem("D"), 450);
    city.tap("btnUpgrade");
    city.pass(0.5s);
    EXPECT_TRUE(gCityMgr->buildings.getBuildingById(20)->isUpgrading());
    EXPECT_EQ(gCityMgr->buildings.getBuildingById(20)->queue_id, 2);
}

TEST(CityScene, WaysLeadToBuildingsAndToPlacesForNewOnes) {
    TestGame city;
    city.login();
    const auto isSeen = [&](int slot) {
        const Vec2 place = getCityView()->toScreen(CityView::placeOf(slot));
        return Rect{0, 0, 1136, 640}.contains(place);
    };
    int found = 0;
    tell(OpenBuildSelectView{.building = "B3", .onFound = [&](int slot) { found = slot; }});
    city.pass(0.7s);
    EXPECT_EQ(found, 71);
    EXPECT_TRUE(isSeen(71));

    // The building on slot 20 is not below level 3 but is below 4, so the question fails with the
    // first limit and succeeds with the second.
    EXPECT_EQ(ask(LeadToBuilding{.build_id = "B19", .belowLv = 3}), false);
    // Asked twice, because the second time the building is already selected and must stay so
    // rather than be toggled off.
    for (int times = 0; times < 2; ++times) {
        EXPECT_EQ(ask(LeadToBuilding{.build_id = "B19", .belowLv = 4, .selects = true}), true);
        city.pass(0.7s);
        EXPECT_TRUE(isSeen(20));
        EXPECT_TRUE(getCityView()->getBuilding(20)->isSelected());
    }

    tell(LeadToFreePlace{"B8"});
    city.pass(0.7s);
    EXPECT_TRUE(isSeen(42));

    // An unknown slot leaves the view where it was, still on 42.
    tell(LookAtPlace{.slot = 999});
    city.pass(0.7s);
    EXPECT_TRUE(isSeen(42));
    tell(LookAtPlace{.build_id = "B1", .offset = {0, 80}});
    city.pass(0.7s);
    EXPECT_TRUE(isSeen(1));
}
