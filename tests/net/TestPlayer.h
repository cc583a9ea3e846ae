#pragma once

#include "base/Json.h"
#include "base/LoggedErrors.h"
#include "game/login/Login.h"
#include "net/TestNet.h"
#include "ui/screens/NotificationCenter.h"

#include <string>
#include <utility>
#include <vector>

/// A player who has logged in and stands in an empty city. What the commands tell the screens is noted.
class TestPlayer : public TestNet {
public:
    explicit TestPlayer(const std::string& uid = "guest") {
        gNetwork->setToken("");
        gLogin->login({.uid = uid, .name = "Tester", .pw = "x"});
        for (int frame = 0; frame < 45; ++frame) {
            pass(Engine::frameInterval);
            stayOutOfTheCity();
        }
    }
    ~TestPlayer() { EXPECT_EQ(errors_.take(), std::vector<std::string>{}); }

    /// Notes each of these notifications by its name.
    template <class... Codes>
    void hear() {
        (gNotificationCenter->addEventListener<Codes>(
             scope_, [this](const Codes&) { heard_.emplace_back(typeName<Codes>()); }),
         ...);
    }
    std::vector<std::string> heard() { return std::exchange(heard_, {}); }
    void expectError() { errors_.take(); }

    /// What the server holds of the player.
    Data state() {
        Data state;
        server.with([&](localserver::World& world) {
            for (const auto& [token, account] : world.accounts)
                if (token == gNetwork->getToken()) state = account.state.clone();
        });
        return state;
    }
    /// Changes it.
    void with(const std::function<void(Data& state)>& change) {
        server.with(
            [&](localserver::World& world) { change(world.accounts.at(gNetwork->getToken()).state); });
    }
    /// How often the server was asked.
    std::size_t asked(const char* action) { return server.received(action).size(); }

private:
    LoggedErrors errors_;
    Scope scope_;
    std::vector<std::string> heard_;
};
