#pragma once

#include "base/Json.h"
#include "game/TestGame.h"

#include <string>
#include <vector>

/// The game on a phone of its edition, whose store and services the test plays.
struct TestStore : TestGame {
    explicit TestStore(const std::string& edition)
        : TestGame({.edition = edition, .system = edition == "IOS" ? "ios" : "android"}) {}

    /// The phone calls the game, and what the server answers arrives.
    void report(const std::string& callback, const std::string& text = {}) {
        phone.raise(callback, text);
        pass(0.3s);
    }
    std::vector<PhoneCall> calls(const std::string& method) const {
        std::vector<PhoneCall> found = phone.calls;
        std::erase_if(found, [&](const PhoneCall& call) { return call.method != method; });
        return found;
    }
    /// What the last call of the method was given: a map on iOS, a JSON text on Android.
    Data given(const std::string& method) const {
        const auto made = calls(method);
        if (made.empty()) return {};
        const Data first = made.back().arguments.at(0);
        return first.isText() ? readJson(first.text()).data : first;
    }
    std::string prompt() { return has("prompt") ? text("prompt") : ""; }
};
