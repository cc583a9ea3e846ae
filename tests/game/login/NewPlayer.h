#pragma once

#include "base/Digest.h"
#include "core/DebugSwitches.h"
#include "game/TestGame.h"
#include "game/login/Login.h"
#include "localserver/login/Password.h"

/// Signs in with an account that has no lord yet, as a player of that test group.
inline void loginNewPlayer(TestGame& game, const char* group) {
    game.server.with([](localserver::World& world) {
        const std::string token = md5("token of new1");
        world.accounts[token] = {
            .token = token,
            .state = Data::map({{"uid", "new1"}, {"pw", localserver::passwordDigest("new1", "x")}})};
    });
    gDebug->set(group);
    gLogin->login({.uid = "new1", .pw = "x"});
    game.pass(0.2s);
}
