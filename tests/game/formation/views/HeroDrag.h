#pragma once

#include "engine/Engine.h"
#include "engine/nodes/Touches.h"
#include "game/TestGame.h"

/// Takes the hero of a head or a place to a point of the screen, upwards first, as he must leave the list.
/// Gives the finger, which is still down.
inline int carryHero(TestGame& game, Vec2 start, Vec2 to) {
    const int finger = engine().touches().press(start);
    for (const Vec2 point : {start + Vec2{0, 30}, start + Vec2{0, 50}, to}) {
        game.pass(0.04s);
        engine().touches().move(finger, point);
    }
    game.pass(0.04s);
    return finger;
}

inline int carryHero(TestGame& game, const std::string& from, Vec2 to) {
    return carryHero(game, game.box(from).centre(), to);
}

inline void moveHero(TestGame& game, const std::string& from, Vec2 to) {
    engine().touches().release(carryHero(game, from, to));
    game.pass(0.3s);
}
