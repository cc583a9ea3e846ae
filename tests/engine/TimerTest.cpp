/*
 * Pins down when timers and actions run, in which order, and what stops them. Callbacks from say
 * append a word to said, so one string shows both how often and in what order they ran. Time moves
 * only through frame and pass of the test engine.
 */
#include "engine/TestEngine.h"

#include <gtest/gtest.h>

#include <stdexcept>
#include <string>

namespace {

class Timers : public testing::Test {
protected:
    std::function<void()> say(std::string word) {
        return [this, word] { said += word; };
    }

    TestEngine test;
    Node& node = test.scene().make<Node>();
    std::string said;
};

TEST_F(Timers, FireAtMostOnceAFrameAndNeverMakeUp) {
    int ticks = 0;
    node.every(0.01f, [&] { ++ticks; });
    // Each frame spans ten intervals but brings one tick.
    for (int i = 0; i < 10; ++i) test.frame(0.1f);
    EXPECT_EQ(ticks, 10);
}

TEST_F(Timers, JustBelowAFrameFireInEveryFrameThoughFramesVary) {
    int ticks = 0;
    node.every(0.033f, [&] { ++ticks; });
    test.frame(0.036f);
    // A frame of 0.031 is shorter than the interval, but the time passed stays ahead of what is
    // due: 0.036, 0.067, 0.103 against 0.033, 0.066, 0.099.
    for (int i = 0; i < 100; ++i) test.frame(i % 2 ? 0.036f : 0.031f);
    EXPECT_EQ(ticks, 101);
}

TEST_F(Timers, CountAndCanBeCancelled) {
    // The 2 limits the repeats, so a whole second adds just two.
    node.every(0.1f, say("a"), 2);
    const TimerId endless = node.every(0, say("b"));
    test.frame();
    node.cancel(endless);
    test.pass(1);
    EXPECT_EQ(said, "baa");
}

TEST_F(Timers, DelaysThatFallDueTogetherRunByTimeThenByMaking) {
    // Made first but due last; the other two are due together and run in the order of making,
    // though on different nodes.
    node.after(0.06f, say("c"));
    node.after(0.05f, say("a"));
    test.scene().after(0.05f, say("b"));
    test.frame(0.1f);
    EXPECT_EQ(said, "abc");
}

TEST_F(Timers, ADelayOfZeroWaitsForTheNextFrame) {
    test.engine.after(node.scope(), 0, [&] {
        said += "1";
        node.after(0, say("2"));
        test.engine.after(node.scope(), 0, say("3"));
    });
    test.frame();
    EXPECT_EQ(said, "1");
    test.frame();
    // The engine's timer runs before the node's, though it was made after it.
    EXPECT_EQ(said, "132");
}

TEST_F(Timers, OfNobodyRunOnWhileScenesChangeAndEndWithTheirOwner) {
    auto owner = std::make_unique<Scope>();
    test.engine.every(*owner, 0, say("x"));
    test.engine.cancel(test.engine.every(*owner, 0, say("cancelled")));
    node.every(0, say("n"));
    // Ends the old scene and with it the node's timer; the one owned by the scope goes on until
    // the reset.
    test.engine.show(std::make_unique<Node>());
    test.frame();
    owner.reset();
    test.frame();
    EXPECT_EQ(said, "x");
}

TEST_F(Timers, FollowThePlaySpeed) {
    node.every(0.033f, say("t"));
    node.run(act::moveBy(1, {30, 0}));
    test.engine.setPlaySpeed(2);
    test.frame();
    // Double speed brings two ticks and 2 of the 30 points in one frame; at half speed, two frames
    // bring one tick and 1 point.
    EXPECT_EQ(said, "tt");
    EXPECT_FLOAT_EQ(node.position().x, 2);
    test.engine.setPlaySpeed(0.5f);
    test.frame();
    test.frame();
    EXPECT_EQ(said, "ttt");
    EXPECT_FLOAT_EQ(node.position().x, 3);
}

TEST_F(Timers, RestWithTheirNodeOnly) {
    Node& child = node.make<Node>();
    node.every(0, say("n"));
    child.every(0, say("c"));
    node.pause();
    test.frame();
    EXPECT_EQ(said, "c");
    node.pauseAll();
    test.frame();
    EXPECT_EQ(said, "c");
    node.resumeAll();
    // Hiding a node doesn't stop its timers, unlike pausing.
    node.setVisible(false);
    test.frame();
    EXPECT_EQ(said, "cnc");
}

TEST_F(Timers, GoOnWhereTheyWereAfterAStall) {
    node.run(act::moveBy(1, {30, 0}));
    test.frame(60);
    // A frame of 60 seconds counts as 0.1: 3 of 30 points.
    EXPECT_FLOAT_EQ(node.position().x, 3);
}

TEST_F(Timers, RestInTheBackground) {
    node.every(0, say("x"));
    test.phone.listen(node.scope(), Phone::toBackground, [this](const std::string&) { said += "sleep "; });
    test.phone.listen(node.scope(), Phone::toForeground, [this](const std::string&) { said += "wake "; });
    test.window().post(WindowChange::Background);
    test.pass(1);
    test.window().post(WindowChange::Foreground);
    test.frame();
    // Nothing ticks during the second asleep, and the wake-up is heard before the first tick.
    EXPECT_EQ(said, "sleep wake x");
}

TEST_F(Timers, SurviveAnError) {
    node.every(0, [&] {
        said += "x";
        throw std::runtime_error("on purpose");
    });
    // The step that throws must not keep the next one from running.
    node.run(act::sequence({act::call([] { throw std::runtime_error("on purpose"); }), act::call(say("y"))}));
    test.pass(0.1);
    EXPECT_EQ(said, "xyxx");
}

TEST_F(Timers, EndWithAllActivitiesOfTheirNode) {
    node.every(0, say("x"));
    node.after(0, say("x"));
    node.run(act::call(say("x")));
    node.stopAll();
    test.pass(0.1);
    EXPECT_EQ(said, "");
}

}  // namespace
