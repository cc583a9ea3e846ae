#pragma once

#include "core/player/PlayerMessages.h"

/// Gifts of the VIP levels.
struct VipGift {};
