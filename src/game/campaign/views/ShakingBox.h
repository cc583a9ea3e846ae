#pragma once

#include "base/Signal.h"
#include "engine/nodes/Node.h"

#include <optional>
#include <string>

class Sprite;

struct ShakingBoxOptions {
    std::string closed = "dungeon_reward_box_close.png", open = "dungeon_reward_box_open.png";
    Size size = {80, 80};
    Vec2 pictureAnchor = {0.55f, 0.5f};
};

/// A reward box on a map or a bar, placed by its centre. Its owner tells it the state.
class ShakingBox : public Node {
public:
    enum class State {
        Locked,   ///< closed and grey
        Waiting,  ///< closed and shaking
        Open,
    };

    explicit ShakingBox(ShakingBoxOptions options = {});

    /// The same state again leaves the shake running.
    void show(State state);
    std::optional<State> state() const { return state_; }
    Signal<> clicked;

private:
    const ShakingBoxOptions options_;
    Sprite& picture_;
    std::optional<State> state_;
};
