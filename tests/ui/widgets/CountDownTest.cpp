/*
 * Checks how countDownTo writes the remaining time into a label, reports the end and fills a bar.
 * Time moves only through core.pass, and the ends are given in server time. Most of them carry an
 * extra half second, because the label rounds down and would otherwise be a second short after the
 * slightest delay.
 */
#include "ui/widgets/CountDown.h"

#include "core/ServerClock.h"
#include "core/TestCore.h"
#include "engine/text/Label.h"
#include "engine/widgets/Bar.h"

#include <gtest/gtest.h>

TEST(CountDown, TellsItsEndOnceUnlessAnotherReplacesIt) {
    TestCore core;
    auto& label = core.enter(SceneId::CityScene).make<Label>(LabelOptions{});
    int ends = 0;
    const CountDownOptions counted{.ended = {label.scope(), [&ends] { ++ends; }}};

    // 3.5 seconds show as 3; after 2.1 more, 1.4 are left and show as 1.
    countDownTo(label, getServerTime() + 3.5, counted);
    EXPECT_EQ(label.text(), "00:00:03");
    core.pass(2.1);
    EXPECT_EQ(label.text(), "00:00:01");
    // Far beyond the end the label stays at zero and the end is still told once.
    core.pass(5);
    EXPECT_EQ(label.text(), "00:00:00");
    EXPECT_EQ(ends, 1);

    countDownTo(label, getServerTime() + 2, counted);
    // Replaces the countdown of 2 seconds, so that one's end is not told although 5 seconds pass.
    // 90000.5 - 5 is one day of 86400 seconds and 3595 more, which is 59:55.
    countDownTo(label, getServerTime() + 90000.5, {.days = CountDownDays::IfAny});
    core.pass(5);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(label.text(), "1d 00:59:55");
}

TEST(CountDown, ShowsDaysAsAsked) {
    TestCore core;
    auto& label = core.enter(SceneId::CityScene).make<Label>(LabelOptions{});
    const auto shown = [&](double seconds, CountDownDays days) {
        countDownTo(label, getServerTime() + seconds + 0.5, {.days = days});
        return label.text();
    };
    EXPECT_EQ(shown(90000, CountDownDays::AsHours), "25:00:00");
    EXPECT_EQ(shown(90000, CountDownDays::Always), "1d 01:00:00");
    EXPECT_EQ(shown(3600, CountDownDays::Always), "0d 01:00:00");
    EXPECT_EQ(shown(3600, CountDownDays::IfAny), "01:00:00");
}

TEST(CountDown, FillsItsBarFromStartToEnd) {
    TestCore core;
    auto& scene = core.enter(SceneId::CityScene);
    auto& label = scene.make<Label>(LabelOptions{});
    auto& bar = scene.make<Bar>("bar.png");
    const double now = getServerTime();
    struct Case {
        double start, end;
        float share;
    };
    // The share is the time since the start divided by the whole span: 30 of 100 seconds give 0.3.
    // A span without length counts as full, and one that has not begun as empty.
    for (const auto& [start, end, share] : {Case{-30, 70, 0.3f}, Case{5, 5, 1}, Case{10, 20, 0}}) {
        countDownTo(label, now + end, {.caption = "Left:", .start = now + start, .bar = bar});
        EXPECT_NEAR(bar.share(), share, 0.01) << start;
    }
    // Twelve characters end just before the seconds, which are left out of the comparison.
    EXPECT_EQ(label.text().substr(0, 12), "Left: 00:00:");
    core.pass(30);
    EXPECT_EQ(bar.share(), 1);
}
