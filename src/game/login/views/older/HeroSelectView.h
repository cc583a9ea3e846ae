#pragma once

#include "engine/nodes/Node.h"

#include <array>
#include <optional>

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

    /// The one that holds the ring.
    struct Finger {
        int id = 0;
        float draggedBefore = 0;
        bool drags = false;
    };

    void placeLords();
    static void place(Lord& lord, float angle);
    const Lord& front() const;

    void follow(const Touch& touch);
    void drag(float degrees);
    void tap(Vec2 point);
    void turn(int direction);
    bool step(int direction);
    void arrive();
    void choose() const;

    std::array<Lord, 3> lords_;
    Node* ring_;
    QVButton* choose_;
    std::optional<Finger> finger_;
    float dragged_ = 0;  ///< degrees away from the slots
    TimerId turning_ = 0;
    bool busy_ = false;
};
