/*
 * Plays the hospital screen against the test server, from choosing the wounded to collecting the
 * cured. Each test sets its soldiers and resources with comeBackWith, opens a screen by its
 * message and presses buttons by name. The counts on the screen are then compared with the stock,
 * the resources and gHospitalCure. A cure that takes time must run out on the clock before a tap
 * on building 70 collects it.
 */
#include "core/language/LangManager.h"
#include "game/army/SoldierStock.h"
#include "game/army/TestArmy.h"
#include "game/army/barracks/BarracksMessages.h"
#include "game/army/hospital/HospitalCure.h"
#include "game/army/hospital/HospitalMessages.h"
#include "ui/widgets/QVUseDiamondBtn.h"

#include <gtest/gtest.h>

TEST(HospitalView, TheOverviewLeadsToACureThatIsCollected) {
    TestArmy game("veteran");
    game.open(ArmyCount{});
    EXPECT_FALSE(game.has("woundedLine")) << "a cure runs";

    // The numbers are sum, wounded and marching. Standing by are S1 with 100 - 20 - 30 = 50, S2
    // with 40 and S6 with 30 - 10 = 20, together 110; S99 is left out there and among the 30
    // wounded.
    game.comeBackWith({{"S1", {100, 20, 30}}, {"S2", {40}}, {"S6", {30, 10}}, {"S99", {7, 2}}}, {{"R", 235}});
    game.open(ArmyCount{});
    EXPECT_EQ(game.text("standingBy"), "Soldiers standing by: 110");
    EXPECT_EQ(game.box("S6").x, game.box("S1").x);
    EXPECT_EQ(game.box("S6").y, game.box("S2").y);
    expectSoundScreen(game);
    game.click("btnWounded");
    EXPECT_EQ(game.text("total"), "Wounded: 30/600");
    EXPECT_EQ(game.text("S6.count"), "10/10");
    // Four S6 cost 80 R further down, so ten take 200 of the 235, and the 35 left pay for three
    // S1.
    EXPECT_EQ(game.text("S1.count"), "3/20");

    game.click("btnSelect");
    game.click("btnCure");
    EXPECT_EQ(game.text("S1.count"), "20/20") << "the server refuses, and the choice stays";
    // With everybody chosen the same button clears the choice, so the next press on btnCure sends
    // nothing and the count stays at one request.
    game.click("btnSelect");
    game.click("btnCure");
    EXPECT_EQ(game.server.received("BuildingAction.cureSoldier").size(), 1) << "nobody is chosen";
    for (int soldier = 0; soldier < 4; ++soldier) game.click("S6.btnAdd");
    game.click("btnCure");
    EXPECT_FALSE(game.has("btnCure") || game.has("woundedLine"));
    EXPECT_EQ(game.lastSent("BuildingAction.cureSoldier")["build_idu"].whole(), 70);
    EXPECT_EQ(gUser->getItem("R"), 235 - 80);
    const double end = gHospitalCure->getUsedHospital()->curetime;
    EXPECT_NEAR(gHospitalCure->secondsLeft(), 22, 1);

    game.comeBackTo([](Data&) {});
    EXPECT_EQ(gHospitalCure->getUsedHospital()->curetime, end);
    game.clock.pass(22);
    game.pass(1.2s);
    game.tapBuilding(70);
    game.open(ArmyCount{});
    // Of 30 S6 ten were wounded and four are cured, which makes 24; the wounded fall from 30 to
    // 26.
    EXPECT_EQ(game.text("S6.lblSoldierNum"), "24");
    EXPECT_EQ(game.text("woundedLine.wounded"), "Wounded: 26");
}

TEST(HospitalView, TheWoundedAreDismissedOrCuredForThePriceOnTheButton) {
    TestArmy game("veteran");
    game.comeBackWith({{"S1", {100, 20}}, {"S2", {5, 3}}, {"S11", {90, 45}}}, {{"I", 0}});
    game.open(Hospital{});
    game.click("S2.btnDismiss");
    game.click("btnFire");
    EXPECT_FALSE(game.has("list.S2"));
    EXPECT_EQ(stock::of("S2").sum, 2);
    game.click("S1.btnDismiss");
    // The slider starts at all 20 wounded, so one step down dismisses 19 and leaves one.
    game.click("ground.slider.btnMinus");
    game.click("btnFire");
    EXPECT_EQ(game.text("S1.count"), "0/1");

    game.click("btnSelect");
    const double left = gUser->getItem("D") - static_cast<QVUseDiamondBtn&>(game.part("btnCureNow")).getNum();
    game.click("btnCureNow");
    game.confirm();
    EXPECT_EQ(gUser->getItem("D"), left);
    EXPECT_TRUE(stock::wounded().empty());
    EXPECT_EQ(gHospitalCure->state(), HospitalCure::State::None);
}

TEST(HospitalView, OneCureTakesAsManyAsThereAreBeds) {
    TestArmy game("veteran");
    game.comeBackWith({{"S1", {900, 700}}, {"S6", {90, 50}}}, {{"R", 1e6}, {"W", 1e6}, {"I", 1e6}});
    game.open(Hospital{});
    EXPECT_EQ(game.text("total"), "Wounded: 750/600");
    EXPECT_EQ(game.text("S6.count"), "50/50");
    EXPECT_EQ(game.text("S1.count"), "550/700");
    // S6 take 50 of the 600 beds and S1 the other 550; one more would make 601, so the cure is
    // refused with a prompt.
    game.click("S1.btnAdd");
    game.click("btnCure");
    EXPECT_EQ(game.text("prompt"), _T("hospital_tooFewBeds").text);
    game.click("btnSelect");
    EXPECT_EQ(game.text("S1.count"), "550/700");
    game.click("btnCure");
    game.clock.pass(gHospitalCure->secondsLeft());
    game.pass(1.2s);
    game.tapBuilding(70);
    game.pass(1s);
    EXPECT_EQ(stock::totalOf(stock::wounded()), 150);
}
