#pragma once

#include "core/Services.h"
#include "engine/Geometry.h"

#include <array>
#include <memory>
#include <optional>

class Node;

/// How an arrow stands beside a box on the screen and points at it.
struct PointerPlace {
    float rotation;
    Vec2 arrow;   ///< its middle
    Vec2 bubble;  ///< the middle of the text behind it
    Rect room;    ///< what the two of them take
    Vec2 bob;
};
/// Above, left, right, below.
using PointerPlaces = std::array<PointerPlace, 4>;

/// A large arrow without text.
PointerPlaces placesForArrow(const Rect& target);
/// A small arrow in front of a text of this size.
PointerPlaces placesForBubble(const Rect& target, Size bubble);

/// The first place that lies on the screen, those towards its middle being asked before the others. One
/// rotation can be left out as long as there is another place.
const PointerPlace* findRoom(const PointerPlaces& places, const Rect& target,
                             std::optional<float> without = {});
/// For a target that leaves room nowhere.
const PointerPlace& leastBadPlace(const PointerPlaces& places, const Rect& target);

/// Moves the node to and fro for ever.
void bob(Node& node, Vec2 way);

/// Where the tutorial's last arrow stood: the next one stands otherwise, or flies in from there.
struct GuideArrowInfo {
    std::optional<PointerPlace> last;
};
inline constexpr Service<GuideArrowInfo> gGuideArrowInfo;
