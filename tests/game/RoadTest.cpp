// What holds from the start of the game to its end, whichever feature is at work.

#include "base/LoggedText.h"
#include "base/TemporaryFolder.h"
#include "core/MyApp.h"
#include "core/player/User.h"
#include "game/TestGame.h"
#include "game/city/views/map/CityScene.h"
#include "game/city/views/map/CityView.h"
#include "game/login/Login.h"

#include <gmock/gmock.h>

TEST(Road, AGuestHarvestsInACityThatIsStillThereAfterANewStart) {
    TestGame game{TestGame::Begin::AtBoot, {.developerTools = false}};
    const auto enterCity = [&] {
        EXPECT_TRUE(game.has("emblem"));
        // Time passes only until the button appears. If it is still missing after ten steps of one
        // second, the tap is tried all the same.
        for (int tries = 0; tries < 10 && !game.has("btnTryGame"); ++tries) game.pass(1s);
        game.tap("btnTryGame");
        for (int tries = 0; tries < 20 && !game.has("cityView"); ++tries) game.pass(1s);
        getCityView()->lookAt(CityView::placeOf(45));
        game.pass(1s);
    };
    enterCity();
    const double before = gUser->getItem("G");
    game.tap("harvest45");
    game.pass(2s);
    const double counted = gUser->getItem("G");
    EXPECT_GT(counted, before);

    game.restart();
    enterCity();
    // Equality catches both a harvest that was lost with the restart and one that was credited
    // twice.
    EXPECT_EQ(gUser->getItem("G"), counted);
    EXPECT_FALSE(game.has("harvest45"));
}

TEST(Road, NothingOfOneGuestReachesTheNext) {
    TestGame game;
    game.login("ann");
    getCityView()->lookAt(CityView::placeOf(45));
    game.pass(1s);
    // The answer is held back, so it is still outstanding when ann leaves 1.5 s after her tap.
    game.server.upset("BuildingAction.win", {.late = 8});
    game.tap("harvest45");
    game.pass(1.5s);
    ASSERT_EQ(game.server.received("BuildingAction.win").size(), 1);

    gApp->returnToLogin();
    game.pass(0.1s);
    game.login("bob");
    EXPECT_EQ(gLogin->getLowLevelBasicInfo()["lord"]["name"].text(), "bob");
    const double gold = gUser->getItem("G");
    // Ten seconds outlast the delay of 8, so the answer to ann's harvest falls due while bob is
    // playing.
    game.pass(10s);
    EXPECT_EQ(gUser->getItem("G"), gold);
}

TEST(Road, TheLoginScreenNeedsNoTable) {
    const TemporaryFolder folder;
    log::openFile(folder.path());
    const TestGame game;
    log::closeFile();
    const std::string log = loggedText(folder.path());
    // This also proves that the log was recorded: with an empty file the next check would pass as
    // well.
    EXPECT_THAT(log, testing::HasSubstr("LoginScene onEnter"));
    EXPECT_THAT(log, testing::Not(testing::ContainsRegex("reads the table .*")));
}
