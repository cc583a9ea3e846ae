/*
 * Checks the gem tables and the gem manager without their screens. Gems are put into the bag or
 * requests sent through the manager, and the tests then read back its counts, the sockets, the
 * prompts and the red tips. Answers arrive while game time passes, so each request is followed by
 * a pause before its result is read.
 */
#include "game/lord/gems/GemGame.h"
#include "game/lord/gems/GemTables.h"
#include "game/redtips/RedTips.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::Pair;

TEST(GemMgrTest, SocketsFollowTheQualityAndABonusTheOrderOfItsRow) {
    TestGame game;
    const std::pair<const char*, int> sockets[] = {{"EQ1_1", 0}, {"EQ2_1", 1}, {"EQ3_2", 2},
                                                   {"EQ5_5", 4}, {"EQ6_1", 4}, {"EQ7_1", 0}};
    for (const auto& [piece, open] : sockets) EXPECT_EQ(getCanSetGemNum(piece), open) << piece;
    EXPECT_EQ(getGemBonus("GEM3_5").buff, "1_hp") << "its second effect comes first in the alphabet";
    EXPECT_EQ(getGemBonus("GEM3_7").percent(), "7%");
    EXPECT_EQ(getGemBonus("FS5").percent(), "0%");
}

TEST(GemMgrTest, FourOfACountedKindLightTheComposeTip) {
    GemGame game;
    for (const auto& gem : gGemMgr->gemNumGet()) game.give(gem.id, 3);
    game.give("GEM10_1", 4);
    // Neither four of the tenth kind nor four of level 9 may light the tip, although the count for
    // the tenth kind does report one possible gem.
    game.give("GEM1_9", 4);
    EXPECT_EQ(gGemMgr->getLvGemNum(2, 9), 1);
    EXPECT_EQ(gRedTips->lord.canComposeNums.get(), 0);

    // Giving sets the number held and doesn't add to it: 9 / 4 makes two gems of level 7, while 3
    // + 9 would make three. The tip still says 1, because it is a flag and not a sum.
    game.give("GEM2_6", 9);
    EXPECT_EQ(gGemMgr->getLvGemNum(7), 2);
    EXPECT_EQ(gGemMgr->getLvGemNum(7, 0), 0);
    EXPECT_EQ(gRedTips->lord.canComposeNums.get(), 1);

    gLordMgr->setLordLv(44);
    game.give("GEM2_6", 8);
    EXPECT_EQ(gRedTips->lord.canComposeNums.get(), 0) << "he can't use them yet";
    gLordMgr->setLordLv(45);
    EXPECT_EQ(gRedTips->lord.canComposeNums.get(), 1);
}

TEST(GemMgrTest, TheInlayTipGoesWhenTheLastGemFillsTheLastSocket) {
    GemGame game;
    game.changeLord([](Data lord) {
        lord.set("equip_bag", Data::map());
        for (const char* position : {"1", "3"}) lord["equip_on"].set(position, {});
    });
    // The comparison converts to 1 or 0, so the bag holds a single GEM2_6 and no other gem.
    for (const auto& gem : gGemMgr->gemNumGet()) game.give(gem.id, gem.id == "GEM2_6");
    EXPECT_EQ(gRedTips->lord.canInsertNums.get(), 1);

    gGemMgr->gemInsertView({GemChange::Set, "e1", "GEM2_6", 2}, game.scope, [] {});
    game.pass(0.3s);
    EXPECT_EQ(gRedTips->lord.gemData.get(), 0) << "the special piece has no sockets";

    // Taking one gem out gives back both things the tip needs, a gem in the bag and an empty
    // socket.
    gGemMgr->gemInsertView({GemChange::TakeOut, "e1", "GEM1_5", 1}, game.scope, [] {});
    game.pass(0.3s);
    EXPECT_EQ(gRedTips->lord.canInsertNums.get(), 1);
}

TEST(GemMgrTest, AnswersAreBookedForAnAskerThatHasGoneAndRefusalsAreShown) {
    GemGame game;
    const auto unheard = [](auto...) { ADD_FAILURE(); };
    {
        // This scope ends before the answers arrive. The callbacks must stay silent, yet the
        // manager still has to book what the server did.
        const Scope screen;
        gGemMgr->gemInsertView({GemChange::TakeOutAll, "e9"}, screen, unheard);
        gGemMgr->composeGem("GEM4_3", 4, screen, unheard);
        gGemMgr->forgeGem("e5", {}, screen, unheard);
    }
    game.pass(0.5s);
    EXPECT_TRUE(gGemMgr->getInsertData("e9").empty());
    EXPECT_EQ(gGemMgr->getNum("GEM4_4"), 1);
    EXPECT_EQ(gLordMgr->equipment.getEquipForgingLvByIdu("e5"), 1);
    game.expectInStep();

    const std::pair<const char*, std::function<void()>> requests[] = {
        {"GemAction.gemSet",
         [&] {
             // The callback fails the test here too: a refused request ends in a prompt and
             // doesn't reach its asker.
             gGemMgr->gemInsertView({GemChange::TakeOutAll, "e1"}, game.scope, unheard);
         }},
        {"GemAction.gemCompose", [&] { gGemMgr->composeGem("GEM1_1", 4, game.scope, unheard); }},
        {"BuildingAction.doForgingGem", [&] { gGemMgr->forgeGem("e1", 5, game.scope, unheard); }},
    };
    for (const auto& [action, send] : requests) {
        game.server.upset(action, {.refusal = "word_notAllowed"});
        send();
        game.pass(0.3s);
        EXPECT_EQ(game.prompt().text, _T("word_notAllowed").text) << action;
    }
    EXPECT_THAT(gGemMgr->getInsertData("e1"), ElementsAre(Pair(1, "GEM1_5")));
    game.expectInStep();
}
