#pragma once

#include "core/player/PlayerMessages.h"

/// Gifts of the VIP levels.
struct VipGift {};
struct MaxVipLevel {
    using Answer = int;
};
/// The player's super-VIP level; 0 is none.
struct SvipLevel {
    using Answer = int;
};
/// With the player's VIP level, upgrades of heroes' skills have no cool-down.
struct VipSparesSkillCoolDown {
    using Answer = bool;
};
