/*
 * Checks when a loading mask blocks touches and shows its wheel, and when a standby watcher
 * reports that nobody is there. Blocking is seen from outside: the scene counts taps, and
 * canTouch() sends one and looks whether the count grew. The mask belongs to the current scene, so
 * entering another one takes it away although loading lives on.
 */
#include "ui/prompts/QVLoading.h"

#include "core/TestCore.h"
#include "core/Timer.h"
#include "core/messages/PlotEvents.h"
#include "engine/Finger.h"
#include "ui/prompts/QVMaskForLongStandby.h"

#include <gtest/gtest.h>

namespace {

class QVLoadingTest : public testing::Test {
protected:
    QVLoadingTest() { enter(); }
    // Runs before the members are destroyed, so the scene ends while loading and taps, which its
    // handler uses, still exist.
    ~QVLoadingTest() { core.engine.endScene(); }

    void enter() {
        BaseScene& scene = core.enter(SceneId::CityScene);
        scene.setHitTest([](Vec2) { return true; });
        scene.onTap([this] { ++taps; });
    }
    bool canTouch() {
        const int before = taps;
        { const Finger finger(core, {100, 100}); }
        return taps > before;
    }
    bool wheelTurns() const {
        for (const auto& overlay : core.engine.scene()->children())
            if (const Node* wheel = overlay->child("wheel")) return wheel->isShown();
        return false;
    }

    TestCore core;
    QVLoading loading;
    int taps = 0;
};

TEST_F(QVLoadingTest, TheLatestCallDecides) {
    loading.showLoading(true);
    EXPECT_FALSE(canTouch());
    core.pass(0.3);
    // Starts the wait for the wheel again: 0.3 seconds later, 0.6 after the first call, it is
    // still hidden, and at 0.9 it turns. Touches are blocked from the start.
    loading.showLoading(true);
    core.pass(0.3);
    EXPECT_FALSE(wheelTurns());
    core.pass(0.3);
    EXPECT_TRUE(wheelTurns());
    loading.showLoading(false);
    EXPECT_FALSE(wheelTurns());
    EXPECT_TRUE(canTouch());

    loading.showLoading(true);
    enter();
    EXPECT_TRUE(canTouch()) << "the mask went with its scene";
    // The next call has to build its mask in the new scene, not rely on the one that is gone.
    loading.showLoading(true);
    EXPECT_FALSE(canTouch());
}

TEST_F(QVLoadingTest, HidesByItselfWhenTold) {
    loading.setTimeOut(1);
    loading.showLoading(true);
    core.pass(1.1);
    EXPECT_TRUE(canTouch());

    bool over = false;
    loading.showLoading(true);
    // Given after the mask is shown, and still called when its time is over.
    loading.handleTimeOut([&] { over = true; });
    core.pass(10.1);
    EXPECT_TRUE(over);
    EXPECT_TRUE(canTouch());
}

TEST(QVMaskForLongStandby, TellsOnceThatNobodyIsThere) {
    TestCore core;
    Services services;
    services.make<Timer>();
    core.enter(SceneId::CityScene);
    const Scope scope;
    int told = 0;
    gEvent->addTaskListener<UserLongStandby>(scope, [&](const UserLongStandby&) { ++told; });

    QVMaskForLongStandby watcher;
    watcher.addMask();
    // Two waits of 200 seconds with a touch between them tell nothing; the 700 since that touch
    // do, and only once.
    core.pass(200);
    { const Finger finger(core, {100, 100}); }
    watcher.addMask();
    core.pass(200);
    EXPECT_EQ(told, 0);
    core.pass(500);
    EXPECT_EQ(told, 1);
    core.engine.endScene();
}

}  // namespace
