/*
 * Drags, flings and scripted moves of a scroll view, checked by its offset, which is where the
 * content's lower left corner stands in the view. For a view 400 high and content of 1000, the top
 * is in sight at 400 - 1000 = -600 and the bottom at 0. A drag loses its first 10 points, so most
 * expected offsets are the finger's way less 10. Tests that need an exact place let the finger
 * rest before it leaves, since a quick release would start a glide.
 */
#include "engine/widgets/ScrollView.h"

#include "engine/Finger.h"
#include "engine/widgets/PushButton.h"

#include <gtest/gtest.h>

namespace {

/// A view of 300 x 400 at (100, 100) on content of 1000 points with its top in sight.
class ScrollViewTest : public testing::Test {
protected:
    ScrollView& add(ScrollViewOptions options, Size content) {
        options.size = {300, 400};
        ScrollView& view = test.scene().make<ScrollView>(options);
        view.setPosition({100, 100});
        view.content().setSize(content);
        // Must come after the content has its size, because the offset of the top follows from it.
        view.scrollToTop();
        return view;
    }

    TestEngine test;
    const Vec2 middle{250, 300};
};

TEST_F(ScrollViewTest, FollowsTheFingerFromTenPointsOn) {
    ScrollView& view = add({}, {300, 1000});
    EXPECT_EQ(view.offset(), (Vec2{0, -600}));
    Finger finger(test, middle);
    finger.move({0, 9});
    EXPECT_EQ(view.offset().y, -600);
    finger.move({50, 6});
    // The finger is 15 points up by now, 5 beyond the threshold. Its way to the side counts for
    // nothing in a vertical view.
    EXPECT_EQ(view.offset(), (Vec2{0, -595}));
    finger.move({0, 100}, 4);
    EXPECT_EQ(view.offset(), (Vec2{0, -495}));
    finger.move({0, -15});
    // Turning back costs no second threshold: all 15 points count.
    EXPECT_EQ(view.offset(), (Vec2{0, -510}));
}

TEST_F(ScrollViewTest, ReturnsFromBeyondItsEndsWithinAThirdOfASecond) {
    struct Case {
        const char* name;
        Size content;
        Vec2 start, way, pulled, end;
    };
    // Start, way and pull differ by the threshold only: -600 - 130 + 10 = -720. Beyond the ends
    // the content follows the finger in full. Content lower than the view rests at its top, 400 -
    // 300 = 100.
    const Case cases[] = {
        {"top", {300, 1000}, {0, -600}, {0, -130}, {0, -720}, {0, -600}},
        {"bottom", {300, 1000}, {0, 0}, {0, 140}, {0, 130}, {0, 0}},
        {"less than the view", {300, 300}, {0, 100}, {0, 120}, {0, 210}, {0, 100}},
    };
    for (const Case& c : cases) {
        ScrollView& view = add({}, c.content);
        view.setOffset(c.start);
        Vec2 released;
        int settled = 0;
        view.ended.connect(view.scope(), [&](const Touch&) { released = view.offset(); });
        view.settled.connect(view.scope(), [&] { ++settled; });
        // The finger is gone at the end of this statement, so `ended` has already noted the offset
        // when the next line compares it.
        Finger(test, middle).move(c.way, 2);
        EXPECT_EQ(released, c.pulled) << c.name << ": the offset is still there when the finger leaves";
        EXPECT_EQ(settled, 0);
        test.pass(0.3);
        EXPECT_EQ(view.offset(), c.end) << c.name;
        EXPECT_EQ(settled, 1);
        // The next case puts its view at the same place, and the handlers hold references to
        // variables of this turn.
        view.remove();
    }
}

TEST_F(ScrollViewTest, StaysBetweenItsEndsWithoutBouncing) {
    ScrollView& view = add({.bounce = false}, {300, 1000});
    Finger finger(test, middle);
    finger.move({0, -100});
    EXPECT_EQ(view.offset().y, -600);
    finger.move({0, 150});
    // The way beyond the end is remembered: without the stop the offset would have been -600 - 90
    // = -690, and 150 up from there is -540.
    EXPECT_EQ(view.offset().y, -540);
}

TEST_F(ScrollViewTest, GlidesOnAfterAQuickReleaseAndComesToRest) {
    ScrollView& view = add({}, {300, 5000});
    Finger(test, middle).move({0, 100}, 3);
    const float released = view.offset().y;
    // The 1000 only has to be more than the first frame's step, which has none before it to be
    // compared with.
    float last = released, step = 1000;
    while (view.isScrolling()) {
        test.frame();
        const float now = view.offset().y - last;
        EXPECT_LE(now, step) << "slower and slower";
        EXPECT_GE(now, 0);
        last += now;
        step = now;
    }
    EXPECT_GT(last, released + 200);
    EXPECT_LT(last, released + 400);

    Finger(test, middle).move({0, 100}, 3).rest(0.2);
    EXPECT_FALSE(view.isScrolling()) << "a finger that has stopped gives no speed";
}

TEST_F(ScrollViewTest, AGlideSwingsBackFromTheEnd) {
    ScrollView& view = add({}, {300, 1000});
    int reached = 0;
    view.bottomReached.connect(view.scope(), [&] { ++reached; });
    Finger(test, middle).move({0, 150}, 2);
    float highest = -1000;
    while (view.isScrolling()) {
        test.frame();
        highest = std::max(highest, view.offset().y);
    }
    // The glide must carry the content past its end at 0 before it returns, and still the end is
    // told just once.
    EXPECT_GT(highest, 10);
    EXPECT_EQ(view.offset().y, 0);
    EXPECT_TRUE(view.isAtBottom());
    EXPECT_EQ(reached, 1);
}

TEST_F(ScrollViewTest, AFingerStopsAGlide) {
    ScrollView& view = add({}, {300, 5000});
    Finger(test, middle).move({0, 100}, 3);
    test.pass(0.1);
    const float stopped = view.offset().y;
    { Finger finger(test, middle); }
    test.pass(1);
    // The offset was read before the finger came down, so the tolerance leaves room for what the
    // view glides until the touch reaches it.
    EXPECT_NEAR(view.offset().y, stopped, 30);
}

TEST_F(ScrollViewTest, TakesDragsFromItsButtonsAndLeavesThemTaps) {
    ScrollView& view = add({}, {300, 1000});
    std::string story;
    for (int i = 0; i < 10; ++i) {
        auto& button =
            view.content().make<PushButton>(PushButtonOptions{.image = "button_green_160_50_normal"});
        // The topmost button, 9, stands at 950 in the content and so at 100 + 950 - 600 = 450 on
        // the screen.
        button.setPosition({150, 50.0f + 100 * i});
        button.pressed.connect(button.scope(), [&](const auto&) { story += "pressed "; });
        button.released.connect(button.scope(), [&](const auto&) { story += "released "; });
        // The number is copied, as the clicks come long after the loop has ended.
        button.onClicked([&story, i] { story += "clicked " + std::to_string(i); });
    }
    const auto told = [&] { return std::exchange(story, {}); };

    { Finger tap(test, {250, 450}); }
    EXPECT_EQ(told(), "pressed released clicked 9");
    {
        Finger drag(test, {250, 450});
        drag.move({0, 20});
        EXPECT_EQ(told(), "pressed ") << "this can still become a tap";
        drag.move({0, 1});
        // At 21 points the view takes the touch over: the button is let go at once, and lifting
        // the finger brings no click.
        EXPECT_EQ(told(), "released ");
        drag.move({0, 79}).rest(0.2);
    }
    EXPECT_EQ(told(), "");
    { Finger(test, {250, 450}).move({0, -18}); }
    // The drag has brought button 8 under the point where 9 was, and 18 points still pass for a
    // tap.
    EXPECT_EQ(told(), "pressed released clicked 8");
    EXPECT_FALSE(view.isScrolling()) << "a hasty tap sets nothing going";
    // Button 8 now stands at 100 + 850 - 510 = 440 and button 9 at 540, above the view's top edge
    // at 500, where it must not be reached.
    view.setOffset({0, -510});
    { Finger outOfSight(test, {250, 540}); }
    EXPECT_EQ(told(), "");
    { Finger tap(test, {250, 440}); }
    EXPECT_EQ(told(), "pressed released clicked 8");
}

TEST_F(ScrollViewTest, AListInAListKeepsItsOwnAxis) {
    ScrollView& outer = add({}, {300, 1000});
    ScrollView* inner[2];
    for (const auto direction : {ScrollDirection::Vertical, ScrollDirection::Horizontal}) {
        auto& view = outer.content().make<ScrollView>(ScrollViewOptions{{300, 100}, direction});
        view.setPosition({0, direction == ScrollDirection::Vertical ? 900.0f : 800.0f});
        view.content().setSize({1000, 1000});
        view.scrollToTop();
        // The direction's number is the index: 0 is the vertical list, 1 the horizontal one.
        inner[int(direction)] = &view;
    }
    const Vec2 before = inner[1]->offset();
    Finger(test, {250, 450}).move({0, 60}, 2).rest(0.2);
    EXPECT_EQ(outer.offset().y, -600);
    // The vertical list lies at 400 to 500 on the screen and takes the drag itself: its top is at
    // 100 - 1000 = -900, and 50 points count.
    EXPECT_EQ(inner[0]->offset().y, -850);
    Finger(test, {250, 350}).move({0, 60}, 2).rest(0.2);
    // The horizontal list has no use for an upright drag and leaves it to the outer one.
    EXPECT_EQ(outer.offset().y, -550);
    EXPECT_EQ(inner[1]->offset(), before);
    Finger(test, {250, 400}).move({-60, 5}, 2).move({0, 30}).rest(0.2);
    EXPECT_EQ(outer.offset().y, -550) << "a drag stays with the axis that it began on";
    EXPECT_EQ(inner[1]->offset().x, -50);
}

TEST_F(ScrollViewTest, ScrollsByCode) {
    ScrollView& view = add({.direction = ScrollDirection::Both}, {1000, 1000});
    EXPECT_TRUE(view.isAtTop() && view.isAtLeft() && !view.isAtBottom() && !view.isAtRight());
    int done = 0;
    // From the top left this leads exactly to the opposite corner: 300 - 1000 = -700 across and
    // 600 up to 0.
    view.scrollBy({-700, 600}, 0.5, [&] { ++done; });
    test.pass(0.25);
    EXPECT_TRUE(!view.isAtTop() && !view.isAtLeft() && !view.isAtBottom() && !view.isAtRight());
    test.pass(0.3);
    EXPECT_TRUE(!view.isAtTop() && !view.isAtLeft() && view.isAtBottom() && view.isAtRight());
    EXPECT_EQ(done, 1);
    view.setOffset({0, 200});
    test.pass(1);
    EXPECT_EQ(view.offset(), (Vec2{0, 200})) << "code may go beyond the ends";
}

TEST_F(ScrollViewTest, AGuardMayRefuseTheTouch) {
    ScrollView& view = add({}, {300, 1000});
    bool refuses = true;
    // The guard answers whether the view may take the touch. It reads the variable by reference,
    // so the test can change its mind later.
    view.setGuard([&](const Touch&) { return !refuses; });
    Finger(test, middle).move({0, 50});
    EXPECT_EQ(view.offset().y, -600);
    refuses = false;
    Finger(test, middle).move({0, 50}).rest(0.2);
    EXPECT_EQ(view.offset().y, -560);
}

}  // namespace
