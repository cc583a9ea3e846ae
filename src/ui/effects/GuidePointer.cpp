/*
 * Works out where a pointer can stand on each of the four sides of a target and picks a side. Two
 * functions build the candidates, for a bare arrow or for an arrow with a bubble; `findRoom` then
 * takes the first that fits on the screen. When it finds none and returns null, `leastBadPlace`
 * still gives an answer.
 */
#include "ui/effects/GuidePointer.h"

#include "engine/Engine.h"

#include <utility>

namespace {

// These values index `PointerPlaces`, so both builders must list their entries in this order.
enum Side { Above, Left, Right, Below };

}  // namespace

PointerPlaces placesForArrow(const Rect& target) {
    constexpr float width = 70, height = 99, gap = 20;
    const auto [x, y] = target.centre();
    const float far = height / 2 + 5;
    // An entry holds the rotation, the arrow's position, the bubble's centre (empty here), the
    // room needed and a step of 10 units. At the left and right the arrow lies on its side, so its
    // width and height change places in the room.
    return {
        {{0, {x, target.top() + far}, {}, {x - width / 2, target.top(), width, height + gap}, {0, -10}},
         {-90,
          {target.x - height / 2, y},
          {},
          {target.x - height - gap, y - height / 2, height + gap, width},
          {-10, 0}},
         {90,
          {target.right() + height / 2, y},
          {},
          {target.right(), y - height / 2, height + gap, width},
          {10, 0}},
         {180, {x, target.y - far}, {}, {x - width / 2, target.y - height - gap, width, height}, {0, 10}}}};
}

PointerPlaces placesForBubble(const Rect& target, Size bubble) {
    constexpr float arrow = 24.5f, start = 69, gap = 20;
    const auto [x, y] = target.centre();
    const auto [width, height] = bubble;
    // Above a target whose top is at 200, with a bubble 80 high, the arrow stands at 224.5, the
    // bubble's centre at 200 + 69 + 40 = 309, and the room reaches from 269 to 369, including the
    // gap.
    return {{{0,
              {x, target.top() + arrow},
              {x, target.top() + start + height / 2},
              {x - width / 2, target.top() + start, width, height + gap},
              {0, -10}},
             {-90,
              {target.x - arrow, y},
              {target.x - start - width / 2, y},
              {target.x - start - gap - width, y - height / 2, width + gap, height},
              {-10, 0}},
             {90,
              {target.right() + arrow, y},
              {target.right() + start + width / 2, y},
              {target.right() + start, y - height / 2, width + gap, height},
              {10, 0}},
             {180,
              {x, target.y - arrow},
              {x, target.y - start - height / 2},
              {x - width / 2, target.y - start - gap - height, width, height + gap},
              {0, 10}}}};
}

static std::array<Side, 4> orderFor(const Rect& target) {
    std::array<Side, 4> order{Above, Left, Right, Below};
    // A target in the left half has more space on its right, so that side is tried before the
    // left.
    if (target.centre().x < engine().screen().width / 2) std::swap(order[1], order[2]);
    return order;
}

// `without` rules out the side with that rotation; an empty value differs from every rotation and
// rules out nothing. The result points into `places`, which must outlive it.
const PointerPlace* findRoom(const PointerPlaces& places, const Rect& target, std::optional<float> without) {
    const auto [width, height] = engine().screen();
    const Rect screen{0, 0, width, height};
    for (const Side side : orderFor(target)) {
        const PointerPlace& place = places[side];
        // Two opposite corners are enough, since both rectangles are parallel to the axes.
        const bool fits =
            screen.contains(place.room.origin()) && screen.contains({place.room.right(), place.room.top()});
        if (fits && place.rotation != without) return &place;
    }
    return nullptr;
}

const PointerPlace& leastBadPlace(const PointerPlaces& places, const Rect& target) {
    const auto [width, height] = engine().screen();
    const auto [x, y] = target.centre();
    const bool isLow = y <= height / 2;
    const float toSide = x <= width / 2 ? x : width - x, toEnd = isLow ? y : height - y;
    // Turns away from the nearest screen edge, and a tie goes sideways. On 960 by 640, a target
    // centred at {100, 50} is 50 from the bottom and 100 from the side, so the pointer goes above;
    // at {50, 200} it goes to the right.
    return toEnd < toSide ? places[isLow ? Above : Below] : places[orderFor(target)[1]];
}

void bob(Node& node, Vec2 way) {
    // The steps are relative and cancel out, so the node returns to its starting place once a
    // second.
    node.run(act::forever(act::sequence({act::moveBy(0.5f, way), act::moveBy(0.5f, way * -1)})));
}
