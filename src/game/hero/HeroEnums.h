#pragma once

#include "base/ByNumber.h"

/// The state of one of a hero's five slots for rank items.
enum class MIT_STATE : ByNumber {
    NO_ITEM = 1,
    Lv_DISABLED = 2,  ///< the item is in the bag, but the hero's level is too low
    CAN_USER = 3,     ///< the item can be worn now
    HAS_USER = 4,     ///< the item is worn
    NO_ITEM_BUT_COMPOSE = 5
};

namespace hero {

/// Slots for rank items count from 1 to this.
inline constexpr int militarySlots = 5;
inline constexpr int HERO_MAX_STAR = 5;
/// A hero of this quality has no breakthrough left.
inline constexpr int topQuality = 4;

}  // namespace hero
