/*
 * Builds the actions that change a node over a span of time. Each factory supplies a Beginning,
 * which looks at the node when the step starts and returns a Change that shows the node at a given
 * share of the time. Starting values are thus read at the start and not when the action is
 * described, so one description can serve many nodes. Running adds up the passed time, turns it
 * into the share and hands over exactly 1 at the end. Instant actions are spans of zero seconds.
 */
#include "engine/nodes/Action.h"

#include "base/Guard.h"
#include "engine/nodes/ActionStep.h"
#include "engine/nodes/Activity.h"
#include "engine/nodes/Node.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

namespace {

using Step = Action::Step;
using Progress = Action::Progress;

/// Shows the node as it is after a share of the time, from 0 to 1. Nothing when there is nothing to do.
using Change = std::function<void(Node&, float)>;
/// Looks at the node when the step begins.
using Beginning = std::function<Change(Node&)>;

class Span final : public Step {
public:
    // A negative duration becomes 0, and so does NaN, for which the comparison is false.
    Span(float seconds, Beginning begin) : seconds_(seconds > 0 ? seconds : 0), begin_(std::move(begin)) {}
    double seconds() const override { return seconds_; }

    std::unique_ptr<Progress> start(Node& node) const override {
        return std::make_unique<Running>(seconds_, begin_(node));
    }

private:
    class Running final : public Progress {
    public:
        Running(double seconds, Change change) : seconds_(seconds), change_(std::move(change)) {}

        std::optional<double> pass(const Activity& run, double seconds) override {
            // With nothing to do the whole time goes on to the next step, whatever duration was
            // asked for.
            if (!change_) return seconds;
            passed_ += seconds;
            // A span of 0 s has ended in its first pass, even one of 0 seconds, so the division
            // below never meets a zero duration.
            const bool ended = passed_ + Activity::slack >= seconds_;
            change_(run.node(), ended ? 1 : float(passed_ / seconds_));
            if (!ended) return std::nullopt;
            // A span of 0.5 s that has come to 0.6 s hands on 0.1 s. One that ended early thanks
            // to the slack would give a negative rest, hence the 0.
            return std::max(0.0, passed_ - seconds_);
        }

    private:
        double seconds_;
        double passed_ = 0;
        Change change_;
    };

    double seconds_;
    Beginning begin_;
};

// `std::lerp` ends exactly at its end.
Vec2 between(Vec2 from, Vec2 to, float share) {
    return {std::lerp(from.x, to.x, share), std::lerp(from.y, to.y, share)};
}

// Rounds instead of cutting off: half way from 0 to 255 is 127.5 and gives 128.
std::uint8_t between(std::uint8_t from, std::uint8_t to, float share) {
    return static_cast<std::uint8_t>(std::lround(std::lerp(float(from), float(to), share)));
}

// The four weights add up to 1; at t = 0.5 they are 1/8, 3/8, 3/8 and 1/8.
Vec2 bezier(Vec2 start, Vec2 control1, Vec2 control2, Vec2 end, float t) {
    const float s = 1 - t;
    return start * (s * s * s) + control1 * (3 * s * s * t) + control2 * (3 * s * t * t) + end * (t * t * t);
}

/// Moves along a way that is told as the distance from the start. Whoever else moves the node meanwhile adds
/// to it, so that a hop and a push work together.
template <class Way>
Change along(Node& node, Way way) {
    // For a way of 10 from 0, half the time sets last to 5. If a push then puts the node at 8,
    // start becomes 3 and the end lies at 13, so both moves count in full.
    return [start = node.position(), last = node.position(), way](Node& node, float share) mutable {
        start += node.position() - last;
        last = start + way(share);
        node.setPosition(last);
    };
}

Action span(float seconds, Beginning begin) {
    return Action(std::make_shared<Span>(seconds, std::move(begin)));
}

// A span of no time calls its Change once, with share 1, so the function runs once per start of
// the step.
Action instant(std::function<void(Node&)> change) {
    return span(
        0, [change = std::move(change)](Node&) { return [change](Node& node, float) { change(node); }; });
}

}  // namespace

namespace act {

Action moveTo(float seconds, Vec2 position) {
    return span(seconds, [position](Node& node) -> Change {
        const Vec2 start = node.position();
        if (start == position) return nullptr;
        // Sets the position outright: what others add to it during the run is overwritten, unlike
        // in moveBy.
        return [=](Node& node, float share) { node.setPosition(between(start, position, share)); };
    });
}

Action moveBy(float seconds, Vec2 way) {
    return span(seconds, [way](Node& node) -> Change {
        if (way == Vec2{}) return nullptr;
        return along(node, [way](float share) { return way * share; });
    });
}

Action scaleTo(float seconds, Vec2 scale) {
    return span(seconds, [scale](Node& node) {
        return [start = node.scale(), scale](Node& node, float share) {
            node.setScale(between(start, scale, share));
        };
    });
}

Action scaleBy(float seconds, Vec2 factor) {
    return span(seconds, [factor](Node& node) {
        return [start = node.scale(), factor](Node& node, float share) {
            // The factor applies to the scale at the start: from 1.5, a factor of 2 ends at 3.
            node.setScale(between(start, start * factor, share));
        };
    });
}

Action turnOver(float seconds, float fromDegrees, float toDegrees) {
    return span(seconds, [=](Node& node) {
        const auto width = [](float degrees) { return std::cos(degrees * std::numbers::pi_v<float> / 180); };
        // The full width is worked back from the present scale, which must therefore belong to
        // fromDegrees. A turn from 90 can follow one that ended at 90, since the float cosine
        // there is tiny but not zero and divides out again. From 0 to 180 a width of 1 shrinks to
        // about 0 and ends at -1, mirrored. The height is read anew each time, so another action
        // may change it meanwhile.
        return [=, whole = node.scale().x / width(fromDegrees)](Node& node, float share) {
            node.setScale({whole * width(std::lerp(fromDegrees, toDegrees, share)), node.scale().y});
        };
    });
}

Action rotateTo(float seconds, float degrees) {
    return span(seconds, [degrees](Node& node) {
        return [start = node.rotation(), degrees](Node& node, float share) {
            // Goes straight through the numbers and not the shorter way round: from 350 to 10 it
            // turns back by 340 degrees.
            node.setRotation(std::lerp(start, degrees, share));
        };
    });
}

Action rotateBy(float seconds, float degrees) {
    return span(seconds, [degrees](Node& node) {
        return [start = node.rotation(), degrees](Node& node, float share) {
            node.setRotation(start + degrees * share);
        };
    });
}

Action fadeTo(float seconds, float opacity) {
    return span(seconds, [opacity](Node& node) {
        return [start = node.opacity(), opacity](Node& node, float share) {
            node.setOpacity(std::lerp(start, opacity, share));
        };
    });
}

Action tintTo(float seconds, Color color) {
    return span(seconds, [color](Node& node) {
        return [start = node.tint(), color](Node& node, float share) {
            node.setTint({between(start.r, color.r, share), between(start.g, color.g, share),
                          between(start.b, color.b, share), between(start.a, color.a, share)});
        };
    });
}

Action bezierTo(float seconds, Vec2 control1, Vec2 control2, Vec2 end) {
    return span(seconds, [=](Node& node) {
        return [=, start = node.position()](Node& node, float share) {
            node.setPosition(bezier(start, control1, control2, end, share));
        };
    });
}

Action jumpBy(float seconds, Vec2 way, float height, int hops) {
    return span(seconds, [=](Node& node) {
        return along(node, [=](float share) {
            // Each hop is a parabola that reaches its full height in the middle. With two hops,
            // share 0.25 gives hop 0.5 and 4 * 0.5 * 0.5 = 1 times the height. At share 1 the
            // remainder is 0, so the node lands exactly at the end of the way.
            const float hop = std::fmod(share * hops, 1.0f);
            return way * share + Vec2{0, height * 4 * hop * (1 - hop)};
        });
    });
}

Action blink(float seconds, int times) {
    return span(seconds, [times](Node& node) {
        return [shown = node.isVisible(), times](Node& node, float share) {
            // Each blink is hidden in its first half and visible in its second. The last call
            // restores the visibility found at the start, so a hidden node ends hidden.
            node.setVisible(share == 1 ? shown : std::fmod(share * times, 1.0f) >= 0.5f);
        };
    });
}

Action wait(float seconds) {
    // The Change does nothing but must not be empty, or Running would hand the time on at once
    // instead of waiting.
    return span(seconds, [](Node&) { return [](Node&, float) {}; });
}

Action call(std::function<void()> function) {
    return instant(
        [function = std::move(function)](Node&) { guarded("call of an action", [&] { function(); }); });
}

Action show() {
    return instant([](Node& node) { node.setVisible(true); });
}

Action hide() {
    return instant([](Node& node) { node.setVisible(false); });
}

Action place(Vec2 position) {
    return instant([position](Node& node) { node.setPosition(position); });
}

Action remove() {
    return instant([](Node& node) { node.remove(); });
}

Action progress(float seconds, std::function<void(Node&, float)> apply) {
    // The last call gets exactly 1; with a duration of 0 it is the only one.
    return span(seconds, [apply = std::move(apply)](Node&) {
        return [apply](Node& node, float share) {
            guarded("progress of an action", [&] { apply(node, share); });
        };
    });
}

}  // namespace act
