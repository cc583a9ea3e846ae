/*
 * Provides the building blocks of the panels. Parts are hung below the body's origin while the
 * final height is still unknown; finish then lifts the body by that height, so that the first part
 * ends up at the top.
 */
#include "ui/tips/TipsPanel.h"

#include "engine/nodes/NineSlice.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/icons/QVIcons.h"

void TipsPanel::finish() {
    setSize({width_, reached_});
    body_->setPosition({0, reached_});
    constexpr Vec2 margin{6, 4};  // between the texts and the border
    // The ground is larger than the panel on all sides: a panel 370 wide gets one of 382.
    auto& ground = add(
        createContentBackground({width_ + 2 * margin.x, reached_ + 2 * margin.y}, {}, "new_scale9_tips.png"),
        -1);
    ground.setName("frameBg");
    ground.setPosition({-margin.x, -margin.y});
}

Label& TipsPanel::write(Words text, Color color, Vec2 place, float width) {
    Label& label = put(createLabel({.text = std::move(text), .color = color, .box = {width, 0}}), place);
    // A label without a width stays on one line and shrinks to the room up to the right edge, 140
    // for a place at 230 in a panel of 370.
    if (const float room = width_ - place.x; width <= 0 && room > 0) label.shrinkTo(room);
    return label;
}

Label& TipsPanel::writeRight(Words text, Color color, Vec2 place) {
    return put(createLabel({.text = std::move(text), .color = color, .align = Align::Right}), place,
               anchor::rightTop);
}

Label& TipsPanel::writeMiddle(Words text, Color color, Vec2 middle) {
    return put(createLabel({.text = std::move(text), .color = color, .align = Align::Centre}), middle,
               anchor::centre);
}

void TipsPanel::drawRule(float width) {
    put(std::make_unique<NineSlice>("new_scale9_transverse_line.png", Size{width, 2}), {2, 0});
}

Label& TipsPanel::describe(const std::string& icon, Words name, float nameTop) {
    const Node& picture = put(createIcon({.id = icon}, {.skipEvent = true}), {9, 10});
    Label& label = write(std::move(name), QVColor::orange, {100, nameTop}, 265);
    label.setName("name");
    // The icon alone decides the height: one 80 high puts the rule at 95, 5 below it.
    skip(15 + picture.size().height);
    drawRule();
    return label;
}
