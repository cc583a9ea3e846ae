#pragma once

#include "core/player/PlayerMessages.h"

/// Gifts of the VIP levels.
struct VipGift {};
struct MaxVipLevel {
    using Answer = int;
};
