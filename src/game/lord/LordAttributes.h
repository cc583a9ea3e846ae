#pragma once

#include "game/lord/LordAttMessages.h"
#include "game/lord/LordRecords.h"

#include <array>
#include <string_view>

// What the attributes of the lord's level add to his heroes and soldiers.

/// Each attribute times the hero's share in it, rounded down.
LordAtt::Answer lordAttChangeToHeroAtt(const LordBonus& attributes, std::string_view heroId);
LordAtt::Answer getLordAtt(std::string_view heroId);

struct SoldierBonus {
    double atk_p = 0, atk_m = 0, def_m = 0, hp = 0, def_p = 0;
};
/// For the soldier types 1 to 5 in this order; not rounded.
std::array<SoldierBonus, 5> getLordToSoldierAttr();
