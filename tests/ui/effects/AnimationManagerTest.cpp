/*
 * Checks the end of effects that can't be played and the cache of figure animations.
 */
#include "ui/effects/AnimationManager.h"

#include "engine/TestEngine.h"

#include <gtest/gtest.h>

namespace {

class AnimationManagerTest : public testing::Test {
protected:
    AnimationManagerTest() {
        services.make<Tables>(std::vector<std::string>{"assets/config"});
        services.make<AnimationManager>();
        // Gives the figure's animation a table entry of 4 frames, so that the cache test has
        // something to build.
        animationTable.overlay("S1_run_front", {.num = 4});
    }

    TestEngine test;
    Services services;
};

TEST_F(AnimationManagerTest, OneWithoutFramesEndsAtOnce) {
    int done = 0;
    // Whoever waits for "done" must not wait forever: a missing effect still calls it once and
    // leaves the scene within a frame.
    test.scene().add(gAnimation->getPlayAnimationOnce("no such effect", {.done = [&] { ++done; }}));
    test.frame();
    EXPECT_EQ(done, 1);
    EXPECT_TRUE(test.scene().children().empty());
}

TEST_F(AnimationManagerTest, FiguresAreMadeOnceForEachScene) {
    const auto made = gAnimation->getHumanAnimation("S1", "run", "front");
    EXPECT_EQ(gAnimation->getHumanAnimation("S1", "run", "front"), made);
    // The colour is part of what tells figures apart.
    EXPECT_NE(gAnimation->getHumanAnimation("S1", "run", "front", "red"), made);
    gAnimation->removeHumanAnimation();
    EXPECT_NE(gAnimation->getHumanAnimation("S1", "run", "front"), made);
}

}  // namespace
