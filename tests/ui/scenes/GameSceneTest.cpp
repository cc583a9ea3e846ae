/*
 * Counts how often a game scene takes the box won in the campaign, while the test plays the
 * features that answer its questions.
 */
#include "ui/scenes/GameScene.h"

#include "core/TestCore.h"
#include "game/campaign/CampaignMessages.h"
#include "game/task/TaskMessages.h"

#include <gtest/gtest.h>

TEST(GameScene, ABoxFromTheCampaignWaitsForTheCityAndTheEndOfTheGuide) {
    TestCore core;
    Scope others;
    int taken = 0;
    bool allowed = false;
    gQuestions->answer<TakeObtainedBox>(others, [&](const auto&) { return ++taken, Data(); });
    gQuestions->answer<IsAutoOpenMap>(others, [&](const auto&) { return allowed; });

    core.enter<GameScene>(SceneId::CityScene);
    allowed = true;
    // Being allowed isn't enough in the world. The next city takes the box, and an event takes
    // another at once.
    core.enter<GameScene>(SceneId::WorldScene);
    EXPECT_EQ(taken, 0);
    core.enter<GameScene>(SceneId::CityScene);
    EXPECT_EQ(taken, 1);
    gEvent->dispatchTaskEvent(MisteryBoxObtained{});
    EXPECT_EQ(taken, 2);
}
