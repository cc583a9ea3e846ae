/*
 * Checks how a button answers to fingers: it repeats while held, rests after a click and can take
 * touches beside its picture. The fixture places a button of 160 by 50 at (200, 100) and counts
 * its clicks.
 */
#include "ui/widgets/QVButton.h"

#include "engine/Finger.h"

#include <gtest/gtest.h>

namespace {

class QVButtonTest : public testing::Test {
protected:
    QVButton& add(ButtonOptions options = {}) {
        options.images = "button_green_160_50_normal";
        QVButton& button = test.scene().add(createButton(std::move(options)));
        button.setPosition({200, 100});
        return button.onClicked([this] { ++clicks; });
    }
    // The finger goes down when it is made and lifts when the function ends.
    void tap(Vec2 point = {200, 100}) { const Finger finger(test, point); }

    TestEngine test;
    int clicks = 0;
};

TEST_F(QVButtonTest, RepeatsWhileHeldAndThenClicks) {
    int calls = 0;
    QVButton& button = add({.zoom = 1.1f});
    button.onLongPressed([&] { ++calls; });
    {
        Finger finger(test, {200, 100});
        EXPECT_FLOAT_EQ(button.scale().x, 1.1f);
        finger.rest(1);
        EXPECT_EQ(calls, 3) << "after 0.3, 0.6 and 0.9 s";
    }
    // The repeated calls do not use up the click, which comes when the finger lifts.
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(button.scale().x, 1);

    // Takes the place of the earlier function: three calls become four, not five.
    button.onLongPressed([&] {
        ++calls;
        button.setIsEnabled(false);
    });
    Finger(test, {200, 100}).rest(1);
    EXPECT_EQ(calls, 4) << "a button that is disabled while it is held stops repeating";
}

TEST_F(QVButtonTest, RestsAfterAClick) {
    int tapsBeneath = 0;
    // Lies under the button and would count a tap that fell through.
    Node& beneath = test.scene().make<Node>();
    beneath.setSize({400, 200});
    beneath.onTap([&] { ++tapsBeneath; });
    QVButton& button = add({.limitSecond = 0.5f});
    tap();
    EXPECT_FALSE(button.isEnabled());
    tap();
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(tapsBeneath, 0) << "a resting button still takes its taps";
    test.pass(0.5);
    tap();
    EXPECT_EQ(clicks, 2);

    // Who disables it for another reason keeps it so.
    button.setIsEnabled(false);
    // The last click started another rest of 0.5 seconds, which runs out here. Its end must not
    // enable a button that was disabled by hand.
    test.pass(1);
    EXPECT_FALSE(button.isEnabled());
}

TEST_F(QVButtonTest, CanTakeTouchesBesideItsPicture) {
    QVButton& button = add();
    // The button reaches 80 to each side of its centre, so this point is 15 beyond the edge:
    // outside at first, inside with a margin of 20.
    tap({200 + 80 + 15, 100});
    EXPECT_EQ(clicks, 0);
    button.touchMargin(20);
    tap({200 + 80 + 15, 100});
    EXPECT_EQ(clicks, 1);
}

}  // namespace
