#include "core/ServerClock.h"
#include "engine/TestDisplay.h"
#include "game/SoundScreen.h"
#include "game/TestGame.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "ui/screens/NotificationCenter.h"

#include <gtest/gtest.h>

#include <cstdlib>

TEST(ObervationTowerPrompt, LeadsToWhatTheWatchtowerHasSeen) {
    const char* folder = std::getenv("LORWICK_PICTURES");
    TestDisplay display{960, 640, folder ? TestDisplay::Pixels::Drawn : TestDisplay::Pixels::NotDrawn};
    TestGame game;
    game.login();
    Scope scope;
    int opened = 0;
    gNotificationCenter->addEventListener<SHOW_OBSERVATIONTOWERVIEW>(scope, [&](const auto&) { ++opened; });
    for (int type = 1; type <= 6; ++type) {
        game.server.push("Ack_Notice_ObservationTown",
                         Data::map({{"type", type}, {"time", getServerTime() + 60}}));
        game.pass(0.3s);
        expectSoundScreen(game);
        if (folder) game.savePicture(text::of(folder, "/tower", type, ".png"));
        game.tap("towerWarning");
    }
    EXPECT_EQ(opened, 6);
}
