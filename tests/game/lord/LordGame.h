#pragma once

#include "game/TestGame.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/UserLordMgr.h"
#include "net/http/GameNetwork.h"

#include <functional>
#include <string>

/// A logged-in game for the tests of the lord's manager.
class LordGame : public TestGame {
public:
    explicit LordGame(std::string account = "guest", TestDevice device = {})
        : TestGame(std::move(device)), account_(std::move(account)) {
        login(account_);
    }

    /// Waits for the server's answer.
    void wait() { pass(0.3s); }
    /// Taps, and waits until what it opens is there.
    void press(const std::string& name) {
        tap(name);
        pass(0.7s);
    }
    /// Changes what the server holds of the player.
    void onServer(const std::function<void(Data state)>& change) {
        server.with(
            [&](localserver::World& world) { change(world.accounts.at(gNetwork->getToken()).state); });
    }
    /// On the server and in the client's bag.
    void give(const std::string& item, double count) {
        onServer([&](Data state) { state["bagView"]["item_list"].set(item, count); });
        gItemMgr->setItem(item, count);
    }
    /// Starts the game anew, so that all it knows comes from the server.
    void loginAgain() {
        restart();
        login(account_);
    }

    Scope scope;

private:
    std::string account_;
};

inline double inBag(const char* item) { return gItemMgr->getItemById(item); }
