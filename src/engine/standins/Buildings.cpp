#include "engine/standins/Cutout.h"
#include "engine/standins/Letters.h"
#include "engine/standins/Looks.h"
#include "engine/standins/Palette.h"

#include <array>

namespace {

struct House {
    Vec2 foot;    ///< the middle of its ground
    float half;   ///< of the width
    float walls;  ///< height
    float roof;   ///< height
    Color color;  ///< of the roof
};

/// Seen at an angle: two walls, and a roof that stands out over them.
void draw(Cutout& cut, const House& house) {
    const float a = house.half, b = house.half / 2;
    const auto at = [&](float x, float y) { return house.foot + Vec2{x, y}; };
    cut.area({at(-a, 0), at(0, b), at(0, b - house.walls), at(-a, -house.walls)}, {222, 206, 176});
    cut.area({at(a, 0), at(0, b), at(0, b - house.walls), at(a, -house.walls)}, {176, 158, 132});
    cut.line(at(-a * 0.5f, b * 0.4f - house.walls * 0.42f), at(-a * 0.5f, b * 0.4f - house.walls * 0.6f),
             a * 0.16f, palette::night);
    cut.line(at(a * 0.5f, b * 0.5f), at(a * 0.5f, b * 0.5f - house.walls * 0.4f), a * 0.26f,
             palette::leather);
    const float over = a * 1.16f;
    const Vec2 top = at(0, -house.walls - house.roof);
    cut.area({at(-over, -house.walls + b * 0.1f), at(0, over / 2 - house.walls + b * 0.1f), top},
             lighter(house.color, 0.12f));
    cut.area({at(over, -house.walls + b * 0.1f), at(0, over / 2 - house.walls + b * 0.1f), top},
             darker(house.color, 0.25f));
}

}  // namespace

namespace look {

/// Each kind has a form and a roof of its own, and a shield with its id or its trade.
void building(Board& board) {
    const unsigned kind = hashOf(board.wanted.id);
    constexpr std::array roofs{palette::red,    palette::blue,   Color{62, 124, 120},
                               palette::orange, palette::violet, Color{120, 96, 70}};
    const Color roof = board.wanted.color().value_or(roofs[kind % roofs.size()]);
    const Rect square = board.middle(1);
    const float side = square.width;
    board.sketch.fill(shape::ellipse(square.origin() + Vec2{0.5f, 0.74f} * side, {side * 0.44f, side * 0.2f}),
                      faded(palette::ink, 0.4f), side * 0.06f);
    Cutout cut(square);
    if (kind / 8 % 2) draw(cut, {{0.28f, 0.6f}, 0.13f, 0.36f, 0.2f, darker(roof, 0.15f)});
    if (kind / 16 % 2) draw(cut, {{0.72f, 0.6f}, 0.13f, 0.3f, 0.2f, darker(roof, 0.15f)});
    draw(cut, {{0.5f, 0.7f}, 0.28f + 0.02f * float(kind / 32 % 4), 0.26f, 0.24f, roof});
    cut.draw(board.sketch);

    const Rect label{square.x + side * 0.36f, square.y + side * 0.72f, side * 0.28f, side * 0.2f};
    if (board.hasSign())
        board.drawSign(inset(label, -side * 0.02f), palette::gold);
    else
        board.letters.writeId(board.image, board.wanted.id, label, palette::parchment);
}

}  // namespace look
