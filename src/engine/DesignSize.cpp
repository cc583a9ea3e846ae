#include "engine/DesignSize.h"

#include <algorithm>

namespace {

/// Pixels of the frame to a point of the design screen.
float scaleFor(int width, int height) {
    if (width == 2048 && height == 1536) return 2;
    if (width == 2208 && height == 1242) return 1.656f;
    const float longer = float(std::max(width, height));
    const float shorter = float(std::min(width, height));
    if (shorter >= 640 && shorter <= 768) return 1;
    return longer / shorter > 1.6f ? shorter / 640 : longer / 1024;
}

}  // namespace

Size designSizeFor(int width, int height) {
    if (width <= 0 || height <= 0) return {};
    const float scale = scaleFor(width, height);
    return {float(width) / scale, float(height) / scale};
}
