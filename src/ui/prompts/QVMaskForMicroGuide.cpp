/*
 * Places an arrow and, if there are words, a bubble beside the target, on a mask that neither dims
 * nor swallows. The text is measured first, because the size of the bubble decides which places
 * have room.
 */
#include "ui/prompts/QVMaskForMicroGuide.h"

#include "engine/Engine.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "ui/effects/GuidePointer.h"
#include "ui/widgets/QVLabel.h"

#include <algorithm>
#include <cmath>

namespace {

/// In up to three lines of 300, or in three longer ones.
float wrapWidth(float width) {
    // A width of 250 stays, 700 needs three lines and gives 300, and 1000 would need four, so it
    // becomes floor(333.3 + 20.5) = 353.
    constexpr float usual = 300;
    if (width < usual) return width;
    return std::ceil(width / usual) <= 3 ? usual : std::floor(width / 3 + 20 + 0.5f);
}

/// How far a box that sticks out has to move back into the screen.
Vec2 wayBack(const Rect& room) {
    // On a screen 640 wide, a box whose right edge is at 660 yields -20 and one that starts at -15
    // yields 15. A box inside yields 0.
    const auto [width, height] = engine().screen();
    return {room.right() > width ? width - room.right() : std::max(-room.x, 0.0f),
            room.top() > height ? height - room.top() : std::max(-room.y, 0.0f)};
}

}  // namespace

QVMaskForMicroGuide::QVMaskForMicroGuide(const Rect& target, const Words& tips)
    : QVMask({.alpha = 0, .holes = {target}, .watchOnly = true}) {
    createGuideArrow(tips);
}

void QVMaskForMicroGuide::createGuideArrow(const Words& tips) {
    const bool hasTips = !tips.text().empty();
    LabelOptions text{.text = tips, .color = QVColor::ricewhite, .outline = QVColor::black};
    Size bubble{61, 61};
    if (hasTips) {
        text.box.width = wrapWidth(Label::measure(text).width);
        // The second measurement sees the wrapped text, as the box width is set by now.
        bubble = {std::max(86.0f, Label::measure(text).width + 14), 86};
    }
    const PointerPlaces places = placesForBubble(hole(), bubble);
    const PointerPlace* found = findRoom(places, hole());
    const PointerPlace& place = found ? *found : leastBadPlace(places, hole());

    auto& arrow = add(std::make_unique<Sprite>("guide_weak_dir_arrow.png"), 10);
    arrow.setPosition(place.arrow);
    arrow.setRotation(place.rotation);
    bob(arrow, place.bob);
    if (!hasTips) return;

    const Size ground{bubble.width + 16, bubble.height + 16};
    auto& panel = add(std::make_unique<NineSlice>("guide_weak_cont_bg.png", ground), 10);
    // Only the panel is pushed back into the screen; the arrow stays, so that it still points at
    // the target.
    panel.setPosition(place.bubble + (found ? Vec2{} : wayBack(place.room)));
    panel.add(createLabel(text)).align(anchor::left, {15, ground.height / 2});
    bob(panel, place.bob);
}
