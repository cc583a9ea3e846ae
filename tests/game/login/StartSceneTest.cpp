/*
 * Reads the server's state from a label, first with the server there, then eleven seconds after
 * asking an absent one.
 */
#include "game/TestGame.h"

#include <gtest/gtest.h>

TEST(StartScene, ShowsWhatTheServerSays) {
    TestGame game;
    game.tap("btnServer");
    game.pass(1s);
    EXPECT_EQ(game.text("labelServer"), "The server is ready.");

    game.server.goAway();
    game.tap("btnServer");
    game.pass(11s);
    EXPECT_EQ(game.text("labelServer"), "The server does not answer.");
}
