#pragma once

#include "engine/Engine.h"
#include "engine/device/Window.h"
#include "game/TestGame.h"

/// Taps like a player's finger, which `DoubleTap` watches, and returns when the next tap may follow: this
/// long after the beginning of this one.
inline void fingerTap(TestGame& game, Vec2 point, std::chrono::duration<double> untilNext) {
    constexpr auto down = 0.07s;
    const Size screen = engine().screen();
    const Vec2 share{point.x / screen.width, point.y / screen.height};
    engine().machine().window.post(FingerEvent{0, TouchPhase::Began, share});
    game.pass(down);
    engine().machine().window.post(FingerEvent{0, TouchPhase::Ended, share});
    game.pass(untilNext - down);
}
