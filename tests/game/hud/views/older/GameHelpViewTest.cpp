/*
 * Checks the help's table of topics and entries and the view that shows them: their order, the
 * level that locks an entry, and the way out of the help to another screen or scene. The view
 * tests share one logged-in game. There open() puts the help on the current scene, gives it a
 * second to appear and then picks a topic.
 */
#include "game/SoundScreen.h"
#include "game/TestGame.h"
#include "game/hud/HelpTable.h"
#include "game/hud/OlderHudMessages.h"
#include "game/lord/UserLordMgr.h"
#include "game/world/views/WorldScene.h"
#include "ui/scenes/SceneMgr.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

class GameHelpViewTest : public testing::Test {
protected:
    GameHelpViewTest() { game.login(); }

    void open(const std::string& topic) {
        gSceneMgr->getScene().openView(GameHelp{});
        game.pass(1s);
        game.tap(topic);
    }

    TestGame game;
};

}  // namespace

TEST_F(GameHelpViewTest, TopicsAndEntriesComeInTheirOrder) {
    EXPECT_THAT(f_help_system::getTitleType(),
                testing::ElementsAre("hero_intensify", "lord_intensify", "soldier_intensify", "grade_lv",
                                     "gain_res", "gain_mount"));
    std::string entries;
    for (const auto& detail : f_help_system::getDetailType("lord_intensify")) entries += detail.name + " ";
    EXPECT_EQ(entries, "eq_intensify eq_advance fashion fashion_intensify lord_skill ");
    EXPECT_TRUE(f_help_system::getDetailType("cooking").empty());
}

TEST_F(GameHelpViewTest, AWayIsLockedBelowItsLevelAndClosesTheHelp) {
    // Level 18 separates the two entries: eq_advance opens at 20 and shows its lock in place of a
    // button, while eq_intensify can already be followed.
    gLordMgr->setLordLv(18);
    open("lord_intensify");
    expectSoundScreen(game);
    EXPECT_TRUE(game.has("lord_intensify.chosen") && !game.has("hero_intensify.chosen"));
    EXPECT_EQ(game.text("eq_advance.lock"), "Opens at Lv.20");
    EXPECT_FALSE(game.has("eq_advance.btnGo"));
    game.tap("eq_intensify.btnGo");
    // The help has to be gone with the tap itself, before time passes; the screen it leads to gets
    // the next second.
    EXPECT_FALSE(game.has("advice"));
    game.pass(1s);
    EXPECT_TRUE(game.has("btnStrengthen"));
}

TEST_F(GameHelpViewTest, TheWayToTheBuildingsLeadsIntoTheCity) {
    gSceneMgr->replaceScene(std::make_unique<WorldScene>());
    game.pass(0.1s);
    open("gain_res");
    EXPECT_FALSE(game.has("isres.btnGo"));
    game.tap("res_building.btnGo");
    game.pass(5s);
    EXPECT_EQ(gSceneMgr->getScene().getSceneId(), SceneId::CityScene);
}
