#pragma once

#include "game/TestGame.h"

#include <algorithm>
#include <stdexcept>

/// The phone can begin the sign-in of every service.
inline void offerServices(TestGame& game) {
    for (const char* method : {"signIn", "loginFacebook", "login"}) game.phone.answers[method] = {};
}

/// The service that was asked last brings this account. Returns the phone's class that has served.
inline std::string answerSignIn(TestGame& game, const std::string& account) {
    const auto call =
        std::find_if(game.phone.calls.rbegin(), game.phone.calls.rend(),
                     [&](const PhoneCall& call) { return game.phone.answers.contains(call.method); });
    if (call == game.phone.calls.rend()) throw std::runtime_error("no sign-in was begun");
    const PhoneCall asked = *call;
    const Data& first = asked.arguments[0];
    game.phone.calls.clear();
    game.phone.callBack(int((first.isContainer() ? first["onLoginFinish"] : first).whole()), account);
    game.pass(0.2s);
    return asked.object;
}

/// The fields of the newest login, of those that are posted unless the action is named.
inline Data lastLogin(TestGame& game, const std::string& action = "IndexAction.index") {
    const auto sent = game.server.received(action);
    if (sent.empty()) throw std::runtime_error("no login was sent");
    return sent.back();
}
