/*
 * Plays through the screens of the city wall: the summary, the durability with its fire and
 * recovery, the training, repair and destruction of traps, and the rules of formations. The
 * fixture changes the server's record of the wall and has the client fetch it again, so a test
 * starts from known numbers. The tests then tap parts by name and compare the texts with the
 * stocks in gUser and with the requests that the server received. Durability grows by about 40 a
 * second, so checks of it allow for the time that the taps themselves take.
 */
#include "base/Json.h"
#include "engine/text/RichText.h"
#include "engine/widgets/ListView.h"
#include "game/city/CityMgr.h"
#include "game/hud/JumpEntryMgr.h"
#include "game/items/lists/views/ItemListTest.h"
#include "game/lord/UserLordMgr.h"
#include "game/wall/CityWallMgr.h"
#include "game/wall/FormationRuleMessages.h"
#include "game/wall/HCityWallCommand.h"
#include "game/wall/WallMessages.h"
#include "ui/scenes/SceneMgr.h"

namespace {

/// The new player's wall has level 4 and recovers for five minutes. Four of its traps are under repair.
class WallScreens : public ItemListTest {
protected:
    /// Changes the server's record of the wall, and lets the client hear of it.
    void change(const std::function<void(Data wall)>& edit) {
        // The logged-in account is found by its token. Data refers to the server's record, so an
        // edit of the copy that is handed over takes effect there.
        game.server.with([&](localserver::World& world) {
            edit(world.accounts.at(gNetwork->getToken()).state["wall_data"]);
        });
        _GPHP<HCityWallProxy>()->requestCityWallData();
        game.pass(0.3s);
    }
    // fire_time is the moment at which the fire ends, not its length.
    void setOnFire(double seconds) {
        change([&](Data wall) {
            wall["wall_info"].set("fire_type", 2);
            wall["wall_info"].set("fire_time", game.clock.now() + seconds);
        });
    }
    // Replaces the whole stock. For each kind, sum counts the sound traps and hurt the damaged
    // ones. The repair of the start is cleared too, since its traps would no longer match the new
    // list.
    void setStock(const char* json) {
        change([&](Data wall) {
            wall.set("traps_list", readJson(json).data);
            wall.set("repair_data", {});
        });
    }
    // Opens the summary first, since the other pages are reached by its buttons.
    void enter(const char* button) {
        send(SHOW_CITY_WALL_MAIN_VIEW{});
        game.pass(0.3s);
        tap(button);
    }
    // std::stod stops at the first character that isn't part of a number, so "150/20000" gives
    // 150. A text that doesn't begin with a number throws and fails the test.
    double number(const std::string& label) { return std::stod(game.text(label)); }
    // Counts since the start of the game, not since the last call.
    std::size_t asked(const char* action) { return game.server.received(action).size(); }
};

}  // namespace

TEST_F(WallScreens, TheSummaryRisesWithTheDurabilityAndTheListStays) {
    setStock(R"({"T1": {"sum": 40, "hurt": 0}, "T2": {"sum": 0, "hurt": 2}, "T99": {"sum": 5, "hurt": 0}})");
    send(SHOW_CITY_WALL_MAIN_VIEW{});
    game.pass(0.3s);
    EXPECT_EQ(game.text("btnHero.labelDes"), "0/1");
    // 40 + 5 sound traps make 45; the two damaged T2 are left out.
    EXPECT_EQ(game.text("btnTrap.labelDes"), "45/800") << "a kind without a row counts";
    EXPECT_EQ(game.text("readyT1.labelValue"), "40");
    EXPECT_EQ(game.text("damagedT2.labelValue"), "2");
    for (const char* absent : {"damagedT1", "readyT2", "readyT99"}) EXPECT_FALSE(game.has(absent)) << absent;

    const double listed = number("Rampart_5.labelValue");
    game.pass(10s);
    // Ten seconds at 40 each give 400. The tolerance is one second's growth and a point for
    // rounding.
    EXPECT_NEAR(number("btnWall.labelDes"), listed + 400, 41);
    EXPECT_EQ(number("Rampart_5.labelValue"), listed);
    tap("Text_1");
    EXPECT_TRUE(game.has("btnWall.btnAdd")) << "a tap inside the frame closes nothing";

    // An end in the past means that the recovery is complete, so the wall stands at its full
    // 20000.
    change([](Data wall) { wall["wall_info"].set("end_time", 0); });
    EXPECT_FALSE(game.has("btnWall.btnAdd"));
    tap("btnWall");
    EXPECT_EQ(game.text("durability.labelDes"), "20000/20000");
    EXPECT_FALSE(game.has("fireNode") || game.has("recoveryNode"));
}

TEST_F(WallScreens, BoughtSandPutsOutTheFireAndAnItemHurriesTheRecovery) {
    setOnFire(600);
    own("D", 2000);
    own("SPDW1", 1);
    enter("btnWall");
    const double burning = number("durability.labelDes");
    // Some 402 seconds lie beyond the five minutes of the recovery but within the 600 of the fire,
    // so only the fire can be what holds the value.
    game.clock.pass(400);
    game.pass(2s);
    EXPECT_EQ(number("durability.labelDes"), burning) << "also past the time that the recovery had left";
    EXPECT_TRUE(game.has("fire"));
    EXPECT_FALSE(game.has("recoveryNode"));
    expectSoundScreen(game);

    tap("fireNode.btnUse");
    tap("btnUse");
    game.pass(3s);
    // The sand wasn't in the bag, so it was bought for 1900 diamonds.
    EXPECT_EQ(gUser->getItem("D"), 100);
    EXPECT_FALSE(game.has("fireNode") || game.has("fire"));
    // The recovery resumes once the fire is out; half a second to four and a half seconds of it
    // pass this check.
    EXPECT_NEAR(number("durability.labelDes"), burning + 100, 80);

    tap("recoveryNode.btnUse");
    pick("SPDW1", "btnUse");
    tap("btnOk");
    EXPECT_EQ(game.text("durability.labelDes"), "20000/20000");
}

TEST_F(WallScreens, AFireThatEndsByItselfGivesWayToTheRecovery) {
    setOnFire(4);
    enter("btnWall");
    const auto before = asked("City_Wall_View_Data");
    game.pass(8s);
    EXPECT_TRUE(game.has("recoveryNode"));
    // The end of the fire makes the client ask for the wall once. More requests would mean that it
    // asks again while it waits.
    EXPECT_EQ(asked("City_Wall_View_Data"), before + 1);
}

TEST_F(WallScreens, TrapsAtOnceTakeWhatTheScreenShowed) {
    // Damaged traps take up room too: 788 + 2 leaves 10 places of 800.
    setStock(R"({"T1": {"sum": 788, "hurt": 2}, "T2": {"sum": 0, "hurt": 0}})");
    // At 40 wood for each T1, this pays for nine.
    own("W", 360);
    own("D", 100);
    const double stone = gUser->getItem("S");
    enter("btnTrap");
    tap("T4");
    ASSERT_FALSE(game.has("btnNow")) << "the wall is too low for it";
    tap("T1");
    EXPECT_EQ(game.text("slider.most"), "/10");
    EXPECT_FALSE(game.has("WNode.btnAdd")) << "the count starts at the nine that the wood pays for";
    tap("slider.btnAdd");
    EXPECT_TRUE(game.has("WNode.btnAdd"));
    EXPECT_EQ(game.text("labelNeedTime"), "00:02:59");
    // 16 diamonds for the time and 1 for the 40 wood that the tenth trap lacks.
    EXPECT_EQ(number("btnNow.num"), 16 + 1);
    expectSoundScreen(game);

    // One diamond less than the price of 17.
    own("D", 16);
    tap("btnNow");
    EXPECT_EQ(game.text("prompt"), "You have too few diamonds.");
    own("D", 100);
    tap("btnNow");
    // Each trap adds 2, the damaged ones as well: 798 sound and 2 damaged.
    EXPECT_EQ(gLordMgr->getLordSword(), 12400 + 800 * 2);
    EXPECT_EQ(gUser->getItem("D"), 100 - 17);
    EXPECT_EQ(gUser->getItem("W"), 0);
    EXPECT_EQ(gUser->getItem("S"), stone - 240);
    EXPECT_EQ(game.text("T1.num"), "798");
    EXPECT_EQ(game.text("Text_41"), "Traps: 800/800");

    tap("T2");
    tap("btnMake");
    // Both taps on btnNow reached the server, while the order for the full wall is stopped before
    // it is sent.
    EXPECT_EQ(asked("Train_Traps"), 2u) << "the wall is full";
    tap("btnClose");
    tap("T1");
    tap("btnDestroy");
    tap("ground.slider.btnAdd");
    tap("Button_1");
    // One step of the slider destroys a single trap, and the room and strength go down by one
    // trap.
    EXPECT_EQ(game.text("labelNum"), "797");
    EXPECT_EQ(gLordMgr->getLordSword(), 12400 + 799 * 2);
}

TEST_F(WallScreens, OneTrainingRunsAtATimeUntilItEndsOrIsCancelled) {
    own("W", 100);
    enter("btnTrap");
    tap("T2");
    tap("btnMake");
    EXPECT_EQ(game.text("accelerateNode.labelDes"), "Arrow Turret ×2");
    expectSoundScreen(game);
    tap("T1");
    tap("btnNow");
    // While a training runs, a further order isn't even sent.
    EXPECT_EQ(asked("Train_Traps"), 1u);
    tap("btnClose");

    // The question that follows is answered twice: btn2 keeps the training going, btn1 really
    // cancels it.
    tap("btnCancle");
    tap("btn2");
    EXPECT_TRUE(game.has("accelerateNode"));
    tap("btnCancle");
    tap("btn1");
    EXPECT_TRUE(game.has("Text_42"));
    // Cancelling returns only part of the 100 wood. What is left pays for the one turret trained
    // below, which makes 15 + 1 = 16.
    EXPECT_EQ(gUser->getItem("W"), 50);

    tap("T2");
    tap("btnMake");
    game.pass(25s);
    EXPECT_FALSE(game.has("accelerateNode"));
    EXPECT_EQ(game.text("T2.num"), "16");
}

TEST_F(WallScreens, DamagedTrapsAreRepairedOverTimeOrAtOnce) {
    own("D", 100);
    enter("btnRepair");
    // While a repair is under way, the damaged traps aren't offered for choosing; cancelling it
    // brings them back.
    EXPECT_FALSE(game.has("T1"));
    tap("btnCancle");
    tap("repairBtn");
    EXPECT_EQ(asked("Recovery_Traps"), 0u) << "nothing is chosen";

    tap("T2.btnAdd");
    tap("repairBtn");
    EXPECT_EQ(game.text("accelerateNode.labelDes"), "Arrow Turret ×1");
    game.pass(7s);
    // The player starts with eight damaged traps, and one is now repaired.
    EXPECT_EQ(game.text("damageLb"), "7/800");

    const double wood = gUser->getItem("W");
    tap("allBtn");
    EXPECT_EQ(game.text("numberLb"), "7");
    // Six T1 at 20 wood and one T2 at 25 make 145.
    EXPECT_EQ(number("WNode.num"), 6 * 20 + 25);
    EXPECT_EQ(number("Text_176"), 3);
    game.pass(3s);
    expectSoundScreen(game);
    tap("selectBtn");
    // Only the immediate repair costs diamonds, 3 of the 100; the one that took its time was paid
    // with resources.
    EXPECT_EQ(gUser->getItem("D"), 97);
    EXPECT_EQ(gUser->getItem("W"), wood - 145);
    EXPECT_EQ(game.text("Text_93"), "No traps are damaged.");
}

TEST_F(WallScreens, TrapsThatAnItemFinishesAreThereAtOnce) {
    own("W", 200);
    own("SPDP1", 1);
    const auto hurryWith = [&](const char* item) {
        tap("btnAccelerate");
        pick(item, "btnUse");
        tap("btnOk");
    };
    enter("btnTrap");
    tap("T2");
    tap("btnMake");
    hurryWith("SPDP1");
    EXPECT_TRUE(game.has("Text_42"));
    // The wood paid for four turrets, added to the 15 that were there.
    EXPECT_EQ(game.text("T2.num"), "19");
    tap("btnClose");

    tap("btnRepair");
    hurryWith("SPD2");
    EXPECT_FALSE(game.has("accelerateNode"));
    // The item finishes the four traps under repair, and the other four stay damaged.
    EXPECT_EQ(game.text("damageLb"), "4/800");
    EXPECT_EQ(held("SPDP1") + held("SPD2"), 2);
}

TEST_F(WallScreens, TheSummaryNoticesTheEndOfARepair) {
    enter("btnRepair");
    tap("btnClose");
    // The eight include the four under repair, which count as damaged until their time is over.
    EXPECT_EQ(game.text("btnRepair.labelDes"), "8/800");
    game.clock.pass(120);
    game.pass(1s);
    EXPECT_EQ(game.text("btnRepair.labelDes"), "4/800");
    tap("btnRepair");
    EXPECT_EQ(game.text("damageLb"), "4/800");
}

TEST_F(WallScreens, AHurriedUpgradeNeitherRaisesNorLowersTheDurability) {
    game.clock.pass(100);  // the builder finishes the farm
    game.pass(2s);
    const Building& wall = *gCityMgr->buildings.getBuildingByBuildId("B2");
    ASSERT_TRUE(gCityMgr->orders.levelUp(wall));
    game.pass(0.5s);
    const double before = gCityWallMgr->durability().value;
    const SHOW_USE_ITEM_LIST_VIEW list{
        .item_type = ITEM_TYPE::SPDB,
        .work = {BuildQueues::timerOf(wall), text::of(wall.build_idu), wall.queue_id}};
    // The first item only shortens the work, so the level stays 4; the second one completes it and
    // the level becomes 5.
    for (const int lv : {4, 5}) {
        send(list);
        pick("SPD1", "btnUse");
        tap("btnOk");
        game.pass(1.5s);
        ASSERT_EQ(wall.build_lv(), lv);
        // The band reaches from the old value to 300 above it, or 7.5 seconds of recovery. A loss
        // at the new level or a jump to its maximum would both fall outside.
        EXPECT_NEAR(gCityWallMgr->durability().value, before + 150, 150) << lv;
    }
}

TEST_F(WallScreens, AJumpFromTheWorldEndsOnTheTrapList) {
    gSceneMgr->enterWorld();
    game.pass(4s);
    gJumpEntryMgr->goTo("trap");
    // Leaves time for the change of scene back to the city and for the list to open after it.
    game.pass(5s);
    EXPECT_TRUE(game.has("Text_41"));
}

TEST_F(WallScreens, OnlyTheDefenceLeavesTheHeroesOutOfItsRules) {
    // The cast isn't checked, so the part named here has to be a ListView.
    const auto rows = [&](const char* page) -> ListView& { return static_cast<ListView&>(game.part(page)); };
    send(SHOW_FORMATION_RULE_VIEW{{"First", "Second"}, FORMATION_PROXY_TYPE::DEFENCE});
    ASSERT_EQ(rows("formationPage").rowCount(), 2);
    // Rows count from 1, and the number before the text is added by the page.
    EXPECT_EQ(static_cast<RichText&>(*rows("formationPage").row(2).children().front()).text(), "2. Second");
    tap("soldierBtn");
    EXPECT_FALSE(game.has("formationPage"));
    expectSoundScreen(game);
    tap("formationBtn");
    EXPECT_EQ(rows("formationPage").rowCount(), 2);
    tap("btnClose");
    send(SHOW_FORMATION_RULE_VIEW{{}, FORMATION_PROXY_TYPE::ARENA});
    // Without any text of its own, the arena still has one row: the rule about heroes, which the
    // defence leaves out above.
    EXPECT_EQ(rows("formationPage").rowCount(), 1);
}
