#pragma once

#include "game/SoundScreen.h"
#include "game/TestGame.h"
#include "game/items/UserItemMgr.h"
#include "game/items/lists/ItemListMessages.h"
#include "net/ProxyManager.h"
#include "net/http/GameNetwork.h"
#include "ui/lists/QVScrollList.h"
#include "ui/screens/NotificationCenter.h"

#include <gtest/gtest.h>

/// A player in his city who picks from the item lists.
class ItemListTest : public testing::Test {
protected:
    explicit ItemListTest(const char* account = "guest") {
        game.login(account);
        game.pass(3s);
    }

    /// Sets the count of an item or a currency, on the server and in the client.
    void own(const std::string& code, double count) {
        const bool isCurrency = item::isCurrency(code);
        game.server.with([&](localserver::World& world) {
            const Data state = world.accounts.at(gNetwork->getToken()).state;
            Data counts = isCurrency ? state["user_info"]["score"] : state["bagView"]["item_list"];
            counts.set(code, count);
        });
        if (isCurrency)
            gUser->getUserInfo()["score"].set(code, count);
        else
            gItemMgr->setItem(code, count);
    }
    static double held(const char* item) { return gItemMgr->getItemById(item); }

    void send(const auto& notification) {
        _GSN(notification);
        game.pass(0.1s);
    }
    void open(const ViewArguments& view) {
        gItemMgr->openView(view);
        game.pass(0.5s);
    }
    /// Taps, and waits for the dialog or the answer that follows.
    void tap(const std::string& part) {
        game.tap(part);
        game.pass(0.5s);
    }
    /// Scrolls to the item's row and taps its button.
    void pick(const std::string& item, const char* button) {
        static_cast<QVScrollList&>(game.part("offers")).scrollToItem(item);
        game.pass(0.1s);
        tap(item + "." + button);
    }

    TestGame game;
};
