#include "engine/standins/Cutout.h"
#include "engine/standins/Letters.h"
#include "engine/standins/Looks.h"
#include "engine/standins/Palette.h"
#include "engine/standins/Scenery.h"

#include <array>
#include <cmath>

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

/// Its body is a dark plate for a number of two digits, whose middle is given.
void drawPadlock(Sketch& sketch, Vec2 number) {
    const Shape shackle = shape::box({number.x - 10.5f, number.y - 31, 21, 35}, 10.5f).outline(5);
    const Shape body = shape::box({number.x - 18.5f, number.y - 13.5f, 37, 27}, 5);
    sketch.fill(shackle.grown(1.5f), palette::ink);
    sketch.fill(shackle, palette::mist);
    sketch.fill(body.grown(1.5f), palette::ink);
    sketch.fill(body, palette::gold);
    sketch.fill(body.grown(-2.5f), palette::night);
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

    const Rect label{square.x + side * 0.37f, square.y + side * 0.33f, side * 0.26f, side * 0.26f};
    const Shape shield = shape::circle(label.centre(), side * 0.13f);
    board.sketch.fill(shield.grown(side * 0.022f), palette::ink);
    board.sketch.fill(shield, palette::parchment);
    board.sketch.fill(shield.outline(side * 0.014f), palette::darkGold);
    if (board.hasSign())
        board.drawSign(inset(label, side * 0.035f), palette::gold);
    else
        board.letters.writeId(board.image, board.wanted.id, inset(label, side * 0.03f), palette::leather);
}

/// The castle: towers around a keep.
void fortress(Board& board) {
    const Rect square = board.middle(1);
    const float side = square.width;
    const Color roof = palette::blue;
    board.sketch.fill(
        shape::ellipse(square.origin() + Vec2{0.5f, 0.72f} * side, {side * 0.54f, side * 0.24f}),
        faded(palette::ink, 0.45f), side * 0.05f);
    const auto part = [&](const House& house) {
        Cutout cut(square);
        draw(cut, house);
        cut.draw(board.sketch);
    };
    part({{0.5f, 0.5f}, 0.07f, 0.34f, 0.13f, roof});
    part({{0.1f, 0.66f}, 0.075f, 0.3f, 0.13f, roof});
    part({{0.9f, 0.66f}, 0.075f, 0.3f, 0.13f, roof});
    part({{0.5f, 0.74f}, 0.34f, 0.2f, 0.02f, {140, 132, 118}});  // the yard behind the curtain wall
    part({{0.5f, 0.62f}, 0.17f, 0.34f, 0.18f, palette::red});
    part({{0.31f, 0.72f}, 0.07f, 0.3f, 0.13f, roof});
    part({{0.69f, 0.72f}, 0.07f, 0.3f, 0.13f, roof});
    part({{0.5f, 0.87f}, 0.09f, 0.3f, 0.12f, roof});
    board.drawSign({square.x + side * 0.45f, square.y + side * 0.29f, side * 0.1f, side * 0.1f},
                   palette::gold);
}

/// The gate of the town wall: two towers with the way between them.
void gate(Board& board) {
    const Rect square = board.middle(1);
    const float side = square.width;
    Cutout wall(square);
    wall.area({{0.16f, 0.5f}, {0.84f, 0.5f}, {0.84f, 0.94f}, {0.16f, 0.94f}}, {164, 156, 142});
    wall.area({{0.36f, 0.94f}, {0.36f, 0.7f}, {0.5f, 0.6f}, {0.64f, 0.7f}, {0.64f, 0.94f}}, palette::leather);
    wall.draw(board.sketch);
    for (const float x : {0.14f, 0.86f}) {
        Cutout tower(square);
        draw(tower, {{x, 0.9f}, 0.12f, 0.52f, 0.2f, palette::blue});
        tower.draw(board.sketch);
    }
    board.drawSign({square.x + side * 0.42f, square.y + side * 0.4f, side * 0.16f, side * 0.16f},
                   palette::gold);
}

/// The plate for a building's level, whose number stands towards the right.
void level(Board& board) {
    const Vec2 centre{board.box.width * 0.7f, board.box.height * 0.47f};
    const float radius = board.box.height * 0.29f;
    board.sketch.fill(shape::circle(centre + Vec2{0, 2}, radius + 3), faded(palette::ink, 0.5f), 4);
    board.sketch.fill(shape::circle(centre, radius + 2), palette::darkGold);
    board.sketch.fill(shape::circle(centre, radius),
                      Paint::radial(centre, radius, palette::steel, palette::night));
    board.sketch.fill(shape::circle(centre, radius).outline(1.6f), palette::brightGold);
}

void padlock(Board& board) { drawPadlock(board.sketch, {board.box.width / 2, board.box.height - 15}); }

/// A field that is not open yet: weeds, and a padlock where the city writes the level that opens it.
void fallow(Board& board) {
    const Shape area = shape::diamond(board.box);
    board.sketch.fill(area, Color{112, 138, 70});
    for (int y = 20; y < board.image.height; y += 18)
        for (int x = y % 36 / 2; x < board.image.width; x += 30) {
            const Vec2 foot{float(x + scatter(x, y) % 12), float(y)};
            if (area.distance(foot) < -10) tuft(board.sketch, foot, {76, 104, 50});
        }
    drawPadlock(board.sketch, {100, board.box.height - 60});
}

/// Poles and planks before a building, whose foot is the middle of the picture.
void scaffold(Board& board) {
    Cutout cut(board.box.width, [box = board.box](Vec2 at) {
        return Vec2{at.x * box.width, at.y * box.height / 2};
    });
    for (const float x : {0.08f, 0.36f, 0.64f, 0.92f})
        cut.line({x, 0.06f}, {x, 0.96f}, 0.018f, palette::leather);
    for (const float y : {0.3f, 0.6f}) cut.line({0.03f, y}, {0.97f, y}, 0.024f, palette::sand);
    cut.line({0.08f, 0.6f}, {0.36f, 0.3f}, 0.014f, palette::leather);
    cut.line({0.64f, 0.6f}, {0.92f, 0.3f}, 0.014f, palette::leather);
    cut.draw(board.sketch);
}

/// Throws to the left. With `swung` the frame's number tells where the arm is: it strikes in frame 16.
void catapult(Board& board) {
    constexpr float resting = 0.25f, upright = 1.7f, armLength = 0.5f;
    constexpr Vec2 axle{0.42f, 0.7f};
    const auto numbers = board.wanted.numbers();
    const float frame = board.wanted.has("swung") && !numbers.empty() ? float(numbers.back()) : 0;
    const float swing = std::max(0.f, frame < 16 ? (frame - 10) / 6 : (25 - frame) / 9);
    const float angle = resting + (upright - resting) * swing;
    const Vec2 bowl = axle + Vec2{std::cos(angle), -std::sin(angle)} * armLength;

    Cutout cut(board.box);
    for (const float x : {0.26f, 0.76f}) cut.ball({x, 0.74f}, 0.08f, darker(palette::leather, 0.3f));
    cut.line(axle, bowl, 0.04f, palette::sand);
    cut.ball(bowl, 0.06f, frame < 16 ? palette::grey : palette::leather);
    cut.draw(board.sketch);
    cut.line({0.1f, 0.76f}, {0.86f, 0.76f}, 0.06f, palette::leather);
    for (const float x : {0.14f, 0.54f}) cut.line({x, 0.76f}, {0.34f, 0.42f}, 0.045f, palette::leather);
    cut.ball({0.34f, 0.42f}, 0.04f, palette::crimson);
    cut.draw(board.sketch);
    for (const float x : {0.2f, 0.72f}) {
        cut.ball({x, 0.82f}, 0.09f, palette::darkGold);
        cut.ball({x, 0.82f}, 0.03f, palette::steel);
    }
    cut.draw(board.sketch);
}

/// A frame of a fire, whose foot is the middle of the picture. Its number tells how the flames lean.
void flame(Board& board) {
    const auto numbers = board.wanted.numbers();
    const int frame = numbers.empty() ? 0 : numbers.back();
    const float w = board.box.width, h = board.box.height / 2;
    constexpr Color colors[] = {{206, 62, 24}, {240, 140, 34}, {255, 224, 120}};
    for (int layer = 0; layer < 3; ++layer) {
        const float size = 1 - 0.3f * float(layer);
        for (int tongue = -1; tongue <= 1; ++tongue) {
            const float lean = 0.07f * std::sin(float(frame) * 0.8f + float(tongue) * 2 + float(layer));
            const float high = size * (0.8f - 0.22f * std::abs(float(tongue)) +
                                       0.08f * std::sin(float(frame) * 1.1f + float(tongue)));
            const float x = 0.5f + 0.2f * float(tongue) * size, half = 0.16f * size;
            board.sketch.fill(shape::polygon({{(x - half) * w, 0.8f * h},
                                              {x * w, 0.94f * h},
                                              {(x + half) * w, 0.8f * h},
                                              {(x + lean) * w, (0.94f - high) * h}})
                                  .grown(w * 0.02f),
                              faded(colors[layer], 0.9f), 3);
        }
    }
}

/// A frame of a sign that bobs over a building, whose foot is the middle of the picture. The sign lies at the
/// upper edge, so the picture's size says how far from the foot that is.
void hover(Board& board) {
    const Wanted& wanted = board.wanted;
    const auto numbers = wanted.numbers();
    const float side = wanted.has("faint") ? 30 : 52, room = board.box.width - side;
    const float x = wanted.has("left") ? 0 : wanted.has("right") ? room : room / 2;
    const float y = 3 + 3 * std::sin(float(numbers.empty() ? 0 : numbers.back()) * 0.5f);
    board.drawSign({x, y, side, side}, wanted.color().value_or(palette::gold));
    if (!wanted.has("faint")) return;
    for (std::size_t opacity = 3; opacity < board.image.pixels.size(); opacity += 4)
        board.image.pixels[opacity] = std::uint8_t(board.image.pixels[opacity] * 2 / 3);
}

}  // namespace look
