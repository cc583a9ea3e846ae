#pragma once

#include "core/player/User.h"
#include "game/TestGame.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/HGuildProxy.h"
#include "net/ProxyManager.h"
#include "ui/screens/NotificationCenter.h"

/// Makes the player who has logged in a member of the Ravens of the Pass, who have members, requests and
/// messages of their own. The guild's home, which welcomes him, is closed again.
inline void joinGuild(TestGame& game, G_M_Status status = G_M_Status::Leader) {
    const std::string uid = gUser->getModuleData("lordInfo")["uid"].text();
    _GPHP<HGuildProxy>()->requestApplyGuild("1");
    game.pass(0.3s);
    game.server.with([&](localserver::World& world) {
        world.shared["guilds"]["1"]["members"][uid].set("status", status);
    });
    _GSN(REMOVE_GUILD_VIEW{});
    _GPHP<HGuildProxy>()->requestSelfInfo();
    game.pass(1s);  // until he has heard of all that waits there
}

/// The server gives all players a box of the guild, and tells them.
inline void giveBox(TestGame& game, const std::string& id, Data box) {
    game.server.with([&](localserver::World& world) {
        for (auto& [token, account] : world.accounts)
            account.state["more"]["guild"]["gifts"].set(id, box.clone());
    });
    box.set("index", id);
    game.server.pushSide("GUILD_REV_GIFT", Data::map({{"info", box}}));
    game.pass(1s);
}

/// Taps through the guild's screens and waits for the answers.
struct GuildPlayer {
    void tap(const std::string& part) {
        game.tap(part);
        game.pass(0.5s);
    }
    void type(const std::string& field, const std::string& text) {
        tap(field);
        game.type(text);
        game.key("Return");
        game.pass(0.5s);
    }
    /// What a guild is good for stands in front of the list.
    void openGuildList() {
        tap("UNION");
        tap("btnClose");
    }

    TestGame game;
};
