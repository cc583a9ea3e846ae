#pragma once

#include "engine/nodes/Node.h"

#include <string>
#include <vector>

/// Whoever taps twice means what lay there at first. So the second half of a double tap is a mistake when it
/// meets what the first hasn't met: what a closed window has covered, what has opened there, or another row.
/// A double tap is quick; any later tap is meant.
class DoubleTap {
public:
    /// Once a frame.
    void pass(float seconds);

    /// A finger comes down. Returns whether a tap with it would be such a mistake.
    bool begin(Node& scene, Vec2 point);
    /// It has tapped there.
    void remember(Node& scene, Vec2 point);
    /// From now on, a tap at the place of the last one is a mistake for a while, whatever lies there.
    void rest();

    /// Whether two touches are meant for the same place.
    static bool isNear(Vec2 one, Vec2 other);

private:
    static constexpr float quick = 0.3f, resting = 0.5f;  // seconds

    struct Met {
        Weak<Node> node;
        std::string name;
    };

    /// Whether the last tap has met this node, or one that was drawn anew as this: it has the same name in
    /// the same place of what is still there. Nothing is met where nothing was.
    bool isMet(const Node* node) const;

    Vec2 point_{-100, -100};  ///< beside the screen, until a finger comes down
    std::vector<Met> met_;    ///< by the last tap, with all in which it lies
    float age_ = quick;       ///< of the last tap
    float rest_ = 0;          ///< how much longer its place rests
};
