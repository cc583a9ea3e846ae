#pragma once

#include "engine/Node.h"

#include <array>

class Label;
class QVButton;
class Sprite;

/// Three lords on a turning ring: the player picks the one in front, and the game begins with that look.
class HeroSelectView : public Node {
public:
    HeroSelectView();

private:
    struct Lord {
        int id = 0;
        Sprite* figure = nullptr;
        int slot = 0;     ///< where it stands or goes
        float angle = 0;  ///< on the ring, in degrees
    };

    void placeLords();
    static void place(Lord& lord, float angle);
    const Lord& front() const;

    void touchRing();
    void drag(float degrees);
    void tap(Vec2 point);
    void turn(int direction);
    void step(int direction);
    void arrive();
    void choose() const;

    std::array<Lord, 3> lords_;
    Node* ring_;
    QVButton* choose_;
    float dragged_ = 0;    ///< degrees away from the slots
    float touchedAt_ = 0;  ///< the same when the finger came down
    TimerId turning_ = 0;
    bool busy_ = false;
};
