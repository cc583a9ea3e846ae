/*
 * Works out flows of arrows along a line between two points: over its whole length, at both ends,
 * or as a strip of a given length. Line cuts the way into whole steps, and each form turns these
 * into slots, a duration and end points; ArrowFlow::at then gives an arrow's position and opacity
 * at a moment. All forms move at 64 units a second, since a half step takes half the time.
 */
#include "game/world/marches/ArrowFlow.h"

#include <algorithm>
#include <cmath>

namespace arrowFlow {

namespace {

/// A way in steps of one size.
struct Line {
    Vec2 from, to, step;
    int steps;  ///< whole ones

    Line(Vec2 from, Vec2 to, float size)
        : from(from), to(to), step(unit(to - from) * size), steps(int(length(to - from) / size)) {}

    // Two equal points give a zero step instead of a division by zero.
    static Vec2 unit(Vec2 way) { return length(way) > 0 ? way * (1 / length(way)) : Vec2{}; }
};

/// Those at the start come first. The line's last steps are for the target, as far as any are left.
ArrowFlows atEnds(const Line& line, Vec2 end, float seconds, bool fade) {
    constexpr int most = BothEndsArrowNums;
    // The start is served first: of 8 steps it gets 6 and the target 2, in slots 5 and 6. From 12
    // steps on both have 6.
    const int before = std::min(line.steps, most), after = std::min(line.steps - before, most);
    const Vec2 way = line.step * most;
    ArrowFlow start{line.from, line.from + way, most, 1, before, seconds * most};
    ArrowFlow target{end - way, end, most, most - after + 1, after, seconds * most};
    if (fade) start.fade = ArrowFlow::Fade::Out, target.fade = ArrowFlow::Fade::In;
    return {start, target};
}

}  // namespace

float stripLength(Size screen) {
    // Rounded down to an even number: a screen of 800 x 600 has a diagonal of 1000, so 31 arrows
    // become 30 and the strip 960.
    const int arrows = int(std::hypot(screen.width, screen.height) / ArrowSize);
    return float(arrows - arrows % 2) * ArrowSize;
}

ArrowFlows whole(Vec2 from, Vec2 to) {
    const Line line(from, to, ArrowSize);
    return {{from, from + line.step * line.steps, line.steps, 0, line.steps, SpeedArrow * line.steps}};
}

ArrowFlows ends(Vec2 from, Vec2 to) { return atEnds({from, to, ArrowSize}, to, SpeedArrow, false); }

ArrowFlows fadingEnds(Vec2 from, Vec2 to) {
    Line line(from, to, ArrowSizeHalf);
    // Two half steps make a whole arrow, so the flow may end short of the target: a way of 184 has
    // 11 half steps, of which 10 are used, up to 160.
    line.steps -= line.steps % 2;
    return atEnds(line, from + line.step * line.steps, SpeedArrow_2, true);
}

ArrowFlows strip(Vec2 from, Vec2 to, float length) {
    const Line line(from, to, ArrowSize);
    const int arrows = int(length / ArrowSize) - 1;
    // Relative to the strip's middle: a length of 320 starts 160 behind it and has 9 arrows.
    const Vec2 rear = line.step * (-length / ArrowSize / 2);
    return {{rear, rear + line.step * arrows, arrows, 0, arrows, SpeedArrow * arrows}};
}

Vec2 stripCentre(Vec2 from, Vec2 to, float strip, Vec2 screenCentre) {
    const Line line(from, to, ArrowSize);
    const Vec2 way = Line::unit(to - from), half = way * (strip / 2), ahead = screenCentre - from;
    // The screen's centre projected onto the line. On a way of 1000, a strip of 320 may reach as
    // far as 960: a nearest point at 900 would put its front at 1060, so the middle moves back to
    // 840.
    const Vec2 nearest = from + way * (ahead.x * way.x + ahead.y * way.y);
    const float most = ArrowSize * float(line.steps - 1);
    if (length(nearest + half - from) > most) return to - half;
    if (length(to - (nearest - half)) > most) return from + half;
    return nearest;
}

}  // namespace arrowFlow

ArrowFlow::Arrow ArrowFlow::at(int arrow, float share) const {
    const float passed = float(firstSlot + arrow) / float(slots) + share;
    // The fraction makes arrows begin anew: in a flow of 6 slots, slot 6 starts at 0 and is
    // halfway at a share of 0.5.
    const float way = passed - std::floor(passed);
    return {from + (to - from) * way, fade == Fade::None ? 1 : fade == Fade::In ? way : 1 - way};
}
