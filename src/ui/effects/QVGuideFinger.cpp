/*
 * Lays a mask with two holes over the whole screen and runs one endless action on a finger between
 * the centres of the holes.
 */
#include "ui/effects/QVGuideFinger.h"

#include "engine/Engine.h"
#include "engine/nodes/Sprite.h"
#include "ui/prompts/QVMask.h"

static constexpr int slideTag = 1;

QVGuideFinger::QVGuideFinger(const Rect& from, const Rect& to) : from_(from.centre()), to_(to.centre()) {
    setSize(engine().screen());
    make<QVMaskForFormation>(std::vector{from, to});
    finger_ = &make<Sprite>("com_guide_finger.png");
    finger_->setAnchor({0.3f, 0.6f});
    replay();
}

void QVGuideFinger::replay() {
    // A round ends with the finger shrunk, transparent and at `to_`. This step undoes all three;
    // without it the second round would be invisible.
    const auto toStart = [this] {
        finger_->setScale(1);
        finger_->setOpacity(255);
        finger_->setPosition(from_);
    };
    finger_->run(act::forever(act::sequence({act::call(toStart), act::scaleTo(0.5f, 0.8f),
                                             act::moveTo(1, to_), act::fadeOut(0.5f)})),
                 slideTag);
}
