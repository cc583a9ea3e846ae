#pragma once

#include "engine/Geometry.h"

/// The part of the screen that the main screen leaves to the map of city or world. Nothing answers while that
/// is hidden: then all of it is free.
struct FreeMapArea {
    using Answer = Rect;
};

/// How far down the strips of the running works reach beside the tasks. Nothing answers while they are
/// hidden.
struct LowestStripBesideTasks {
    using Answer = float;
};
