#pragma once

#include "engine/nodes/Action.h"

/// A flight along a curve, for a missile whose picture points to the right, or is mirrored for a way to the
/// left. The missile tilts with the curve.
Action flyArc(float seconds, Vec2 start, Vec2 control1, Vec2 control2, Vec2 end);
