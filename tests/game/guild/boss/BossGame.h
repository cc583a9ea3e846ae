#pragma once

#include "game/guild/GuildGame.h"
#include "game/guild/GuildMgr.h"

/// The player's guild, which he leads, has a boss to fight.
inline void summonBoss(TestGame& game, int level = 1) {
    gGuildMgr->boss.summonGroupBoss(level);
    game.pass(0.5s);
}
