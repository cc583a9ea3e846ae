/*
 * Dims the screen around optional holes and decides for each touch whether the nodes below get it
 * too. The constructor builds the picture once: the dimming layer, the holes cut out of it and, if
 * asked for, an arrow at the first hole. From then on `onTouchHandler` does the work: it fixes the
 * swallowing when a touch begins and turns the later phases into signals. Arrows of successive
 * masks share their last place through `gGuideArrowInfo`, so that a new one can start where the
 * previous one stood.
 */
#include "ui/prompts/QVMask.h"

#include "core/Edition.h"
#include "engine/Engine.h"
#include "engine/nodes/ColorLayer.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/ShapeClip.h"
#include "engine/nodes/Shapes.h"
#include "engine/nodes/Sprite.h"
#include "ui/effects/GuidePointer.h"
#include "ui/widgets/QVLabel.h"

#include <algorithm>
#include <utility>

static constexpr float flightTime = 0.3f;

QVMask::QVMask(MaskOptions options) : options_(std::move(options)) {
    setSize(engine().screen());
    setSwallows(!options_.watchOnly);
    onTouch([this](const Touch& touch) { return onTouchHandler(touch); });

    auto dimming = std::make_unique<ColorLayer>(options_.color, size());
    dimming->setOpacity(options_.alpha);
    // Kept before the layer is moved into the tree, because `setColorLayerOpacity` needs it later.
    dimming_ = dimming.get();
    if (options_.holes.empty()) {
        add(std::move(dimming));
    } else {
        auto& outside = make<ShapeClip>(ShapeClip::Show::Outside, ShapeClip::wholeBoxes);
        cutHoles(outside.shape());
        outside.add(std::move(dimming));
    }
    // `hole()` is the front of the list, so an arrow without holes would read an empty vector.
    if (options_.bShowGuideArrow && !options_.holes.empty()) createGuideArrow();
    if (!options_.debugTips.empty() && gEdition->hasDeveloperTools)
        add(createLabel({.text = Finished{options_.debugTips}, .color = QVColor::white}))
            .align(anchor::leftTop, {10, size().height - 10});
}

void QVMask::cutHoles(Node& shape) {
    for (const Rect& hole : options_.holes) {
        if (options_.holeImage.empty()) {
            // The disc spans the longer side: a hole of 100 x 60 gets radius 50 and reaches 20
            // beyond its upper and lower edges. Touches are still tested against the rectangle.
            const float radius = std::max(hole.width, hole.height) / 2;
            shape.make<Shapes>().disc(hole.centre(), radius, QVColor::white);
            continue;
        }
        auto& open = shape.make<Sprite>(options_.holeImage);
        open.setPosition(hole.centre());
        // Each axis is stretched on its own: a picture of 50 x 50 for a hole of 200 x 100 gets the
        // scale {4, 2}.
        open.setScale({hole.width / open.size().width, hole.height / open.size().height});
        if (options_.showHoleImage)
            add(std::make_unique<NineSlice>(options_.holeImage, hole.size(), options_.holeImageMiddle), -1)
                .setPosition(hole.centre());
    }
}

void QVMask::createGuideArrow() {
    const PointerPlaces places = placesForArrow(hole());
    GuideArrowInfo once;
    // Without the shared record `last` refers to the local `once`, which is empty, so the arrow
    // appears directly at its place.
    std::optional<PointerPlace>& last = (gGuideArrowInfo ? *gGuideArrowInfo : once).last;
    const PointerPlace* found = findRoom(places, hole(), last ? std::optional(last->rotation) : std::nullopt);
    const PointerPlace place = found ? *found : places.front();

    auto& arrow = add(std::make_unique<Sprite>("guide_dir_arrow.png"), 10);
    // `start` refers either to the stored place or to `place` itself; the comparison of addresses
    // below tells which, and gives a flight of 0 seconds in the second case.
    const PointerPlace& start = options_.bGuideArrowFly && last ? *last : place;
    const float seconds = &start == &place ? 0 : flightTime;
    arrow.setPosition(start.arrow);
    arrow.setRotation(start.rotation);
    arrow.run(act::sequence(
        {act::together({act::moveTo(seconds, place.arrow), act::rotateTo(seconds, place.rotation)}),
         act::call([&arrow, way = place.bob] { bob(arrow, way); })}));
    // Stored only now, since `start` may refer to the same object: an earlier assignment would
    // start the arrow at its goal.
    last = place;
}

// While the holes are closed this is false everywhere, so a touch that begins in one is treated
// like a touch on the dimming.
bool QVMask::isOnClipArea(Vec2 point) const {
    return holesOpen_ && std::any_of(options_.holes.begin(), options_.holes.end(),
                                     [point](const Rect& hole) { return hole.contains(point); });
}

TouchAnswer QVMask::onTouchHandler(const Touch& touch) {
    const bool inHole = isOnClipArea(touch.point);
    const bool tapped = tap_.feed(touch);
    switch (touch.phase) {
        case TouchPhase::Began:
            beganInHole_ = inHole;
            // Decided once per touch. A call of `swallow` or `setClipTouchEnable` therefore
            // changes the swallowing only from the next touch on.
            setSwallows(!options_.watchOnly && (!inHole || options_.rectSwallow));
            break;
        case TouchPhase::Moved:
            break;
        case TouchPhase::Ended:
            // Start and end need not lie in the same hole. This signal comes before `touched` and
            // `clicked`.
            if (beganInHole_ && inHole) clickedInHole(touch);
            break;
        case TouchPhase::Cancelled:
            beganInHole_ = false;
            return TouchAnswer::Claim;
    }
    touched(touch);
    if (tapped) clicked(touch);
    return TouchAnswer::Claim;
}
