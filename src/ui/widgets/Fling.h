#pragma once

#include "engine/Geometry.h"

#include <optional>
#include <string_view>

/// The map glides on after a quick swipe.
class Fling {
public:
    struct Swipe {
        Vec2 way;         ///< of the finger
        double duration;  ///< seconds
        double rested;    ///< since it last moved
    };
    /// Nothing for a slow one, or when the finger came to rest before it left.
    static std::optional<Fling> after(const Swipe& swipe, float screenWidth, std::string_view system);

    /// The way in the next frame.
    Vec2 step(float seconds);
    bool isOver() const { return speed_ <= 0; }

private:
    Fling(Vec2 direction, float speed)
        : direction_(direction), speed_(speed), slowing_(speed / slowingTime) {}

    static constexpr float time = 0.2f, slowingTime = 0.15f;

    Vec2 direction_;
    float speed_;    ///< points a second
    float slowing_;  ///< of it a second
    float passed_ = 0;
};
