// The wonders of a kingdom, and what comes over a cell of its map.

#include "engine/standins/Looks.h"
#include "engine/standins/Palette.h"
#include "engine/standins/battle/Spell.h"
#include "engine/standins/kingdom/Mason.h"

#include <cmath>

namespace {

// The heights and radii in the functions below are in units of the cell, where its middle is (0,
// 0) and a corner lies at (1, 1).
constexpr Color marble{234, 228, 214}, granite{126, 122, 132};

// A place on the ring of this radius around the middle of the cell, at ground height. The angle is
// in degrees. The x and z of `swung` become x and y here, because z points upwards on the map;
// callers add a height to the result where they need one.
Vec3 around(float angle, float radius) {
    const Vec3 way = swung(angle) * radius;
    return {way.x, way.z, 0};
}

void greatWonder(Mason& mason) {
    for (float angle = 0; angle < 360; angle += 45)
        mason.tower(around(angle, 0.62f), 0.07f, 0.34f, marble, palette::gold);
    // The storeys share their borders: the lower one ends at 0.36, where the upper one begins. The
    // lowest starts at 0.08, just inside the steps of `wonder`, which reach up to 0.09, so no gap
    // can show.
    mason.drum(0.46f, 0.08f, 0.36f, marble);
    mason.drum(0.34f, 0.36f, 0.56f, marble);
    // The centre lies on the roof of the upper storey, so only the upper half shows, as a dome
    // that reaches 0.86. The small tower starts at 0.8, a little within it.
    mason.ball({0, 0, 0.56f}, 0.3f, {palette::gold, Stuff::Finish::Metal});
    mason.tower({0, 0, 0.8f}, 0.06f, 0.14f, marble, palette::red);
}

void blades(Mason& mason) {
    mason.tower({0, 0, 0.1f}, 0.26f, 0.5f, granite, palette::crimson);
    for (float angle = 0; angle < 360; angle += 60) mason.blade(around(angle + 15, 0.58f), 0.72f);
}

void followers(Mason& mason) {
    for (float angle = 0; angle < 360; angle += 30) mason.column(around(angle, 0.62f), 0.05f, 0.4f, marble);
    mason.drum(0.7f, 0.46f, 0.54f, marble);
    mason.drum(0.5f, 0.54f, 0.64f, palette::green);
    mason.drum(0.3f, 0.64f, 0.74f, marble);
    mason.flag({0, 0, 0.74f}, 0.4f, palette::green);
}

void aurora(Mason& mason) {
    constexpr Color lights[] = {{120, 236, 190}, {150, 150, 250}, {226, 130, 236}};
    // Nine crystals, 40 degrees apart, close the ring. The remainder by 3 picks height and colour
    // together: crystal 4 stands at 160 degrees, is 0.46 high and has the second light.
    for (int crystal = 0; crystal < 9; ++crystal)
        mason.crystal(around(float(crystal) * 40, 0.5f), 0.11f, 0.34f + 0.12f * float(crystal % 3),
                      lights[crystal % 3]);
    mason.crystal({0, 0, 0}, 0.22f, 1.2f, lights[0]);
}

void vastSky(Mason& mason) {
    mason.tower({0, 0, 0.1f}, 0.18f, 0.76f, marble, palette::blue);
    for (float angle = 0; angle < 360; angle += 90)
        mason.tower(around(angle, 0.44f), 0.09f, 0.44f, marble, palette::blue);
    for (float angle = 0; angle < 360; angle += 24) {
        const Vec3 at = around(angle, 0.42f) + Vec3{0, 0, 0.66f};
        // `std::sin` reads the angle as radians, so steps of 24 give uneven sizes instead of one
        // slow wave around the ring. They stay between 0.06 and 0.12.
        mason.ball(at, 0.09f + 0.03f * std::sin(angle), Color{250, 252, 255});
    }
}

void flames(Mason& mason) {
    constexpr Color lava{250, 120, 30};
    mason.tower({0, 0, 0.1f}, 0.24f, 0.56f, {74, 62, 66}, {60, 46, 50});
    // Starts at 20 and ends before 380, which makes six fires, the last at 320 degrees.
    for (float angle = 20; angle < 380; angle += 60) {
        const Vec3 foot = around(angle, 0.56f);
        mason.column(foot, 0.1f, 0.2f, {74, 62, 66});
        // Four balls make one fire. They rise from 0.28 to 0.52 while their radius falls from 0.12
        // to 0.036 and their colour turns from lava towards yellow. A sixth ball would get a
        // negative radius.
        for (float height = 0; height < 4; ++height)
            mason.ball(foot + Vec3{0, 0, 0.28f + height * 0.08f}, 0.12f - height * 0.028f,
                       {mix(lava, {255, 236, 120}, height / 4), Stuff::Finish::Flat});
    }
}

void rock(Mason& mason) {
    mason.mound({0, 0, 0}, 0.62f, {142, 124, 104});
    // The block takes half its ground, so its corners lie at 0.24 to each side, just where the
    // four towers stand. Both begin below the top of the mound to be rooted in it.
    mason.block({0, 0, 0.46f}, {0.24f, 0.24f, 0.26f}, granite);
    for (const Vec3 corner :
         {Vec3{0.24f, 0.24f, 0.4f}, {0.24f, -0.24f, 0.4f}, {-0.24f, 0.24f, 0.4f}, {-0.24f, -0.24f, 0.4f}})
        mason.tower(corner, 0.09f, 0.42f, granite, palette::leather);
}

// The order is the numbering: `wonder` uses the last two digits as the index.
constexpr void (*wonders[])(Mason&) = {greatWonder, blades, followers, aurora, vastSky, flames, rock};

}  // namespace

namespace look {

/// The number in its name tells which: 100 is the great one, 101 to 106 are the fortresses.
void wonder(Board& board) {
    const Vec2 middle = board.box.size().at({0.5f, 0.787f});
    const float unit = board.box.width * 0.4f;
    // This goes into the picture at once, while the parts of the mason wait for `drawOn`. So the
    // shadow lies beneath the whole building.
    board.sketch.fill(shape::ellipse(middle, {unit * 1.15f, unit * 0.45f}), faded(palette::ink, 0.35f),
                      unit * 0.2f);
    Mason mason(middle, unit);
    // Two round steps under every wonder, from 0 to 0.05 and on to 0.09. What starts at height 0
    // passes through them.
    mason.drum(0.88f, 0, 0.05f, darker(marble, 0.25f));
    mason.drum(0.78f, 0.05f, 0.09f, darker(marble, 0.12f));
    // 103 gives index 3. A negative number counts as 0, and one past the table starts it again, so
    // 107 shows the great wonder.
    wonders[std::size_t(std::max(0, board.wanted.firstNumber())) % 100 % std::size(wonders)](mason);
    mason.drawOn(board.image);
}

/// A castle that suffers, whose middle is that of the picture: it smokes, or stands in `fire`.
void siege(Board& board) {
    Spell spell(board);
    const bool burns = board.wanted.has("fire");
    // Measured from the middle of the picture, with y downwards. The order matters: only the first
    // three smoke, but all five burn.
    constexpr Vec2 roofs[] = {
        {-0.22f, 0.02f}, {0.02f, -0.12f}, {0.2f, 0.05f}, {-0.06f, 0.14f}, {0.1f, 0.16f}};
    constexpr int puffs = 7;
    int number = 0;
    for (const Vec2 roof : roofs) {
        ++number;
        for (int puff = 0; puff < puffs && number <= 3; ++puff) {
            const float age = spell.ageOf(puff * 3 + number, puffs);
            // With its age a puff climbs, drifts to the right and grows: at age 1 it is 0.2 higher
            // and twice as large as at 0.
            spell.glow(roof + Vec2{0.07f * age, -0.2f * age}, Vec2{0.1f, 0.085f} * (1 + age),
                       faded(burns ? Color{60, 52, 52} : Color{92, 90, 96}, 0.8f * Spell::swell(age)));
        }
        if (!burns) continue;
        // The number shifts the time, so that the roofs do not flicker in step. The two flames of
        // a roof lean opposite ways, as one tip adds this and the other subtracts it.
        const Vec2 flicker = Spell::around(spell.time + float(number) * 0.3f) * 0.02f;
        spell.glow(roof, {0.12f, 0.09f}, faded(Color{255, 150, 40}, 0.5f));
        spell.flame(roof, 0.04f, roof + Vec2{0, -0.15f} + flicker);
        spell.flame(roof + Vec2{0.05f, 0.01f}, 0.028f, roof + Vec2{0.06f, -0.08f} - flicker);
    }
}

/// A hanging flag with room for a number.
void pennon(Board& board) {
    const float w = board.box.width, h = board.box.height;
    const Color color = board.wanted.color().value_or(palette::blue);
    const Shape cloth = shape::polygon({{w * 0.12f, h * 0.12f},
                                        {w * 0.88f, h * 0.12f},
                                        {w * 0.88f, h * 0.94f},
                                        {w / 2, h * 0.78f},
                                        {w * 0.12f, h * 0.94f}});
    // The larger shape goes first, so that a dark rim of it stays visible around the cloth. The
    // rail below does the same.
    board.sketch.fill(cloth.grown(1.4f), palette::ink);
    board.sketch.fill(cloth, Paint::vertical(0, lighter(color, 0.1f), h, darker(color, 0.25f)));
    // Drawn last, because it has to cover the upper edge of the cloth at 0.12 of the height.
    const Shape rail = shape::line({w * 0.06f, h * 0.09f}, {w * 0.94f, h * 0.09f}, h * 0.1f);
    board.sketch.fill(rail.grown(0.8f), palette::ink);
    board.sketch.fill(rail, palette::gold);
}

}  // namespace look
