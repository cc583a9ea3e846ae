/*
 * Puts a logged-in player with money before the stores and gives the tests short ways to open, tap
 * and read them. Its helpers let a second pass after a tap or an opening, so that the server's
 * answer is there before the next check. When a test ends, the destructor compares the client's
 * money and items with the server's, which makes every test on this fixture a check of the
 * accounts as well.
 */
#pragma once

#include "core/player/User.h"
#include "engine/TestDisplay.h"
#include "game/SoundScreen.h"
#include "game/TestGame.h"
#include "game/items/UserItemMgr.h"
#include "game/shop/ShopMessages.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/widgets/QVButton.h"

#include <gtest/gtest.h>

/// The veteran, with money to spend, in front of the stores.
class StoreGame : public testing::Test {
protected:
    StoreGame() {
        game.login("veteran");
        own("D", 20000);
        own("SF", 2000);
    }
    ~StoreGame() {
        const Data state = server();
        for (const auto& [code, count] : state["user_info"]["score"].entries())
            EXPECT_EQ(gUser->getItem(code), count.number()) << code;
        // Both bags are walked through: the server's shows what the client lacks, the client's
        // what the server does not know of.
        for (const Data& bag : {state["bagView"]["item_list"], UserItemMgr::bag()})
            for (const auto& [item, count] : bag.entries())
                EXPECT_EQ(gItemMgr->getItemById(item), state["bagView"]["item_list"][item].number()) << item;
    }

    /// What the server holds of the player.
    Data server() {
        // Cloned, because copies of Data share their contents and the result would otherwise
        // change along with the server.
        Data state;
        game.server.with(
            [&](localserver::World& world) { state = world.accounts.begin()->second.state.clone(); });
        return state;
    }
    void own(const std::string& code, double count) {
        // A code found in the player's score is money, and another one is an item of the bag. The
        // count is set on both sides, or the comparison at the end would fail.
        const bool isMoney = gUser->getUserInfo()["score"].has(code);
        game.server.with([&](localserver::World& world) {
            const Data state = world.accounts.begin()->second.state;
            (isMoney ? state["user_info"]["score"] : state["bagView"]["item_list"]).set(code, count);
        });
        isMoney ? gUser->setItem(code, count) : gItemMgr->setItem(code, count);
    }
    void open(int store) {
        gSceneMgr->getScene().openView(Store{store});
        game.pass(1s);
    }
    void tap(const std::string& part) {
        game.tap(part);
        game.pass(1s);
    }
    bool isEnabled(const std::string& button) {
        return dynamic_cast<QVButton&>(game.part(button)).isEnabled();
    }

    // Declared before the game, so it is there when the game is built and goes after it.
    TestDisplay display{960, 640, TestDisplay::Pixels::NotDrawn};
    TestGame game;
};
