#pragma once

#include "game/TestGame.h"

/// Presses the console's key, which brings its letter along as on any keyboard.
inline void pressConsoleKey(TestGame& game) {
    game.window().post(TextEvent{"`"});
    game.key("`");
    game.pass(0.1s);
}

/// Runs a line of the developers' console.
inline void command(TestGame& game, const std::string& line) {
    pressConsoleKey(game);
    game.type(line);
    game.key("Return");
    game.pass(1s);
}
