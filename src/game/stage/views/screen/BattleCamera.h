#pragma once

#include "base/Random.h"
#include "engine/Geometry.h"

#include <functional>

class Node;

/// Moves the container of the battle map: by the player's finger, towards a point, or in a shake. A move
/// ends a shake; while either runs, drags and further shakes are ignored.
class BattleCamera {
public:
    static constexpr float usualSpeed = 400;  ///< points a second

    /// Puts the container at its resting place. It must not go before the camera does.
    explicit BattleCamera(Node& container);

    void drag(Vec2 way);
    /// Brings a point of the screen to its centre, as far as the map reaches; without a speed at once. `done`
    /// is always called: on arrival, or when another move takes over.
    void moveScreen(Vec2 point, float speed = usualSpeed, std::function<void()> done = {});
    /// The tutorial's move; see `BattleLookAt`.
    void battleLookAt(Vec2 point, float pace, std::function<void()> done);
    void shakeScreen();

private:
    /// The nearest place of the container at which the map fills the screen.
    Vec2 checkMoveAble(Vec2 place) const;
    bool isBusy() const;
    void stopShakeScreen();

    Node& container_;
    Vec2 beforeShake_;
    std::function<void()> arrived_;
    Random random_;
};
