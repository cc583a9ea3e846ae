/*
 * Walks one leader and four followers along a leg of road; the leader's arrival starts the other
 * leg, so the patrol keeps itself going after a single call.
 */
#include "game/army/parade/views/SoldierPatrol.h"

#include "game/army/parade/views/CitySoldier.h"

namespace {

struct Leg {
    Vec2 anchor;
    Vec2 leader;  ///< from the anchor
    WalkStep way;
};
constexpr Leg legs[] = {
    {{1900, 1325}, {150, -40}, {Heading::RightDown, 58, 5}},
    {{2495, 1020}, {-10, 30}, {Heading::LeftUp, 54, 5}},
};

constexpr float speed = 15, gap = 30;
constexpr int followers = 4;

void walkLeg(Node& map, int number) {
    const Leg& leg = legs[number];
    const auto send = [&](Vec2 offset, int lv, std::function<void()> arrived) {
        const Vec2 start = leg.anchor + offset;
        createSoldier(
            map, {.position = start, .id = "0", .lv = lv, .speed = speed, .callback = std::move(arrived)})
            .moveSequence(WalkRoute::from(start, {leg.way}));
    };
    // Only the leader carries a callback, so five arrivals start one new leg and not five; 1 -
    // number turns 0 into 1 and back.
    send(leg.leader, 0, [&map, number] { walkLeg(map, 1 - number); });
    for (int i = 0; i < followers; ++i) send({gap * (float(i) + 1 / 1.4f), gap}, 1, {});
}

}  // namespace

void startSoldierPatrol(Node& map) { walkLeg(map, 0); }
