// One player sees the whole game, from the first tap on.

#include "game/Journey.h"

#include "game/Holdings.h"

#include <gtest/gtest.h>

namespace {

struct JourneyTest : testing::Test {
    void take(const Journey::Step& step) {
        const auto requests = [&] { return game.server.received(step.request).size(); };
        const std::size_t before = requests();
        (journey.*step.take)();
        EXPECT_GT(requests(), before) << step.request;
        expectClientEqualsServer(game);
    }

    TestDisplay display{960, 640, pixelsForPictures()};
    TestGame game{TestDevice{.developerTools = false}};
    Journey journey{game};
};

}  // namespace

TEST_F(JourneyTest, ABeginnerReachesEveryPartOfTheGameAndFindsAllAgain) {
    for (const Journey::Step& step : Journey::steps) {
        SCOPED_TRACE(step.name);
        ASSERT_NO_FATAL_FAILURE(take(step));
    }
    const Holdings before = holdingsOfClient();
    game.restart();
    journey.comeBack();
    EXPECT_EQ(differenceOf(before, holdingsOfClient()), "") << "before | after a new login";
}
