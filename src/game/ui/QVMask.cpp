/*
 * Builds a dimming layer over the whole screen, with holes where asked, and decides for each touch
 * whether it stops here. The constructor draws the layer through a clip that cutHoles fills with
 * the shapes of the holes. Touches are judged separately, by the rectangles of the holes, in
 * onTouchHandler. It sets swallowing when a finger comes down and then sends the signals.
 */
#include "game/ui/QVMask.h"

#include "engine/ColorLayer.h"
#include "engine/Engine.h"
#include "engine/NineSlice.h"
#include "engine/ShapeClip.h"
#include "engine/Shapes.h"
#include "engine/Sprite.h"

#include <algorithm>
#include <utility>

QVMask::QVMask(MaskOptions options) : options_(std::move(options)) {
    setSize(engine().screen());
    onTouch([this](const Touch& touch) { return onTouchHandler(touch); });

    auto dimming = std::make_unique<ColorLayer>(options_.color, size());
    dimming->setOpacity(options_.alpha);
    if (options_.holes.empty()) {
        add(std::move(dimming));
    } else {
        auto& outside = make<ShapeClip>(ShapeClip::Show::Outside, ShapeClip::wholeBoxes);
        cutHoles(outside.shape());
        outside.add(std::move(dimming));
    }
}

void QVMask::cutHoles(Node& shape) {
    for (const Rect& hole : options_.holes) {
        if (options_.holeImage.empty()) {
            // The longer side sets the radius: a hole of 100 x 60 is drawn with radius 50 and is
            // open beyond its upper and lower edge. isOnClipArea still goes by the rectangle.
            const float radius = std::max(hole.width, hole.height) / 2;
            shape.make<Shapes>().disc(hole.centre(), radius, QVColor::white);
            continue;
        }
        auto& open = shape.make<Sprite>(options_.holeImage);
        open.setPosition(hole.centre());
        open.setScale({hole.width / open.size().width, hole.height / open.size().height});
        // The frame is added to the mask and not to `shape`, where it would cut instead of being
        // drawn.
        if (options_.showHoleImage)
            add(std::make_unique<NineSlice>(options_.holeImage, hole.size(), options_.holeImageMiddle), -1)
                .setPosition(hole.centre());
    }
}

// With setClipTouchEnable(false) no point counts as in a hole, so the mask takes touches there and
// clickedInHole stays silent.
bool QVMask::isOnClipArea(Vec2 point) const {
    return holesOpen_ && std::any_of(options_.holes.begin(), options_.holes.end(),
                                     [point](const Rect& hole) { return hole.contains(point); });
}

TouchAnswer QVMask::onTouchHandler(const Touch& touch) {
    const bool inHole = isOnClipArea(touch.point);
    // The detector is fed in every phase, before the early return for a cancelled touch, so that
    // it sees each gesture whole.
    const bool tapped = tap_.feed(touch);
    switch (touch.phase) {
        case TouchPhase::Began:
            beganInHole_ = inHole;
            // Settled when the finger comes down and not changed as it moves, so sliding into or
            // out of a hole makes no difference.
            setSwallows(!options_.watchOnly && (!inHole || options_.rectSwallow));
            break;
        case TouchPhase::Moved:
            break;
        case TouchPhase::Ended:
            // Start and end must both lie in a hole, though not necessarily the same one. For one
            // lift the order is clickedInHole, touched, clicked.
            if (std::exchange(beganInHole_, false) && inHole) clickedInHole(touch);
            break;
        case TouchPhase::Cancelled:
            beganInHole_ = false;
            return TouchAnswer::Claim;
    }
    touched(touch);
    if (tapped) clicked(touch);
    return TouchAnswer::Claim;
}
