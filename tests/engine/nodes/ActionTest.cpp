/*
 * Runs actions on nodes in a test engine and checks values and callbacks after a given time. A
 * frame is 1/30 s, so most durations end on or between frames, where exact ends and left-over time
 * matter. Callbacks append words to one string, which shows what ran and in which order.
 */
#include "engine/nodes/Action.h"

#include "engine/TestEngine.h"

#include <gtest/gtest.h>

#include <functional>
#include <string>
#include <vector>

namespace {

class Actions : public testing::Test {
protected:
    Action say(std::string word) {
        return act::call([this, word] { said += word; });
    }

    TestEngine test;
    Node& node = test.scene().make<Node>();
    std::string said;
};

TEST_F(Actions, EndExactlyAtTheirAim) {
    node.setScale({1, 2});
    node.setOpacity(200);
    node.run(act::moveTo(0.7f, {100.1f, -3}));
    // Scaling by a factor multiplies what is there: 1 * -1 and 2 * 2 give (-1, 4).
    node.run(act::scaleBy(0.7f, {-1, 2}));
    node.run(act::rotateTo(0.7f, 90));
    node.run(act::fadeOut(0.7f).easeIn(3));
    node.run(act::tintTo(0.7f, {1, 2, 3}));
    test.pass(0.7);
    // Compared exactly, not nearly: the last step must set the aim itself and not a sum of small
    // steps.
    EXPECT_EQ(node.position(), (Vec2{100.1f, -3}));
    EXPECT_EQ(node.scale(), (Vec2{-1, 4}));
    EXPECT_EQ(node.rotation(), 90);
    EXPECT_EQ(node.opacity(), 0);
    EXPECT_EQ(node.tint(), (Color{1, 2, 3}));
}

TEST_F(Actions, FollowTheirCurves) {
    // Halfway, easeIn(3) gives 0.5³ * 80 = 10, and the sine curve (1 - cos 45°) * 80 = 23.43. One
    // jump is then at its top, while two have just touched the ground in between. For the Bézier
    // curve x is (3 * 80 + 80) / 8 = 40 and y is (3 * 80 + 3 * 80) / 8 = 60.
    const struct {
        Action action;
        Vec2 halfWay;
    } cases[] = {
        {act::moveBy(1, {80, 0}), {40, 0}},
        {act::moveBy(1, {80, 0}).easeIn(3), {10, 0}},
        {act::moveBy(1, {80, 0}).easeSineIn(), {23.431458f, 0}},
        {act::jumpBy(1, {80, 0}, 20, 1), {40, 20}},
        {act::jumpBy(1, {80, 0}, 20, 2), {40, 0}},
        {act::bezierTo(1, {0, 80}, {80, 80}, {80, 0}), {40, 60}},
    };
    for (const auto& [action, halfWay] : cases) {
        Node& mover = test.scene().make<Node>();
        mover.run(action);
        test.pass(0.5);
        EXPECT_NEAR(mover.position().x, halfWay.x, 1e-3);
        EXPECT_NEAR(mover.position().y, halfWay.y, 1e-3);
        test.pass(0.5);
        EXPECT_EQ(mover.position(), (Vec2{80, 0}));
    }
}

TEST_F(Actions, TurnACardOver) {
    node.setScale(2);
    node.run(act::turnOver(0.5f, 0, 180));
    test.pass(0.1);
    // After a fifth of the time the angle is 36°, and the width follows its cosine, 0.809, times
    // the node's own scale.
    EXPECT_NEAR(node.scale().x, 2 * 0.809f, 1e-3);
    test.pass(0.4);
    // At 180° the cosine is -1, so the node ends up mirrored at its full size. Turning back has to
    // start from that negative scale and still reach 2.
    EXPECT_EQ(node.scale(), (Vec2{-2, 2}));
    node.run(act::turnOver(0.5f, 180, 0));
    test.pass(0.5);
    EXPECT_EQ(node.scale(), (Vec2{2, 2}));
}

TEST_F(Actions, ThatPushAddUp) {
    node.run(act::moveBy(1, {30, 0}));
    node.run(act::jumpBy(1, {0, 10}, 50, 1));
    test.pass(0.5);
    // Relative moves add only their own change in each frame, so this jump aside is kept: 30 + 100
    // across and 10 up.
    node.setPosition(node.position() + Vec2{100, 0});
    test.pass(0.5);
    EXPECT_EQ(node.position(), (Vec2{130, 10}));
}

TEST_F(Actions, HandLeftOverTimeOn) {
    std::vector<Action> steps;
    for (int i = 0; i < 100; ++i) {
        // Over three of these waits fit into a frame. If each step began only with the next frame,
        // 30 frames a second could never get through 100 of them.
        steps.push_back(act::wait(0.01f));
        steps.push_back(say("."));
    }
    node.run(act::sequence(steps));
    test.pass(0.5);
    EXPECT_EQ(said.size(), 50);
    test.pass(0.5);
    EXPECT_EQ(said.size(), 100);
}

TEST_F(Actions, TakeTheirInstantFirstStepsBeforeDrawing) {
    test.engine.after(node.scope(), 0, [&] {
        // The move to where the node already is takes no time in spite of its 0.5 s, and neither
        // does the one of length 0. All of this runs in the first frame, up to the start of the
        // long move.
        node.run(act::sequence({say("a"), act::moveTo(0.5f, node.position()), say("b"),
                                act::moveBy(0, {5, 0}), act::moveBy(1, {30, 0}), say("c")}));
        // An endless action whose content takes no time runs once per frame instead of looping
        // forever within one.
        node.run(act::forever(say("!")));
    });
    test.frame();
    EXPECT_EQ(said, "ab!");
    EXPECT_EQ(node.position(), (Vec2{5, 0}));
    test.frame();
    // The first 1/30 of the 30 points is added to the 5.
    EXPECT_FLOAT_EQ(node.position().x, 6);
    EXPECT_EQ(said, "ab!!");
}

TEST_F(Actions, ReplaceTheOneUnderTheirTag) {
    node.run(act::sequence({act::wait(0.1f), say("old")}), 7);
    // Takes the place of the one under tag 7, so "old" is never said. The action without a tag
    // runs beside it.
    node.run(act::sequence({act::wait(0.1f), say("new")}), 7);
    node.run(act::sequence({act::wait(0.1f), say("er")}));
    EXPECT_TRUE(node.isActing(7));
    test.pass(0.2);
    EXPECT_EQ(said, "newer");
    EXPECT_FALSE(node.isActing(7));
}

// Each deed stops, pauses, removes or replaces the actor from within its own running action.
// Nothing after the callback may run, neither "x" in the sequence nor "y" beside it.
TEST_F(Actions, EndWhateverTheirCallbackDoes) {
    std::unique_ptr<Node> held;
    const std::pair<const char*, std::function<void(Node&)>> deeds[] = {
        {"stop", [](Node& node) { node.stop(3); }},
        {"stop all", [](Node& node) { node.stopAll(); }},
        {"replace", [](Node& node) { node.run(act::wait(1), 3); }},
        {"remove", [](Node& node) { node.remove(); }},
        {"drop", [](Node& node) { node.detach().reset(); }},
        {"remove the parent", [](Node& node) { node.parent()->remove(); }},
        {"pause", [](Node& node) { node.pause(); }},
        {"hold", [&](Node& node) { held = node.detach(); }},
    };
    for (const auto& [name, deed] : deeds) {
        // The actor gets a parent of its own, so that removing the parent leaves the scene and the
        // other cases alone.
        Node& actor = test.scene().make<Node>().make<Node>();
        const auto doIt = act::call([&, deed = deed] { deed(actor); });
        actor.run(act::together({act::repeat(2, act::sequence({doIt, say("x")})), say("y")}), 3);
        test.pass(0.1);
        EXPECT_EQ(said, "") << name;
    }
    // The held node resumes after the callback and says "x". The second round then detaches it
    // again, before another "x" or the "y".
    test.scene().add(std::move(held));
    test.pass(0.1);
    EXPECT_EQ(said, "x") << "goes on where it was, and leaves again";
}

TEST_F(Actions, GoOnInANewParent) {
    node.run(act::moveBy(1, {30, 0}));
    test.pass(0.5);
    auto away = node.detach();
    // Outside the scene the action stands still, so these five seconds don't count and the second
    // half of the move is still to come.
    test.pass(5);
    test.scene().make<Node>().add(std::move(away));
    test.pass(0.5);
    EXPECT_EQ(node.position(), (Vec2{30, 0}));
}

}  // namespace
