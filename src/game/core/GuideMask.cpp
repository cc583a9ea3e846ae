/*
 * Claims touches everywhere except inside the opening; an empty opening lets none through.
 */
#include "game/core/GuideMask.h"

GuideMask::GuideMask() {
    onTouch([](const Touch&) { return TouchAnswer::Claim; });
    setHitTest([this](Vec2 point) { return opening_.isEmpty() || !opening_.contains(point); });
}
