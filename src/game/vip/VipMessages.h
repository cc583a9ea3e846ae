#pragma once

#include "core/player/PlayerMessages.h"

#include <string>

/// Gifts of the VIP levels.
struct VipGift {};
/// An effect of the player's VIP level that holds while his VIP rests, too: "dungeon_num".
struct StaticVipEffect {
    std::string name;
    using Answer = double;
};
/// The player's super-VIP level; 0 is none.
struct SvipLevel {
    using Answer = int;
};
/// With the player's VIP level, upgrades of heroes' skills have no cool-down.
struct VipSparesSkillCoolDown {
    using Answer = bool;
};
