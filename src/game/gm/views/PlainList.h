#pragma once

#include "engine/Geometry.h"

class ScrollView;

/// Gives a list its ground, and a bar at the edge that shows which part of the rows is in sight. To be called
/// when the rows are there.
void dressList(ScrollView& list, Color ground, const char* bar);
