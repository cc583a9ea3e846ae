/*
 * Closes the novice reward view in three ways, by its two buttons and by a touch outside, and
 * expects the same gift and the same messages from each.
 */
#include "engine/Engine.h"
#include "engine/nodes/Touches.h"
#include "game/guide/FunnelMessages.h"
#include "game/guide/GuideTaskMessages.h"
#include "game/hud/HudMessages.h"
#include "game/platform/PlatformMessages.h"
#include "game/task/TaskScreenMessages.h"
#include "game/task/TestTasks.h"

#include <gtest/gtest.h>

TEST(NoviceRewardView, EveryWayToCloseItGrantsTheRewardAndEndsTheTutorial) {
    TestTasks game;
    game.obey<FunnelGuideOver, SetNeedStatistics, SetGuideFinshEvent>();
    game.hear<CHECK_QUICK_LEAD_TASK_GUIDE>();
    // Read anew in each round, because one game serves all three: the holdings keep growing, and a
    // round compares with what it started from.
    const auto owned = [] {
        return std::tuple(gUser->getItem("D"), gUser->getItem("G"), gUser->getItem("PW1"));
    };
    for (const std::string way : {"btnRec", "btnClose", "outside"}) {
        SCOPED_TRACE(way);
        const auto [diamonds, gold, bread] = owned();
        game.scene().openViewEx(NoviceReward{});
        game.pass(1s);
        EXPECT_EQ(game.control("btn_task_1"), &game.part("btnRec"));
        way == "outside" ? engine().touches().tap({10, 300}) : game.tap(way);
        game.pass(0.1s);
        EXPECT_FALSE(game.scene().getViewEx<NoviceReward>());
        EXPECT_TRUE(game.scene().getView<GainReward>());
        EXPECT_EQ(owned(), std::tuple(diamonds + 100, gold + 100000, bread + 10));
        // The same four names are expected in each round, so heard() has to give only what came
        // since it was last read.
        EXPECT_EQ(game.heard(),
                  "FunnelGuideOver SetNeedStatistics SetGuideFinshEvent CHECK_QUICK_LEAD_TASK_GUIDE");
        game.collect();
        game.pass(8s);  // the notice of what the tutorial has opened
    }
}
