#pragma once

#include "game/TestGame.h"
#include "game/items/UserItemMgr.h"
#include "net/http/GameNetwork.h"

#include <gtest/gtest.h>

/// A player in his city, whose bag the tests of items fill and compare with the server's.
class TestBag : public TestGame {
public:
    explicit TestBag(const std::string& account = "guest") {
        login(account);
        pass(3s);
    }

    /// What the server holds of the player.
    void withState(const std::function<void(Data& state)>& change) {
        server.with(
            [&](localserver::World& world) { change(world.accounts.at(gNetwork->getToken()).state); });
    }
    /// On both sides.
    void give(const std::string& id, int count) {
        withState([&](Data& state) { state["bagView"]["item_list"].set(id, count ? Data(count) : Data()); });
        gItemMgr->setItem(id, count);
    }
    /// Nothing was booked twice or left out: the next login would show the same bag and currencies.
    void expectInStep() {
        withState([](Data& state) {
            const Data held = state["bagView"]["item_list"];
            for (const Data& side : {held, gItemMgr->bag()})
                for (const auto& [id, count] : side.entries())
                    EXPECT_EQ(gItemMgr->getItemById(id), held[id].number()) << id;
            for (const auto& [code, amount] : state["user_info"]["score"].entries())
                EXPECT_EQ(gUser->getItem(code), amount.number()) << code;
        });
    }
    /// Waits for what the tap opens or sends.
    void press(const std::string& name) {
        tap(name);
        pass(0.7s);
    }
};
