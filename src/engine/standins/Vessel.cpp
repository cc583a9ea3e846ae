/*
 * Paints a copper kettle from back to front: legs, belly, lid if closed, rim, and last the round
 * window over the belly. Positions are shares of the board's width and height, and the one choice,
 * open or closed, decides on the lid and on what the window is filled with.
 */
#include "engine/standins/Looks.h"
#include "engine/standins/Palette.h"

namespace look {

/// A kettle with a window in its belly, dark for what a screen lays into it. A `closed` one has its lid on
/// and glows inside.
void vessel(Board& board) {
    const bool isClosed = board.wanted.has("closed");
    const float w = board.box.width, h = board.box.height;
    const Color copper{176, 104, 58};
    // Takes shares of the height, which should match the extent of the shape: the belly reaches
    // from 0.6 - 0.34 = 0.26 to 0.94.
    const auto metal = [&](float top, float bottom) {
        return Paint::vertical(top * h, lighter(copper, 0.3f), bottom * h, darker(copper, 0.55f));
    };
    Sketch& sketch = board.sketch;

    for (const float x : {0.26f, 0.74f})
        sketch.fill(
            shape::line({x * w, 0.84f * h}, {(x < 0.5f ? x - 0.05f : x + 0.05f) * w, 0.96f * h}, 0.08f * w),
            darker(copper, 0.6f));
    const Shape belly = shape::ellipse({w / 2, 0.6f * h}, {0.44f * w, 0.34f * h});
    sketch.fill(belly.moved({0, 4}), faded(palette::ink, 0.6f), 8);
    sketch.fill(belly.grown(2), darker(copper, 0.75f));
    sketch.fill(belly, metal(0.26f, 0.94f));
    sketch.bevel(belly, 5, 0.4f);

    const Shape rim = shape::box({0.17f * w, 0.25f * h, 0.66f * w, 0.07f * h}, 0.03f * h);
    if (isClosed) {
        // Just the ellipse's part above 0.28 of the height is kept. The rim, drawn later from 0.25
        // to 0.32, hides the straight cut, so the two must go on overlapping.
        const Shape lid =
            shape::ellipse({w / 2, 0.27f * h}, {0.3f * w, 0.14f * h}) & shape::box({0, 0, w, 0.28f * h});
        sketch.fill(shape::circle({w / 2, 0.11f * h}, 0.05f * w), metal(0.07f, 0.15f));
        sketch.fill(lid.grown(2), darker(copper, 0.75f));
        sketch.fill(lid, metal(0.12f, 0.3f));
        sketch.bevel(lid, 4, 0.4f);
    }
    sketch.fill(rim.grown(2), darker(copper, 0.75f));
    sketch.fill(rim, metal(0.22f, 0.36f));
    sketch.bevel(rim, 3, 0.5f);

    const Vec2 centre{w / 2, 0.6f * h};
    const float radius = 0.3f * w;
    const Shape window = shape::circle(centre, radius);
    sketch.fill(window.grown(6), Paint::vertical(centre.y - radius, palette::brightGold, centre.y + radius,
                                                 palette::darkGold));
    sketch.fill(window, isClosed ? Paint::radial(centre, radius, {255, 214, 120}, {170, 52, 20})
                                 : Paint::radial(centre, radius, palette::slate, palette::ink));
}

}  // namespace look
