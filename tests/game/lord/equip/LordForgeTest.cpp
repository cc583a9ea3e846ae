/*
 * Sends forging orders to the test server and follows what they cost and how long the forge then
 * rests. Each strengthening adds to a common cool-down, and once that passes half an hour the
 * forge is locked, which the flag `clean` tells. A lock ends when its time has run out or when
 * diamonds clear it. Advances use the same doForging but change the kind of a piece and leave its
 * level alone.
 */
#include "game/lord/LordGame.h"
#include "game/vip/VipMgr.h"

#include <gtest/gtest.h>

TEST(LordForge, StrengthensUpToTheLimitAndAddsUpTheCoolDown) {
    LordGame game;
    LordForge& forge = gLordMgr->forge;
    const auto piece = [] { return *gLordMgr->equipment.find("e2"); };
    int animations = 0;
    forge.createAnimateStreng.connect(game.scope, [&](ForgeType, const std::string&) { ++animations; });
    EXPECT_TRUE(forge.canStrengthen(piece()));
    // Six tries for a piece that ends at level 5: the sixth must neither play an animation nor
    // take materials or gold.
    for (int tries = 0; tries < 6; ++tries) {
        forge.doForging("e2", ForgeType::Strengthen);
        game.pass(0.1s);
    }
    EXPECT_EQ(animations, 5);
    EXPECT_EQ(piece().streng, 5);
    EXPECT_FALSE(forge.canStrengthen(piece()));
    EXPECT_EQ(inBag("FS1"), 200 - 105);
    EXPECT_EQ(gUser->getItem("G"), 1500 - 970);
    // The five steps add up to 35 seconds; the tolerance of 1 covers the time that passes between
    // the tries.
    EXPECT_NEAR(forge.getForgingStCd().time, 5 + 6 + 7 + 8 + 9, 1);
    EXPECT_FALSE(forge.getForgingStCd().clean);

    gUser->getUserInfo().set("vip_lv", 9);
    gVipMgr->refreshVipTime(3600);
    EXPECT_EQ(forge.getForgingStCd().time, 0);
}

TEST(LordForge, ALockEndsByItselfOrForDiamonds) {
    LordGame game("veteran");
    LordForge& forge = gLordMgr->forge;
    EXPECT_TRUE(forge.getForgingStCd().clean) << "known from the login";
    // The forge is locked from the login on, so this order must leave the piece at level 0.
    forge.doForging("e5", ForgeType::Strengthen);
    game.wait();
    EXPECT_EQ(gLordMgr->equipment.getEquipStrengByIdu("e5"), 0);
    game.clock.pass(600);
    // After the jump of the clock the game has to run for a moment to notice that the time is
    // over.
    game.pass(1.1s);
    EXPECT_FALSE(forge.getForgingStCd().clean);

    // With 1799 seconds left and no lock, forging is still allowed, but the time of one more step
    // goes past 1800 and locks the forge.
    game.onServer([&](Data state) { state["more"]["forge"].set("end_time", game.clock.now() + 1799); });
    game.onServer([](Data state) { state["more"]["forge"].set("clean", 0); });
    forge.doForging("e5", ForgeType::Strengthen);
    game.wait();
    EXPECT_EQ(inBag("BM1"), 40) << "a special piece has its own materials";
    EXPECT_EQ(inBag("FS1"), 200);
    EXPECT_TRUE(forge.getForgingStCd().clean) << "past the limit of half an hour";

    const double diamonds = gUser->getItem("D");
    // Slightly more than 1800 seconds make 31 started minutes, at one diamond each.
    EXPECT_EQ(forge.clearingPrice(), 31);
    forge.delForgingCd(forge.clearingPrice());
    game.wait();
    EXPECT_EQ(gUser->getItem("D"), diamonds - 31) << "taken once";
    EXPECT_EQ(forge.getForgingStCd().time, 0);
    EXPECT_FALSE(forge.getForgingStCd().clean);
}

TEST(LordForge, AnAdvanceChangesTheKindAlone) {
    LordGame game("veteran");
    gLordMgr->setLordLv(10);
    EXPECT_FALSE(gLordMgr->forge.checkEquipCanAdvance()) << "the lord is too young";
    gLordMgr->experience.lordLvUpToServer("EXPL4");
    game.wait();
    EXPECT_TRUE(gLordMgr->forge.checkEquipCanAdvance());
    // Gives the piece a level that an advance could lose; the last check, after a new login, must
    // still find 4.
    game.onServer([](Data state) { state["lord"]["equip_bag"]["e2"].set("streng", 4); });
    gLordMgr->equipment.wear("e2");
    game.wait();
    gLordMgr->forge.doForging("e2", ForgeType::Advance);
    game.wait();
    EXPECT_EQ(gLordMgr->equipment.getLordEquipByPos(1)->id, "EQ2_1");
    EXPECT_EQ(inBag("EQIT3"), 0);
    EXPECT_EQ(gUser->getItem("G"), 5000);

    // Diamonds pay for the seven materials that the bag lacks.
    game.onServer([](Data state) { state["user_info"]["score"].set("G", 15000); });
    game.give("EQIT4", 1);
    const double diamonds = gUser->getItem("D");
    gLordMgr->forge.doForging("e3", ForgeType::Advance, true);
    game.wait();
    // This piece lies in the bag, so the message names no position.
    EXPECT_FALSE(game.server.received("BuildingAction.doForging").back().has("position"));
    EXPECT_EQ(gItemMgr->equipList()["e3"]["id"].text(), "EQ2_2");
    EXPECT_EQ(inBag("EQIT4"), 0);
    EXPECT_EQ(gUser->getItem("D"), diamonds - 70);

    game.loginAgain();
    EXPECT_EQ(gLordMgr->equipment.getLordEquipByPos(1)->id, "EQ2_1");
    EXPECT_EQ(gLordMgr->equipment.getLordEquipByPos(1)->streng, 4);
}
