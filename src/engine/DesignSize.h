#pragma once

#include "engine/Geometry.h"

/// The design screen that fills a frame of so many pixels without borders; its width may be a fraction.
Size designSizeFor(int width, int height);
