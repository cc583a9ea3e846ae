/*
 * Plays the prison through a simulated city and a test server, and reads the outcome from labels,
 * buttons, requests and the player's items. One plain test feeds summaryOf with made-up prisoners.
 * The tests on PrisonScreens start from the "veteran" city, may change the server's state with
 * comeBackTo, and then walk through the screens. Within a walk the steps build on each other, so a
 * lord who is released or executed is gone for the rest of it. The last test offers a reward from
 * the world map instead.
 */
#include "game/SoundScreen.h"
#include "game/city/views/buildings/TestCity.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/cityfunctions/prison/PrisonSummary.h"
#include "game/world/TestWorld.h"
#include "game/world/WorldMessages.h"
#include "game/world/map/MapFocus.h"
#include "net/ProxyManager.h"

#include <gtest/gtest.h>

#include <cmath>

namespace {

constexpr int prison = 24, altar = 22;  ///< their slots

struct PrisonScreens : testing::Test {
    void enter(int slot) {
        city.tapBuilding(slot);
        city.press("enter");
    }
    void click(const std::string& name) {
        city.tap(name);
        city.pass(0.7s);
    }
    // Types after whatever the field already holds, so a caller has to delete a rejected entry
    // first.
    void enterSum(const std::string& amount) {
        city.tap("input");
        city.type(amount);
        city.key("Return");
        click("btnSet");
    }

    TestCity city{"veteran"};
};

}  // namespace

TEST(Prison, GivesItsBonusOnTheTopLevelOnlyAndForTheHighestPrisoner) {
    const struct {
        int lv;
        std::vector<int> prisoners;
        double bonus;
    } cases[] = {{4, {12, 35}, 0}, {5, {12, 35}, 0.05}, {5, {}, 0}, {5, {99}, 0}};
    const TestGame game;
    for (const auto& [lv, prisoners, bonus] : cases) {
        HPrisonCommand::Prison prison;
        // The level is also the key, so the levels within one case must differ or two lords would
        // become one entry.
        for (const int lordLv : prisoners) prison.prisonViewData[std::to_string(lordLv)].lv = lordLv;
        EXPECT_EQ(summaryOf(prison, lv).attackBonus, bonus) << lv << " with " << prisoners.size();
    }
}

TEST_F(PrisonScreens, ALordIsRansomedAndExecutedForDiamondsWhichStrengthensTheAltar) {
    // Emptying the altar's record makes sure that the loadingNode seen at the end comes from this
    // execution.
    city.comeBackTo([](Data& state) { state["more"].set("altar", Data::map()); });
    enter(altar);
    expectSoundScreen(city);
    EXPECT_FALSE(city.has("loadingNode"));
    click("btnClose");

    enter(prison);
    expectSoundScreen(city);
    EXPECT_EQ(city.text("label_JailNums_Value"), "2/2");
    EXPECT_EQ(city.text("label_Attack_Value"), "From prison Lv.5");
    // The level is changed on the client alone, and the message makes the open screen work out its
    // label again.
    _GPHC<HPrisonCommand>()->setLv(5);
    _GSN(SC_PERSION_VIEW_DATA{});
    EXPECT_EQ(city.text("label_Attack_Value"), "2%");
    click("u10.btnArrow");
    EXPECT_TRUE(city.has("btnExcute"));
    EXPECT_FALSE(city.has("btnExcuteNow"));
    click("btnRelease");
    EXPECT_FALSE(city.has("btnRelease"));
    EXPECT_FALSE(city.has("u10"));

    click("u5.btnArrow");
    expectSoundScreen(city);
    click("btnWriteMail");
    EXPECT_TRUE(city.has("contentInput"));
    click("btnClose");
    click("btnUserInfo");
    EXPECT_EQ(city.server.received("UserAction.view").size(), 1);
    click("btnClose");
    click("btnSetRansom");
    expectSoundScreen(city);
    enterSum("-");
    EXPECT_EQ(city.text("prompt"), "Please enter a valid number.");
    // Without the Backspace, 500 would be typed behind the rejected minus.
    city.tap("input");
    city.key("Backspace");
    enterSum("500");
    click("btn1");
    EXPECT_EQ(city.text("ransomNode.labelValue"), "500");

    const double diamonds = gUser->getItem("D");
    click("btnExcuteNow");
    expectSoundScreen(city);
    click("btnUse");
    EXPECT_EQ(gUser->getItem("D"), diamonds - 300);
    EXPECT_FALSE(city.has("btnExcuteNow"));
    EXPECT_TRUE(city.has("label")) << "nobody is left";
    expectSoundScreen(city);
    click("btnClose");

    enter(altar);
    // Some seconds have passed since the execution, so the prefix accepts 01:59:50 to 01:59:59.
    EXPECT_TRUE(city.text("loadingNode.labelDes").starts_with("Time left: 01:59:5"));
    expectSoundScreen(city);
    // The clock jumps past the end at once, and the two seconds after it give the screen time to
    // notice.
    city.clock.pass(7200);
    city.pass(2s);
    EXPECT_FALSE(city.has("loadingNode"));
}

TEST_F(PrisonScreens, HoldTheLordOfABeatenCastle) {
    city.comeBackTo([](Data& state) {
        // With an empty prison at the start, LordGrab and u5 can only come from the fight below.
        state["more"].set("prison", Data::map());
        state["soldier_list"]["S1"].set("sum", 9000);
    });
    EXPECT_FALSE(city.has("LordGrab"));
    gSceneMgr->enterWorld();
    city.pass(3s);
    meshIdGoto({1, {90, 200}});
    city.pass(2s);
    _GSN(TOUCH_TILE{MeshId{90, 200}});
    city.pass(1s);
    for (const char* button : {"btn_word_attack", "btnQuick", "btnMarch", "btn1"}) click(button);
    gSceneMgr->enterMainCity();
    city.pass(4s);
    city.clock.pass(3600);
    city.pass(3s);
    EXPECT_TRUE(city.has("LordGrab"));
    enter(prison);
    EXPECT_TRUE(city.has("u5"));
}

TEST_F(PrisonScreens, AskOnceHowItGoesOnWithThoseWhoseTimeIsOver) {
    // Nothing ends this state on the server.
    city.comeBackTo([this](Data& state) {
        for (Data& prisoner : state["more"]["prison"].values()) {
            prisoner.set("state", 3);
            prisoner.set("eTime", std::floor(city.clock.now()) + 30);
        }
    });
    enter(prison);
    click("u5.btnArrow");
    // The time of the prisoners ends about halfway through. Their state stays 3 on the server, so
    // a screen that asked whenever it finds the time over would send far more than two requests.
    city.pass(60s);
    EXPECT_EQ(city.server.received("Prison_View_Data").size(), 2);
    expectSoundScreen(city);
    click("btnRelease");
    EXPECT_FALSE(city.has("u5"));
    EXPECT_TRUE(city.has("u10"));
}

TEST(Captive, OffersARewardFromTheWorldMapAfterFetchingGold) {
    TestWorld game{"captive"};
    for (const char* step : {"LORD", "tabThird", "btnReward"}) game.press(step);
    expectSoundScreen(game);
    const auto offer = [&](const char* amount) {
        game.tap("input");
        game.type(amount);
        game.key("Return");
        game.press("btnSet");
    };
    offer("1500");
    EXPECT_EQ(game.text("prompt"), "A reward is at least 10000 gold.");
    // The field still holds 1500, so the added 0 makes 15000. That passes the minimum of 10000 but
    // is more gold than the player has.
    offer("0");
    EXPECT_EQ(game.text("prompt"), "You don't have enough gold.");
    game.press("btnAdd");
    game.press("offers.RESG2.btnUse");
    game.press("btnOk");
    // The same 15000 is offered again, now that the item has brought enough gold.
    game.press("btnSet");
    EXPECT_EQ(game.text("reward"), "15000");
}
