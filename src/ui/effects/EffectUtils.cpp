/*
 * Gives nodes ready-made motions by composing engine actions and running them on the node. Most
 * functions return at once and the motion plays afterwards, so values such as scale and position
 * are read at the call, not when a step starts. Endless effects share one helper that alternates
 * two actions. Effects started on the same node run side by side, and those that touch different
 * properties combine.
 */
#include "ui/effects/EffectUtils.h"

#include "base/Text.h"
#include "engine/Engine.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace effect {

namespace {

using act::call;
using act::fadeTo;
using act::forever;
using act::scaleTo;
using act::sequence;
using act::together;
using act::wait;

constexpr Color red{255, 0, 0}, green{0, 255, 0}, white{255, 255, 255};

// Relative to the scale at the moment of the call, so starting an effect in the middle of another
// takes over its passing scale.
Vec2 scaled(const Node& node, float factor) { return node.scale() * factor; }

/// To and fro between two looks.
void swing(Node& node, Action there, Action back, int tag = Node::noTag) {
    // Never ends by itself; the tag is the handle for stopping it.
    node.run(forever(sequence({std::move(there), std::move(back)})), tag);
}

/// Turns to one side and the other, beginning with the left one.
Action shakes(int times, float seconds, float angle) {
    // The angles are absolute, not added up: three shakes of 10 go to -10, 10, -10. The last tilt
    // remains, so a caller that wants the node upright must turn it back to 0.
    std::vector<Action> steps;
    for (int i = 0; i < times; ++i) steps.push_back(act::rotateTo(seconds, i % 2 == 0 ? -angle : angle));
    return sequence(std::move(steps));
}

Action orNothing(std::function<void()> function) {
    // Calling an empty `std::function` throws, so the test is what makes the callback optional.
    return call([function = std::move(function)] {
        if (function) function();
    });
}

}  // namespace

void riseAndDisappear(Node& node, float way, float seconds) {
    // The removal comes last; do not use the node after the sequence has ended.
    node.run(sequence({together({act::moveBy(seconds, {0, way}), act::fadeOut(seconds)}), act::remove()}));
}

void removeSelfDelay(Node& node, float seconds) {
    node.after(seconds, [&node] { node.remove(); });
}

// --- Pops and pulses

void popStayRiseDisappear(Node& node) {
    node.setScale(0);
    // The pop and the pause take 0.2 seconds, then the rise takes its default of one second and
    // removes the node.
    node.run(sequence(
        {scaleTo(0.05f, 1.25f), scaleTo(0.05f, 1), wait(0.1f), call([&node] { riseAndDisappear(node); })}));
}

void toBigEffect(Node& node) {
    node.setScale(0);
    // Ends at scale 1 whatever the node had before; `popEffectSlow` is the one that restores the
    // old scale.
    node.run(scaleTo(0.2f, 1));
}

void bigEffect(Node& node, float seconds) {
    node.run(sequence({scaleTo(seconds, 1.25f), scaleTo(seconds, 1)}));
}

void ScaleEffect2(Node& node, float first, float second) {
    node.run(sequence({scaleTo(0.1f, first), scaleTo(0.1f, second)}));
}

void popEffectSlow(Node& node) {
    // Must be read before the scale is set to 0, or the node would pop back to nothing.
    const Vec2 scale = node.scale();
    node.setScale(0);
    node.run(sequence({scaleTo(0.2f, scale * 1.25f), scaleTo(0.2f, scale)}));
}

void scaleEffect(Node& node, int times) {
    node.setScale(0);
    // Each round takes two seconds and ends at 0, so the last call is needed to leave the node
    // visible.
    node.run(sequence(
        {act::repeat(times, sequence({scaleTo(1, 1), scaleTo(1, 0)})), call([&node] { node.setScale(1); })}));
}

void shrinkEffect(Node& node, Vec2 into, std::function<void()> done) {
    // The node is left at scale 0 and is not removed; `done` is the place to deal with it.
    node.run(sequence({scaleTo(0.2f, 1.25f), together({scaleTo(0.2f, 0), act::moveTo(0.2f, into)}),
                       orNothing(std::move(done))}));
}

void toLongEffect(Node& node, float seconds) {
    // Only the width starts from nothing, but the action brings both axes to 1.
    node.setScale({0, node.scale().y});
    node.run(scaleTo(seconds, 1));
}

void ScaleChangeEffect(Node& node) {
    // A node at scale 0.5 swings between 0.6 and 0.5.
    swing(node, scaleTo(0.7f, scaled(node, 1.2f)), scaleTo(0.7f, node.scale()));
}

void scaleAndOpacity(Node& node, float up, float down) {
    // Both swings have a period of two seconds, so they keep step: the node is faintest when it
    // reaches `up`.
    swing(node, scaleTo(1, scaled(node, up)), scaleTo(1, scaled(node, down)));
    swing(node, fadeTo(1, 100), fadeTo(1, 200));
}

void scaleAndOpacityChange(Node& node, int times, float low, float high) {
    // Ends at the starting scale but at opacity `high`, not at the opacity the node had before.
    node.run(act::repeat(times, sequence({together({scaleTo(0.6f, scaled(node, 0.8f)), fadeTo(0.6f, low)}),
                                          together({scaleTo(0.6f, node.scale()), fadeTo(0.6f, high)})})));
}

static void growAndJumpBack(Node& node, float scale, float opacity) {
    // The way back is a plain call without duration, so the node snaps to full opacity and scale 1
    // instead of easing.
    swing(node, together({scaleTo(1, scale), fadeTo(1, opacity)}), call([&node] {
              node.setOpacity(255);
              node.setScale(1);
          }));
}
void frameBlink(Node& node) { growAndJumpBack(node, 1.5f, 100); }
void biggerAndFade(Node& node, float scale) { growAndJumpBack(node, scale, 0); }

// --- Fades and tints

void cascadeOpacity(Node& node) {
    // Sets the flag on each node of the tree as it is now; children added later are not covered.
    node.setCascade(true, false);
    for (const auto& child : node.children()) cascadeOpacity(*child);
}

void fadeForever(Node& node, float seconds, float low, float high) {
    swing(node, fadeTo(seconds, low), fadeTo(seconds, high));
}
void fadeForever2(Node& node, float seconds, float low, float high) { fadeForever(node, seconds, low, high); }

void rotateAndFade(Node& node, float period, bool reverse) {
    // Turning by an amount rather than to an angle lets each round continue from the last without
    // a jump.
    node.run(forever(act::rotateBy(period, reverse ? -360 : 360)));
    fadeForever(node, 1.5f, 100, 255);
}

void rotateAndScale(Node& node) {
    node.run(forever(act::rotateBy(8, 360)));
    swing(node, scaleTo(1, 1.2f), scaleTo(1, 1));
}

void tintEffectRedWhite(Node& node, float seconds, int tag) {
    swing(node, act::tintTo(seconds, red), act::tintTo(seconds, white), tag);
}
void tintEffectRedGreen(Node& node, float seconds, int tag) {
    swing(node, act::tintTo(seconds, red), act::tintTo(seconds, green), tag);
}

// --- Turns and shakes

void rotateEffect(Node& node, float seconds, bool isForever, float turns) {
    // One turn is 720 degrees, which is two full rotations; pass 0.5 for a single one.
    const Action turn = act::rotateBy(seconds, 720 * turns);
    node.run(isForever ? forever(turn) : turn);
}

void pendulumEffect(Node& node, float seconds, float angle) {
    // Swings between the present rotation and that plus `angle`, not evenly to both sides. For a
    // swing from -5 to 5, set the rotation to -5 and pass 10.
    swing(node, act::rotateBy(seconds, angle), act::rotateBy(seconds, -angle));
}

void shakeVertical(Node& node) { swing(node, act::moveBy(0.04f, {0, 7}), act::moveBy(0.04f, {0, -7})); }

// Ten shakes take 0.3 seconds and end at 7 degrees, which the last turn takes back to 0.
void rotationShake(Node& node) { node.run(sequence({shakes(10, 0.03f, 7), act::rotateTo(0.08f, 0)})); }

void alarmClockEffect(Node& node, float angle) {
    // Rings for half a second, snaps upright and rests for half a second, so one round takes a
    // second.
    swing(node, shakes(10, 0.05f, angle), sequence({act::rotateTo(0, 0), wait(0.5f)}));
}

void shakeNode(Node& node, float seconds, float angle) {
    // One shake takes 0.05 seconds, so a second gives 20. Rounding keeps a quotient just below a
    // whole number from losing a shake.
    node.run(shakes(int(std::lround(seconds / 0.05f)), 0.05f, angle));
}

// --- Ways

void floating(Node& node, bool up, float way, float seconds, bool isForever) {
    const Vec2 step{0, up ? way : -way};
    // Once, the node stays where it arrives; for ever, it returns to its start in each round.
    if (!isForever) return node.run(act::moveBy(seconds, step));
    swing(node, act::moveBy(seconds, step), act::moveBy(seconds, step * -1));
}

void moveWaitMove(Node& node, Vec2 first, float firstTime, float pause, Vec2 second, float secondTime,
                  std::function<void()> done) {
    node.run(sequence({act::moveTo(firstTime, first), wait(pause), act::moveTo(secondTime, second),
                       orNothing(std::move(done))}));
}

void pageTurnEffect(Node& node, bool back) {
    // The sign picks the direction. On a screen 960 wide, a node at 480 slides to -480, jumps to
    // 960 and slides back to 480; with `back` it goes to 1440, jumps to -960 and returns.
    const float width = engine().screen().width * (back ? -1 : 1);
    const Vec2 place = node.position();
    node.run(
        sequence({act::moveBy(0.2f, {-width, 0}), act::place({width, place.y}), act::moveTo(0.2f, place)}));
}

/// A bar rushes in from a side; then the node pops up in its place.
static void popBehindBar(Node& node, float start, bool goes) {
    // The node must already have a parent: the bar becomes its sibling, and without one the node
    // just stays hidden.
    node.setVisible(false);
    if (!node.parent()) return;
    const Vec2 place = node.position();
    auto& bar = node.parent()->add(std::make_unique<Sprite>("KJ_words_bg.png"), node.order());
    bar.setPosition({start, place.y});
    // The bar goes to 50 right of the place and then settles: for a place at 300 it stops at 350
    // first. Coming from the left this overshoots, from the right it falls short.
    bar.run(sequence({act::moveTo(0.15f, place + Vec2{50, 0}), act::moveTo(0.05f, place),
                      call([shown = Weak<Node>(node), goes] {
                          if (!shown) return;
                          shown->setVisible(true);
                          popEffectSlow(*shown.get());
                          // The two seconds count from the start of the pop.
                          if (goes) removeSelfDelay(*shown.get(), 2);
                      }),
                      act::remove()}));
}
void popFromLeftAndDisppear(Node& node) { popBehindBar(node, -100, true); }
void popFromRight(Node& node) { popBehindBar(node, engine().screen().width, false); }

void popToLeftAndDisppear(Node& node, bool left) {
    const float width = node.size().width;
    // The node's height is read now, so the way out is level with where it stands at the call.
    node.run(
        sequence({act::moveTo(0.1f, {left ? -width : engine().screen().width + width, node.position().y}),
                  act::remove()}));
}

// Hides all nodes at once, then shows number i after `gap * i` seconds, the first with no delay.
// The pointers must not be null.
static void oneByOne(const std::vector<Node*>& nodes, float gap, void (*pop)(Node&)) {
    for (std::size_t i = 0; i < nodes.size(); ++i) {
        Node& node = *nodes[i];
        node.setVisible(false);
        node.after(gap * float(i), [&node, pop] {
            node.setVisible(true);
            // `popFromRight` hides the node again until its bar has arrived.
            pop(node);
        });
    }
}
void orderPop(const std::vector<Node*>& nodes, float gap) { oneByOne(nodes, gap, popEffectSlow); }
void orderPopFromRight(const std::vector<Node*>& nodes, float gap) { oneByOne(nodes, gap, popFromRight); }

// --- Numbers

void dynamicAdd(Label& label, double add) {
    constexpr int steps = 16;
    // Text that is no number counts from 0. The start is read once, so a text set during the count
    // is overwritten.
    const double start = text::toNumber(label.text()).value_or(0), step = std::floor(add / steps);
    std::vector<Action> counting;
    for (int i = 1; i <= steps; ++i) {
        // Whole steps lose the remainder, so the last one uses the full amount. Adding 100 gives
        // steps of 6: the label shows 6 more, 12 more, up to 90, then 100. The count takes 0.8
        // seconds.
        const double shown = start + (i < steps ? step * i : add);
        counting.push_back(call([&label, shown] { label.setText(Finished{text::of(shown)}); }));
        counting.push_back(wait(0.05f));
    }
    label.run(sequence(std::move(counting)));
}

void dynamicAddOrder(const std::vector<Label*>& labels, float gap, double add) {
    // Each label's start value is read when its own delay is over, not now.
    for (std::size_t i = 0; i < labels.size(); ++i)
        labels[i]->after(gap * float(i), [label = labels[i], add] { dynamicAdd(*label, add); });
}

}  // namespace effect
