#pragma once

#include "engine/Geometry.h"

class Node;

/// A place on the screen of 960 x 640 points for which older screens were drawn, on the real one.
Vec2 getAdaptPosition(Vec2 designed);
void setNodePosition(Node& node, Vec2 designed);
