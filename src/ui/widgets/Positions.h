#pragma once

#include "engine/Geometry.h"

class Node;

/// A place on the screen of 960 x 640 points for which older screens were drawn, on the real one.
Vec2 getAdaptPosition(Vec2 designed);
void setNodePosition(Node& node, Vec2 designed);

/// Turned clockwise about the origin.
Vec2 rotate(Vec2 point, float degrees);
/// How far right of the middle the thing of this index stands in a row of so many. Indices count from 1.
float getIndexPos(float width, float gap, int count, int index);
