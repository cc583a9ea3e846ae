#pragma once

#include "engine/Geometry.h"

/// The design screen that fills a frame of so many pixels without borders; its width may be a fraction.
Size designSizeFor(int width, int height);

/// Most places are given on a screen of 960 x 640; this is the same place on another one.
Vec2 spreadOver(Size screen, Vec2 place);

/// How much a picture has to grow or shrink to cover the screen.
float scaleToCover(Size screen, Size picture);
