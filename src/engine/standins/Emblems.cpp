/*
 * Maps a word to a function that draws a small picture into a square. The functions give places as
 * shares of that square, from the top left, and paint from back to front. Parts that need a dark
 * edge go through a Cutout, where each draw() closes one layer; flat details are filled straight
 * into the sketch afterwards and so lie on top. The functions keep no state between calls, and
 * those that leave their colour parameter unnamed have fixed colours.
 */
#include "engine/standins/Emblems.h"

#include "engine/standins/Cutout.h"
#include "engine/standins/Palette.h"

#include <algorithm>
#include <utility>

namespace {

// Both axes are scaled by the width, while Cutout scales y by the height. Flat details therefore
// line up with cut parts only if the rectangle is a true square.
Vec2 at(const Rect& square, Vec2 share) { return square.origin() + share * square.width; }

/// A flat part without an edge.
void facet(Sketch& sketch, const Rect& square, std::vector<Vec2> corners, Color color) {
    // The corners were passed by value, so they can be turned from shares into pixels in place.
    for (Vec2& corner : corners) corner = at(square, corner);
    sketch.fill(shape::polygon(std::move(corners)), color);
}

void stroke(Sketch& sketch, const Rect& square, Vec2 from, Vec2 to, float width, Color color) {
    sketch.fill(shape::line(at(square, from), at(square, to), width * square.width), color);
}

// The facets reuse corners of the outline, so both must be changed together. What they leave open,
// the middle triangle down to the tip and the two upper corners, shows the plain colour.
void gem(Sketch& sketch, const Rect& square, Color color) {
    Cutout cut(square);
    cut.area({{0.1f, 0.38f}, {0.28f, 0.14f}, {0.72f, 0.14f}, {0.9f, 0.38f}, {0.5f, 0.9f}}, color);
    cut.draw(sketch);
    facet(sketch, square, {{0.28f, 0.14f}, {0.72f, 0.14f}, {0.64f, 0.38f}, {0.36f, 0.38f}},
          lighter(color, 0.6f));
    facet(sketch, square, {{0.1f, 0.38f}, {0.36f, 0.38f}, {0.5f, 0.9f}}, lighter(color, 0.25f));
    facet(sketch, square, {{0.9f, 0.38f}, {0.64f, 0.38f}, {0.5f, 0.9f}}, darker(color, 0.3f));
}

void coin(Sketch& sketch, const Rect& square, Color color) {
    Cutout cut(square);
    cut.ball({0.5f, 0.5f}, 0.42f, color);
    cut.draw(sketch);
    const Vec2 centre = square.centre();
    // The lighter circle covers all but a ring of 0.03 of this darker one, which reads as a groove
    // inside the rim.
    sketch.fill(shape::circle(centre, square.width * 0.3f), darker(color, 0.25f));
    sketch.fill(shape::circle(centre, square.width * 0.27f), lighter(color, 0.15f));
    // The offsets are half of the diamond's width and height, 0.13 of 0.26 and 0.18 of 0.36, which
    // centres it on the coin.
    sketch.fill(shape::diamond({centre.x - square.width * 0.13f, centre.y - square.width * 0.18f,
                                square.width * 0.26f, square.width * 0.36f}),
                darker(color, 0.35f));
}

void wood(Sketch& sketch, const Rect& square, Color) {
    // Each place is the near end of a log. The upper log comes last so that it lies over the two
    // below.
    for (const Vec2 end : {Vec2{0.22f, 0.74f}, Vec2{0.56f, 0.78f}, Vec2{0.38f, 0.48f}}) {
        Cutout cut(square);
        cut.line(end, end + Vec2{0.3f, -0.24f}, 0.26f, palette::leather);
        // Drawing the log before its end face is added gives the face an edge of its own; in one
        // batch it would blend into the bark.
        cut.draw(sketch);
        cut.ball(end, 0.12f, {216, 176, 120});
        cut.draw(sketch);
        sketch.fill(shape::circle(at(square, end), square.width * 0.06f).outline(square.width * 0.02f),
                    palette::leather);
    }
}

// Every stone is a batch of its own, from the back to the front, so that a dark edge separates it
// from the one it covers.
void stone(Sketch& sketch, const Rect& square, Color) {
    Cutout cut(square);
    cut.area({{0.3f, 0.62f}, {0.36f, 0.28f}, {0.62f, 0.16f}, {0.84f, 0.36f}, {0.88f, 0.66f}}, palette::steel);
    cut.draw(sketch);
    cut.area({{0.1f, 0.82f}, {0.14f, 0.56f}, {0.36f, 0.44f}, {0.56f, 0.58f}, {0.6f, 0.84f}}, palette::mist);
    cut.draw(sketch);
    cut.area({{0.56f, 0.86f}, {0.6f, 0.68f}, {0.76f, 0.62f}, {0.92f, 0.74f}, {0.92f, 0.86f}}, palette::grey);
    cut.draw(sketch);
}

void iron(Sketch& sketch, const Rect& square, Color) {
    // Each place is the top left of the box around a bar, 0.44 wide and 0.26 high. The upper bar
    // thus ends at 0.52, just above the lower two, which start at 0.56.
    for (const Vec2 bar : {Vec2{0.06f, 0.56f}, Vec2{0.48f, 0.56f}, Vec2{0.27f, 0.26f}}) {
        Cutout cut(square);
        cut.area({bar + Vec2{0, 0.26f}, bar + Vec2{0.08f, 0}, bar + Vec2{0.36f, 0}, bar + Vec2{0.44f, 0.26f}},
                 {150, 164, 186});
        cut.draw(sketch);
        stroke(sketch, square, bar + Vec2{0.12f, 0.05f}, bar + Vec2{0.32f, 0.05f}, 0.05f, {222, 230, 242});
    }
}

void food(Sketch& sketch, const Rect& square, Color) {
    Cutout cut(square);
    // The upright stalk comes last, to stand in front of the two leaning ones.
    for (const float lean : {-0.22f, 0.22f, 0.0f}) {
        const Vec2 foot{0.5f, 0.94f};
        const Vec2 head{0.5f + lean, 0.14f};
        cut.line(foot, head, 0.035f, {176, 136, 52});
        for (int grain = 0; grain < 4; ++grain) {
            // Grains sit at 0.06, 0.19, 0.32 and 0.45 of the way from head to foot, which leaves
            // the lower half of the stalk bare. Within this loop the variable hides the function
            // of the same name.
            const Vec2 at = head + (foot - head) * (0.06f + 0.13f * float(grain));
            cut.line(at, at + Vec2{-0.08f, -0.08f}, 0.075f, {236, 190, 84});
            cut.line(at, at + Vec2{0.08f, -0.08f}, 0.075f, {236, 190, 84});
        }
        cut.draw(sketch);
    }
    // The band is added after all the stalks are drawn, so it wraps over them.
    cut.line({0.38f, 0.74f}, {0.62f, 0.74f}, 0.07f, palette::red);
    cut.draw(sketch);
}

// Body, lid and fittings form one batch with a common edge, so the order of adding alone decides
// what covers what. The gold line at 0.45 hides the gap between the lid, which ends at 0.44, and
// the body, which starts at 0.46.
void chest(Sketch& sketch, const Rect& square, Color color) {
    Cutout cut(square);
    cut.area({{0.1f, 0.46f}, {0.9f, 0.46f}, {0.86f, 0.84f}, {0.14f, 0.84f}}, color);
    cut.area({{0.1f, 0.44f}, {0.16f, 0.24f}, {0.3f, 0.16f}, {0.7f, 0.16f}, {0.84f, 0.24f}, {0.9f, 0.44f}},
             lighter(color, 0.15f));
    for (const float x : {0.24f, 0.76f}) cut.line({x, 0.2f}, {x, 0.82f}, 0.07f, palette::gold);
    cut.line({0.1f, 0.45f}, {0.9f, 0.45f}, 0.05f, palette::gold);
    cut.ball({0.5f, 0.5f}, 0.09f, palette::brightGold);
    cut.draw(sketch);
}

/// An open chest.
void hoard(Sketch& sketch, const Rect& square, Color color) {
    Cutout cut(square);
    cut.area({{0.14f, 0.5f}, {0.06f, 0.16f}, {0.2f, 0.04f}, {0.8f, 0.04f}, {0.94f, 0.16f}, {0.86f, 0.5f}},
             color);
    cut.area({{0.2f, 0.5f}, {0.15f, 0.18f}, {0.85f, 0.18f}, {0.8f, 0.5f}}, darker(color, 0.6f));
    // The coins reach down to about 0.6, but the front of the chest, drawn later from 0.52 on,
    // hides their lower parts so that they seem to lie inside.
    for (const Vec2 coin : {Vec2{0.3f, 0.5f}, {0.7f, 0.5f}, {0.44f, 0.45f}, {0.58f, 0.46f}})
        cut.ball(coin, 0.1f, palette::brightGold);
    cut.draw(sketch);
    cut.area({{0.1f, 0.52f}, {0.9f, 0.52f}, {0.86f, 0.84f}, {0.14f, 0.84f}}, color);
    for (const float x : {0.24f, 0.76f}) cut.line({x, 0.54f}, {x, 0.82f}, 0.07f, palette::gold);
    cut.line({0.1f, 0.53f}, {0.9f, 0.53f}, 0.05f, palette::gold);
    cut.draw(sketch);
}

// The five lines of the shackle share one batch, so no dark edges show at their joints. Its ends
// at 0.5 disappear behind the body, which starts at 0.46 and is drawn afterwards.
void lock(Sketch& sketch, const Rect& square, Color color) {
    Cutout cut(square);
    cut.line({0.32f, 0.5f}, {0.32f, 0.32f}, 0.1f, palette::mist);
    cut.line({0.32f, 0.32f}, {0.42f, 0.2f}, 0.1f, palette::mist);
    cut.line({0.42f, 0.2f}, {0.58f, 0.2f}, 0.1f, palette::mist);
    cut.line({0.58f, 0.2f}, {0.68f, 0.32f}, 0.1f, palette::mist);
    cut.line({0.68f, 0.32f}, {0.68f, 0.5f}, 0.1f, palette::mist);
    cut.draw(sketch);
    cut.area({{0.2f, 0.46f}, {0.8f, 0.46f}, {0.8f, 0.86f}, {0.2f, 0.86f}}, color);
    cut.draw(sketch);
    const Vec2 hole = at(square, Vec2{0.5f, 0.62f});
    // The hole is already in pixels, so the lengths here must be multiplied by the width by hand.
    sketch.fill(shape::circle(hole, square.width * 0.06f) +
                    shape::line(hole, hole + Vec2{0, square.width * 0.12f}, square.width * 0.05f),
                palette::ink);
}

void clock(Sketch& sketch, const Rect& square, Color color) {
    Cutout cut(square);
    cut.ball({0.5f, 0.5f}, 0.42f, color);
    cut.draw(sketch);
    // A radius of 0.33 on a disc of 0.42 leaves a rim of 0.09 in the given colour.
    sketch.fill(shape::circle(square.centre(), square.width * 0.33f), palette::parchment);
    for (const Vec2 end : {Vec2{0.5f, 0.26f}, Vec2{0.66f, 0.58f}})
        stroke(sketch, square, {0.5f, 0.5f}, end, 0.06f, palette::night);
}

void scroll(Sketch& sketch, const Rect& square, Color color) {
    Cutout cut(square);
    cut.area({{0.22f, 0.2f}, {0.78f, 0.2f}, {0.78f, 0.8f}, {0.22f, 0.8f}}, palette::parchment);
    cut.draw(sketch);
    for (const float y : {0.36f, 0.48f, 0.6f})
        stroke(sketch, square, Vec2{0.32f, y}, Vec2{0.68f, y}, 0.03f, palette::sand);
    // The rolls are drawn after the sheet to cover its upper and lower ends. The seal, the only
    // part in the given colour, follows them because it reaches over the lower roll.
    for (const float y : {0.18f, 0.82f}) cut.line({0.16f, y}, {0.84f, y}, 0.12f, palette::sand);
    cut.ball({0.5f, 0.74f}, 0.09f, color);
    cut.draw(sketch);
}

// The neck ends at 0.4, inside the ball that starts at 0.32, so bottle and neck join without a
// gap.
void potion(Sketch& sketch, const Rect& square, Color color) {
    Cutout cut(square);
    cut.line({0.5f, 0.2f}, {0.5f, 0.4f}, 0.2f, palette::mist);
    cut.ball({0.5f, 0.62f}, 0.3f, color);
    cut.line({0.4f, 0.14f}, {0.6f, 0.14f}, 0.1f, palette::leather);
    cut.draw(sketch);
    sketch.fill(shape::circle(at(square, Vec2{0.4f, 0.52f}), square.width * 0.07f),
                Color{255, 255, 255, 150});
}

void shield(Sketch& sketch, const Rect& square, Color color) {
    Cutout cut(square);
    cut.area({{0.14f, 0.14f}, {0.5f, 0.08f}, {0.86f, 0.14f}, {0.82f, 0.56f}, {0.5f, 0.92f}, {0.18f, 0.56f}},
             palette::gold);
    cut.draw(sketch);
    // The two halves mirror each other and meet at 0.5, the left one lighter and the right one
    // darker. They stay inside the gold outline, which remains visible as a rim.
    facet(sketch, square, {{0.22f, 0.21f}, {0.5f, 0.17f}, {0.5f, 0.82f}, {0.26f, 0.53f}},
          lighter(color, 0.12f));
    facet(sketch, square, {{0.78f, 0.21f}, {0.5f, 0.17f}, {0.5f, 0.82f}, {0.74f, 0.53f}},
          darker(color, 0.15f));
}

void sword(Sketch& sketch, const Rect& square, Color) {
    Cutout cut(square);
    cut.line({0.32f, 0.68f}, {0.86f, 0.14f}, 0.11f, palette::mist);
    cut.draw(sketch);
    cut.line({0.16f, 0.84f}, {0.3f, 0.7f}, 0.09f, palette::leather);
    // The guard runs across the blade, and its middle, (0.32, 0.68), is the point where the blade
    // starts. As a second batch it covers that end.
    cut.line({0.2f, 0.56f}, {0.44f, 0.8f}, 0.09f, palette::gold);
    cut.ball({0.14f, 0.86f}, 0.07f, palette::gold);
    cut.draw(sketch);
}

void helmet(Sketch& sketch, const Rect& square, Color plume) {
    Cutout cut(square);
    cut.line({0.5f, 0.16f}, {0.72f, 0.12f}, 0.16f, plume);
    cut.line({0.72f, 0.12f}, {0.86f, 0.3f}, 0.12f, plume);
    // The plume is finished first so that the shell hides its foot. The ball and the lower part of
    // the shell then share a batch and look like one piece.
    cut.draw(sketch);
    cut.ball({0.5f, 0.48f}, 0.29f, palette::mist);
    cut.area({{0.22f, 0.5f}, {0.78f, 0.5f}, {0.78f, 0.82f}, {0.5f, 0.92f}, {0.22f, 0.82f}}, palette::mist);
    cut.draw(sketch);
    stroke(sketch, square, {0.24f, 0.46f}, {0.76f, 0.46f}, 0.07f, palette::gold);
    stroke(sketch, square, {0.32f, 0.58f}, {0.68f, 0.58f}, 0.08f, palette::ink);
    stroke(sketch, square, {0.5f, 0.58f}, {0.5f, 0.82f}, 0.07f, palette::ink);
}

void banner(Sketch& sketch, const Rect& square, Color color) {
    Cutout cut(square);
    cut.area({{0.26f, 0.14f}, {0.88f, 0.14f}, {0.74f, 0.36f}, {0.88f, 0.58f}, {0.26f, 0.58f}}, color);
    cut.draw(sketch);
    // The pole comes after the cloth and covers the side where it is fastened.
    cut.line({0.22f, 0.1f}, {0.22f, 0.92f}, 0.08f, palette::leather);
    cut.ball({0.22f, 0.08f}, 0.06f, palette::gold);
    cut.draw(sketch);
}

void person(Sketch& sketch, const Rect& square, Color color) {
    Cutout cut(square);
    cut.area({{0.14f, 0.88f}, {0.2f, 0.66f}, {0.38f, 0.56f}, {0.62f, 0.56f}, {0.8f, 0.66f}, {0.86f, 0.88f}},
             color);
    cut.draw(sketch);
    cut.ball({0.5f, 0.34f}, 0.21f, palette::skin);
    cut.draw(sketch);
}

void house(Sketch& sketch, const Rect& square, Color color) {
    Cutout cut(square);
    cut.area({{0.2f, 0.44f}, {0.8f, 0.44f}, {0.8f, 0.86f}, {0.2f, 0.86f}}, palette::parchment);
    cut.area({{0.42f, 0.6f}, {0.58f, 0.6f}, {0.58f, 0.86f}, {0.42f, 0.86f}}, palette::leather);
    cut.draw(sketch);
    // The roof reaches down to 0.46 and so overlaps the walls, which start at 0.44.
    cut.area({{0.08f, 0.46f}, {0.5f, 0.12f}, {0.92f, 0.46f}}, color);
    cut.draw(sketch);
}

void castle(Sketch& sketch, const Rect& square, Color color) {
    // Takes the middle, the top of the wall and half the width. The roof's height and overhang
    // follow from the half width: for 0.5, 0.34 and 0.13 the tip is at 0.34 - 0.26 = 0.08 and the
    // eaves reach 0.169 to each side.
    const auto tower = [&](float x, float top, float half) {
        Cutout cut(square);
        cut.area({{x - half, top}, {x + half, top}, {x + half, 0.88f}, {x - half, 0.88f}}, palette::mist);
        cut.draw(sketch);
        cut.area({{x - half * 1.3f, top}, {x, top - half * 2}, {x + half * 1.3f, top}}, color);
        cut.draw(sketch);
        stroke(sketch, square, Vec2{x, top + 0.12f}, Vec2{x, top + 0.18f}, 0.05f, palette::night);
    };
    // The middle tower stands behind the wall and the side towers in front of it, so the wall has
    // to be drawn between them.
    tower(0.5f, 0.34f, 0.13f);
    Cutout cut(square);
    cut.area({{0.16f, 0.58f}, {0.84f, 0.58f}, {0.84f, 0.88f}, {0.16f, 0.88f}}, palette::steel);
    cut.area({{0.42f, 0.7f}, {0.58f, 0.7f}, {0.58f, 0.88f}, {0.42f, 0.88f}}, palette::leather);
    cut.draw(sketch);
    tower(0.16f, 0.48f, 0.1f);
    tower(0.84f, 0.48f, 0.1f);
}

void letter(Sketch& sketch, const Rect& square, Color) {
    Cutout cut(square);
    cut.area({{0.1f, 0.24f}, {0.9f, 0.24f}, {0.9f, 0.78f}, {0.1f, 0.78f}}, palette::parchment);
    cut.draw(sketch);
    for (const float side : {0.1f, 0.9f}) {
        stroke(sketch, square, {side, 0.78f}, {0.5f, 0.5f}, 0.03f, palette::sand);
        stroke(sketch, square, {side, 0.24f}, {0.5f, 0.56f}, 0.045f, palette::leather);
    }
    // The seal hides the place where the folds from both sides meet, at 0.5 and 0.56.
    cut.ball({0.5f, 0.55f}, 0.09f, palette::red);
    cut.draw(sketch);
}

void lens(Sketch& sketch, const Rect& square, Color color) {
    Cutout cut(square);
    // The handle starts about 0.28 from the middle of the lens, within its radius of 0.32, so the
    // ball added next covers that end.
    cut.line({0.62f, 0.62f}, {0.86f, 0.86f}, 0.14f, palette::leather);
    cut.ball({0.42f, 0.42f}, 0.32f, color);
    cut.draw(sketch);
    sketch.fill(shape::circle(at(square, Vec2{0.42f, 0.42f}), square.width * 0.22f), Color{196, 226, 238});
}

struct Entry {
    std::string_view word;
    Emblem draw;
};

// A new emblem needs a row here to be found; if a word stood here twice, the first row would win.
constexpr Entry emblems[] = {
    {"gem", gem},       {"coin", coin},     {"wood", wood},     {"stone", stone},   {"iron", iron},
    {"food", food},     {"chest", chest},   {"lock", lock},     {"clock", clock},   {"scroll", scroll},
    {"potion", potion}, {"shield", shield}, {"sword", sword},   {"banner", banner}, {"person", person},
    {"house", house},   {"lens", lens},     {"castle", castle}, {"letter", letter}, {"helmet", helmet},
    {"hoard", hoard},
};

}  // namespace

Emblem findEmblem(std::string_view word) {
    // Words must match exactly, including upper and lower case. Callers have to test the result
    // for null before they call it.
    const auto found = std::find_if(std::begin(emblems), std::end(emblems),
                                    [word](const Entry& entry) { return entry.word == word; });
    return found == std::end(emblems) ? nullptr : found->draw;
}
