/*
 * Reports a click when a touch ends inside the box, however far it strayed in between.
 */
#include "game/formation/views/DragBoxBase.h"

DragBoxBase::DragBoxBase(Size size) {
    setSize(size);
    setAnchor(anchor::centre);
    onTouch([this](const Touch& touch) {
        if (touch.phase == TouchPhase::Ended && isHit(touch.point)) clicked();
        return TouchAnswer::Claim;
    });
    setSwallows(false);
}
