#pragma once

#include "game/guild/GuildTables.h"

namespace guildStore {

/// Guild gold that the player has.
double balance();
/// Buys one piece. Without enough guild gold the player reads that and nothing is asked.
void buy(const GuildGoodsRow& goods);

}  // namespace guildStore
