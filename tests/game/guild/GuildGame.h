#pragma once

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
    game.pass(0.3s);
}
