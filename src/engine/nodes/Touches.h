#pragma once

#include "engine/nodes/DoubleTap.h"
#include "engine/nodes/Node.h"
#include "engine/nodes/Touch.h"

#include <memory>
#include <optional>
#include <vector>

/// Brings what the fingers do to the nodes under them.
///
/// When a finger comes down, every touchable node under it is asked, front to back, until one claims the
/// touch and swallows it. Those who claimed it are its receivers, in that order; nobody joins them later.
class Touches {
public:
    /// A finger of the window, under the window's own number.
    void feed(int windowFinger, TouchPhase phase, Vec2 point);

    /// For what does something else after a tap, or comes late: the place of the last tap takes none for half
    /// a second.
    void restAfterTap() { doubleTap_.rest(); }

    // --- Touches made by code, under the lowest free id. They arrive with the next frame, like all others.
    // --- `DoubleTap` doesn't watch them: code knows what it taps.
    int press(Vec2 point);
    void move(int id, Vec2 point);
    void release(int id);
    void tap(Vec2 point) { release(press(point)); }
    /// A tap that has arrived when the call returns.
    void tapAtOnce(Node& scene, Vec2 point);

    /// Once a frame, which has taken this time.
    void deliver(Node& scene, float seconds);
    /// Who would be asked about a touch at this point, front to back.
    static std::vector<Node*> touchedAt(Node& scene, Vec2 point);
    /// Whether what it claims goes no further.
    static bool swallows(const Node& node);
    /// All touches are over, without tap, drop or page turn.
    void cancelAll();

private:
    struct Receiver;
    struct Finger;
    struct Event {
        int id;
        TouchPhase phase;
        std::optional<Vec2> point;  ///< nothing where the finger is
    };

    using FingerPointer = std::shared_ptr<Finger>;

    int add(int windowFinger, Vec2 point);
    FingerPointer find(int id) const;

    void watchForDoubleTap(Finger& finger, Node& scene);
    void begin(Finger& finger, Node& scene);
    void follow(Finger& finger);
    void cancelInside(Finger& finger, const Receiver& taker);
    /// Who has left hears nothing more; who can't be touched any more hears `Cancelled` and nothing after it.
    bool canHear(Finger& finger, Receiver& receiver);
    TouchAnswer tell(const Finger& finger, const Receiver& receiver, TouchPhase phase);

    std::vector<FingerPointer> fingers_;
    std::vector<Event> events_;
    DoubleTap doubleTap_;
};
