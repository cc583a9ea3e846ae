#pragma once

#include "engine/Geometry.h"

#include <cstddef>
#include <optional>
#include <vector>

/// Where the items of the building picker's wheel stand: on the right rim of a large circle. Heights count
/// from the bottom of a page that is as large as the screen.
struct WheelGeometry {
    static constexpr float pitch = 120;  ///< between two items

    Size screen;

    /// The height of the item that is chosen.
    float selectionLine() const { return screen.height / 2; }
    /// The left edge of an item; nothing beyond the circle.
    std::optional<float> xAt(float height) const;
    /// 1 on the selection line, falling to 0 at the edges of the page.
    float opacityAt(float height) const;
    /// The item that a drag over this way brings to the selection line: the next one to come from where the
    /// finger came, else the one at that end. Nothing when the finger ends where it began.
    std::optional<std::size_t> chosenAfterDrag(const std::vector<float>& heights, float way) const;
};
