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

private:
    BuildingBase& owner_;
};
