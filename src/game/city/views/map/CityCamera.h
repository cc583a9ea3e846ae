#pragma once

#include "engine/Geometry.h"

#include <optional>
#include <string_view>

/// Where the city map lies under the screen. Places on the map count from its bottom left, at scale 1.
struct CityCamera {
    static constexpr float smallest = 164 / 274.0f, usual = 212 / 274.0f, largest = 410 / 274.0f;

    Size map;
    Size screen;
    Vec2 position;  ///< of the map's bottom left, on the screen
    float scale = usual;

    /// Moved just so far that nothing beside the map shows.
    CityCamera fixed() const;
    /// With a place of the map under a point of the screen, which is given as a share of the way from its
    /// bottom left to its middle: (1, 1) is the middle.
    CityCamera lookingAt(Vec2 place, Vec2 screenRatio = {1, 1}) const;
    Vec2 placeAt(Vec2 onScreen) const { return (onScreen - position) * (1 / scale); }
};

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
