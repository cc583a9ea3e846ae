#pragma once

#include "engine/nodes/Node.h"

/// Shows its content only inside a rectangle, which may change in every frame.
class ClipBox : public Node {
public:
    explicit ClipBox(const Rect& area) : area_(area) { setSize(area.size()); }

    void setArea(const Rect& area) { area_ = area; }

protected:
    const Rect* clip() const override { return &area_; }

private:
    Rect area_;
};
