#pragma once

#include "engine/nodes/Action.h"

/// The camera's moves in the intro story, as actions of the city map.
namespace storyCamera {

/// All of them run under this tag, which the map doesn't use for its own.
inline constexpr int tag = 100;

/// From the castle to the enemy before the gate.
Action panToGate();
Action closeOnCatapults();
/// Follows the stones into the city. It slows the whole game down, and ends at the usual speed.
Action sweep();

}  // namespace storyCamera
