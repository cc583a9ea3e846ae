#pragma once

#include "engine/Geometry.h"

#include <functional>
#include <memory>
#include <vector>

class Node;

/// What a node does over time: a description that can be copied, nested and run on many nodes at once.
///
///     node.run(act::sequence({act::moveBy(0.2, {0, 20}), act::call([this] { refresh(); })}));
///
/// Time is counted from the frame after the start; instant first steps run at once. A sequence hands
/// left-over time on to its next step. A move of no length or no time ends at once.
class Action {
public:
    class Step;      ///< what the action is
    class Progress;  ///< how far one node has come with it

    explicit Action(std::shared_ptr<const Step> step) : step_(std::move(step)) {}
    const Step& step() const { return *step_; }

    /// How time runs inside the action.
    Action easeIn(float power) const;  ///< t^power
    Action easeSineIn() const;

private:
    std::shared_ptr<const Step> step_;
};

namespace act {

Action moveTo(float seconds, Vec2 position);
Action moveBy(float seconds, Vec2 way);
Action scaleTo(float seconds, Vec2 scale);
inline Action scaleTo(float seconds, float scale) { return scaleTo(seconds, Vec2{scale, scale}); }
Action scaleBy(float seconds, Vec2 factor);
/// Turns about the upright axis, as a card does: edge-on at 90 degrees, the other way round at 180.
Action turnOver(float seconds, float fromDegrees, float toDegrees);
Action rotateTo(float seconds, float degrees);
Action rotateBy(float seconds, float degrees);
Action fadeTo(float seconds, float opacity);
inline Action fadeIn(float seconds) { return fadeTo(seconds, 255); }
inline Action fadeOut(float seconds) { return fadeTo(seconds, 0); }
Action tintTo(float seconds, Color color);
/// A cubic Bézier curve; the points are in the parent's space.
Action bezierTo(float seconds, Vec2 control1, Vec2 control2, Vec2 end);
Action jumpBy(float seconds, Vec2 way, float height, int hops);
Action blink(float seconds, int times);

Action wait(float seconds);
Action call(std::function<void()> function);
Action show();
Action hide();
Action place(Vec2 position);
Action remove();

Action sequence(std::vector<Action> steps);
Action together(std::vector<Action> parts);
Action repeat(int times, Action action);
Action forever(Action action);

/// Calls with 0 to 1 while the time runs: for what no other action changes.
Action progress(float seconds, std::function<void(Node&, float)> apply);

}  // namespace act
