#pragma once

#include "engine/nodes/Sprite.h"

#include <functional>
#include <string>

class BuildingBase;

/// A button that floats over a building and trembles now and then. What it does happens as soon as the finger
/// comes down.
class FloatBtn : public Sprite {
public:
    /// On the plate "100x100.png" unless it is another one.
    FloatBtn(BuildingBase& building, const std::string& sign, const std::string& plate = "100x100.png");

    /// A finger that goes on from there sweeps over the map.
    FloatBtn& onTouched(std::function<void()> function);
    /// In place of that: it acts when the finger lifts, unless that has dragged the map.
    FloatBtn& onTapped(std::function<void()> function);

private:
    void takeTouches(std::function<void(const Touch&)> function);

    BuildingBase& owner_;
    TapDetector tap_{10};
};

/// A floating button that stands as long as a building is in some state.
///
///     Marker flour_{*this, {.name = "flour", .sign = "flour.png", .action = [] { mill().collect(); }}};
///     void showState() override { flour_.show(mill().hasFlour()); }
class Marker {
public:
    struct Options {
        std::string name;
        std::string sign;
        std::function<void()> action;
        bool waitsForTap = false;  ///< otherwise it acts as soon as the finger comes down
    };

    Marker(BuildingBase& building, Options options) : building_(building), options_(std::move(options)) {}

    void show(bool shown);
    /// Null while it doesn't stand.
    FloatBtn* button() const { return button_.get(); }
    /// Does what a touch on it does, and returns false if it doesn't stand.
    bool press() const;

private:
    BuildingBase& building_;
    Options options_;
    Weak<FloatBtn> button_;
};

/// Shakes a node every five seconds, for ever.
Action trembling();
