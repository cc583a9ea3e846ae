#pragma once

#include "engine/nodes/Node.h"

#include <functional>
#include <vector>

class Sprite;

/// The enemy before the walls of the story's city: six formations and three catapults. It lives as long as
/// the map on which it stands.
class Siege {
public:
    explicit Siege(Node& map);

    /// Sets the formations marching and shooting.
    void startAttack();
    /// Starts the catapults.
    void Boom();

    /// Flies the sprite along an arc, and removes it.
    static void arrowEffect(Sprite& arrow, Vec2 target);
    /// The same for a stone, which bursts where it lands.
    void catapultEffect(Sprite& stone, Vec2 target);

    /// Lets the next stone that lands shake the map; `done` follows the shake.
    void startShake(std::function<void()> done);
    void shakeScreen();

private:
    struct Troop;
    struct Catapult;
    static const Troop troops[];
    static const Catapult catapults[];

    void march(const Troop& troop);
    void castBall(Vec2 from);
    void shootArrow(Vec2 from);
    void hurl(const Catapult& catapult);
    void burst(const char* animation, Vec2 place);

    Node& map_;
    bool enableShake_ = false;
    std::function<void()> shakeCbk_;
};
