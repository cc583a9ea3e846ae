#pragma once

#include "engine/Geometry.h"

#include <functional>
#include <vector>

enum class TouchPhase { Began, Moved, Ended, Cancelled };

/// One finger, in design points of the screen. The left mouse button is a finger too.
struct Touch {
    int id = 0;
    TouchPhase phase = TouchPhase::Began;
    Vec2 point;
    Vec2 previous;
    Vec2 start;
};

/// What a node says to the beginning of a touch. Who looks hears nothing more of it; who claims it hears
/// every later phase, wherever the finger goes, until the touch ends or is cancelled.
///
/// Who has claimed a touch may take it at any later phase: the nodes inside that had claimed it too get their
/// `Cancelled` before they see this phase. So a scroll view turns a tap on a button into a drag.
enum class TouchAnswer { Look, Claim, Take };

using TouchHandler = std::function<TouchAnswer(const Touch&)>;

/// For nodes that follow several fingers at once: the finger that changed, and all that are down.
using TouchesHandler = std::function<TouchAnswer(const Touch& changed, const std::vector<Touch>& down)>;

/// Tells a tap from a drag: a finger that has gone further than the tolerance taps no more. Of several
/// fingers the last one counts.
class TapDetector {
public:
    explicit TapDetector(float tolerance = 20) : tolerance_(tolerance) {}

    /// True when this event ends a tap.
    bool feed(const Touch& touch);

private:
    static constexpr int none = -1;

    float tolerance_;
    int finger_ = none;
};
