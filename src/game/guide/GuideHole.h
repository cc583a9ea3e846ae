#pragma once

#include "base/Scope.h"
#include "engine/Geometry.h"

class BaseScene;

/// One step's opening in the guide mask of the current scene.
class GuideHole {
public:
    void open(const Rect& rect);
    void openWholeScreen();
    /// Leaves alone an opening that another step has made since.
    void shut();

private:
    Weak<BaseScene> scene_;
    int number_ = 0;  ///< among the session's holes
};
