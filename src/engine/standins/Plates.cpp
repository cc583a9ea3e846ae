/*
 * Draws buttons, item borders, gauges and badges as stacks of filled shapes, from a dark edge
 * through a gradient to highlights. Each look takes its colour from the request, with a default of
 * its own, and derives the other tones from it. Plates and badges go through colorOf, which also
 * shows the disabled and pressed states, while rims and gauges ignore those. Signs and names come
 * last, on top of the finished plate.
 */
#include "engine/standins/Letters.h"
#include "engine/standins/Looks.h"
#include "engine/standins/Palette.h"

#include <algorithm>
#include <string_view>

namespace {

Color colorOf(const Wanted& wanted) {
    const Color color = wanted.color().value_or(palette::navy);
    // Tested first, so a button that is both disabled and pressed gets the grey.
    if (wanted.isDisabled()) return mix(palette::grey, color, 0.12f);
    return wanted.isPressed() ? darker(color, 0.22f) : color;
}

/// What the picture is about: "city_reward" in "btn_city_reward_pressed".
std::string_view subjectOf(const Wanted& wanted) {
    std::string_view id = wanted.id;
    if (id.starts_with("btn_")) id.remove_prefix(4);
    // Without an underscore rfind gives npos, and the id stays whole. The result is a view into
    // the id, not a copy.
    return id.substr(0, id.rfind('_'));
}

void label(Board& board, const Rect& box, float unit) {
    // A sign takes precedence over the name, and a plate with neither stays blank. "high" moves
    // the sign's centre from 50 to 36 percent of the height.
    if (board.hasSign()) {
        const float side = std::min(box.width, box.height) * (board.hasGlyph() ? 0.82f : 0.66f);
        const float middle = box.y + box.height * (board.wanted.has("high") ? 0.36f : 0.5f);
        board.drawSign({box.centre().x - side / 2, middle - side / 2, side, side},
                       board.wanted.isDisabled() ? palette::mist : Color{255, 236, 190});
    } else if (board.wanted.has("named")) {
        board.letters.writeId(board.image, subjectOf(board.wanted), inset(box, 4 * unit), palette::parchment);
    }
}

void drawBadge(Board& board, const Shape& whole, float side) {
    const Color color = colorOf(board.wanted);
    const float edge = std::max(1.5f, side * 0.05f);
    board.sketch.fill(whole, darker(color, 0.7f));
    // The gradients run from 0 to side in the picture's own coordinates, not in those of the
    // shape.
    board.sketch.fill(whole.grown(-1), Paint::vertical(0, palette::brightGold, side, palette::darkGold));
    board.sketch.fill(whole.grown(-edge),
                      Paint::vertical(0, lighter(color, 0.25f), side, darker(color, 0.35f)));
    board.sketch.bevel(whole.grown(-edge), side * 0.08f, 0.3f);
}

}  // namespace

namespace look {

void plate(Board& board) {
    const bool pressed = board.wanted.isPressed();
    const Color color = colorOf(board.wanted);

    // Measures scale with the shorter side within limits: 50 pixels give 1, 100 give 1.6 instead
    // of 2, and 20 give 0.5 instead of 0.4.
    const float unit = std::clamp(std::min(board.box.width, board.box.height) / 50, 0.5f, 1.6f);
    Rect outer = inset(board.box, unit);
    // Leaves room below for the shadow, and for the pressed plate to sink by one unit.
    outer.height -= 2 * unit;
    if (pressed) outer.y += unit;
    const float radius = std::min(9 * unit, outer.height / 2);
    const Rect inner = inset(outer, 2.5f * unit);
    // Rows count downwards, so the rectangle's top() is its lower edge here.
    const float top = inner.y, bottom = inner.top();

    const Shape body = shape::box(inner, radius - 2 * unit);
    Sketch& sketch = board.sketch;
    if (!pressed)
        sketch.fill(shape::box(outer, radius).moved({0, 2 * unit}), faded(palette::ink, 0.45f), 3 * unit);
    sketch.fill(shape::box(outer, radius), darker(color, 0.72f));
    sketch.fill(shape::box(inset(outer, unit), radius - unit),
                pressed ? Paint::vertical(top, palette::darkGold, bottom, palette::gold)
                        : Paint::vertical(top, lighter(palette::gold, 0.35f), bottom, palette::darkGold));
    // Pressing turns both gradients and the bevel round and leaves out shadow and gloss, so the
    // plate looks pushed in.
    sketch.fill(body, pressed ? Paint::vertical(top, darker(color, 0.28f), bottom, color)
                              : Paint::vertical(top, lighter(color, 0.16f), bottom, darker(color, 0.22f)));
    if (!pressed) {
        const Rect gloss{inner.x, inner.y, inner.width, inner.height * 0.48f};
        // The intersection with the body keeps the gloss inside the rounded corners.
        sketch.fill(body & shape::box(gloss), Color{255, 255, 255, 24});
    }
    sketch.bevel(body, 2.2f * unit, pressed ? -0.35f : 0.45f);

    label(board, inner, unit);
}

/// The border of an item, in the colour of its quality.
void rim(Board& board) {
    const Color color = board.wanted.color().value_or(palette::steel);
    const float unit = std::min(board.box.width, board.box.height) / 80;
    const Rect outer = inset(board.box, unit);
    const Rect inner = inset(outer, 5 * unit);
    const float top = outer.y, bottom = outer.top();
    const Shape border = shape::box(outer, 9 * unit);
    const Shape hole = shape::box(inner, 5 * unit);
    board.sketch.fill(border, darker(color, 0.7f));
    board.sketch.fill(border.grown(-unit),
                      Paint::vertical(top, lighter(color, 0.45f), bottom, darker(color, 0.3f)));
    board.sketch.bevel(border.grown(-unit), 2 * unit, 0.4f);
    // The middle is filled as well, so a rim has to lie beneath the item's picture and not over
    // it.
    board.sketch.fill(hole, darker(color, 0.78f));
    board.sketch.fill(hole.grown(-unit), Paint::radial(inner.centre(), inner.width * 0.72f,
                                                       lighter(mix(palette::slate, color, 0.7f), 0.12f),
                                                       mix(palette::night, color, 0.2f)));
}

void bar(Board& board) {
    // These words must match the names as they are written, "backgroud" included. A groove is
    // settled first, so "vivid" and the colour have no effect on it.
    const bool groove = board.wanted.hasAny({"bg", "down", "black", "backgroud", "background", "under"});
    const Color color = board.wanted.color().value_or(palette::green);
    const float radius = board.box.height / 2;
    const float bottom = board.box.height;
    const Shape whole = shape::box(board.box, radius);
    if (groove) {
        board.sketch.fill(whole, mix(palette::darkGold, palette::ink, 0.35f));
        board.sketch.fill(whole.grown(-1), Paint::vertical(0, palette::ink, bottom, palette::night));
        return;
    }
    if (board.wanted.has("vivid")) {
        // Only the balance of green and red counts, so blue, with 112 against 52, also becomes the
        // bright green.
        const Color light = color.g > color.r ? Color{96, 240, 48} : Color{255, 56, 40};
        board.sketch.fill(whole, palette::ink);
        board.sketch.fill(whole.grown(-bottom / 7),
                          Paint::vertical(0, lighter(light, 0.25f), bottom, darker(light, 0.15f)));
        return;
    }
    board.sketch.fill(whole, darker(color, 0.5f));
    board.sketch.fill(whole.grown(-1),
                      Paint::vertical(0, lighter(color, 0.4f), bottom, darker(color, 0.25f)));
    // A strip of light between the round ends, starting at 18 percent of the height.
    board.sketch.fill(
        shape::box({radius, bottom * 0.18f, board.box.width - 2 * radius, bottom * 0.2f}, bottom * 0.1f),
        Color{255, 255, 255, 90});
}

/// One half of a ring: gauges around a portrait.
void bow(Board& board) {
    const Color color = board.wanted.color().value_or(palette::green);
    const float radius = board.box.height / 2, width = radius * 0.18f;
    // The centre lies on the picture's edge, so the picture itself cuts the ring in half: "left"
    // puts it on the right edge and shows the left half.
    const Vec2 middle{board.wanted.has("left") ? board.box.width : 0, radius};
    // Half the width comes off the radius to keep the band inside: a height of 100 gives a width
    // of 9 around a radius of 45.5.
    const Shape ring = shape::circle(middle, radius - width / 2).outline(width);
    board.sketch.fill(ring, darker(color, 0.5f));
    board.sketch.fill(ring.grown(-1), Paint::vertical(0, lighter(color, 0.4f), board.box.height, color));
}

/// A round plate: dots that count news, bubbles over buildings.
void badge(Board& board) {
    const float side = std::min(board.box.width, board.box.height);
    drawBadge(board, shape::circle(board.box.centre(), side / 2 - 0.5f), side);
    if (board.hasSign()) board.drawSign(board.middle(board.hasGlyph() ? 0.64f : 0.56f), palette::gold);
}

/// A badge in the upper part of the picture, whose tip points at what it floats over.
void bubble(Board& board) {
    const float w = board.box.width, h = board.box.height;
    // The tip starts at 0.66 of the height and the box ends at 0.74. They overlap, and as one
    // joined shape they get a common edge and bevel without a seam.
    const Shape tip = shape::polygon({{0.3f * w, 0.66f * h}, {0.7f * w, 0.66f * h}, {0.5f * w, 0.98f * h}});
    drawBadge(board, shape::box({0.08f * w, 0, 0.84f * w, 0.74f * h}, 0.28f * w) + tip, h);
}

}  // namespace look
