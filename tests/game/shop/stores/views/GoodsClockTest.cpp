/*
 * Runs the clock of a store's goods with answers whose end has already passed, which must not make
 * it ask without end.
 */
#include "game/shop/stores/views/GoodsClock.h"

#include "core/TestCore.h"
#include "engine/text/Label.h"

#include <gtest/gtest.h>

TEST(GoodsClock, AsksOnceMoreWhenTheTimeOfAnAnswerHasPassed) {
    TestCore core;
    Label& label = core.enter(SceneId::CityScene).make<Label>(LabelOptions{});
    GoodsClock clock;
    int fetched = 0;
    // Each fetch answers with an end five seconds ago. The first comes after 3 seconds, one more
    // follows, and then the clock rests: two fetches in 22 seconds.
    std::function<void(double)> answer = [&](double end) {
        clock.start(label, end, {label.scope(), [&] {
                                     ++fetched;
                                     answer(getServerTime() - 5);
                                 }});
    };
    answer(getServerTime() + 3);
    core.pass(2);
    EXPECT_EQ(fetched, 0);
    core.pass(20);
    EXPECT_EQ(fetched, 2);
}
