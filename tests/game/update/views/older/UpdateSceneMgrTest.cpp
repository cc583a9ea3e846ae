/*
 * Opens the three older update boxes on a bare scene and checks, for each way of leaving one,
 * which callback answers and whether the folders upd/src and upd/res are removed. The callbacks
 * append to one shared string, so a second answer would show as clearly as a wrong one.
 */
#include "game/update/views/older/UpdateSceneMgr.h"

#include "base/Files.h"
#include "engine/Engine.h"
#include "game/TestGame.h"

#include <gtest/gtest.h>

// The boxes stand where they are meant to: on a scene before the start of the game, without a player.
TEST(UpdateSceneMgr, EachWayOutOfABoxGivesOneAnswerAndOnlySomeCleanUp) {
    TestGame game(TestGame::Begin::AtBoot);
    engine().show(std::make_unique<Node>());
    std::string heard;
    const auto hear = [&](const char* answer) { return [&heard, answer] { heard += answer; }; };
    const UpdateSceneMgr::Rewards rewards{{"D", 50}};
    using Open = std::function<void()>;
    const Open forced = [&] {
        UpdateSceneMgr::openForceUpdateView("MB_tips2", rewards, hear("close"), hear("confirm"));
    };
    const Open normal = [&] {
        UpdateSceneMgr::openNormalUpdateView("MB_tips2", rewards, hear("continue"), hear("update"));
    };
    const Open mobile = [&] {
        UpdateSceneMgr::openNonWifiViewTips("MB_tips2", hear("leave"), hear("update"));
    };
    const Open unheard = [] { UpdateSceneMgr::openForceUpdateView("MB_tips2", {}, {}, {}); };

    const struct {
        Open open;
        std::vector<std::string> taps;
        std::string answer;
        // True for both ways out of the forced box, even without callbacks, but in the normal box
        // only for the update; the mobile box leaves the folders alone.
        bool cleans;
    } ways[] = {
        {forced, {"btn1"}, "confirm", true},
        {forced, {"btnClose"}, "close", true},
        {unheard, {"btn1"}, "", true},
        {normal, {"btn2"}, "update", true},
        {normal, {"btnClose"}, "continue", false},
        {normal, {"btn1", "btn1"}, "continue", false},
        {normal, {"btn1", "btn2", "btn2"}, "update", true},  // he thinks better of skipping it
        {mobile, {"btn1"}, "leave", false},
        {mobile, {"btn2"}, "update", false},
        {mobile, {"btnClose"}, "leave", false},
    };
    const std::string folder = engine().writableFolder();
    files::write(folder + "/update/res/today", "x");
    for (const auto& way : ways) {
        SCOPED_TRACE(&way - ways);
        heard.clear();
        // Written anew for each way, because the one before may have removed them.
        for (const char* file : {"/upd/src/old", "/upd/res/old"}) files::write(folder + file, "x");
        way.open();
        for (const std::string& button : way.taps) {
            game.pass(1s);
            // Checked before each tap, so only the last may answer: with btn1, btn2, btn2 the
            // first two taps must stay unheard.
            EXPECT_EQ(heard, "");
            game.tap(button);
        }
        EXPECT_EQ(heard, way.answer);
        EXPECT_FALSE(game.has("btn1"));
        for (const char* old : {"/upd/src", "/upd/res"}) EXPECT_NE(files::isFolder(folder + old), way.cleans);
    }
    EXPECT_TRUE(files::exists(folder + "/update/res/today"));
}
