#pragma once

#include "engine/Geometry.h"

struct Wanted;

/// What a skill or a hit is made of. Each has a shape and three colours.
struct Element {
    enum Kind { Steel, Fire, Ice, Thunder, Poison, Holy, Dark, Blood, Soil, Water, Leaf };

    Kind kind;
    Color deep, bright, core;
};

/// The element among the picture's words; steel without one.
Element elementOf(const Wanted& wanted);
