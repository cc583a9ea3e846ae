/*
 * Lets a test play touches and drags frame by frame. The press comes with the constructor and the
 * release with the destructor, so a scope decides how long the finger stays down.
 */
#pragma once

#include "engine/TestEngine.h"
#include "engine/nodes/Touches.h"

/// A finger that touches the screen as long as it lives. Every step takes a frame.
class Finger {
public:
    Finger(TestEngine& test, Vec2 point) : test_(test), point_(point), id_(touches().press(point)) {
        test_.frame();
    }
    ~Finger() {
        touches().release(id_);
        test_.frame();
    }
    // A copy would release the same touch twice.
    Finger(const Finger&) = delete;
    Finger& operator=(const Finger&) = delete;

    // Goes the way in equal steps: {30, 0} in 3 frames moves by 10 each time. It takes at least
    // one frame.
    Finger& move(Vec2 way, int frames = 1) {
        const Vec2 step = way * (1.0f / frames);
        for (; frames > 0; --frames) {
            touches().move(id_, point_ += step);
            test_.frame();
        }
        return *this;
    }
    Finger& rest(double seconds) {
        test_.pass(seconds);
        return *this;
    }

private:
    Touches& touches() { return test_.engine.touches(); }

    TestEngine& test_;
    Vec2 point_;
    int id_;
};
