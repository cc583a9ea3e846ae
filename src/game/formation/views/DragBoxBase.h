#pragma once

#include "base/Signal.h"
#include "engine/nodes/Node.h"

/// A place from which heroes are dragged, or on which they are dropped. It never swallows a touch, so the
/// drag control above it and a list around it see the same one.
class DragBoxBase : public Node {
public:
    explicit DragBoxBase(Size size);

    /// A touch that began on the box has ended on it.
    Signal<> clicked;
};
