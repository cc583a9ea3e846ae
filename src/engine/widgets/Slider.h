#pragma once

#include "base/Signal.h"
#include "engine/nodes/Node.h"

#include <string>

class Bar;
class Sprite;

struct SliderOptions {
    std::string image;      ///< the track; the slider is as large as this picture
    std::string fillImage;  ///< covers the track up to the thumb
    std::string thumbImage;
    float least = 0;
    float most = 100;
    float value = 0;
    bool upright = false;
    bool jumps = true;  ///< the thumb goes where the track is touched; otherwise it must be dragged
};

/// A thumb that the finger moves along a track, from the least value on the left (or at the bottom) to the
/// most.
class Slider : public Node {
public:
    explicit Slider(const SliderOptions& options);

    float value() const { return value_; }
    /// Kept within the range. Tells nobody: `changed` is for what the player does.
    void setValue(float value);

    Signal<float> changed;

private:
    TouchAnswer touched(const Touch& touch);
    float valueAt(Vec2 own) const;

    float least_, most_, value_ = 0;
    bool upright_, jumps_;
    Bar* fill_;
    Sprite* thumb_;
    Vec2 grip_;  ///< from the finger to the middle of the thumb
};
