// From a free slot to a new building and back to a free slot.

#include "core/messages/PlotEvents.h"
#include "engine/widgets/PushButton.h"
#include "game/SoundScreen.h"
#include "game/city/BuildingMessages.h"
#include "game/city/CityMessages.h"
#include "game/city/construction/BuildOffers.h"
#include "game/city/views/buildings/TestCity.h"
#include "game/city/views/overlays/WheelGeometry.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/UiBaseNode.h"

#include <gtest/gtest.h>

namespace {

constexpr int field = 72, farm = 74;

// An entry reads id, number and level: B5x2@1 means that two more B5 can be built, open from
// castle level 1. The order is that of offersFor(), so the texts check it as well.
std::string offered(const std::string& type) {
    std::string all;
    for (const BuildOffer& offer : offersFor(type))
        all += text::of(offer.build_id, "x", offer.build_num, "@", offer.unlock_lv, " ");
    return all;
}

void tapSlot(TestCity& city, int slot) {
    city.lookAt(slot);
    city.tap(text::of("slot", slot));
    city.pass(0.3s);
}

void turnWheel(TestCity& city, float way) {
    city.drag("buildWheel", {0, way});
    city.pass(0.3s);
}

bool isHudShown() { return gNotificationCenter->findScreen("MainUIView")->isShowUI(); }

}  // namespace

TEST(BuildOffers, FollowTheCastleAndWhatStands) {
    TestCity city;
    EXPECT_EQ(offered("resources"), "B5x2@1 B3x1@1 B4x1@1 B6x1@1 B17x1@6 B24x1@6 ");
    EXPECT_EQ(offered("war"), "B8x1@1 B9x1@1 B10x1@1 ") << "the one infantry barracks stands";

    // With B3 on 71 and now on 72, a further one waits for castle level 8. It therefore leaves the
    // open ones and goes to the end, behind those of level 6.
    gCityMgr->buildings.takeBuilding(Data::map({{"build_idu", field}, {"build_id", "B3"}, {"build_lv", 1}}));
    EXPECT_EQ(offered("resources"), "B5x2@1 B4x1@1 B6x1@1 B17x1@6 B24x1@6 B3x1@8 ");
}

TEST(WheelGeometry, ItemsLieOnTheCircleAndADragChoosesTheNextOne) {
    const WheelGeometry narrow{{960, 640}}, wide{{1200, 640}};
    // The narrow values fit a circle of radius 500 around height 360. At 60 the height is 300 off,
    // and √(500² − 300²) = 400 is 100 short of the radius: 445 − 100 = 345. At −160 it is 520 off,
    // beyond the circle, so there is no x.
    EXPECT_EQ(narrow.xAt(360), 445);
    EXPECT_EQ(narrow.xAt(60), 345);
    EXPECT_EQ(wide.xAt(360), 475);
    EXPECT_FALSE(narrow.xAt(-160));
    // Opacity falls evenly from 1 at the middle, 320, to 0 at both edges: 560 is 240 off, and 1 −
    // 240/320 = 0.25. Heights beyond the edges give 0, not a negative value.
    for (const auto& [height, opacity] : {std::pair{320, 1.0f}, {160, 0.5f}, {560, 0.25f}, {-1, 0}, {700, 0}})
        EXPECT_FLOAT_EQ(narrow.opacityAt(float(height)), opacity) << height;

    struct Case {
        std::vector<float> heights;
        float way;
        std::optional<std::size_t> chosen;
    };
    // An upward drag takes the nearest item below the middle, 320, a downward one the nearest
    // above: for {440, 320, 200} that is index 2 or 0. If none lies that way, as for {300, 180,
    // 60} going down, the outermost item is taken. No way or no items choose nothing.
    const Case cases[] = {
        {{330, 210, 90}, 30, 1},  {{550, 430, 310}, -30, 1},
        {{300, 180, 60}, -60, 0}, {{600, 480, 360}, 120, 2},
        {{440, 320, 200}, 5, 2},  {{440, 320, 200}, -5, 0},
        {{330, 210, 90}, 0, {}},  {{}, 30, {}},
    };
    for (const auto& [heights, way, chosen] : cases) EXPECT_EQ(narrow.chosenAfterDrag(heights, way), chosen);
}

TEST(BuildPicker, AnIronMineIsBuiltExplainedAndTornDown) {
    TestCity city;
    gCityMgr->orders.finishForFree(city.on(farm));
    city.pass(1.2s);
    gEvent->addTaskListener<CameraComplete>(city.scope, [&](const auto&) { city.note("back"); });
    // Looked at before the position is kept, because tapSlot() looks there, too: the camera must
    // come back to exactly this place once the building has begun.
    city.lookAt(field);
    const Vec2 camera = getCityView()->position();
    tapSlot(city, field);
    EXPECT_FALSE(isHudShown());
    turnWheel(city, 60);
    EXPECT_EQ(city.text("chosenName"), "Lumber Camp");
    turnWheel(city, -60);
    EXPECT_EQ(city.text("chosenName") + ", " + city.text("chosenNum"), "Iron Mine, Can be built: 2");

    city.tap("btnConditions");
    expectSoundScreen(city);
    const double wood = gUser->getItem("W");
    city.tap("btnBuild");
    city.pass(1.2s);
    EXPECT_EQ(city.on(field).build_id, "B5");
    EXPECT_TRUE(city.on(field).isWorkedOn());
    EXPECT_EQ(getCityView()->getBuilding(field)->getProducedNum(), 0) << "it has made nothing yet";
    EXPECT_EQ(gUser->getItem("W"), wood - 150);
    EXPECT_FALSE(city.has("preview"));
    EXPECT_TRUE(isHudShown());
    EXPECT_EQ(getCityView()->position(), camera);
    EXPECT_EQ(city.heard(), "back");

    gCityMgr->openView(BuildInfo{field});
    EXPECT_FALSE(city.has("btnRemove")) << "while it is being built";
    city.tap("btnReturn");
    city.pass(0.3s);
    city.tapBuilding(field);  // finishes it for free
    city.pass(0.5s);
    city.tapBuilding(field);
    city.press("buildingInfo");
    EXPECT_EQ(city.text("about.title"), "Iron Mine Lv.1");
    // Cancel comes first: the check at the start of the second turn proves that it left the mine
    // standing, and the second answer then tears it down.
    for (const char* answer : {"btnCancel", "btnOk"}) {
        EXPECT_TRUE(city.has("building72"));
        city.tap("btnRemove");
        city.pass(0.6s);
        city.tap(answer);
        city.pass(0.3s);
    }
    EXPECT_FALSE(city.has("building72"));
    EXPECT_TRUE(isHudShown());
    EXPECT_EQ(city.heard(), "") << "only the picker tells of the camera";
}

TEST(BuildPicker, DiamondsMakeUpForGoodsAndQueuesButNotForBuildings) {
    TestCity city;
    // The mine costs 150 wood. With 100 the goods are the first obstacle; once there are 150, it
    // is the busy queue.
    city.comeBackTo([](Data& state) { state["user_info"]["score"].set("W", 100); });
    tapSlot(city, field);
    city.tap("btnConditions");
    expectSoundScreen(city);
    city.tap("btnBuild");
    EXPECT_EQ(city.text("prompt"), "You have too little Wood.");

    gUser->getUserInfo()["score"].set("W", 150);
    city.pass(0.2s);
    city.tap("btnBuild");
    EXPECT_EQ(city.text("prompt"), "No building queue is free for long enough.");

    // Leaves 97 or 95 of the 150 wood and the queue busy, both of which diamonds make up for. They
    // don't replace the castle's level: 3 is refused before a request is sent, 5 is enough for the
    // level 4 asked for.
    const auto buildAtOnce = [&](int castleLv) {
        gCityMgr->buildings.takeBuilding(
            Data::map({{"build_idu", 1}, {"build_id", "B1"}, {"build_lv", castleLv}}));
        gUser->getUserInfo()["score"].set("W", 100 - castleLv);
        city.pass(3s);
        city.tap("btnBuildNow");
        city.pass(0.6s);
        city.confirm();
    };
    buildAtOnce(3);
    EXPECT_EQ(city.text("prompt"), "Castle has to reach level 4 first.");
    EXPECT_TRUE(city.server.received("BuildingAction.add").empty());
    buildAtOnce(5);
    EXPECT_FALSE(city.on(field).isWorkedOn());
    EXPECT_LT(gUser->getItem("D"), 600);
    EXPECT_FALSE(city.has("btnReturn"));
}

TEST(BuildPicker, AShortCostOpensItsItemsOverThePicker) {
    TestCity city;
    city.comeBackTo([](Data& state) { state["user_info"]["score"].set("W", 100); });
    tapSlot(city, field);
    city.tap("btnConditions");
    city.tap("shortCost.btnAdd");
    city.pass(1s);
    expectSoundScreen(city);
    city.tap("btnClose");
    city.pass(0.5s);
    // The items and then the conditions are closed in turn; the wheel beneath them is still open
    // and keeps the HUD hidden.
    city.tap("btnReturn");
    EXPECT_TRUE(city.has("buildWheel"));
    EXPECT_FALSE(isHudShown());
}

TEST(BuildPicker, QueueRowsGoWhenTheirWorkEnds) {
    TestCity city;
    tapSlot(city, field);
    city.tap("btnConditions");
    EXPECT_TRUE(city.has("btnHurry"));
    // The work on slot 74 ends while the conditions are open; its row has to go, and the way back
    // to the wheel must still work.
    city.clock.pass(90);
    city.pass(1.5s);
    EXPECT_FALSE(city.has("btnHurry"));
    city.tap("btnReturn");
    EXPECT_TRUE(city.has("buildWheel"));
}

TEST(BuildPicker, ALockedBuildingLeadsToTheCastle) {
    TestCity city;
    gEvent->addTaskListener<CameraComplete>(city.scope, [&](const auto&) { city.note("back"); });
    const float scale = getCityView()->scale().x;
    tell(OpenBuildSelectView{.building = "B17"});
    city.pass(1s);
    expectSoundScreen(city);
    EXPECT_EQ(city.text("lockNote"), "Unlocked at Castle Lv.6.");
    EXPECT_FALSE(dynamic_cast<PushButton&>(city.part("btnConditions")).isEnabled());

    city.tap("btnCastle");
    city.pass(1s);
    // {568, 320} is the middle of the screen. The zoom must be the old one again, but leaving for
    // the castle is not reported as CameraComplete.
    EXPECT_TRUE(city.box("building1.picture").contains({568, 320}));
    EXPECT_FLOAT_EQ(getCityView()->scale().x, scale);
    EXPECT_EQ(city.heard(), "");
}

TEST(BuildPicker, ABuildingUnlocksWhenTheCastleReachesItsLevelMeanwhile) {
    TestCity city;
    gCityMgr->orders.finishForFree(city.on(farm));
    city.pass(1.2s);
    // Started before the picker opens, so that the castle gets from 5 to 6 under the open screen:
    // the note must go and the button work without opening it again.
    gCityMgr->orders.levelUp(city.on(1));
    city.pass(1s);
    tell(OpenBuildSelectView{.building = "B17"});
    city.pass(1s);
    EXPECT_TRUE(city.has("lockNote"));
    city.clock.pass(820);
    city.pass(2s);
    EXPECT_FALSE(city.has("lockNote"));
    city.tap("btnConditions");
    EXPECT_TRUE(city.has("btnBuild"));
}

TEST(CityOverlay, OpensOnlyForWhatIsKnownAndGoesWithTheCity) {
    TestCity city;
    const float scale = getCityView()->scale().x;
    // A slot that doesn't exist, a free slot to be described and an unknown building id: each is
    // turned down without hiding the HUD or zooming the map.
    for (const ViewArguments& unknown :
         {ViewArguments(BuildSelect{.pos = 999}), {BuildInfo{field}}, {BuildLvUpDesc{"B99", 1}}}) {
        gCityMgr->openView(unknown);
        city.pass(0.6s);
        EXPECT_FALSE(city.has("btnReturn") || city.has("nodeContent")) << unknown.name();
        EXPECT_TRUE(isHudShown());
        EXPECT_EQ(getCityView()->scale().x, scale);
    }

    // With no building to offer, turning the wheel and asking for conditions must lead nowhere,
    // and the way back must still restore the zoom, even after initData() has run beneath.
    gCityMgr->openView(BuildSelect{.type = "nothing stands here", .pos = field});
    turnWheel(city, 60);
    city.tap("btnConditions");
    EXPECT_FALSE(city.has("btnBuild"));
    gCityMgr->initData();  // as after a look away
    city.pass(0.5s);
    city.tap("btnReturn");
    city.pass(0.3s);
    city.tap("btnReturn");
    city.pass(0.3s);
    EXPECT_FLOAT_EQ(getCityView()->scale().x, scale);

    tapSlot(city, field);
    // The city is entered again with the picker still open: it must go and give the HUD back.
    gSceneMgr->enterMainCity();
    city.pass(2s);
    EXPECT_FALSE(city.has("btnReturn"));
    EXPECT_TRUE(isHudShown());
}

TEST(BuildInfoPopup, AHospitalStaysWhileSoldiersAreWounded) {
    TestCity city("veteran");
    gCityMgr->openView(BuildInfo{70});
    city.tap("btnRemove");
    city.pass(0.6s);
    EXPECT_FALSE(city.has("btnOk"));
    EXPECT_EQ(city.text("prompt"), "A hospital can't be torn down while soldiers are wounded.");
}

TEST(BuildInfoPopup, TheCastleAloneOffersToMoveBuildings) {
    TestCity city;
    gCityMgr->openView(BuildInfo{41});
    EXPECT_FALSE(city.has("btnMove") || city.has("btnRemove"));
    city.tap("btnReturn");
    city.pass(0.3s);
    // Leaves the move begun from the castle's window, with no building chosen yet. The three calls
    // are followed by three ways to end it: its close button, the closing of all open views, and a
    // finished move.
    const auto beginMove = [&] {
        city.tapBuilding(1);
        city.press("buildingInfo");
        expectSoundScreen(city);
        const Rect castle = city.box("building1.picture");
        EXPECT_GT(castle.y, -castle.height / 4) << "more than its roof is seen";
        city.tap("btnMove");
        city.pass(0.3s);
    };

    beginMove();
    city.tapBuilding(23);
    EXPECT_EQ(city.text("movePrompt"), "Choose the building that is to move.") << "the warehouse is fixed";
    city.tap("movePrompt.btnClose");
    EXPECT_FALSE(getCityView()->move().isMoving());

    beginMove();
    gSceneMgr->getScene().closeAllOpenView();  // as a jump from the HUD does
    EXPECT_FALSE(getCityView()->move().isMoving());

    beginMove();
    city.tapBuilding(41);
    tapSlot(city, field);
    // The barracks are chosen by now. A slot of the wrong type neither asks for a price nor opens
    // the picker, and the move goes on until 43 is tapped.
    EXPECT_FALSE(city.has("btn1") || city.has("buildWheel")) << "a slot of another type";
    tapSlot(city, 43);
    city.pass(0.3s);
    city.confirm();
    EXPECT_EQ(city.on(43).build_id, "B7");
    EXPECT_FALSE(city.has("movePrompt"));
}
