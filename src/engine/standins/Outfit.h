#pragma once

#include "engine/Geometry.h"

/// What the number of a lord's piece tells of it: the race, the kind of piece and two digits of the model, as
/// in 2105. His still pictures and his walking figure have this in common.
struct Outfit {
    int kind = 0;   ///< 0 clothes, 1 weapon, 2 wings
    int race = 0;   ///< from 0: sword, staff or axe
    int model = 0;  ///< from 0, which is the plain one
    Color cloth, trim;
    Color skin, hair;
    Color blade, feather;
};

Outfit outfitOf(int piece);
