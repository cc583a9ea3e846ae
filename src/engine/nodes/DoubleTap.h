#pragma once

#include "engine/nodes/Node.h"

#include <string>

/// Whoever taps twice means what lay there at first. So the second tap is a mistake when something else has
/// only just come to its place: what a closed window has covered, what has opened there, or a new scene.
class DoubleTap {
public:
    /// Once a frame.
    void pass(Node& scene);

    void remember(Node& scene, Vec2 point);
    /// Whether a tap that begins now would be such a mistake.
    bool isMistaken(Node& scene, Vec2 point);

    /// Whether two touches are meant for the same place.
    static bool isNear(Vec2 one, Vec2 other);

private:
    static constexpr int watched = 60, newFor = 15;  // frames, of which there are 30 a second

    void look(Node& scene);

    Vec2 point_;
    Weak<Node> met_;
    std::string name_;  ///< of what the first tap has met: it may have been drawn anew
    Weak<Node> there_;  ///< now
    int age_ = watched, thereFor_ = 0;
};
