#pragma once

#include "core/Services.h"
#include "engine/Geometry.h"

#include <array>
#include <memory>
#include <optional>

class Node;

/// One way to place an arrow beside a rectangle on the screen so that it points at it.
struct PointerPlace {
    float rotation;
    Vec2 arrow;   ///< the arrow's centre
    Vec2 bubble;  ///< the centre of the text behind the arrow
    Rect room;    ///< the area that arrow and text cover
    Vec2 bob;
};
/// The four candidates: above, left of, right of and below the target.
using PointerPlaces = std::array<PointerPlace, 4>;

/// The candidates for a large arrow without text.
PointerPlaces placesForArrow(const Rect& target);
/// The candidates for a small arrow in front of a text of this size.
PointerPlaces placesForBubble(const Rect& target, Size bubble);

/// Returns the first candidate that fits on the screen, trying those towards its centre first. The rotation
/// `without` is avoided if another one fits.
const PointerPlace* findRoom(const PointerPlaces& places, const Rect& target,
                             std::optional<float> without = {});
/// The fallback for a target beside which no candidate fits.
const PointerPlace& leastBadPlace(const PointerPlaces& places, const Rect& target);

/// Moves the node to and fro for ever.
void bob(Node& node, Vec2 way);

/// The place of the tutorial's last arrow: the next one takes another side, or flies in from there.
struct GuideArrowInfo {
    std::optional<PointerPlace> last;
};
inline constexpr Service<GuideArrowInfo> gGuideArrowInfo;
