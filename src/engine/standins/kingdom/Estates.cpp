// What stands on the cells of the world map, one below the other as its tilesets hold them.

#include "engine/standins/Looks.h"
#include "engine/standins/Palette.h"
#include "engine/standins/Scenery.h"
#include "engine/standins/kingdom/Mason.h"

#include <cmath>

namespace {

constexpr Size tile{254, 128};
constexpr Color straw{240, 196, 84}, iron{112, 132, 164}, thatch{176, 132, 74};

/// By the size of the castle: a hold within a palisade, a castle, a fortress and a citadel.
void castle(Mason& mason, int size) {
    // Both tables hold four entries, so `size` must lie between 0 and 3.
    constexpr Color roofs[] = {thatch, palette::blue, palette::red, {232, 176, 60}};
    constexpr Color stones[] = {{178, 168, 152}, {186, 184, 182}, {196, 190, 184}, {226, 220, 208}};
    const Color roof = roofs[size], stone = stones[size];
    const float half = 0.5f + 0.07f * float(size), wall = 0.13f + 0.02f * float(size);
    // The corners run around the yard, so that `(side + 1) % 4` leads to the neighbour and the
    // fourth side closes the ring.
    const Vec3 corners[] = {{half, half, 0}, {half, -half, 0}, {-half, -half, 0}, {-half, half, 0}};
    mason.yard(half);
    if (size == 0) {
        for (int side = 0; side < 4; ++side) mason.palisade(corners[side], corners[(side + 1) % 4], 0.2f);
        mason.house({-0.04f, -0.14f, 0}, {0.2f, 0.17f, 0.24f}, palette::parchment, roof);
        mason.house({0.1f, 0.26f, 0}, {0.12f, 0.12f, 0.14f}, palette::parchment, roof);
        mason.tower({-0.26f, 0.2f, 0}, 0.09f, 0.42f, stone, roof);
        return;
    }
    for (int side = 0; side < 4; ++side) mason.wall(corners[side], corners[(side + 1) % 4], wall, stone);
    // The gate stands in the middle of the side at x = `half`, between the first two corners, on
    // one of the two sides that face the viewer.
    mason.gate({half, 0, 0}, wall);
    for (const Vec3 corner : corners) mason.tower(corner, 0.1f, wall + 0.1f, stone, roof);
    mason.house({0, 0, 0}, {0.24f, 0.22f, 0.26f + 0.05f * float(size)}, stone, roof);
    if (size >= 2)
        for (const float side : {-0.36f, 0.36f}) mason.tower({-0.1f, side, 0}, 0.085f, 0.44f, stone, roof);
    if (size == 3) {
        mason.tower({-0.28f, -0.28f, 0}, 0.1f, 0.46f, stone, roof);
        // Their inner edges are 0.125 from the middle, which leaves the gate, 0.1 to each side,
        // free.
        for (const float side : {-0.2f, 0.2f}) mason.tower({half, side, 0}, 0.075f, 0.26f, stone, roof);
    }
}

// The size goes unused; the parameter is there because `Estate::build` calls its builders alike.
void camp(Mason& mason, int) {
    mason.tent({-0.26f, 0.22f, 0}, 0.26f, palette::parchment);
    mason.tent({-0.2f, -0.36f, 0}, 0.26f, palette::red);
    mason.tent({0.34f, -0.26f, 0}, 0.2f, palette::parchment);
    mason.flag({0.02f, 0, 0}, 0.72f, palette::red);
    for (const float turn : {0.0f, 60.0f, 120.0f}) mason.log({0.34f, 0.24f, 0.03f}, turn, 0.1f, 0.025f);
    // Flames get smaller and yellower upwards: the green runs through 174, 202 and 226. Above a
    // height of about 0.26 it would no longer fit into a byte.
    for (const float height : {0.06f, 0.13f, 0.19f})
        mason.ball({0.34f, 0.24f, height}, 0.1f - height / 3,
                   {{250, std::uint8_t(150 + height * 400), 50}, Stuff::Finish::Flat});
}

void food(Mason& mason, int) {
    for (int row = 0; row < 7; ++row)
        for (int stalk = 0; stalk < 11; ++stalk) {
            const Vec3 foot{0.62f - 0.17f * float(row), 0.62f - 0.125f * float(stalk), 0};
            // Both must hold, so stalks are left out in one corner of the field: rows 4 to 6 from
            // stalk 5 on, 18 of 77.
            if (foot.x < 0.1f && foot.y < 0.1f) continue;  // there stands the mill
            mason.stalk(foot, 0.2f + 0.03f * float((row * 5 + stalk * 3) % 3), straw);
        }
    mason.mill({-0.2f, -0.2f, 0}, 0.36f);
}

void wood(Mason& mason, int) {
    // Piled three, two and one. The logs of a row lie 0.17 apart, twice their radius, so they
    // touch, and those above rest over the gaps.
    for (const Vec3 log : {Vec3{0.3f, 0.3f, 0.08f},
                           {0.3f, 0.13f, 0.08f},
                           {0.3f, -0.04f, 0.08f},
                           {0.3f, 0.215f, 0.23f},
                           {0.3f, 0.045f, 0.23f},
                           {0.3f, 0.13f, 0.38f}})
        mason.log(log, 0, 0.3f, 0.085f);
    for (const Vec3 foot : {Vec3{-0.5f, 0.34f, 0}, {-0.46f, -0.1f, 0}, {-0.2f, -0.5f, 0}, {0.2f, -0.6f, 0}})
        mason.fir(foot, 0.66f);
    for (const Vec3 foot : {Vec3{-0.16f, 0.6f, 0}, {0.6f, -0.42f, 0}}) mason.stump(foot);
}

void stone(Mason& mason, int) {
    constexpr Color rock{186, 186, 190};
    // The sizes are half widths and full heights, as `Mason::block` takes them: the first rock is
    // 0.6 wide and 0.5 high.
    for (const auto& [place, size] : {std::pair{Vec3{-0.3f, -0.3f, 0}, Vec3{0.3f, 0.3f, 0.5f}},
                                      {{-0.34f, 0.28f, 0}, {0.24f, 0.24f, 0.34f}},
                                      {{0.22f, -0.36f, 0}, {0.2f, 0.22f, 0.28f}},
                                      {{0.2f, 0.14f, 0}, {0.16f, 0.2f, 0.18f}},
                                      {{0.5f, 0.42f, 0}, {0.12f, 0.14f, 0.13f}}})
        mason.block(place, size, rock);
}

/// A hill with a mine, and what comes out of it.
void mine(Mason& mason, Color ore, Stuff::Finish finish) {
    constexpr Color hill{118, 104, 92};
    mason.mound({-0.22f, -0.22f, 0}, 0.5f, hill);
    mason.portal({0.14f, 0.14f, 0}, 0.3f);
    // Two heaps of four lie beside the entrance, three lumps on the ground and one on top; the
    // last three stick in the hill itself.
    for (const Vec3 lump : {Vec3{0.62f, -0.1f, 0.07f},
                            {0.52f, -0.3f, 0.08f},
                            {0.7f, -0.28f, 0.05f},
                            {0.6f, -0.21f, 0.2f},
                            {-0.1f, 0.66f, 0.08f},
                            {-0.3f, 0.6f, 0.07f},
                            {-0.2f, 0.62f, 0.2f},
                            {0.06f, 0.72f, 0.05f},
                            {-0.1f, 0.1f, 0.5f},
                            {0.14f, -0.3f, 0.36f},
                            {-0.36f, 0.18f, 0.34f}})
        mason.ball(lump, 0.1f, {ore, finish});
}

void ironMine(Mason& mason, int) { mine(mason, iron, Stuff::Finish::Metal); }
void goldMine(Mason& mason, int) { mine(mason, {250, 196, 48}, Stuff::Finish::Metal); }

void nest(Mason& mason, int) {
    constexpr Color rock{84, 70, 92};
    // The sine makes the nine spikes uneven but the same in each run: the first is 0.34 high, the
    // second about 0.55, the third about 0.48.
    for (float angle = 0; angle < 360; angle += 40)
        mason.spike(angle, 0.56f, 0.34f + 0.22f * std::abs(std::sin(angle * 0.031f)), rock);
    for (const Vec3 egg :
         {Vec3{0.12f, 0.14f, 0.1f}, {0.1f, -0.18f, 0.1f}, {-0.18f, 0.02f, 0.1f}, {0.3f, -0.02f, 0.08f}})
        mason.egg(egg, 0.15f, {140, 220, 120});
}

struct Estate {
    void (*build)(Mason&, int size);
    int index;  ///< in its tileset
    int size = 0;
};
// The camp takes tile 0, so a castle of size n lies at index n + 1.
constexpr Estate castles[] = {{camp, 0}, {castle, 1, 0}, {castle, 2, 1}, {castle, 3, 2}, {castle, 4, 3}};
constexpr Estate goods[] = {{food, 0}, {wood, 1}, {stone, 2}, {ironMine, 3}, {goldMine, 4}, {nest, 31}};

template <std::size_t N>
void drawAll(Board& board, const Estate (&estates)[N]) {
    for (const Estate& estate : estates) {
        // Each estate gets an image of its own, of the size of one tile, so that what juts out
        // ends there and is not painted over its neighbours.
        Image image(int(tile.width), int(tile.height));
        // The middle of the yard lies at about (127, 82), below the centre, since buildings rise
        // upwards from it.
        const Vec2 middle = tile.at({0.5f, 0.64f});
        Sketch(image).fill(shape::ellipse(middle, {88, 36}), faded(palette::ink, 0.3f), 18);
        Mason mason(middle, 90);
        estate.build(mason, estate.size);
        // Building only gathers shapes; they come onto the image here, over the shadow.
        mason.drawOn(image);
        layTile(board.image, estate.index, image);
    }
}

}  // namespace

namespace look {

/// A tileset without land: a camp and four sizes of a castle, or with `goods` the fields of all resources and
/// a lair.
void estates(Board& board) { board.wanted.has("goods") ? drawAll(board, goods) : drawAll(board, castles); }

}  // namespace look
