#pragma once

#include "game/world/WorldMessages.h"

/// Whether the overview shows the places of the player's guild.
struct SHOW_WORLD_THUMBNAIL_GUILD_SET_VIEW {};
