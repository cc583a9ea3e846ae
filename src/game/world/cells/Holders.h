#pragma once

#include "game/world/marches/MarchRecords.h"

#include <optional>
#include <string>

/// Whose a thing on the map is, as the player sees it.
enum class Holder { Nobody, Own, Guild, Stranger };
Holder holderOf(const std::string& uid, const std::string& guildId);

/// The player's army that stays on a cell.
std::optional<MarchQueueDataStruct> ownArmyAt(MeshId cell);
