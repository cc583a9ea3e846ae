/*
 * Checks that a slider keeps its amount within its range, whether it is changed by its buttons, by
 * dragging the thumb, by code or by typing. The fixture puts the bar at (200, 300) and writes down
 * the values passed to its callback, so the tests see both the amount and how often it was told.
 */
#include "ui/widgets/QVSliderBar.h"

#include "engine/Finger.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

namespace {

class QVSliderBarTest : public testing::Test {
protected:
    // The type can be chosen, so that the slider with a text field is made in the same way. A
    // callback given in info is replaced.
    template <class Bar = QVSliderBar>
    Bar& add(SliderInfo info) {
        info.callback = [this](QVSliderBar&, double value) { told.push_back(value); };
        Bar& bar = test.scene().make<Bar>(std::move(info));
        bar.setPosition({200, 300});
        return bar;
    }
    static float thumbOf(const QVSliderBar& bar) { return bar.child("thumb")->position().x; }
    // The thumb's place is relative to the bar, so the bar's own x of 200 is added for the finger
    // to land on it.
    void drag(QVSliderBar& bar, float way) { Finger(test, Vec2{200 + thumbOf(bar), 300}).move({way, 0}, 2); }
    void tap(Vec2 point) { const Finger finger(test, point); }

    TestEngine test;
    std::vector<double> told;
};

TEST_F(QVSliderBarTest, KeepsToItsRange) {
    QVSliderBar& bar = add({.interval = 5, .num = 99, .minNum = 1});
    // A step of 5 beyond the maximum is not taken: the amount stays 99 rather than going to 100.
    // The callback is told all the same, as it is when the step down from 1 changes nothing.
    tap({200 + 230, 300});
    EXPECT_EQ(bar.getNum(), 99) << "104 is too much";
    bar.setBarValue(0);
    EXPECT_EQ(bar.getNum(), 1);
    tap({200 - 35, 300});
    EXPECT_THAT(told, ElementsAre(99, 1, 1));
    bar.setBarValueNoCallBack(50);
    EXPECT_EQ(told.size(), 3);
}

TEST_F(QVSliderBarTest, FollowsTheFinger) {
    QVSliderBar& bar = add({.num = 50, .minNum = 10});
    // Pulled far past the end, the amount stops at 100, and later at 10 on the other side.
    drag(bar, 400);
    EXPECT_EQ(bar.getNum(), 100);
    drag(bar, -90);
    EXPECT_EQ(bar.getNum(), 50);
    drag(bar, -400);
    EXPECT_EQ(bar.getNum(), 10);
    EXPECT_EQ(thumbOf(bar), 16);
    EXPECT_EQ(told.back(), 10);
}

TEST_F(QVSliderBarTest, ALimitBelowTheMaximumHoldsWhereverTheFingerGoes) {
    auto& bar = test.scene().make<QVSliderBar>(
        SliderInfo{.num = 15, .callback = [](QVSliderBar& slider, double value) {
                       // Sets the amount back without a callback, since this already runs inside
                       // one.
                       if (value > 20) slider.setBarValueNoCallBack(20);
                   }});
    bar.setPosition({200, 300});
    Finger finger(test, Vec2{200 + thumbOf(bar), 300});
    finger.move({20, 0});
    // The moves add up: at the end the finger is still 41 to the right of where it began, and so
    // beyond the place for 20. The last move leaves 11, and the amount may fall again.
    for (const float way : {3, 3, 2, 3, 150, 200, -190, -150}) {
        finger.move({way, 0});
        EXPECT_EQ(bar.getNum(), 20) << "after " << way;
    }
    finger.move({-30, 0});
    EXPECT_LT(bar.getNum(), 20);
}

TEST_F(QVSliderBarTest, NothingCanBePickedOfNothing) {
    // With nothing to pick from, dragging changes nothing and tells nothing.
    QVSliderBar& none = add({.maxNum = 0});
    drag(none, 100);
    EXPECT_EQ(none.getNum(), 0);
    EXPECT_TRUE(told.empty());

    const QVSliderBar& zero = add({.maxNum = 0, .minNum = 0});
    EXPECT_EQ(thumbOf(zero), 5);
    // This single 0 was told while the second slider was being made.
    EXPECT_THAT(told, ElementsAre(0));
}

TEST_F(QVSliderBarTest, TheAmountCanBeTyped) {
    auto& bar = add<QVSliderBarEditBox>({.num = 7, .minNum = 1});
    const auto type = [&](const char* text) {
        tap({200 + 310, 300});
        // Five are more than enough to clear the field, as the largest amount has three digits.
        for (int i = 0; i < 5; ++i) test.window().post(KeyEvent{"Backspace"});
        test.window().post(TextEvent{text});
        test.window().post(KeyEvent{"Return"});
        test.pass(0.1);
        return bar.getNum();
    };
    // 500 is cut to the maximum, an empty field goes back to the 7 the slider was made with, and 0
    // is raised to the minimum.
    EXPECT_EQ(type("500"), 100);
    EXPECT_EQ(type(""), 7) << "no number is the first one";
    EXPECT_EQ(type("0"), 1);
}

}  // namespace
