/*
 * Chooses the design screen for a frame by dividing both of its sides by one scale, which keeps
 * its shape.
 */
#include "engine/DesignSize.h"

#include <algorithm>

namespace {

/// Pixels of the frame to a point of the design screen.
float scaleFor(int width, int height) {
    if (width == 2048 && height == 1536) return 2;
    if (width == 2208 && height == 1242) return 1.656f;
    if (height >= 640 && height <= 768) return 1;
    // 1920 x 1080 is wider than 1.6, so the scale is 1080 / 640 = 1.6875 and the screen about 1138
    // x 640.
    return float(width) / float(height) > 1.6f ? float(height) / 640 : float(width) / 1024;
}

}  // namespace

Size designSizeFor(int width, int height) {
    if (width <= 0 || height <= 0) return {};
    constexpr Size squarest{1024, 768};
    constexpr float narrowest = 960;
    if (float(width) / float(height) < squarest.width / squarest.height) return squarest;
    // The smaller scale keeps the width at 960 or more: 900 x 640 gets 0.9375 instead of 1, so 960
    // x 683.
    const float scale = std::min(scaleFor(width, height), float(width) / narrowest);
    return {float(width) / scale, float(height) / scale};
}
