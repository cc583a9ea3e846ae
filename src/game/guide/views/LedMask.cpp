/*
 * Keeps a mask with a hole over one control, which it looks up by id again and again. `follow`
 * compares the wanted hole with the shown one, and on a real change stores it, rebuilds the mask
 * in `show` and emits `moved`. Touches are claimed whether they count or not.
 */
#include "game/guide/views/LedMask.h"

#include "engine/Engine.h"
#include "game/guide/LedControls.h"
#include "ui/prompts/QVMask.h"
#include "ui/scenes/GuideMask.h"

#include <cmath>

namespace {

using Style = LedMaskOptions::Style;

// The margin is for both sides together. In the wide style a control of 200 by 60 gets 40, one of
// 80 by 85 gets 5, as its sides differ by less than 10.
float marginOf(Style style, Size control) {
    constexpr float wide = 40, aroundSquare = 5, close = 10, squareWithin = 10;
    if (style != Style::Wide) return style == Style::Close ? close : 0;
    return std::abs(control.width - control.height) < squareWithin ? aroundSquare : wide;
}

/// A control that only pulses or bobs a little doesn't move its hole.
bool isNear(const Rect& a, const Rect& b) {
    constexpr float slack = 2;
    return length(a.centre() - b.centre()) < slack && std::abs(a.width - b.width) < slack &&
           std::abs(a.height - b.height) < slack;
}

MaskOptions lookOf(const LedMaskOptions& options, const Rect& hole) {
    MaskOptions look{.alpha = 0,
                     .holes = {hole},
                     .watchOnly = true,
                     .bShowGuideArrow = true,
                     .bGuideArrowFly = options.arrowFlies && options.style != Style::Close};
    if (options.style == Style::Free) return look;
    look.alpha = 127.5f;
    look.showHoleImage = true;
    look.holeImage = options.style == Style::Wide ? "com_clip_rect.png" : "com_clip_rect_2.png";
    if (options.style == Style::Wide) look.holeImageMiddle = {0, 0, 512, 512};
    return look;
}

}  // namespace

LedMask::LedMask(LedMaskOptions options) : options_(std::move(options)) {
    setName("ledMask");
    setSize(engine().screen());
    onTouch([this](const Touch& touch) { return hear(touch); });
    hole_ = wantedHole();
    show();
    every(0, [this] { follow(); });
}

Rect LedMask::opening() const {
    if (!hole_) return {};
    return options_.style == Style::Free ? box() : *hole_;
}

std::optional<Rect> LedMask::wantedHole() const {
    const auto control = controlRect(options_.controlId);
    // A control that is partly off the screen still counts while its centre is inside.
    if (!control || !box().contains(control->centre())) return std::nullopt;
    const float margin = marginOf(options_.style, control->size());
    // Half the margin goes to each side: x 100 and width 200 with a margin of 40 give x 80 and
    // width 240.
    return Rect{control->x - margin / 2, control->y - margin / 2, control->width + margin,
                control->height + margin};
}

void LedMask::follow() {
    const auto hole = wantedHole();
    // The comparison is with the hole on show, not with the last look, so slow drift adds up: at
    // 0.5 a time, the fourth step reaches 2 and moves the hole.
    if (hole && hole_ ? isNear(*hole, *hole_) : !hole && !hole_) return;
    hole_ = hole;
    show();
    moved();
}

/// Without a hole it is a shut guide mask, under which `GuideMgr` leaves nobody for long.
void LedMask::show() {
    removeChildren();
    if (!hole_) return void(make<GuideMask>());
    make<QVMask>(lookOf(options_, *hole_));
    // The arrow flies in once; when the mask is rebuilt later, it appears in place.
    options_.arrowFlies = false;
}

TouchAnswer LedMask::hear(const Touch& touch) {
    // The touch has to start and end in the opening, so sliding in or out doesn't count.
    const bool counts = touch.phase == TouchPhase::Ended && opening().contains(touch.start) &&
                        opening().contains(touch.point) && !isControlOpening(options_.controlId);
    if (counts && !std::exchange(wasTapped_, true)) tapped();
    return TouchAnswer::Claim;
}
