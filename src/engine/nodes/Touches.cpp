/*
 * Queues what fingers do and hands it to the nodes once a frame. Input only appends events;
 * `deliver` works through them in order. The first event of a finger that goes out runs the hit
 * test and asks the nodes, and later ones reach only the receivers gathered then. Handlers may
 * change the scene or make touches of their own, so the walks that call them go over copies of the
 * finger and handler lists, and a receiver is checked again before each phase.
 */
#include "engine/nodes/Touches.h"

#include "base/Guard.h"
#include "engine/nodes/NodeExtras.h"

#include <algorithm>
#include <utility>

namespace {

constexpr int madeByCode = -1;

bool isOver(TouchPhase phase) { return phase == TouchPhase::Ended || phase == TouchPhase::Cancelled; }

bool hasMoved(const Touch& touch) {
    constexpr float tolerance = 20;
    return length(touch.point - touch.start) > tolerance;
}

}  // namespace

/// All that can be touched at this point, front to back.
void Node::findTouched(Vec2 screen, const Transform& parent, std::vector<Node*>& found) {
    if (!visible_) return;
    const Transform place = parent * toParent();
    // A clip bounds the whole branch: a point outside it hits neither the node nor its children,
    // even where they stick out.
    if (const Rect* clip = this->clip(); clip && !clip->contains(place.inverse()(screen))) return;
    sortChildren();

    const bool touched = isTouchable() && isHit(place, screen);
    const bool looksFirst = touched && extras_->looksFirst;
    if (looksFirst) found.push_back(this);
    // Relies on the children being sorted: from the back of the list come those in front of the
    // node, then, from the first negative order on, those behind it. Orders -1, 0 and 2 give 2, 0,
    // the node, -1.
    auto child = children_.rbegin();
    for (; child != children_.rend() && (*child)->order_ >= 0; ++child)
        (*child)->findTouched(screen, place, found);
    if (touched && !looksFirst) found.push_back(this);
    for (; child != children_.rend(); ++child) (*child)->findTouched(screen, place, found);
}

struct Touches::Receiver {
    Weak<Node> node;
    std::shared_ptr<TouchesHandler> handler;
    bool over = false;
};

struct Touches::Finger {
    int windowFinger;
    Touch touch;
    // Settled when the finger is made, because `windowFinger` is given up while the end of the
    // touch still waits for delivery.
    bool isReal = windowFinger != madeByCode;
    bool down = false;        ///< its beginning has been delivered
    bool isMistaken = false;  ///< as the second half of a double tap: nobody hears of it unless it drags
    bool isAlone = false;     ///< its receivers hear of no other finger that is down
    std::vector<Receiver> receivers;
};

// --- What comes in

int Touches::add(int windowFinger, Vec2 point) {
    // A finger keeps its id until its end has been delivered, so one that comes down in the same
    // frame gets another: with 0 and 2 taken, it is 1.
    int id = 0;
    while (find(id)) ++id;
    fingers_.push_back(std::make_shared<Finger>(
        Finger{windowFinger, {.id = id, .point = point, .previous = point, .start = point}}));
    events_.push_back({id, TouchPhase::Began, point});
    return id;
}

Touches::FingerPointer Touches::find(int id) const {
    for (const auto& finger : fingers_)
        if (finger->touch.id == id) return finger;
    return nullptr;
}

void Touches::feed(int windowFinger, TouchPhase phase, Vec2 point) {
    const auto known = std::find_if(fingers_.begin(), fingers_.end(),
                                    [&](const auto& finger) { return finger->windowFinger == windowFinger; });
    if (known == fingers_.end()) {
        if (phase == TouchPhase::Began) add(windowFinger, point);
        return;
    }
    Finger& finger = **known;
    if (phase == TouchPhase::Moved) return move(finger.touch.id, point);

    const bool endWasLost = phase == TouchPhase::Began;
    events_.push_back({finger.touch.id, endWasLost ? TouchPhase::Cancelled : phase, point});
    // Frees the window's number at once. The next `Began` under it then makes a new finger instead
    // of finding this one.
    finger.windowFinger = madeByCode;
    if (endWasLost) add(windowFinger, point);
}

int Touches::press(Vec2 point) { return add(madeByCode, point); }

void Touches::move(int id, Vec2 point) {
    // Many moves of one frame are one.
    if (!events_.empty() && events_.back().id == id && events_.back().phase == TouchPhase::Moved)
        events_.back().point = point;
    else
        events_.push_back({id, TouchPhase::Moved, point});
}

void Touches::release(int id) { events_.push_back({id, TouchPhase::Ended, std::nullopt}); }

// --- What goes out

void Touches::deliver(Node& scene, float seconds) {
    doubleTap_.pass(seconds);
    // Receivers that were hidden or made untouchable since the last frame get their `Cancelled`
    // here, even if no finger stirs.
    for (const auto& finger : std::vector(fingers_))
        for (Receiver& receiver : finger->receivers) canHear(*finger, receiver);

    // The queue is emptied first, so what handlers press or move meanwhile waits for the next
    // frame.
    for (const Event& event : std::exchange(events_, {})) {
        const FingerPointer finger = find(event.id);
        if (!finger) continue;
        finger->touch.phase = event.phase;
        finger->touch.point = event.point.value_or(finger->touch.point);
        if (finger->isReal) watchForDoubleTap(*finger, scene);
        // A mistaken finger stays unheard within 20 points of its start. If it moves 25 away, it
        // begins there, late, and the same event then follows as `Moved`.
        const bool isHeldBack = finger->isMistaken && !finger->down && !hasMoved(finger->touch);
        if (!isHeldBack) {
            if (!finger->down) begin(*finger, scene);
            if (event.phase != TouchPhase::Began) follow(*finger);
        }
        finger->touch.previous = finger->touch.point;
        if (isOver(event.phase)) std::erase(fingers_, finger);
    }
}

void Touches::watchForDoubleTap(Finger& finger, Node& scene) {
    Touch& touch = finger.touch;
    if (touch.phase == TouchPhase::Began) finger.isMistaken = doubleTap_.begin(scene, touch.point);
    if (touch.phase != TouchPhase::Ended || !DoubleTap::isNear(touch.start, touch.point)) return;
    // A mistaken finger may have dragged, won receivers and come back. `Cancelled` keeps them from
    // taking its end for a tap.
    if (finger.isMistaken)
        touch.phase = TouchPhase::Cancelled;
    else
        doubleTap_.remember(scene, touch.point);
}

void Touches::tapAtOnce(Node& scene, Vec2 point) {
    const FingerPointer finger = find(press(point));
    // Takes back the event that `press` has just queued, since the beginning is delivered right
    // here.
    events_.pop_back();
    finger->isAlone = true;
    finger->touch.phase = TouchPhase::Began;
    begin(*finger, scene);
    finger->touch.phase = TouchPhase::Ended;
    follow(*finger);
    std::erase(fingers_, finger);
}

std::vector<Node*> Touches::touchedAt(Node& scene, Vec2 point) {
    std::vector<Node*> touched;
    guarded("hit test", [&] { scene.findTouched(point, {}, touched); });
    return touched;
}

bool Touches::swallows(const Node& node) { return !node.extras_ || node.extras_->swallowsTouches; }

void Touches::cancelAll() {
    for (const auto& finger : std::vector(fingers_)) {
        if (!finger->down) continue;
        finger->touch.phase = TouchPhase::Cancelled;
        follow(*finger);
        std::erase(fingers_, finger);
    }
}

void Touches::begin(Finger& finger, Node& scene) {
    // Set before anyone is asked, because `tell` lists only fingers that are down.
    finger.down = true;
    for (Node* node : touchedAt(scene, finger.touch.point)) {
        bool claimed = false;
        // All handlers of a node are asked even after one has claimed, and each claim makes a
        // receiver of its own. `Take` counts as a plain claim here and cancels nobody.
        for (const auto& handler : std::vector(node->extras().touchHandlers)) {
            if (!node->isRunning() || !node->isShown() || !node->isTouchable()) break;
            Receiver receiver{*node, handler};
            if (tell(finger, receiver, TouchPhase::Began) == TouchAnswer::Look) continue;
            finger.receivers.push_back(std::move(receiver));
            claimed = true;
        }
        if (claimed && node->extras().swallowsTouches) return;
    }
}

void Touches::follow(Finger& finger) {
    // A taker that looks first stands ahead of the nodes inside it, so those are over before their
    // turn comes and miss this phase.
    for (Receiver& receiver : finger.receivers)
        if (canHear(finger, receiver) && tell(finger, receiver, finger.touch.phase) == TouchAnswer::Take)
            cancelInside(finger, receiver);
}

void Touches::cancelInside(Finger& finger, const Receiver& taker) {
    for (Receiver& receiver : finger.receivers) {
        // Looked up in every round, as a handler that hears `Cancelled` may remove the taker.
        const Node* node = taker.node.get();
        if (!node) return;
        if (receiver.node.get() == node || !canHear(finger, receiver) || !receiver.node->isInside(*node))
            continue;
        receiver.over = true;
        tell(finger, receiver, TouchPhase::Cancelled);
    }
}

bool Touches::canHear(Finger& finger, Receiver& receiver) {
    if (receiver.over) return false;
    const Node* node = receiver.node.get();
    if (node && node->isRunning() && node->isShown() && node->isTouchable()) return true;
    // Marked before the handler is told, so a call that comes back here from the handler sends no
    // second `Cancelled`.
    receiver.over = true;
    if (node && node->isRunning()) tell(finger, receiver, TouchPhase::Cancelled);
    return false;
}

TouchAnswer Touches::tell(const Finger& finger, const Receiver& receiver, TouchPhase phase) {
    std::vector<Touch> down;
    for (const auto& other : fingers_)
        if (other->down && (!finger.isAlone || other.get() == &finger)) down.push_back(other->touch);
    Touch touch = finger.touch;
    touch.phase = phase;
    TouchAnswer answer = TouchAnswer::Look;
    guarded("touch", [&] { answer = (*receiver.handler)(touch, down); });
    return answer;
}

bool TapDetector::feed(const Touch& touch) {
    if (touch.phase == TouchPhase::Began) finger_ = touch.id;
    if (touch.id != finger_) return false;
    const bool near = length(touch.point - touch.start) <= tolerance_;
    // Forgetting the finger makes straying final: with a tolerance of 20, a finger seen 25 away
    // doesn't tap, even if it ends 3 from its start.
    if (isOver(touch.phase) || !near) finger_ = none;
    return near && touch.phase == TouchPhase::Ended;
}
