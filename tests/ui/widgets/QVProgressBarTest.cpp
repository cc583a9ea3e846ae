/*
 * Checks how much of a progress bar is filled, where its filling stands, and from where an
 * animated change starts. The tests look at the Bar inside the widget, since that is what the
 * player sees.
 */
#include "ui/widgets/QVProgressBar.h"

#include "engine/TestEngine.h"
#include "engine/widgets/Bar.h"

#include <gtest/gtest.h>

#include <cmath>

namespace {

QVProgressBar& add(TestEngine& test, ProgressBarOptions options) {
    options.imgBg = "com_loading_bar_bg.png";
    options.imgFront = "com_loading_bar_front.png";
    options.bgSize = {300, 22};
    options.frontSize = {296, 18};
    return test.scene().make<QVProgressBar>(options);
}

const Bar& frontOf(const QVProgressBar& bar) {
    for (const auto& child : bar.children())
        if (const auto* front = dynamic_cast<const Bar*>(child.get())) return *front;
    throw std::logic_error("no filling");
}

}  // namespace

TEST(QVProgressBar, ShowsAShare) {
    TestEngine test;
    // Without a percent the bar starts at 0.2.
    QVProgressBar& bar = add(test, {.frontAt = {21, 2}, .offX = 2});
    EXPECT_FLOAT_EQ(frontOf(bar).share(), 0.2f);
    // More than the whole is cut to 1, and what is not a number counts as 0. The filling moves by
    // offX when it is empty: from 21 to 23.
    bar.updateSale(1.5);
    EXPECT_EQ(frontOf(bar).share(), 1);
    EXPECT_EQ(frontOf(bar).position(), (Vec2{21, 2}));
    bar.updateSale(std::nanf(""));
    EXPECT_EQ(frontOf(bar).share(), 0);
    EXPECT_EQ(frontOf(bar).position(), (Vec2{23, 2}));
    // revert shows what is left: 1 - 0.25.
    QVProgressBar& draining = add(test, {.percent = 0.25f, .revert = true});
    EXPECT_EQ(frontOf(draining).share(), 0.75f);
}

TEST(QVProgressBar, RunsFromNothingOrFromWhereItIs) {
    TestEngine test;
    QVProgressBar& bar = add(test, {.percent = 0.5f, .bolAnimation = true});
    EXPECT_EQ(frontOf(bar).share(), 0);
    test.pass(0.8);
    EXPECT_EQ(frontOf(bar).share(), 0.5f);
    // With true the run starts from the 0.5 already shown; without it, the bar falls back to 0
    // first.
    bar.updateSale(0.8f, true);
    EXPECT_EQ(frontOf(bar).share(), 0.5f);
    bar.updateSale(0.8f);
    EXPECT_EQ(frontOf(bar).share(), 0);
    test.pass(0.8);
    EXPECT_FLOAT_EQ(frontOf(bar).share(), 0.8f);
}
