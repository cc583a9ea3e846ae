/*
 * Feeds made-up fingers into a running engine and checks which nodes hear them, in what order and
 * until when. Pads append what they hear to one string; touches wait for a frame, and heard() runs
 * one and empties the string. Touches made by code come through press, move, release and tap,
 * while feed() and the window act as real fingers, which the tests of double taps and resting
 * places need. The last test does the same for keys.
 */
#include "engine/nodes/Touches.h"

#include "engine/TestEngine.h"
#include "engine/nodes/Keys.h"

#include <gtest/gtest.h>

#include <string>

namespace {

/// Pads of 100 x 100 points write down what they hear: "a began, b ended".
class TouchTest : public testing::Test {
protected:
    Node& pad(std::string name, Node& parent, Vec2 position = {}, int order = 0) {
        Node& pad = parent.add(std::make_unique<Node>(), order);
        pad.setSize({100, 100});
        pad.setPosition(position);
        pad.onTouch([this, name](const Touch& touch) { return hear(name, touch); });
        return pad;
    }
    Node& pad(std::string name) { return pad(std::move(name), scene); }

    TouchAnswer hear(const std::string& name, const Touch& touch) {
        // Indexed by the phase, so the words must keep the sequence of TouchPhase.
        constexpr const char* words[] = {"began", "moved", "ended", "cancelled"};
        story += (story.empty() ? "" : ", ") + name + " " + words[int(touch.phase)];
        return answer;
    }

    /// What the pads heard during a frame.
    std::string heard() {
        test.frame();
        return std::exchange(story, {});
    }

    TestEngine test;
    // The scene of the start. After engine.show() has taken effect this is no longer the current
    // one, and a test has to ask test.scene() again.
    Node& scene = test.scene();
    Touches& touches = test.engine.touches();
    TouchAnswer answer = TouchAnswer::Claim;
    std::string story;
};

TEST_F(TouchTest, AsksFrontToBackUntilSomebodySwallows) {
    Node& below = pad("below");
    Node& parent = pad("parent");
    pad("under", parent, {}, -1);
    pad("child", parent);
    pad("top", scene, {}, 5);
    pad("beside", scene, {200, 0}, 9);
    // With Look nobody claims the finger: the question goes through all pads under it, front to
    // back, and none hears the end. The pad beside lies elsewhere and is not asked.
    answer = TouchAnswer::Look;
    touches.tap({50, 50});
    EXPECT_EQ(heard(), "top began, child began, parent began, under began, below began");

    answer = TouchAnswer::Claim;
    // The third child is top. It claims but lets the finger through to child, which swallows it,
    // so parent and below are not asked.
    scene.children()[2]->setSwallows(false);
    parent.setSwallows(false);
    below.setOpacity(0);
    touches.tap({50, 50});
    EXPECT_EQ(heard(), "top began, child began, top ended, child ended");
}

TEST_F(TouchTest, TheHandlerDecidesWhetherItsNodeSwallows) {
    pad("below");
    Node& mask = scene.make<Node>();
    mask.setSize({100, 100});
    mask.onTouch([&](const Touch& touch) {
        // Set during the call and read after it: at 10 the mask keeps the finger, at 90 the pad
        // below gets it too.
        mask.setSwallows(touch.point.x < 50);
        return TouchAnswer::Claim;
    });
    touches.tap({10, 10});
    EXPECT_EQ(heard(), "");
    touches.tap({90, 10});
    EXPECT_EQ(heard(), "below began, below ended");
}

TEST_F(TouchTest, ReceiversAreFixedAtTheBeginning) {
    pad("a").setSwallows(false);
    const int id = touches.press({50, 50});
    EXPECT_EQ(heard(), "a began");
    // Lies in front of a, but came after the finger went down and so hears nothing of it. The
    // first pad keeps hearing, even with the finger at 500, far outside.
    pad("late");
    touches.move(id, {500, 500});
    EXPECT_EQ(heard(), "a moved");
    touches.release(id);
    EXPECT_EQ(heard(), "a ended");
}

TEST_F(TouchTest, WhatCannotBeSeenCannotBeTouched) {
    const std::pair<const char*, std::function<void(Node&, Node&)>> cases[] = {
        {"hidden", [](Node&, Node& pad) { pad.setVisible(false); }},
        {"in a hidden parent", [](Node& parent, Node&) { parent.setVisible(false); }},
        {"switched off", [](Node&, Node& pad) { pad.setTouchable(false); }},
        {"scaled to nothing",
         [](Node& parent, Node&) {
             // Flattened to a line, the parent has no inverse by which the touch could become a
             // point of its own.
             parent.setScale({0, 1});
         }},
        {"elsewhere", [](Node& parent, Node&) { parent.setRotation(90); }},
        {"a smaller area",
         [](Node&, Node& pad) {
             pad.setHitArea({0, 0, 40, 40});
         }},
        {"a test of its own", [](Node&, Node& pad) { pad.setHitTest([](Vec2 own) { return own.x > 60; }); }},
    };
    for (const auto& [name, change] : cases) {
        Node& parent = scene.make<Node>();
        Node& only = pad("pad", parent);
        touches.tap({50, 50});
        EXPECT_EQ(heard(), "pad began, pad ended") << name;
        change(parent, only);
        touches.tap({50, 50});
        EXPECT_EQ(heard(), "") << name;
        parent.remove();
    }
}

TEST_F(TouchTest, AClipHidesWhatLiesOutside) {
    struct Window : Node {
        Rect view{0, 0, 100, 60};
        const Rect* clip() const override { return &view; }
    };
    Node& window = scene.make<Window>();
    window.setScale(2);
    pad("inside", window);
    // At a scale of 2 this is 95, 55 in the window, within its view of 100 x 60. The next tap, at
    // 95, 65, still lies on the pad but above the view.
    touches.tap({190, 110});
    EXPECT_EQ(heard(), "inside began, inside ended");
    touches.tap({190, 130});
    EXPECT_EQ(heard(), "");
}

TEST_F(TouchTest, TheHitAreaCanTakeInTheChildren) {
    Node& parent = scene.make<Node>();
    parent.onTouch([&](const Touch& touch) { return hear("parent", touch); });
    parent.make<Node>().setSize({100, 100});
    touches.tap({50, 50});
    EXPECT_EQ(heard(), "");
    parent.setHitAreaWithChildren();
    touches.tap({50, 50});
    EXPECT_EQ(heard(), "parent began, parent ended");
}

TEST_F(TouchTest, WhoLeavesHearsNothingMoreAndTheOthersStillDo) {
    pad("icon");
    Node& tip = scene.make<Node>();
    tip.setSize({100, 100});
    tip.setSwallows(false);
    tip.onTouch([&](const Touch& touch) {
        // The handler goes on after its node has left: the touch in hand is still written down,
        // and icon behind it still gets its turn.
        tip.remove();
        return hear("tip", touch);
    });
    const int id = touches.press({50, 50});
    EXPECT_EQ(heard(), "tip began, icon began");
    touches.release(id);
    EXPECT_EQ(heard(), "icon ended");
}

TEST_F(TouchTest, GoesOnThroughAChangeOfParent) {
    Node& other = scene.make<Node>();
    Node& dragged = scene.make<Node>();
    dragged.setSize({100, 100});
    dragged.onTouch([&](const Touch& touch) {
        // Between detach() and add() the node has no parent, yet the finger stays with it.
        if (touch.phase == TouchPhase::Moved) other.add(dragged.detach());
        return hear("dragged", touch);
    });
    const int id = touches.press({50, 50});
    heard();
    touches.move(id, {60, 50});
    touches.release(id);
    EXPECT_EQ(heard(), "dragged moved, dragged ended");
}

TEST_F(TouchTest, IsCancelledOnceForWhoCannotBeTouchedAnyMore) {
    Node& hidden = pad("hidden");
    Node& off = pad("off");
    hidden.setSwallows(false);
    off.setSwallows(false);
    const int id = touches.press({50, 50});
    heard();
    off.setTouchable(false);
    EXPECT_EQ(heard(), "off cancelled");
    // Switching it on again does not bring the finger back: off hears neither the end nor a second
    // cancel.
    off.setTouchable(true);
    hidden.setVisible(false);
    touches.release(id);
    EXPECT_EQ(heard(), "hidden cancelled");
}

TEST_F(TouchTest, IsCancelledByTheBackgroundAndByANewScene) {
    // Ways in which a finger is lost without an Ended. In the second, the same finger begins again
    // elsewhere. The change of scene stands last because it takes the pad with it.
    const std::pair<const char*, std::function<void()>> cases[] = {
        {"system", [&] { touches.feed(1, TouchPhase::Cancelled, {}); }},
        {"lost end",
         [&] {
             touches.feed(1, TouchPhase::Began, {900, 0});
         }},
        {"background", [&] { test.window().post(WindowChange::Background); }},
        {"scene", [&] { test.engine.show(std::make_unique<Node>()); }},
    };
    pad("a");
    for (const auto& [name, happens] : cases) {
        touches.feed(1, TouchPhase::Began, {50, 50});
        heard();
        happens();
        EXPECT_EQ(heard(), "a cancelled") << name;
        test.window().post(WindowChange::Foreground);
        touches.feed(1, TouchPhase::Ended, {50, 50});
        EXPECT_EQ(heard(), "") << name;
    }
}

TEST_F(TouchTest, ATakerCancelsTheNodesInside) {
    Node& list = scene.make<Node>();
    list.setSize({100, 100});
    // Asked before its children, the list can watch a finger that goes down on the button.
    list.setLooksFirst(true);
    list.setSwallows(false);
    list.onTouch([&](const Touch& touch) {
        hear("list", touch);
        // Moved by 10, the list just claims; moved by 30, it takes the finger, which cancels the
        // button inside it but not the pad outside.
        return length(touch.point - touch.start) > 20 ? TouchAnswer::Take : TouchAnswer::Claim;
    });
    pad("button", list).setSwallows(false);
    pad("outside", scene, {}, -1);
    const int id = touches.press({50, 50});
    EXPECT_EQ(heard(), "list began, button began, outside began");
    touches.move(id, {50, 60});
    EXPECT_EQ(heard(), "list moved, button moved, outside moved");
    touches.move(id, {50, 80});
    EXPECT_EQ(heard(), "list moved, button cancelled, outside moved");
    touches.release(id);
    EXPECT_EQ(heard(), "list ended, outside ended");
}

TEST_F(TouchTest, ANodeCanFollowAllFingersAtOnce) {
    std::string fingers;
    Node& map = scene.make<Node>();
    map.setSize({500, 500});
    map.onTouches([&](const Touch& changed, const std::vector<Touch>& down) {
        fingers += std::to_string(changed.id) + ":";
        for (const Touch& touch : down) fingers += std::to_string(int(touch.point.x)) + " ";
        return TouchAnswer::Claim;
    });
    const int first = touches.press({10, 0});
    const int second = touches.press({20, 0});
    // Two moves within one frame arrive as one, with the last point. A finger that ends is still
    // listed in its own call, hence 0:12 20 twice.
    touches.move(first, {11, 0});
    touches.move(first, {12, 0});
    touches.release(first);
    touches.release(second);
    test.frame();
    EXPECT_EQ(fingers, "0:10 1:10 20 0:12 20 0:12 20 1:20 ");

    touches.press({30, 0});
    test.frame();
    fingers.clear();
    // Answers without a frame, and lists only its own finger, although another is held at 30.
    touches.tapAtOnce(scene, {40, 0});
    EXPECT_EQ(fingers, "1:40 1:40 ") << "whatever lies on the screen when code taps";
}

TEST_F(TouchTest, ATapStaysNearItsBeginning) {
    int taps = 0;
    pad("pad").onTap([&] { ++taps; }, 10);
    const auto go = [&](std::vector<Vec2> way) {
        const int id = touches.press(way.front());
        for (const Vec2 point : way) {
            touches.move(id, point);
            // One frame for each point: moves within one frame would be joined, and the detour to
            // 61 would be lost.
            test.frame();
        }
        touches.release(id);
        test.frame();
        return std::exchange(taps, 0);
    };
    // 8 across and 6 up make a distance of exactly 10, which still counts. The second way ends
    // where it began, but the 11 in between spoils it.
    EXPECT_EQ(go({{50, 50}, {58, 56}}), 1);
    EXPECT_EQ(go({{50, 50}, {61, 50}, {50, 50}}), 0);
}

TEST_F(TouchTest, TheSecondHalfOfADoubleTapTapsNothingThatTheFirstHasNotMet) {
    pad("below");
    Node* above = nullptr;
    const auto cover = [&](const char* name) {
        above = &pad("above");
        above->setName(name);
    };
    const auto tap = [&](Vec2 way = {}) {
        touches.feed(1, TouchPhase::Began, {50, 50});
        touches.feed(1, TouchPhase::Ended, Vec2{50, 50} + way);
        return heard();
    };
    const std::string dragged = "below began, below ended";

    cover("cross");
    EXPECT_EQ(tap(), "above began, above ended");
    EXPECT_EQ(tap(), "above began, above ended") << "the same again";
    above->remove();
    EXPECT_EQ(tap(), "") << "also for what acts as soon as a finger comes down";
    EXPECT_EQ(tap({0, 45}), dragged);
    touches.tap({50, 50});
    EXPECT_EQ(heard(), dragged) << "made by code";
    test.pass(0.3);
    EXPECT_EQ(tap(), dragged) << "a double tap is quicker";

    cover("window");
    test.frame(2);
    EXPECT_EQ(tap(), "") << "it has waited for what the first one opens";
    test.pass(0.3);
    EXPECT_EQ(tap(), "above began, above ended");
    above->remove();
    // What counts is the name and the place in the tree, not the object: a new pad of the same
    // name is taken for the old one, while one under another parent is not.
    cover("window");
    EXPECT_EQ(tap(), "above began, above ended") << "drawn anew";
    above->remove();
    pad("above", scene.make<Node>()).setName("window");
    EXPECT_EQ(tap(), "") << "of the same name, but in another dialog";
}

TEST_F(TouchTest, APlaceThatRestsTakesNoTapForHalfASecond) {
    const auto tap = [&](Vec2 point) {
        touches.feed(1, TouchPhase::Began, point);
        touches.feed(1, TouchPhase::Ended, point);
        return heard();
    };
    // Joins the handler that pad() has set, which goes on writing the story.
    pad("button").onTouch([&](const Touch& touch) {
        if (touch.phase == TouchPhase::Began) touches.restAfterTap();  // some buttons act so soon
        return TouchAnswer::Claim;
    });
    pad("other", scene, {200, 0});
    EXPECT_EQ(tap({50, 50}), "button began, button ended");
    EXPECT_EQ(tap({50, 50}), "");
    EXPECT_EQ(tap({250, 50}), "other began, other ended");
    EXPECT_EQ(tap({250, 50}), "other began, other ended");

    test.engine.show(std::make_unique<Node>());
    // Longer than the 0.3 seconds after which a double tap is over, so it is the new scene that
    // refuses the tap.
    test.pass(0.4);
    pad("new", test.scene(), {200, 0});
    EXPECT_EQ(tap({250, 50}), "") << "a new scene lets it rest, too";
    test.pass(0.1);
    EXPECT_EQ(tap({250, 50}), "new began, new ended");
}

TEST_F(TouchTest, TheWindowsFingersLandOnTheDesignScreen) {
    pad("corner", scene, {1036, 540});
    // Fingers of the window come as shares of its sides. 0.99 must end up within 1036 to 1136
    // across and 540 to 640 up.
    test.window().post(FingerEvent{0, TouchPhase::Began, {0.99f, 0.99f}});
    EXPECT_EQ(heard(), "corner began");
}

TEST(Keys, ArePressedOnceAndTypedAgainAndAgain) {
    TestEngine test;
    Scope owner;
    std::string heard;
    Keys& keys = test.engine.keys();
    keys.pressed.connect(owner, [&](int code) { heard += std::to_string(code) + " "; });
    keys.typed.connect(owner, [&](const std::string& key) { heard += key + " "; });
    // A key that goes down is typed, also when it repeats, but pressed speaks once, and not at all
    // for A. The typed signal comes first: Escape, then 6.
    for (const char* key : {"Escape", "F11", "F11", "A"}) test.window().post(KeyEvent{key});
    test.window().post(KeyEvent{"A", false});
    test.frame();
    EXPECT_EQ(heard, "Escape 6 F11 134 F11 A ");
    EXPECT_TRUE(keys.isHeld("F11"));
    EXPECT_FALSE(keys.isHeld("A"));
}

}  // namespace
