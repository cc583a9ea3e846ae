#include "engine/standins/Looks.h"
#include "engine/standins/Palette.h"

#include <algorithm>
#include <array>

namespace {

struct Face {
    Color skin, hair, cloth;
    unsigned cut;  ///< of the hair
    bool beard;
};

template <std::size_t N>
Color pick(const std::array<Color, N>& colors, unsigned number) {
    return colors[number % N];
}

Face faceOf(const Wanted& wanted) {
    constexpr std::array skins{palette::skin, Color{246, 208, 176}, Color{198, 146, 108}, Color{142, 98, 70}};
    constexpr std::array hairs{Color{70, 46, 34},  Color{214, 172, 96},  Color{34, 32, 40},
                               Color{168, 74, 38}, Color{206, 206, 212}, Color{110, 76, 48}};
    constexpr std::array cloths{palette::blue,       palette::red,     palette::green, palette::violet,
                                Color{50, 120, 120}, palette::leather, palette::orange};
    const unsigned hash = hashOf(wanted.who()) >> 3;
    Face face{pick(skins, hash), pick(hairs, hash / 4), wanted.color().value_or(pick(cloths, hash / 24)),
              hash / 168 % 4, hash / 672 % 3 == 0};
    constexpr std::array cuts{"short", "long", "parted", "helmed"};
    for (unsigned cut = 0; cut < cuts.size(); ++cut)
        if (wanted.has(cuts[cut])) face.cut = cut;
    if (wanted.hasAny({"beard", "shaven"})) face.beard = wanted.has("beard");
    return face;
}

/// Head and shoulders that fill the box from its lower edge.
void drawPerson(Sketch& sketch, const Face& face, const Rect& box) {
    const float unit = std::min(box.width, box.height) / 100;
    const auto at = [&](float x, float y) {
        return Vec2{box.centre().x + x * unit, box.top() - (100 - y) * unit};
    };
    const auto part = [&](const Shape& shape, Color color) {
        sketch.fill(shape.grown(1.3f * unit), palette::ink);
        sketch.fill(shape, color);
        sketch.bevel(shape, 8 * unit, 0.22f);
    };
    const auto ball = [&](float x, float y, float rx, float ry) {
        return shape::ellipse(at(x, y), {rx * unit, ry * unit});
    };

    if (face.cut == 1) part(ball(0, 52, 27, 32), darker(face.hair, 0.15f));
    part(shape::polygon({at(-40, 110), at(-36, 86), at(-14, 76), at(14, 76), at(36, 86), at(40, 110)})
             .grown(3 * unit),
         face.cloth);
    part(shape::line(at(0, 62), at(0, 76), 15 * unit), darker(face.skin, 0.12f));
    part(shape::polygon({at(-18, 76), at(0, 92), at(18, 76), at(24, 82), at(0, 104), at(-24, 82)}),
         palette::gold);
    part(ball(0, 45, 20, 24), face.skin);
    if (face.beard) sketch.fill(ball(0, 58, 15, 12) - ball(0, 50, 11, 9), face.hair);
    for (const float side : {-1.0f, 1.0f}) {
        sketch.fill(ball(side * 8, 45, 3.4f, 2.8f), Color{250, 248, 240});
        sketch.fill(ball(side * 8, 45.3f, 1.8f, 2.2f), Color{46, 40, 44});
        sketch.fill(shape::line(at(side * 4.5f, 39.5f), at(side * 12, 38.5f), 1.8f * unit),
                    darker(face.hair, 0.2f));
    }
    sketch.fill(shape::line(at(0, 47), at(1.5f, 52), 1.3f * unit), darker(face.skin, 0.25f));
    sketch.fill(
        shape::line(at(-6, 57), at(0, 59), 1.5f * unit) + shape::line(at(0, 59), at(6, 57), 1.5f * unit),
        Color{150, 70, 60});

    const Shape above = shape::box({box.x, at(0, 0).y, box.width, 37 * unit});
    if (face.cut == 3) {
        part(ball(0, 42, 24, 27) & above, palette::mist);
        part(shape::line(at(0, 14), at(0, 36), 5 * unit), palette::gold);
    } else {
        part((ball(0, 42, 23, 26) & above) - ball(face.cut == 2 ? 8.0f : 0.0f, 48, 17, 17), face.hair);
    }
}

}  // namespace

namespace look {

void bust(Board& board) { drawPerson(board.sketch, faceOf(board.wanted), board.box); }

/// A bust before a ground, for squares and circles.
void portrait(Board& board) {
    const Rect box = board.box;
    const Face face = faceOf(board.wanted);
    board.sketch.fill(shape::box(box), Paint::radial({box.centre().x, box.height * 0.4f}, box.height * 0.7f,
                                                     mix(palette::steel, face.cloth, 0.25f), palette::night));
    drawPerson(board.sketch, face, box);
}

}  // namespace look
