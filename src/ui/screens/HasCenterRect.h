#pragma once

#include "engine/Geometry.h"

/// A control whose box is not the place at which the tutorial should point.
class HasCenterRect {
public:
    /// That place, on the screen.
    virtual Rect getCenterRect() const = 0;

protected:
    ~HasCenterRect() = default;
};
