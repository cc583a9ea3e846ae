// The suits, played by taps.

#include "base/LoggedErrors.h"
#include "game/SoundScreen.h"
#include "game/lord/LordGame.h"
#include "game/lord/LordViewMessages.h"
#include "game/lord/suit/HSuitCommand.h"
#include "game/lord/suit/SuitMessages.h"
#include "game/lord/suit/SuitMgr.h"
#include "game/redtips/RedTips.h"
#include "net/ProxyManager.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

TEST(LordSuits, TheLastPartsAndThenTheSuitAreRaised) {
    LordGame game("veteran");
    EXPECT_EQ(gRedTips->lord.suitData.get(), 0) << "suits open at level 30";
    // Two of these scrolls carry the lord past level 30. The level-up dialog is then removed,
    // since it would lie over the buttons pressed next.
    gLordMgr->experience.lordLvUpToServer("EXPL4", 2);
    game.pass(1s);
    gLordMgr->removeView<LordLvUp>();
    game.press("LORD");
    game.press("HeroMainView_icon_suit_");
    EXPECT_LT(game.box("suit_1").x, game.box("suit_20").x) << "what can be raised stands first";
    EXPECT_EQ(game.text("suit_1.numLabel"), "Activation: (2/6)");
    game.drag("suit_1", {-300, 0});
    EXPECT_FALSE(game.has("parts.1001")) << "a drag opens no suit";
    // Brings the list back to where the drag began, so that suit_1 can be pressed.
    game.press("leftBtn");
    game.press("suit_1.suitBtn");
    EXPECT_EQ(game.text("parts.1001.name"), "Vanguard's Helmet Ⅰ");

    game.press("1003.SUIT1_3.place");
    expectSoundScreen(game);
    game.press("stageWay");
    // Closes all that the way to the stage left open, so that openAllRelevantView has to bring the
    // suit back by itself. The ASSERT makes sure that it was really gone.
    gSceneMgr->getScene().closeAllOpenView();
    _GSN(REMOVE_SUIT_INFO_VIEW{});
    _GSN(REMOVE_LORD_SUIT_VIEW{});
    game.pass(0.7s);
    ASSERT_FALSE(game.has("parts.1001"));
    gLordMgr->openAllRelevantView();
    game.pass(0.7s);

    // The open dialog must follow the bag. The old number is put back because the loop below
    // spends the item.
    const double owned = inBag("SUIT1_3");
    game.give("SUIT1_3", 0);
    EXPECT_EQ(game.text("1003.SUIT1_3.owned"), "0");
    game.give("SUIT1_3", owned);
    // These are the four parts missing from "2/6". While one of them can still be activated the
    // red tip stays at 1, and the suit can't advance before all six are active.
    for (const char* part : {"1003", "1004", "1005", "1006"}) {
        EXPECT_EQ(gRedTips->lord.suitData.get(), 1);
        EXPECT_FALSE(SuitMgr::checkSuitCanAdvance("suit_1"));
        // Compares the last digit: from 1004 on, the list has to be scrolled by 170 before the
        // part's button can be pressed.
        if (part[3] > '3') game.drag("parts", {0, 170}, 1s);
        game.pass(1s);
        game.press(std::string(part) + ".btn");
        EXPECT_FALSE(game.has(std::string(part) + ".btn")) << part;
    }
    EXPECT_TRUE(SuitMgr::checkSuitRedDot("suit_1")) << "with an empty bag";
    game.press("panel.btn");
    EXPECT_TRUE(game.has("panel.starNode.light1"));
    EXPECT_FALSE(SuitMgr::checkSuitRedDot("suit_1"));
    EXPECT_EQ(gRedTips->lord.suitData.get(), 0);
    EXPECT_EQ(game.text("labelTitle"), "Vanguard's Suit") << "as it was when the screen opened";
    expectSoundScreen(game);
    _GSN(REMOVE_SUIT_INFO_VIEW{});
    game.pass(0.5s);
    EXPECT_EQ(game.text("suit_1.nameLabel"), "Vanguard's Suit Ⅰ");
    // Raising the suit starts the count anew, from 6/6 to 0/6 for the next star.
    EXPECT_EQ(game.text("suit_1.numLabel"), "Activation: (0/6)");
}

TEST(LordSuits, ASuitAtItsTopIsDoneAndWhatNobodyKnowsIsLeftOut) {
    LordGame game;
    // Collects what is logged from warnings upwards, so that the unknown ids can be checked for
    // below.
    LoggedErrors warnings(log::Level::Warning);
    game.onServer([](Data state) {
        // suit_99 and part 9999 aren't in the tables, and part 2006 is missing although the suit
        // has star 5. None of this may break the reading.
        state["more"].set("suits", readJson(R"({"suit_99": {"star": 1},
            "suit_2": {"star": 5, "part": {"2001": 5, "2002": 5, "2003": 5, "2004": 5, "2005": 5, "9999": 5}}})")
                                       .data);
    });
    // onServer changes only the server, so the client has to ask for the suits again.
    _GPHP<HSuitProxy>()->requestSuitViewData();
    game.pass(0.5s);
    EXPECT_THAT(warnings.take(),
                testing::IsSupersetOf({testing::HasSubstr("suit_99"), testing::HasSubstr("9999")}));
    EXPECT_EQ(SuitMgr::getPartNumBySuitId("suit_2"), 6);
    // 2006 is absent from the record, but a suit at its top has nothing left to activate and shows
    // no dot.
    EXPECT_FALSE(SuitMgr::checkSuitRedDot("suit_2") || SuitMgr::checkPartCanActive("2006"));
    _GSN(SHOW_SUIT_INFO_VIEW{"suit_2", lordSuits["suit_2"].item_name});
    game.pass(0.5s);
    EXPECT_EQ(game.text("labelTitle"), "Ranger's Suit Ⅴ");
    EXPECT_FALSE(game.has("panel.btn"));
    expectSoundScreen(game);
}
