/*
 * Pushes each of the six types of watchtower notice to the client and follows its warning icon to
 * the list behind it. Afterwards it lets the last warning run out while the window is in the
 * background.
 */
#include "core/ServerClock.h"
#include "engine/TestDisplay.h"
#include "game/SoundScreen.h"
#include "game/TestGame.h"

#include <gtest/gtest.h>

TEST(ObervationTowerPrompt, LeadsToWhatTheWatchtowerHasSeen) {
    TestDisplay display{960, 640, TestDisplay::Pixels::NotDrawn};
    TestGame game;
    game.login();
    for (int type = 1; type <= 6; ++type) {
        game.server.push("Ack_Notice_ObservationTown",
                         Data::map({{"type", type}, {"time", getServerTime() + 60}}));
        game.pass(0.3s);
        expectSoundScreen(game, text::of("tower", type));
        game.tap("towerWarning");
        game.pass(0.5s);
        EXPECT_TRUE(game.has("warnings"));
        game.tap("btnClose");
        game.pass(0.3s);
    }
    game.window().post(WindowChange::Background);
    game.pass(0.1s);
    // The last notice had 60 seconds to run and was already about a second old, so it's over
    // before the window returns.
    game.clock.pass(60);
    game.window().post(WindowChange::Foreground);
    game.pass(1.5s);
    EXPECT_FALSE(game.has("towerWarning")) << "the time went on in the background";
}
