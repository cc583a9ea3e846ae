#pragma once

#include "engine/Engine.h"
#include "game/core/Services.h"

#include <string>

struct GameOptions {
    std::string assets = "assets";
    std::string writableFolder;
    std::string server;  ///< address of the game server's HTTP side, ending in "/"
};

/// One run of the client, from the first screen on. Owns every service and makes them in a fixed order.
/// Ending it and making it again is the restart that a change of language, server or account needs; what
/// belongs to the machine lives on.
class Game {
public:
    Game(Machine& machine, GameOptions options);
    ~Game() { engine_.endScene(); }

    void frame(float seconds) { engine_.frame(seconds); }
    bool isClosed() const { return engine_.isClosed(); }

    const GameOptions& options() const { return options_; }

private:
    GameOptions options_;
    Engine engine_;
    Services services_;
};
