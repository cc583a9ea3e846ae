#pragma once

#include "engine/nodes/Node.h"

/// A box of one colour: dimming, backgrounds, separators.
class ColorLayer : public Node {
public:
    ColorLayer(Color color, Size size);

    void setColor(Color color) { color_ = color; }

protected:
    void draw(Canvas& canvas) override;

private:
    Color color_;
};
