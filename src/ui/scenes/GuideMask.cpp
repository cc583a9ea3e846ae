/*
 * Blocks touches through its hit test: the mask counts as hit everywhere but in the opening, and
 * claims what hits it.
 */
#include "ui/scenes/GuideMask.h"

#include "base/Text.h"
#include "core/LorwickConfig.h"
#include "engine/Engine.h"
#include "engine/nodes/Shapes.h"
#include "engine/text/Label.h"

GuideMask::GuideMask() {
    onTouch([](const Touch&) { return TouchAnswer::Claim; });
    // With the opening {250, 170, 100, 60}, a touch at (300, 200) misses the mask and one at (10,
    // 10) is claimed.
    setHitTest([this](Vec2 point) { return opening_.isEmpty() || !opening_.contains(point); });
    open({});
}

void GuideMask::open(const Rect& rect) {
    opening_ = rect;
    if (SHOW_GUIDE_MASK_LAYER) showSides();
}

void GuideMask::showSides() {
    // Each new opening draws the sides afresh.
    removeChildren();
    const Size screen = engine().screen();
    const Rect& open = opening_;
    const struct {
        const char* name;
        Rect box;
        Color color;
    } sides[] = {
        {"left", {0, 0, open.isEmpty() ? screen.width : open.x, screen.height}, {255, 0, 255}},
        {"top", {open.x, open.top(), open.width, screen.height - open.top()}, {0, 255, 255}},
        {"right", {open.right(), 0, screen.width - open.right(), screen.height}, {0, 0, 255}},
        {"bottom", {open.x, 0, open.width, open.y}, {255, 0, 0}},
    };
    auto& shapes = make<Shapes>();
    std::string places;
    for (const auto& [name, box, color] : sides) {
        shapes.box(box, {color.r, color.g, color.b, 25});
        shapes.frame(box, color, 2);
        places +=
            text::of(name, " ", int(box.x), ",", int(box.y), " ", int(box.width), ",", int(box.height), "\n");
    }
    make<Label>(LabelOptions{.text = Finished{places}, .size = 12, .color = {255, 255, 255}})
        .align(anchor::top, screen.at(anchor::centre) + Vec2{0, 255});
}
