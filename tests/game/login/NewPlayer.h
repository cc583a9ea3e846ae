#pragma once

#include "core/DebugSwitches.h"
#include "game/TestGame.h"
#include "game/login/Login.h"
#include "localserver/login/Accounts.h"

/// From now on an account that the server doesn't know has no lord, whichever way it signs in.
inline void expectNewPlayers(TestGame& game) {
    game.server.with([&](localserver::World& world) {
        setUnknownAccounts(world, game.clock.now(), localserver::UnknownAccounts::HaveNoLord);
    });
}

/// Signs in with an account that has no lord yet, as a player of that test group.
inline void loginNewPlayer(TestGame& game, const char* group) {
    expectNewPlayers(game);
    gDebug->set(group);
    gLogin->login({.uid = "new1", .pw = "x"});
    game.pass(0.2s);
}

/// Makes an account whose player has just chosen his lord; `game.login(uid)` signs him in. With a `mainTask`
/// he is offered that one in the place of the first.
void addBeginner(TestGame& game, const std::string& uid, const std::string& mainTask = {});
