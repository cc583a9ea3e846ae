// The suits, played by taps.

#include "game/SoundScreen.h"
#include "game/items/ItemAccessMessages.h"
#include "game/lord/FineryMessages.h"
#include "game/lord/LordGame.h"
#include "game/lord/suit/SuitMessages.h"
#include "game/lord/suit/SuitMgr.h"
#include "game/redtips/RedTips.h"
#include "ui/screens/NotificationCenter.h"

#include <gtest/gtest.h>

TEST(LordSuits, TheLastPartsAndThenTheSuitAreRaised) {
    LordGame game("veteran");
    const auto tap = [&game](const std::string& name) {
        game.tap(name);
        game.pass(0.7s);
    };
    _GSN(SHOW_LORD_SUIT_VIEW{});
    game.pass(0.5s);
    EXPECT_LT(game.box("suit_1").x, game.box("suit_20").x) << "what can be raised stands first";
    EXPECT_EQ(game.text("suit_1.numLabel"), "Activation:(2/6)");
    game.drag("suit_1", {-300, 0});
    EXPECT_FALSE(game.has("parts.1001")) << "a drag opens no suit";
    tap("leftBtn");
    tap("suit_1.suitBtn");
    EXPECT_EQ(game.text("parts.1001.name"), "Vanguard's HelmetⅠ");

    tap("1003.SUIT1_3.place");
    EXPECT_TRUE(game.has("stageWay"));
    expectSoundScreen(game);
    gItemMgr->removeView<ItemAccess>();
    game.pass(0.7s);
    for (const char* part : {"1003", "1004", "1005", "1006"}) {
        EXPECT_EQ(gRedTips->lord.suitData.get(), 1);
        EXPECT_FALSE(SuitMgr::checkSuitCanAdvance("suit_1"));
        if (part[3] > '3') game.drag("parts", {0, 170}, 1s);
        game.pass(1s);
        tap(std::string(part) + ".btn");
        EXPECT_FALSE(game.has(std::string(part) + ".btn")) << part;
    }
    EXPECT_TRUE(SuitMgr::checkSuitRedDot("suit_1")) << "with an empty bag";
    tap("panel.btn");
    EXPECT_TRUE(game.has("panel.starNode.light1"));
    EXPECT_FALSE(SuitMgr::checkSuitRedDot("suit_1"));
    EXPECT_EQ(gRedTips->lord.suitData.get(), 0);
    EXPECT_EQ(game.text("labelTitle"), "Vanguard's Suit") << "as it was when the screen opened";
    expectSoundScreen(game);
    _GSN(REMOVE_SUIT_INFO_VIEW{});
    game.pass(0.5s);
    EXPECT_EQ(game.text("suit_1.nameLabel"), "Vanguard's SuitⅠ");
    EXPECT_EQ(game.text("suit_1.numLabel"), "Activation:(0/6)");
}
