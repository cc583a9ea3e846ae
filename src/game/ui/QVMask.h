#pragma once

#include "base/Signal.h"
#include "engine/Colors.h"
#include "engine/Node.h"

#include <string>
#include <vector>

struct MaskOptions {
    float alpha = 100;
    Color color = QVColor::black;
    std::vector<Rect> holes;     ///< on the screen; touches that begin there go on to what lies below
    std::string holeImage;       ///< its box, stretched to the hole, is what is open; none makes round holes
    bool showHoleImage = false;  ///< also as a frame of the hole
    Rect holeImageMiddle;        ///< see `NineSlice`
    bool rectSwallow = false;    ///< the holes can be looked through, but not touched through
    bool watchOnly = false;      ///< takes no touch at all
};

/// Lies over the whole screen, dims it and takes every touch.
class QVMask : public Node {
public:
    explicit QVMask(MaskOptions options = {});

    Signal<const Touch&> touched;        ///< whatever a finger does, except that it is cancelled
    Signal<const Touch&> clicked;        ///< a tap
    Signal<const Touch&> clickedInHole;  ///< a finger came down and left in a hole

    bool isOnClipArea(Vec2 point) const;
    /// A mask without it takes the touches in its holes, too.
    void setClipTouchEnable(bool enabled) { holesOpen_ = enabled; }

private:
    void cutHoles(Node& dimming);
    TouchAnswer onTouchHandler(const Touch& touch);

    MaskOptions options_;
    TapDetector tap_;
    bool holesOpen_ = true;
    bool beganInHole_ = false;
};
