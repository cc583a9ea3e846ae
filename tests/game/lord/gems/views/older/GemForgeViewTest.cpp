/*
 * Checks the forging view: what it shows for the level of a piece and the player's SVIP level, and
 * what forging changes. The first test sets the levels on the server and reads the panel, while
 * the second forges by single step and by chosen target until the material runs out.
 */
#include "engine/TestDisplay.h"
#include "game/SoundScreen.h"
#include "game/lord/gems/GemGame.h"
#include "game/vip/VipMgr.h"

TEST(GemForgeViewTest, ShowsWhatTheNextStepBringsAndRisks) {
    TestDisplay display{960, 640};
    GemGame game;
    game.open(GemForge{});
    const auto showLevel = [&](int level) {
        game.changeLord([&](Data lord) { lord["equip_on"]["1"].set("gem_s", level); });
    };
    // The rows confirm each other: 11% + 3% is the 14% of level 4, and 35% + 20% the 55% of level
    // 10. Level 3 appears twice to show what SVIP 7 alone changes, a chance of 100% for 70% and a
    // floor of 3 for 0.
    const struct {
        int level, svip;
        const char* shown;
    } cases[] = {{0, 0, "0% +5% 100% Lv.0"},
                 {3, 7, "11% +3% 100% Lv.3"},
                 {9, 15, "35% +20% 10% Lv.6"},
                 {4, 7, "14% +3% 60% Lv.3"},
                 {3, 0, "11% +3% 70% Lv.0"}};
    for (const auto& each : cases) {
        game.withState([&](Data& state) { state.set("svip_lv", each.svip); });
        gVipMgr->initSVip();
        showLevel(each.level);
        EXPECT_EQ(text::of(game.text("now.bonus"), " ", game.text("gain"), " ", game.text("chance"), " ",
                           game.text("floor")),
                  each.shown);
    }
    showLevel(10);
    EXPECT_EQ(game.text("now.bonus"), "55%");
    EXPECT_TRUE(game.has("atTop"));
    EXPECT_FALSE(game.has("btnForge") || game.has("gain"));
    expectSoundScreen(game);
}

TEST(GemForgeViewTest, TakesAPieceToTheChosenLevel) {
    GemGame game;
    game.open(GemForge{});
    game.press("btnForge");
    EXPECT_EQ(game.prompt().text, _T("forge_tips14", 1).text);
    EXPECT_EQ(game.text("held"), "19");

    game.press("btnRapid");
    EXPECT_EQ(game.text("target"), "2/10");
    EXPECT_FALSE(game.isEnabled("btnMinus"));
    // The target runs from the next level to 10: 2 + 8 = 10 and 10 - 6 = 4. From level 1 that is
    // three steps, the number in the prompt.
    for (int i = 0; i < 8; ++i) game.tap("btnAdd");
    EXPECT_FALSE(game.isEnabled("btnAdd"));
    for (int i = 0; i < 6; ++i) game.tap("btnMinus");
    game.press("btnOk");
    EXPECT_EQ(game.prompt().text, _T("forge_tips14", 3).text);
    EXPECT_EQ(game.text("e5.level"), "Forged +4");
    EXPECT_EQ(game.text("e1.level"), "Forged +2");
    game.expectInStep();

    EXPECT_TRUE(gGemMgr->checkCanForge());
    game.give("FS5", 0);
    EXPECT_FALSE(gGemMgr->checkCanForge());
    game.press("btnRapid");
    EXPECT_EQ(game.prompt().text, _T("msg_code_202").text);
    EXPECT_TRUE(game.has("ways"));
    // Still the two requests from above: without material the view shows the ways to get it and
    // sends nothing.
    EXPECT_EQ(game.server.received("BuildingAction.doForgingGem").size(), 2);
}
