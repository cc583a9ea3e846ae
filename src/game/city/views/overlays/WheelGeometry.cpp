/*
 * Computes where the wheel's items stand, how strongly they show and which one a drag selects,
 * from the screen size and the heights passed in; it keeps no state of its own.
 */
#include "game/city/views/overlays/WheelGeometry.h"

#include <algorithm>
#include <cmath>

std::optional<float> WheelGeometry::xAt(float height) const {
    constexpr float radius = 500, widestUsualRatio = 1.776f;
    const bool isWide = screen.width / screen.height > widestUsualRatio;
    // On a screen of 1280 by 720 the ratio is 1.778, so the centre moves right by 32 to (-23,
    // 400). An item at height 360 is 40 below it and gets x = -23 + 498.4, about 475.
    const Vec2 centre{-55 + (isWide ? screen.width / 40 : 0), selectionLine() + 40};
    const float above = height - centre.y;
    // Beyond the radius the root would be of a negative number.
    if (std::abs(above) > radius) return {};
    return centre.x + std::sqrt(radius * radius - above * above);
}

float WheelGeometry::opacityAt(float height) const {
    return std::max(0.0f, 1 - std::abs(height - selectionLine()) / selectionLine());
}

std::optional<std::size_t> WheelGeometry::chosenAfterDrag(const std::vector<float>& heights,
                                                          float way) const {
    if (way == 0 || heights.empty()) return {};
    const float line = selectionLine();
    // The items stand from top to bottom.
    const auto count = [&](auto isCounted) { return std::size_t(std::ranges::count_if(heights, isCounted)); };
    // With heights 570, 450, 330, 210 and the line at 360, two are above: a negative way gives
    // index 1, a positive one index 2. The maximum keeps the unsigned count from wrapping below 0.
    if (way < 0) return std::max<std::size_t>(count([&](float height) { return height > line; }), 1) - 1;
    return std::min(count([&](float height) { return height >= line; }), heights.size() - 1);
}
