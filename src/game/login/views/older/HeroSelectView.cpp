/*
 * Sets three figures on a flattened ellipse and lets a finger spin them until the wanted one
 * stands in front. Touches go through `follow`, which sorts them into drags, which shift the whole
 * ring by `dragged_`, and swipes or taps, which start a turn. A turn gives the lords their new
 * slots at once; a timer then moves the figures there step by step until `arrive` plays the attack
 * of the one in front. `busy_` is set from the start of a turn to the end of that attack and keeps
 * new fingers out.
 */
#include "game/login/views/older/HeroSelectView.h"

#include "base/Clock.h"
#include "base/Random.h"
#include "base/Text.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/nodes/Sprite.h"
#include "game/login/ChooseLord.h"
#include "ui/effects/AnimationManager.h"
#include "ui/scenes/TransitionSkeletonBg.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace {

// --- Places on the ring: left, in front and right, in degrees
constexpr float slots[] = {180, 270, 360};
constexpr int inFront = 1, slotCount = 3;
constexpr Vec2 ringSize{200, 50};
constexpr float ringBelowMiddle = 140;

// `closeEnough` must stay above half of `stepDegrees`, or a figure could step over its goal. From
// 180 to 270 it takes 22 steps: 268 is within 5 of the goal and snaps to it.
constexpr float stepDegrees = 4, stepSeconds = 0.01f, closeEnough = 5;
constexpr float dragDegrees = 0.8f, mostDragged = 85, tapTolerance = 10;
constexpr int figureTag = 1;

// Sheet and animation share one name: lord 1001 with "stand" gives "Lord1001stand".
Action play(int lord, const char* action) {
    const std::string name = text::of("Lord", lord, action);
    engine().pictures().loadSheet(name);
    return act::play(gAnimation->getAnimation(name));
}

/// Along the shorter way round.
float distance(float a, float b) { return std::abs(std::remainder(a - b, 360.0f)); }

}  // namespace

HeroSelectView::HeroSelectView() {
    const Size screen = engine().screen();
    setSize(screen);
    auto& ground = make<Sprite>("HeroSelectBg.jpg");
    coverScreen(ground);
    ring_ = &make<Node>();
    ring_->setPosition(screen.at(anchor::centre) - Vec2{0, ringBelowMiddle});
    placeLords();
    onTouch([this](const Touch& touch) {
        follow(touch);
        return TouchAnswer::Claim;
    });

    const auto addText = [&](const char* key, Color color, float y) {
        add(createLabel({.text = key, .color = color, .align = Align::Centre}))
            .setPosition({screen.width / 2, y});
    };
    addText("lord_chooseToEnter", QVColor::ricewhite, screen.height - 40);
    addText("lord_differentImage", QVColor::green, 30);
    choose_ = &add(createButton({.images = ButtonImages::green(), .text = "word_choice"}));
    choose_->setName("btnChoose");
    choose_->setPosition({screen.width / 2, 75});
    choose_->onClicked([this] { choose(); });
}

/// The first one in front is 1001 or 3001.
void HeroSelectView::placeLords() {
    Random random(static_cast<std::uint64_t>(engine().clock().now() * 1000));
    const int shift = random.upTo(100) <= 50 ? -1 : 1;
    for (int i = 0; i < 3; ++i) {
        Lord& lord = lords_[i];
        lord.id = (i + 1) * 1000 + 1;
        lord.figure = &ring_->make<Sprite>(text::of("Lord", lord.id, ".png"));
        lord.figure->setName(text::of("lord", lord.id));
        lord.figure->setAnchor(anchor::bottom);
        // Adding `slotCount` keeps the remainder from going negative. With a shift of -1 the lords
        // take slots 2, 0 and 1, with 1 they take 1, 2 and 0.
        lord.slot = (i + shift + slotCount) % slotCount;
        place(lord, slots[lord.slot]);
        lord.figure->run(act::forever(play(lord.id, "stand")), figureTag);
    }
}

void HeroSelectView::place(Lord& lord, float angle) {
    lord.angle = angle;
    const float radians = angle * std::numbers::pi_v<float> / 180;
    // The angle 270 gives (0, -50), the lowest point of the ellipse, and 180 and 360 give its ends
    // at -200 and 200.
    lord.figure->setPosition({ringSize.x * std::cos(radians), ringSize.y * std::sin(radians)});
    // Full size in front; at either side, 90 degrees away, 1 - 90 / 250 = 0.64.
    lord.figure->setScale(1 - distance(angle, slots[inFront]) / 250);
    lord.figure->setOrder(-static_cast<int>(lord.figure->position().y));
}

// The slots start out different and `turn` shifts them all alike, so exactly one lord is in front
// and the search can't fail.
const HeroSelectView::Lord& HeroSelectView::front() const {
    return *std::find_if(lords_.begin(), lords_.end(), [](const Lord& lord) { return lord.slot == inFront; });
}

// --- The finger

void HeroSelectView::follow(const Touch& touch) {
    if (touch.phase == TouchPhase::Began && !busy_ && !finger_) finger_ = Finger{touch.id, dragged_};
    if (!finger_ || finger_->id != touch.id) return;

    const float way = touch.point.x - touch.start.x, last = touch.point.x - touch.previous.x;
    const bool isFar = std::abs(way) > tapTolerance;
    // Once set it stays set: a finger that went far and came back ends neither in a turn nor in a
    // tap, and the ring stays where it was dragged.
    const bool drags = finger_->drags = finger_->drags || isFar;
    // Each move counts as 0.8 degrees however long it was; only its direction matters. Zero is
    // left out because `copysign` would take it for a move to the right.
    if (touch.phase == TouchPhase::Moved && drags && last != 0) drag(std::copysign(dragDegrees, last));
    if (touch.phase == TouchPhase::Ended && isFar) turn(way > 0 ? 1 : -1);
    if (touch.phase == TouchPhase::Ended && !drags) tap(touch.point);
    if (touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Cancelled) finger_.reset();
}

/// Several drags in a row don't bring a lord past the next slot either: the turn would have to go all the way
/// round.
void HeroSelectView::drag(float degrees) {
    const float before = finger_->draggedBefore;
    // A finger that finds the ring 30 degrees off its slots can bring it to anything from -55 to
    // 85.
    dragged_ = std::clamp(dragged_ + degrees, std::max(before, 0.0f) - mostDragged,
                          std::min(before, 0.0f) + mostDragged);
    for (Lord& lord : lords_) place(lord, slots[lord.slot] + dragged_);
}

void HeroSelectView::tap(Vec2 point) {
    const auto isHit = [point = ring_->fromScreen(point)](const Lord& lord) {
        return lord.figure->box().contains(point);
    };
    // The front lord is tested first, so where his box overlaps a neighbour's, the tap is his and
    // nothing turns.
    if (isHit(front())) return;
    for (const Lord& lord : lords_)
        if (isHit(lord)) return turn(lord.slot < inFront ? 1 : -1);
}

// --- The ring

/// A frame is longer than a step, so it makes as many as are due.
void HeroSelectView::turn(int direction) {
    busy_ = true;
    // The figures keep the angles to which they were dragged, and the turn starts from there. Only
    // the offset for the next drag begins anew.
    dragged_ = 0;
    choose_->setIsEnabled(false);
    for (Lord& lord : lords_) lord.slot = (lord.slot + direction + slotCount) % slotCount;
    // `due` lives on between the calls and carries over the time that was too short for a step: a
    // frame of 25 ms makes two steps and leaves 5 ms.
    turning_ = every(0, [this, direction, due = 0.0f]() mutable {
        for (due += engine().frameLength(); due >= stepSeconds; due -= stepSeconds)
            if (step(direction)) return arrive();
    });
}

/// True when all are in their slots. Who leaves one end comes to the other along the far side, and takes
/// longer.
bool HeroSelectView::step(int direction) {
    bool isThere = true;
    for (Lord& lord : lords_) {
        const float goal = slots[lord.slot];
        // The exact comparison works because the last step stores `goal` itself. Those who have
        // arrived wait here while the one on the long way still moves.
        if (lord.angle == goal) continue;
        const float next = lord.angle + stepDegrees * float(direction);
        place(lord, distance(next, goal) <= closeEnough ? goal : next);
        isThere = isThere && lord.angle == goal;
    }
    return isThere;
}

void HeroSelectView::arrive() {
    cancel(turning_);
    choose_->setIsEnabled(true);
    const Lord& lord = front();
    // The callback runs after this function has returned; `lord` refers to an element of `lords_`,
    // not to a local copy.
    lord.figure->run(act::sequence({play(lord.id, "attack"), act::call([this, &lord] {
                                        busy_ = false;
                                        lord.figure->run(act::forever(play(lord.id, "stand")), figureTag);
                                    })}),
                     figureTag);
}

void HeroSelectView::choose() const { chooseLord(front().id); }
