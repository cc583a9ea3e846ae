/*
 * Checks the debug dot, first the reckoning of its way back to the left edge with plain numbers
 * and no game, then the dot itself as it is dragged and tapped on the login screen and in the
 * world.
 */
#include "core/DebugSwitches.h"
#include "engine/Engine.h"
#include "game/TestGame.h"
#include "game/gm/dot/WayHome.h"
#include "ui/scenes/SceneMgr.h"

#include <gtest/gtest.h>

TEST(DebugDot, HopsHomeFromWhereItWasDropped) {
    constexpr Size dot{60, 60}, screen{960, 640};
    // One hop for each begun 120 units: 480 takes 4, 1 takes 1, and 2000 takes 8, as from the
    // screen's edge at 960. Heights stay 40 off either edge, so 900 becomes 600.
    const struct {
        Vec2 place;
        int hops;
        float height;
    } cases[] = {{{0, 300}, 0, 300},
                 {{480, 300}, 4, 300},
                 {{1, 300}, 1, 300},
                 {{2000, 900}, 8, 600},
                 {{-9, -9}, 0, 40}};
    for (const auto& [place, hops, height] : cases) {
        const WayHome way = wayHome(place, dot, screen);
        EXPECT_EQ(way.hops, hops) << place.x;
        EXPECT_FLOAT_EQ(way.seconds, 0.4f * float(hops));
        EXPECT_EQ(way.end, (Vec2{0, height}));
    }
}

TEST(DebugDot, StandsOnTheLoginScreenAndWhereItsSwitchWants) {
    TestGame game;
    const Vec2 home = game.box("debugDot").centre();
    EXPECT_EQ(home.x, 0);
    // The 400 sideways are undone by the hops home, while the 100 in height remain.
    game.drag("debugDot", {400, 100});
    game.pass(3s);
    EXPECT_EQ(game.box("debugDot").centre(), (home + Vec2{0, 100}));

    game.tap("debugDot");
    game.pass(1s);
    game.drag("debugDot", {300, 2000});
    EXPECT_LE(game.box("debugDot").top(), engine().screen().height) << "within reach";
    game.tap("静默下载状态");
    EXPECT_TRUE(game.has("选择服务器")) << "the menu stays open";
    game.tap("战斗测试Log");
    EXPECT_TRUE((*gDebug)["showBlood"] && (*gDebug)["OPEN_BATTLE_TEST_LOG"]);
    EXPECT_FALSE(game.has("选择服务器"));

    game.login("grown");
    EXPECT_FALSE(game.has("debugDot"));
    gDebug->set("OPEN_DEBUG_DOT_ALLGSCENE");
    gSceneMgr->enterWorld();
    game.pass(5s);
    game.tap("debugDot");
    game.pass(1s);
    // The switch must win although the debug switch for all scenes was set above.
    game.tap("debugDot.switch");
    gSceneMgr->enterMainCity();
    game.pass(5s);
    EXPECT_FALSE(game.has("debugDot"));
}
