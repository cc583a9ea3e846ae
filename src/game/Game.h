#pragma once

#include "core/Services.h"
#include "engine/Engine.h"

#include <memory>
#include <optional>
#include <string>

class Session;

struct GameOptions {
    std::string assets = "assets";
    std::string writableFolder;
    std::string edition = "local";
    std::string server;           ///< in the place of the edition's servers, ending in "/"
    std::string sideServer;       ///< the same for the pushes beside the gate, as "host:port"
    bool developerTools = false;  ///< has no effect in a release build
};

/// One run of the client, from the first screen on. Owns every service and makes them in a fixed order.
/// Ending it and making it again is the restart that a change of language or server needs; what
/// belongs to the machine lives on.
class Game {
public:
    Game(Machine& machine, GameOptions options);
    ~Game();

    void frame(float seconds);
    bool isClosed() const { return engine_.isClosed(); }
    /// It has done what it could, and whoever made it makes the next one.
    bool wantsRestart() const { return wantsRestart_; }

private:
    /// What the boot scene needs, too. Made anew after it, so that the updated files are read.
    void makeBasics();
    void start();
    void returnToLogin();

    GameOptions options_;
    Engine engine_;
    Services lasting_;  ///< from the boot scene to the end
    std::optional<Services> services_;
    std::unique_ptr<Session> session_;
    bool wantsRestart_ = false;
};
