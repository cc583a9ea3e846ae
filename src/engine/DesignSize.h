#pragma once

#include "engine/Geometry.h"

/// The design screen that fills a frame of so many pixels without borders; its width may be a fraction. The
/// screens are drawn for 960 x 640 and more, and for 4:3 and wider, so a narrower frame gets borders.
Size designSizeFor(int width, int height);
