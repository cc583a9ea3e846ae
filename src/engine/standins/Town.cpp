/*
 * Paints one tile of a large ground map. `town` takes the tile's origin from the file name, and
 * everything is placed in map coordinates that are shifted by this origin, so that neighbouring
 * tiles continue each other. `coverGround` comes first because it replaces the pixels: it turns
 * signed distances to the areas into colors. Foundations and fields, then plants, then the wall
 * are drawn over it in this order. The same distances tell `plant` what may grow at a point.
 */
#include "engine/standins/Looks.h"
#include "engine/standins/Palette.h"
#include "engine/standins/Scenery.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>
#include <vector>

// The ground of the player's city: a walled town on a hill, a quarter beyond the river, fields before the
// gate and a harbour. Places are those of the whole map, of which each picture shows a tile.

namespace {

constexpr Color grassLow{92, 132, 60}, grassHigh{104, 144, 66}, lawn{112, 156, 72}, blades{72, 103, 47};
constexpr Color paving{184, 170, 144}, street{200, 178, 136}, joint{136, 122, 100}, kerb{78, 76, 58};
constexpr Color soil{126, 92, 58}, furrow{98, 70, 44}, meadow{146, 160, 80};
constexpr Color road{176, 148, 104};
constexpr Color sea{40, 96, 130}, surf{120, 168, 180}, beach{206, 184, 138};

struct Areas {
    Shape town = shape::polygon({{560, 760},
                                 {1000, 330},
                                 {1600, 330},
                                 {2100, 230},
                                 {2620, 420},
                                 {3010, 820},
                                 {3040, 1120},
                                 {2560, 1500},
                                 {2000, 1640},
                                 {1300, 1640},
                                 {620, 1300}});
    Shape parade = shape::polygon({{1425, 1365}, {1935, 1625}, {1490, 1835}, {1010, 1590}});
    Shape quarter = shape::ellipse({3640, 970}, {420, 270});
    Shape fields = shape::polygon(
        {{1560, 2230}, {2300, 1820}, {3040, 1440}, {3440, 1330}, {4180, 1720}, {4180, 2260}, {2600, 2300}});
    Shape roads = shape::line({1062, 700}, {1700, 1120}, 70) + shape::line({1700, 1120}, {2547, 1560}, 80) +
                  shape::line({1700, 1120}, {2700, 700}, 60) + shape::line({2700, 700}, {3700, 960}, 60) +
                  shape::line({2547, 1560}, {2700, 1960}, 90) + shape::line({2700, 1960}, {3700, 1800}, 60) +
                  shape::line({2700, 1960}, {1900, 2190}, 60) + shape::line({1250, 1460}, {700, 2020}, 60);
    // Runs on to x -400, so that the tiles of column 0 show open water at their left side and no
    // shore.
    Shape sea =
        shape::polygon({{-400, 1700}, {260, 1780}, {760, 2080}, {1240, 2240}, {1500, 2800}, {-400, 2800}});
};

const Areas& areas() {
    static const Areas areas;
    return areas;
}

constexpr Vec2 plots[] = {{1062, 616},  {2547, 1533}, {2689, 787},  {1250, 1420}, {1810, 1007}, {1450, 988},
                          {700, 2100},  {2348, 708},  {2333, 471},  {3515, 1005}, {774, 1209},  {1599, 492},
                          {1149, 1010}, {2060, 393},  {765, 910},   {3410, 728},  {3728, 823},  {3888, 1170},
                          {1745, 809},  {1716, 1339}, {1971, 1466}, {1922, 1235}, {2177, 1365}, {2305, 1044},
                          {2536, 1157}, {2515, 938},  {2748, 1055}};
constexpr Vec2 acres[] = {{1725, 2210}, {1905, 2098}, {2026, 2190}, {2075, 2017}, {2268, 2152}, {2278, 1953},
                          {2388, 2048}, {2511, 2178}, {2505, 1908}, {2623, 2017}, {2680, 1792}, {2821, 1908},
                          {2810, 1698}, {2951, 1772}, {3045, 1910}, {3036, 1528}, {3204, 1622}, {3402, 1662},
                          {3236, 1415}, {3346, 1515}, {2941, 2110}, {3167, 2048}, {3286, 2133}, {3347, 1965},
                          {3499, 2070}, {3806, 1722}, {3744, 1883}, {3991, 1895}, {3792, 2062}, {3994, 2130}};

/// Lines along the two directions of the map, which is seen at an angle.
float stripes(Vec2 p, float distance, bool falling) {
    const float along = falling ? p.y - p.x / 2 : p.y + p.x / 2;
    // The remainder can be negative, hence `abs`. The result is 1 on a line and falls to 0 at 5
    // pixels above or below it: with `distance` 26 and `along` -3, the nearest line is 3 away,
    // which gives 0.4.
    const float at = std::abs(std::fmod(along, distance) / distance);
    return std::clamp(1 - std::min(at, 1 - at) * distance / 5, 0.0f, 1.0f);
}

/// How far a point lies outside each kind of ground, below 0 inside. These change slowly, so they are worked
/// out every few pixels only; the edges that are cut from them are sharp all the same.
struct Distances {
    float town, lawn, parade, fields, road, sea;
    float patch;  ///< of lighter grass

    Distances towards(const Distances& other, float share) const {
        const auto part = [&](float Distances::*which) {
            return this->*which + (other.*which - this->*which) * share;
        };
        // Filled by position, so the order must be that of the fields.
        return {part(&Distances::town),   part(&Distances::lawn), part(&Distances::parade),
                part(&Distances::fields), part(&Distances::road), part(&Distances::sea),
                part(&Distances::patch)};
    }
};

Distances distancesAt(Vec2 p) {
    const Areas& all = areas();
    const float ragged = spots(p.x / 60, p.y / 40) - 0.5f;
    const float road = all.roads.distance(p);
    float yard = std::numeric_limits<float>::max();
    // A rhombus around each foundation, whose centre lies 75 above the foot. It reaches 132 up and
    // down and 264 to each side, while the foundation itself reaches 75 and 135.
    for (const Vec2 foot : plots)
        yard = std::min(yard, std::abs(p.x - foot.x) / 2 + std::abs(p.y - foot.y + 75) - 132);
    const float parade = all.parade.distance(p);
    // The smallest distance joins areas. Plots outside the town polygon thus get paving of their
    // own, 24 narrower than the yard, and the parade ground gets a paved rim of 30.
    const float town = std::min({all.town.distance(p), all.quarter.distance(p), yard + 24, parade - 30});
    // The largest distance keeps what all conditions share, and a negated one cuts an area away:
    // lawn begins 46 inside the town and stays clear of yards, 36 from roads and 30 from the
    // parade ground. Noise frays fields and shore, but roads only outside the town.
    return {.town = town,
            .lawn = std::max({town + 46, -yard, 36 - road, 30 - parade}),
            .parade = parade,
            .fields = all.fields.distance(p) + ragged * 50,
            .road = road + (town > 0 ? ragged * 10 : 0),
            .sea = all.sea.distance(p) + ragged * 26,
            .patch = (0.52f - spots(p.x / 170, p.y / 90)) * 90 + ragged * 14};
}

/// Slanted stones of slightly different tones, each with a joint on two sides.
Color stonesAt(Vec2 p, Color color, int side) {
    // The added term keeps `falling` positive, as a negative remainder would break the pattern;
    // being a multiple of `side`, it moves no joint. Odd rows are shifted by half a stone. For the
    // point 10, 25 and side 28, `falling` is 78440, so row 2801 with remainder 12; `along` is 60 +
    // 14 = 74 with remainder 18. The smaller one, 12, lies past joint and light rim, within the
    // stone.
    const int falling = int(2 * p.y - p.x) + 100 * side * side, rising = int(2 * p.y + p.x);
    const int row = falling / side, along = rising + row % 2 * side / 2;
    const int fromJoint = std::min(falling % side, along % side);
    if (fromJoint < 3) return mix(color, joint, 0.6f);
    const float tone = float(scatter(row, along / side) % 4) * 0.025f;
    return fromJoint < 6 ? lighter(color, 0.1f) : darker(color, tone);
}

Color groundAt(Vec2 p, const Distances& to) {
    Color color = grassLow;
    const auto lay = [&color](float distance, Color over) {
        // The edge is blended over one pixel: at distance 0.2 the new layer covers 0.3. Later
        // layers hide earlier ones, so the order of the calls below matters.
        if (distance < 0.5f) color = distance < -0.5f ? over : mix(color, over, 0.5f - distance);
    };
    lay(to.patch, grassHigh);
    lay(to.fields, to.patch < 0 ? lighter(meadow, 0.06f) : meadow);
    // From land to water: beach from 56 before the waterline, 7 pixels of foam, surf down to 44
    // inside, then open sea.
    lay(to.sea - 56, beach);
    lay(to.sea, lighter(surf, 0.7f));
    lay(to.sea + 7, surf);
    lay(to.sea + 44, to.patch < 0 ? lighter(sea, 0.06f) : sea);
    lay(to.road - 4, darker(road, 0.25f));
    lay(to.road, road);
    // Saves work without changing a pixel. The kerb ends at 9.5, and the lawn distance is at least
    // `town` + 46, the parade distance at least `town` + 30. Blending between grid points keeps
    // both relations.
    if (to.town < 10) {
        lay(to.town - 9, kerb);
        lay(to.town - 6, lighter(paving, 0.25f));
        lay(to.town, to.road < 0 ? stonesAt(p, street, 28) : stonesAt(p, paving, 60));
        // A joint 3 pixels wide on both edges of the street, cut off where the town ends.
        lay(std::max(to.town, std::abs(to.road) - 1.5f), joint);
        lay(to.lawn - 6, lighter(paving, 0.3f));
        lay(to.lawn - 2, kerb);
        lay(to.lawn, to.patch < 0 ? lighter(lawn, 0.05f) : lawn);
        lay(to.parade - 3, joint);
        lay(to.parade, to.patch < 0 ? lighter(beach, 0.06f) : beach);
    }
    return color;
}

void coverGround(Image& image, Vec2 origin) {
    constexpr int step = 8;
    const auto rowAt = [&](int y) {
        std::vector<Distances> row;
        // Goes one sample past the right edge, since each pixel also reads the sample after its
        // own. A width of 20 gives samples at 0, 8, 16 and 24, and pixel 19 blends the last two.
        for (int x = 0; x < image.width + step; x += step)
            row.push_back(distancesAt(origin + Vec2{float(x), float(y)}));
        return row;
    };
    std::vector<Distances> above, below = rowAt(0), here = below;
    for (int y = 0; y < image.height; ++y) {
        // The lower row becomes the upper one, so each grid row is worked out only once. At y 0
        // this moves the row made above into `above`.
        if (y % step == 0) above = std::exchange(below, rowAt(y + step));
        for (std::size_t i = 0; i < here.size(); ++i)
            here[i] = above[i].towards(below[i], float(y % step) / step);
        for (int x = 0; x < image.width; ++x) {
            const Distances to = here[x / step].towards(here[x / step + 1], float(x % step) / step);
            const Color color = groundAt(origin + Vec2{float(x), float(y)}, to);
            std::copy_n(&color.r, 4, image.at(x, y));
        }
    }
}

bool isWild(const Distances& to) { return std::min({to.town, to.fields - 30, to.road, to.sea}) > 70; }

/// Where buildings may stand: foundations in the town, tilled ground outside.
void layOutPlaces(Board& board, Vec2 origin) {
    const auto diamondOver = [&](Vec2 foot, Size size) {
        // The foot is the lowest corner of the rhombus, not its centre.
        foot -= origin;
        return shape::diamond({foot.x - size.width / 2, foot.y - size.height, size.width, size.height});
    };
    for (const Vec2 foot : plots) {
        const Shape area = diamondOver(foot, {270, 150});
        board.sketch.fill(area.grown(4), darker(joint, 0.25f));
        board.sketch.fill(area, mix(paving, {214, 200, 172}, 0.5f));
        board.sketch.fill(area.grown(-14).outline(3), joint);
    }
    for (const Vec2 foot : acres) {
        const Shape area = diamondOver(foot, {236, 138});
        board.sketch.fill(area.grown(5), palette::leather);
        // The paint gets points of the tile; adding the origin lets furrows run on across its
        // edge.
        board.sketch.fill(
            area, Paint([origin](Vec2 p) { return mix(soil, furrow, stripes(p + origin, 26, true)); }));
    }
}

/// A small tree, flowers or grass, where a lawn of the town has room for it.
void garden(Sketch& sketch, Vec2 foot, float toLawn, unsigned luck) {
    // Inside the lawn the distance is negative, so anything outside it ends here, and fields,
    // roads and sea stay bare. Trees need a depth of more than 30.
    if (toLawn > -14) return;
    if (toLawn < -30 && luck % 4 == 0) return tree(sketch, foot, 46, {62, 112, 54});
    tuft(sketch, foot, blades);
    if (luck % 3 != 0) return;
    constexpr Color blossoms[] = {{250, 244, 230}, {244, 200, 80}, {226, 110, 120}};
    for (const Vec2 at : {Vec2{-7, -9}, {0, -12}, {7, -8}})
        sketch.fill(shape::circle(foot + at, 2.8f), blossoms[luck / 3 % std::size(blossoms)]);
}

/// Woods where nothing else is, thicker towards the edges of the map.
void plant(Board& board, Vec2 origin) {
    constexpr float step = 62;
    // Starts before the tile and ends beyond it, because plants rooted outside can reach in. Lower
    // rows come later and cover those behind.
    for (float y = -step; y < board.box.height + 2 * step; y += step)
        for (float x = -step; x < board.box.width + 2 * step; x += step) {
            const Vec2 corner = origin + Vec2{x, y};
            // Cells belong to the map, not the tile, so two tiles agree on a plant at their seam.
            // With origin 512 and x -62 the corner is 450, the column 7 and the foot between 434
            // and 475.
            const int column = int(std::floor(corner.x / step)), row = int(std::floor(corner.y / step));
            // Columns and rows can start at -1; 900 keeps the arguments positive. Different digits
            // of this one number then choose place, size and kind.
            const unsigned luck = scatter(column + 900, row + 900);
            const Vec2 foot{float(column) * step + float(luck / 8 % 42),
                            float(row) * step + float(luck / 256 % 42)};
            const bool isWood = spots(foot.x / 300 + 7, foot.y / 260) > 0.5f;
            const float size = 42 + float(luck / 8192 % 28);
            if (const Distances to = distancesAt(foot); !isWild(to)) {
                garden(board.sketch, foot - origin, to.lawn, luck);
                continue;
            }
            // In a wood six of eight remainders give a tree or rock, elsewhere only 0 does; the
            // rest are grass.
            if (luck % 8 >= (isWood ? 6u : 1u)) {
                tuft(board.sketch, foot - origin, blades);
                continue;
            }
            if (luck % 37 == 0)
                rock(board.sketch, foot - origin, size * 0.7f, palette::grey);
            else
                tree(board.sketch, foot - origin, size, luck % 3 ? Color{48, 84, 46} : Color{66, 98, 44});
        }
}

/// The town wall, from tower to tower. Its gate is a building of its own.
void buildWall(Board& board, Vec2 origin) {
    // Two lists leave a gap between x 2400 and 2700, where the road passes through at 2547.
    constexpr Vec2 towers[] = {{1000, 1790}, {1450, 1990}, {1830, 1870}, {2160, 1730}, {2400, 1620}};
    constexpr Vec2 towersBeyond[] = {{2700, 1470}, {2900, 1370}, {3130, 1230}, {3180, 1000}};
    constexpr float height = 54;
    const Color stone{150, 146, 138};
    const auto wall = [&](Vec2 from, Vec2 to) {
        from -= origin, to -= origin;
        const Shape face = shape::polygon({from, to, to - Vec2{0, height}, from - Vec2{0, height}}).grown(1);
        if (face.bounds.intersection(board.box).width <= 0) return;
        board.sketch.fill(face.grown(3), palette::ink);
        board.sketch.fill(
            face, Paint::vertical(from.y - height, lighter(stone, 0.1f), from.y, darker(stone, 0.25f)));
        // Rounded down, so that teeth stand at least 26 apart and on both ends: 450 pixels give 17
        // gaps and 18 teeth. The `max` below avoids a division by 0 on a stretch narrower than 26.
        const int teeth = int(std::abs(to.x - from.x) / 26);
        for (int i = 0; i <= teeth; ++i) {
            const Vec2 top = from + (to - from) * (float(i) / float(std::max(1, teeth))) - Vec2{0, height};
            board.sketch.fill(shape::box({top.x - 7, top.y - 10, 14, 16}, 2).grown(2), palette::ink);
            board.sketch.fill(shape::box({top.x - 7, top.y - 10, 14, 16}, 2), lighter(stone, 0.12f));
        }
    };
    const auto tower = [&](Vec2 foot) {
        foot -= origin;
        const Shape body = shape::box({foot.x - 26, foot.y - 100, 52, 108}, 8);
        const Shape roof =
            shape::polygon({{foot.x - 36, foot.y - 96}, {foot.x + 36, foot.y - 96}, {foot.x, foot.y - 152}});
        if (body.bounds.unionWith(roof.bounds).intersection(board.box).width <= 0) return;
        board.sketch.fill(body.grown(3) + roof.grown(3), palette::ink);
        board.sketch.fill(body, Paint([stone, foot](Vec2 p) {
                              return mix(lighter(stone, 0.2f), darker(stone, 0.3f), (p.x - foot.x + 26) / 52);
                          }));
        board.sketch.fill(roof, palette::blue);
        board.sketch.bevel(roof, 8, 0.4f);
    };
    for (std::size_t i = 1; i < std::size(towers); ++i) wall(towers[i - 1], towers[i]);
    for (std::size_t i = 1; i < std::size(towersBeyond); ++i) wall(towersBeyond[i - 1], towersBeyond[i]);
    // Towers come after all walls to cover their ends, the farther ones first.
    for (const Vec2 foot : towersBeyond) tower(foot);
    for (const Vec2 foot : towers) tower(foot);
}

}  // namespace

namespace look {

/// The last two numbers of the name are row and column.
void town(Board& board) {
    auto numbers = board.wanted.numbers();
    // Two zeros in front make the last two numbers exist for any name. A single 3 means row 0,
    // column 3; 2 and 5 on tiles of 512 give the origin 2560, 1024.
    numbers.insert(numbers.begin(), 2, 0);
    const Vec2 origin{float(numbers.end()[-1]) * board.box.width,
                      float(numbers.end()[-2]) * board.box.height};
    coverGround(board.image, origin);
    layOutPlaces(board, origin);
    plant(board, origin);
    buildWall(board, origin);
}

}  // namespace look
