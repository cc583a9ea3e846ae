/*
 * Operates two views for the same barracks: the one opened by SHOW_BARRACKSVIEW and the one opened
 * by Barracks. Orders are set by card and slider, then compared with the labels, the player's
 * resources, the stock and the last request sent. Many tests first log in again with chosen
 * soldiers and resources, so that a limit falls on a known number. The barracks is then opened
 * after that login, since it shows what the new state holds.
 */
#include "base/Json.h"
#include "game/army/CityArmy.h"
#include "game/army/SoldierStock.h"
#include "game/army/TestArmy.h"
#include "game/army/barracks/BarracksMessages.h"
#include "game/army/barracks/HBarracksCommand.h"
#include "game/hud/JumpEntryMgr.h"
#include "game/task/TaskMgr.h"
#include "net/ProxyManager.h"
#include "ui/tips/QVIconTips.h"
#include "ui/widgets/QVSliderBar.h"
#include "ui/widgets/QVUseDiamondBtn.h"

#include <gtest/gtest.h>

namespace {

constexpr int barracks = 41;

// The cast is unchecked: the first child of "slider" has to be the bar itself.
QVSliderBar& sliderOf(TestArmy& game) {
    return static_cast<QVSliderBar&>(*game.part("slider").children().at(0));
}

void enter(TestArmy& game) {
    _GSN(SHOW_BARRACKSVIEW{barracks});
    game.pass(0.3s);
}

// The list starts at S11, so two drags are needed to reach S1: the first grips S11, the second S5,
// which is in view by then. The pause lets the list come to rest, or the tap could miss the card.
void chooseMilitia(TestArmy& game, int count) {
    for (int page = 0; page < 2; ++page)
        game.drag("list.S" + std::string(page ? "5" : "11") + ".bg", {560, 0}, 1s);
    game.pass(2s);
    game.click("list.S1.bg");
    sliderOf(game).setBarValue(count);
}

}  // namespace

TEST(BarracksView, AnOrderRunsInTheBackgroundAndIsCollected) {
    TestArmy game;
    game.tapBuilding(barracks);
    game.press("enter");
    EXPECT_TRUE(game.has("list.S11.selectedFrame"));
    EXPECT_TRUE(game.has("INode"));
    chooseMilitia(game, 21);
    EXPECT_FALSE(game.has("INode")) << "militia need no iron";
    EXPECT_EQ(game.text("RNode.num"), "420");
    // 21 soldiers at 5 seconds each make 105 seconds; the bonuses bring it down to 98.
    EXPECT_EQ(game.text("btnTrain.originLabel"), "00:01:45");
    EXPECT_EQ(game.text("btnTrain.label"), "00:01:38");
    const double food = gUser->getItem("R");
    game.click("btnTrain");
    EXPECT_FALSE(game.has("materialNode"));
    EXPECT_EQ(gUser->getItem("R"), food - 420);

    enter(game);
    EXPECT_FALSE(game.has("btnTrain"));
    game.clock.pass(60);
    game.pass(0.3s);
    // About 38 of the 98 seconds are left. The last digit is cut off, since the waits in between
    // also take time.
    EXPECT_EQ(game.text("timeLabel").substr(0, 7), "00:00:3");
    expectSoundScreen(game);
    game.click("btnSpeedUp");
    EXPECT_TRUE(game.has("offers"));

    // Together with the first minute this is past the end, so the new login finds a finished
    // training that waits to be collected.
    game.clock.pass(60);
    game.comeBackTo([](Data&) {});
    enter(game);
    EXPECT_FALSE(game.has("btnTrain")) << "a new order would replace the one that waits";
    EXPECT_FALSE(game.has("btnSpeedUp"));
    game.click("btnFinish");
    EXPECT_FALSE(game.has("btnFinish"));
    EXPECT_EQ(stock::of("S1").sum, 321);
}

TEST(BarracksView, OpensOnWhomTheMainTaskWants) {
    TestArmy game;
    // Closes the view after reading it, because the choice is made when it opens.
    const auto openWith = [&](const char* task) {
        gTaskMgr->updateTaskInfo(readJson(task).data);
        enter(game);
        const std::string chosen = game.has("list.S1.selectedFrame") ? "S1 " : "S11 ";
        const double count = sliderOf(game).getNum();
        _GSN(REMOVE_BARRACKSVIEW{});
        return chosen + text::of(count);
    };
    game.comeBackTo([](Data& state) { state["more"]["tasks"].set("main", "MQ_230"); });
    const std::string usual = openWith(R"({"MQ_230": {"fn": 1}})");
    // The counts fit a task for 20 of S1: with 17 there, 3 are missing. With 20 the wish is met,
    // and the view opens as usual.
    EXPECT_EQ(openWith(R"({"MQ_230": {"fn": 2, "params": [{"S1": 17}]}})"), "S1 3");
    const double food = gUser->getItem("R");
    // At 20 each, 50 pays for two, so the wish for three is cut down.
    gUser->setItem("R", 50);
    EXPECT_EQ(openWith(R"({"MQ_230": {"fn": 2, "params": [{"S1": 17}]}})"), "S1 2") << "no more can be paid";
    gUser->setItem("R", food);
    EXPECT_EQ(openWith(R"({"MQ_230": {"fn": 3, "params": [{"S1": 20}]}})"), usual);
}

TEST(BarracksView, DiamondsFallByThePriceOnTheButton) {
    TestArmy game;
    // The price is read from the button before the tap, so what is shown is compared with what is
    // taken.
    const auto expectPriceIsTaken = [&] {
        const double left = gUser->getItem("D") - game.number("btnImmediatelyTrain.label");
        game.click("btnImmediatelyTrain");
        EXPECT_EQ(gUser->getItem("D"), left);
    };
    game.comeBackWith({}, {{"I", 10}, {"D", 5000}});
    enter(game);
    EXPECT_EQ(sliderOf(game).getNum(), 1) << "the iron pays for nobody";
    sliderOf(game).setBarValue(100);
    EXPECT_TRUE(game.has("INode.btnAddRes"));
    // Without the iron the ordinary order must not even reach the server; the one for diamonds
    // below goes through.
    game.click("btnTrain");
    EXPECT_FALSE(game.lastSent("TRAIN_SOLDIER"));
    game.pass(3s);
    expectPriceIsTaken();
    EXPECT_EQ(stock::of("S11").sum, 100);

    _GPHP<HBarracksProxy>()->requestTrainSoldier(text::of(barracks), "S1", 100, false);
    game.pass(0.5s);
    enter(game);
    // During a training the same button ends it for its price, and the 100 soldiers arrive without
    // being collected.
    expectPriceIsTaken();
    EXPECT_EQ(stock::of("S1").sum, 100);
}

TEST(BarracksView, ALockedSoldierCannotBeOrdered) {
    TestArmy game;
    enter(game);
    game.drag("list.S15.bg", {-560, 0}, 1s);
    game.pass(2s);
    // A locked card can still be chosen; the text about its unlocking then takes the place of both
    // buttons.
    game.click("list.S20.bg");
    EXPECT_EQ(game.text("list.S20.unlockDes"), "Unlocked at Infantry Barracks Lv.6.");
    EXPECT_TRUE(game.has("labelUnlock"));
    EXPECT_FALSE(game.has("btnTrain") || game.has("btnImmediatelyTrain"));
    expectSoundScreen(game);
}

TEST(BarracksView, ACardLeadsToTheFiguresAndTheDismissal) {
    TestArmy game;
    // Of 253 soldiers 3 are wounded, so 250 can be dismissed. One step down from there sends 249
    // home and leaves 4.
    game.comeBackWith({{"S11", {253, 3}}});
    enter(game);
    game.click("list.S11.btnCheck");
    EXPECT_EQ(game.text("word_hp.value"), "1000");
    game.click("dmgAdd_5");
    EXPECT_NE(game.tree().find("60%"), std::string::npos);
    gTips->close();
    game.click("fireBtn");
    game.click("ground.slider.btnMinus");
    game.click("btnFire");
    EXPECT_FALSE(game.has("btnFire"));
    EXPECT_EQ(game.text("card.numLabel"), "4") << "one, and three who are wounded";
    EXPECT_EQ(game.text("list.S11.num"), "4");

    // Sends the last healthy one home. The button is then tapped once more with only the three
    // wounded left, and no dialog may open.
    game.click("fireBtn");
    game.click("btnFire");
    game.click("fireBtn");
    EXPECT_FALSE(game.has("btnFire")) << "nobody but the wounded is left";
}

TEST(CityBarracksView, AnOrderStaysWithinTheCastlesLimit) {
    TestArmy game;
    // S1 leaves room for 1 more of its type and S5 for 12 more of its own, so the limit is counted
    // by type and not over all soldiers.
    game.comeBackWith(
        {{"S1", {gCityArmy->getPeopleLimitNum() - 1}}, {"S5", {gCityArmy->getPeopleLimitNum() - 12}}});
    gSceneMgr->enterWorld();
    game.pass(3s);
    // The jump starts from the world map, so it has to change the scene before it can open the
    // barracks; hence the longer wait.
    gJumpEntryMgr->goTo(ArmyRecruit{SoldierType::Marines});
    game.pass(4s);
    EXPECT_TRUE(game.has("S15.selectedFrame"));
    EXPECT_EQ(sliderOf(game).getNum(), 12);
    // The bar stands at its limit already: it stays at 12 and a prompt says why.
    game.click("slider.btnAdd");
    EXPECT_EQ(sliderOf(game).getNum(), 12);
    EXPECT_TRUE(game.has("prompt"));
    game.pass(3s);

    game.click("S11.bg");
    // S11 shares its limit with S1, so the bar stands at 1 and one step down makes it 0.
    game.click("slider.btnMinus");
    game.click("btnTrain");
    EXPECT_FALSE(game.lastSent("TRAIN_SOLDIER")) << "nobody is chosen";
    game.pass(3s);
    game.click("S15.bg");
    game.click("btnTrain");
    EXPECT_FALSE(game.has("btnTrain"));
    EXPECT_TRUE(game.has("QueueViewTrainSoldierCell"));

    game.open(Barracks{barracks});
    EXPECT_EQ(game.text("production.count"), "(Amount: 12)");
    expectSoundScreen(game);
    // Well past the end of the training. The button for finishing at once goes, and btnTrain now
    // collects.
    game.clock.pass(600);
    game.pass(0.5s);
    EXPECT_FALSE(game.has("btnAtOnce"));
    game.click("btnTrain");
    EXPECT_EQ(stock::of("S15").sum, 12);
}

TEST(CityBarracksView, AQuickOrderCostsWhatWasConfirmed) {
    TestArmy game;
    game.open(Barracks{barracks});
    // Computed before the tap, so the amount taken after the question has to be the one shown on
    // the button.
    const double left = gUser->getItem("D") - static_cast<QVUseDiamondBtn&>(game.part("btnAtOnce")).getNum();
    game.click("btnAtOnce");
    game.confirm();
    EXPECT_GT(stock::of("S15").sum, 0);
    EXPECT_EQ(gUser->getItem("D"), left);
}

TEST(CityBarracksView, TheDetailFollowsADismissal) {
    TestArmy game;
    // Of 15 soldiers 3 are wounded and 4 on the march, so 8 can be dismissed. One step down sends
    // 7 home and leaves 8, shown as 5 and +3.
    game.comeBackWith({{"S1", {15, 3, 4}}});
    game.open(Barracks{barracks});
    for (int page = 0; page < 2; ++page) game.click("btnLeft");
    game.click("S1.btnDetails");
    EXPECT_EQ(game.text("card.lblWounded"), "+3");
    game.click("fireBtn");
    game.click("ground.slider.btnMinus");
    game.tap("btnFire");
    game.pass(0.7s);
    EXPECT_FALSE(game.has("btnFire"));
    // A dismissal of healthy soldiers is sent without a type.
    EXPECT_FALSE(game.lastSent("FIRE_SOLDIER").has("type"));
    EXPECT_EQ(game.text("card.lblNum"), "5") << "one, and four who are on the march";
}
