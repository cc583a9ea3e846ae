#pragma once

#include "engine/Geometry.h"

class Node;

/// Maps a position on the 960 x 640 screen for which older screens were drawn to the real screen.
Vec2 getAdaptPosition(Vec2 designed);
void setNodePosition(Node& node, Vec2 designed);

/// Rotates a point clockwise about the origin.
Vec2 rotate(Vec2 point, float degrees);
/// The x offset from the centre of element `index`, counted from 1, in a centred row of `count` elements.
float getIndexPos(float width, float gap, int count, int index);
