#pragma once

#include "engine/Geometry.h"

#include <string_view>

struct Wanted;

enum class Cut { Short, Long, Parted, Braids, Bald };
enum class Beard { None, Short, Long };
enum class Gear { None, Helm, Horns, Hood, Hat, Crown, Circlet };

/// What a person's portrait and figure have in common.
struct Face {
    Color skin, hair, cloth;
    Cut cut = Cut::Short;
    Beard beard = Beard::None;
    Gear gear = Gear::None;
    bool hasArmour = false;
};

/// As the row describes it, if that names a cut; else one that follows from the person's name.
Face faceOf(const Wanted& wanted, std::string_view person);
