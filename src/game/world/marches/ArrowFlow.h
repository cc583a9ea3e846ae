#pragma once

#include "engine/Geometry.h"

#include <vector>

/// Arrows that follow each other along a straight way, and begin anew where it ends.
struct ArrowFlow {
    enum class Fade { None, Out, In };  ///< on the way

    Vec2 from, to;
    int slots = 0;      ///< as many arrows have room on the way, evenly spaced
    int firstSlot = 0;  ///< where the first of them begins; the others are ahead of it
    int arrows = 0;
    float seconds = 0;  ///< for the whole way
    Fade fade = Fade::None;

    struct Arrow {
        Vec2 position;
        float opacity = 1;  ///< 0 to 1
    };
    /// Where an arrow is after this share of `seconds`.
    Arrow at(int arrow, float share) const;
};
using ArrowFlows = std::vector<ArrowFlow>;

/// The ways of arrows along a march from one point of the map to another. Those of one form take equally
/// long.
namespace arrowFlow {

constexpr float ArrowSize = 32, ArrowSizeHalf = 16;
constexpr float SpeedArrow = 0.5f, SpeedArrow_2 = 0.25f;  ///< seconds for a step of these sizes
constexpr int BothEndsArrowNums = 6;

/// How long the strip is that covers a screen in any direction.
float stripLength(Size screen);

/// Along the whole line.
ArrowFlows whole(Vec2 from, Vec2 to);
/// At the ends only, in steps of a whole arrow.
ArrowFlows ends(Vec2 from, Vec2 to);
/// At the ends only, in half steps: they fade out behind the start and in before the target.
ArrowFlows fadingEnds(Vec2 from, Vec2 to);
/// A strip around its own middle.
ArrowFlows strip(Vec2 from, Vec2 to, float length);
/// Where the middle of the strip lies, to be as near to the screen's centre as the line lets it.
Vec2 stripCentre(Vec2 from, Vec2 to, float length, Vec2 screenCentre);

}  // namespace arrowFlow
