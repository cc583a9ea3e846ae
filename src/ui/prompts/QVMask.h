#pragma once

#include "base/Signal.h"
#include "engine/Colors.h"
#include "engine/nodes/Node.h"

#include <string>
#include <vector>

struct MaskOptions {
    float alpha = 100;
    Color color = QVColor::black;
    std::vector<Rect> holes;  ///< on the screen; touches that begin there go on to what lies below
    std::string holeImage;    ///< a picture that is stretched to each hole as its shape; empty: round holes
    bool showHoleImage = false;    ///< also draws that picture as the hole's frame
    Rect holeImageMiddle;          ///< see `NineSlice`
    bool rectSwallow = false;      ///< the holes are transparent but swallow touches
    bool watchOnly = false;        ///< takes no touch at all
    bool bShowGuideArrow = false;  ///< points at the first hole
    bool bGuideArrowFly = false;   ///< the arrow flies in from the last arrow's place
    std::string debugTips;         ///< a text shown in a corner in debug builds
};

/// Lies over the whole screen, dims it and takes every touch.
class QVMask : public Node {
public:
    explicit QVMask(MaskOptions options = {});

    Signal<const Touch&> touched;        ///< every touch event except a cancellation
    Signal<const Touch&> clicked;        ///< a tap
    Signal<const Touch&> clickedInHole;  ///< a finger came down and left in a hole

    bool isOnClipArea(Vec2 point) const;
    /// Whether the current or last touch began in a hole.
    bool beganInHole() const { return beganInHole_; }
    /// Sets whether the mask swallows touches or only observes them.
    void swallow(bool on) { options_.watchOnly = !on; }
    void setColorLayerOpacity(float alpha) { dimming_->setOpacity(alpha); }
    /// Sets whether touches pass through the holes.
    void setClipTouchEnable(bool enabled) { holesOpen_ = enabled; }

protected:
    const Rect& hole() const { return options_.holes.front(); }

private:
    void cutHoles(Node& dimming);
    void createGuideArrow();
    TouchAnswer onTouchHandler(const Touch& touch);

    MaskOptions options_;
    Node* dimming_;
    TapDetector tap_;
    bool holesOpen_ = true;
    bool beganInHole_ = false;
};

/// Half dark, with a framed hole for each thing that the player may touch.
class QVMaskForFormation : public QVMask {
public:
    explicit QVMaskForFormation(std::vector<Rect> holes)
        : QVMask({.alpha = 127.5f,
                  .holes = std::move(holes),
                  .holeImage = "com_clip_rect.png",
                  .showHoleImage = true,
                  .holeImageMiddle = {0, 0, 512, 512}}) {}
};
