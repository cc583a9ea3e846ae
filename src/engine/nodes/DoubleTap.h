#pragma once

#include "engine/nodes/Node.h"

#include <string>
#include <vector>

/// Whoever taps twice means what lay there at first. So the second tap is a mistake when something else has
/// only just come to its place: what a closed window has covered, what has opened there, or a new scene.
class DoubleTap {
public:
    /// Once a frame.
    void pass(Node& scene);

    void remember(Node& scene, Vec2 point);
    /// What the first tap has met does something else from now on, as if it had only just come.
    void renew();
    /// Whether a tap that begins now would be such a mistake.
    bool isMistaken(Node& scene, Vec2 point);

    /// Whether two touches are meant for the same place.
    static bool isNear(Vec2 one, Vec2 other);

private:
    static constexpr int watched = 60, newFor = 9;  // frames, of which there are 30 a second

    struct Met {
        Weak<Node> node;
        std::string name;
    };

    void look(Node& scene);
    /// Whether the first tap has met this node, or one that was drawn anew as this: it has the same name in
    /// the same place of what is still there.
    bool isMet(const Node* node) const;

    Vec2 point_;
    std::vector<Met> met_;  ///< by the first tap, with all in which it lies
    Weak<Node> there_;      ///< now
    int age_ = watched, thereFor_ = 0;
};
