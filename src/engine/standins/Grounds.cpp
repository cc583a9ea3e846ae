/*
 * Paints map tiles, angled fields, battle grounds and wide evening views out of noise instead of
 * stored pictures. The land looks pick a Land by the words wanted, turn it into a Paint with
 * paintOf() and set trees, rocks or seats on top; ground() builds an Evening and layers hills over
 * it. Chance comes from scatter() on grid positions or from a hash of the id, never from a running
 * generator, so the order in which pictures are drawn does not matter. Within a picture order does
 * matter: later fills cover earlier ones.
 */
#include "engine/standins/Glyphs.h"
#include "engine/standins/Looks.h"
#include "engine/standins/Palette.h"
#include "engine/standins/Scenery.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <string_view>
#include <vector>

namespace {

struct Land {
    std::string_view word;
    Color low, high, bare;  ///< the last one shows in patches
    Color tree;
};

// The order counts: if a name holds two of these words, the upper entry wins.
constexpr Land lands[] = {
    {"grass", {74, 104, 52}, {116, 146, 72}, {146, 126, 84}, {48, 84, 46}},
    {"snow", {188, 202, 214}, {236, 242, 246}, {150, 164, 180}, {72, 104, 100}},
    {"sand", {186, 152, 96}, {222, 194, 136}, {158, 122, 78}, {120, 128, 62}},
    {"stone", {92, 96, 102}, {132, 136, 140}, {76, 74, 78}, {70, 92, 70}},
    {"dark", {48, 44, 56}, {76, 68, 82}, {96, 52, 40}, {60, 40, 58}},
    {"water", {36, 92, 124}, {66, 132, 162}, {52, 112, 144}, {52, 112, 144}},
};

// Grass when no word fits. The reference points into the constant table, so a Paint may keep it
// after the caller has returned.
const Land& landOf(const Wanted& wanted) {
    const auto land = std::find_if(std::begin(lands), std::end(lands),
                                   [&](const Land& land) { return wanted.has(land.word); });
    return land == std::end(lands) ? lands[0] : *land;
}

/// The ground at a point of the whole map, so that neighbouring tiles fit.
Paint paintOf(const Land& land, Vec2 origin) {
    return Paint([&land, origin](Vec2 p) {
        const float x = p.x + origin.x, y = p.y + origin.y;
        // Broad patches of about 90 pixels and finer ones of 7 and 23 share the mix evenly. All
        // are read at map positions, not tile positions, or seams would show.
        const float wide = spots(x / 90, y / 90);
        const float fine = spots(x / 7, y / 7) * 0.3f + spots(x / 23, y / 23) * 0.7f;
        const Color cover = mix(land.low, land.high, 0.5f * wide + 0.5f * fine);
        // Bare ground appears only where the noise passes 0.72, and the factor 8 makes its rim
        // short: a sum of 0.77 gives 0.4. The cap of 0.8 lets some cover through everywhere.
        const float bare = std::clamp((spots(x / 140 + 50, y / 110) + fine * 0.2f - 0.72f) * 8, 0.0f, 0.8f);
        return mix(cover, land.bare, bare);
    });
}

/// Things that stand on the map, each within its own square of the grid, so that no tile cuts one off.
void furnish(Board& board, const Land& land, Vec2 origin) {
    if (land.word == "water") return;
    constexpr float step = 64;
    // Only whole squares are used: a tile 100 pixels wide gets one column, and its last 36 pixels
    // stay empty.
    for (float y = 0; y + step <= board.box.height; y += step)
        for (float x = 0; x + step <= board.box.width; x += step) {
            // The square's place on the map decides, so a tile gets the same things each time it
            // is drawn.
            const unsigned luck = scatter(int((x + origin.x) / step) + 900, int((y + origin.y) / step));
            // Dividing by 8, 256 and 8192 takes different bits of the same number for x, y and
            // size. The foot lands 22 to 41 pixels into the square and 34 to 57 down, which leaves
            // room above it for the crown.
            const Vec2 foot{x + 22 + float(luck / 8 % 20), y + 34 + float(luck / 256 % 24)};
            const float size = 18 + float(luck / 8192 % 12);
            // About one square in five gets a tree and one in fifteen a rock.
            if (luck % 5 == 0)
                tree(board.sketch, foot, size, land.tree);
            else if (luck % 5 == 1 && luck % 3 == 0)
                rock(board.sketch, foot, size * 0.8f, mix(land.bare, palette::grey, 0.6f));
        }
}

struct Evening {
    Color top, middle, low, night;
};

// The sky's colours from top to horizon, and the night that nearer hills sink into. A wanted
// colour tints all four, darker above and lighter at the horizon, so the order of brightness
// survives.
Evening eveningOf(const Wanted& wanted) {
    Evening evening{{26, 36, 66}, {104, 88, 122}, {238, 172, 112}, {18, 22, 36}};
    if (const auto color = wanted.color()) {
        evening.top = mix(evening.top, darker(*color, 0.4f), 0.6f);
        evening.middle = mix(evening.middle, *color, 0.6f);
        evening.low = mix(evening.low, lighter(*color, 0.5f), 0.5f);
        evening.night = mix(evening.night, darker(*color, 0.8f), 0.6f);
    }
    return evening;
}

/// Keeps soft colors from showing steps.
float grain(Vec2 p) { return float(scatter(int(p.x), int(p.y)) & 255) / 255 * 0.02f; }

/// The height of the ridge at every column.
std::vector<float> hills(float width, float base, float height, float wave, float start) {
    // One entry more than the width, so that the column at the right edge can still be looked up.
    std::vector<float> ridge(std::size_t(width) + 1);
    for (std::size_t x = 0; x < ridge.size(); ++x) {
        const float at = float(x) / wave + start;
        // y grows downwards, hence the minus. The second term is five times finer and roughens the
        // large swell.
        ridge[x] = base - height * (spots(at, 0.5f) * 0.78f + spots(at * 5, 7.5f) * 0.22f);
    }
    return ridge;
}

void castle(Sketch& sketch, Vec2 foot, float size, Color color) {
    struct Tower {
        float x, width, height;
    };
    // Parts of the size, measured from the foot: x is the left edge. With size 100 the first tower
    // spans 42 to 26 pixels left of the foot and rises 50 above it.
    constexpr Tower towers[] = {{-0.42f, 0.16f, 0.5f}, {-0.2f, 0.4f, 0.36f}, {-0.08f, 0.2f, 0.86f},
                                {0.2f, 0.14f, 0.62f},  {0.12f, 0.4f, 0.3f},  {0.46f, 0.13f, 0.46f}};
    for (const Tower& tower : towers) {
        // The extra fifth reaches below the foot, where the hill drawn afterwards hides it.
        const Rect wall{foot.x + tower.x * size, foot.y - tower.height * size, tower.width * size,
                        tower.height * size + size * 0.2f};
        sketch.fill(shape::box(wall), color);
        const float tooth = size * 0.036f;
        // Battlements: a tooth and a gap in turn, starting just outside the wall. Each tooth
        // reaches a little into the wall, so no slit opens between them.
        for (float x = wall.x - tooth; x < wall.right(); x += 2 * tooth)
            sketch.fill(shape::box({x, wall.y - tooth, tooth * 1.2f, tooth * 1.6f}), color);
        // Only the narrow towers have a lit window; the two broad walls stay dark.
        if (tower.width < 0.3f)
            sketch.fill(shape::box({wall.centre().x - tooth / 2, wall.y + size * 0.1f, tooth, tooth * 1.8f},
                                   tooth / 2),
                        palette::brightGold);
    }
}

/// Rows of seats around the ground, and three pedestals in its upper half. `far` is how far a point lies from
/// the middle: 1 at the edges of the picture.
void seat(Board& board, const Land& land, const std::function<float(Vec2)>& far) {
    // The first two are in units of `far`, the seat's width is in pixels.
    constexpr float inner = 0.98f, rowDepth = 0.07f, seatWidth = 13;
    const Vec2 middle = board.box.centre();
    board.sketch.fill(
        shape::box(board.box).grown(2), Paint([&](Vec2 p) {
            // Counts rows outwards from the rim: `far` at 1.05 is the start of row 1. Anything
            // further in stays transparent and shows the ground laid before.
            const float row = (far(p) - inner) / rowDepth;
            if (row < 0) return Color{0, 0, 0, 0};
            // The angle becomes a length along a circle of half the picture's width, then a number
            // of seats.
            const float along = std::atan2(p.y - middle.y, p.x - middle.x) * middle.x / seatWidth;
            // The conversion to int cuts towards zero and would merge the two seats on either side
            // of it. Adding 500 keeps the number positive for pictures up to some 4100 pixels
            // wide.
            const unsigned guest = scatter(int(along + 500), int(row));
            // Three seats in four are taken. The other two tests keep the head within the middle
            // of its seat and row.
            const bool isHead = guest % 4 > 0 && std::abs(along - std::floor(along) - 0.5f) < 0.32f &&
                                std::abs(row - std::floor(row) - 0.45f) < 0.3f;
            // Each row darkens outwards and starts light again, which makes it look like a step.
            const Color stone =
                darker(mix(land.low, palette::steel, 0.4f), 0.45f + 0.2f * (row - std::floor(row)));
            // The red part runs from 90 to 209, so it fits the byte.
            return isHead ? mix(stone, Color{std::uint8_t(90 + guest / 8 % 120), 80, 70}, 0.6f) : stone;
        }));
    // Offsets in pixels that do not scale with the picture. The dark ellipse 14 pixels lower is
    // the pedestal's side and must come before its top.
    for (const Vec2 place : {Vec2{20, -52}, Vec2{-230, -2}, Vec2{270, -2}}) {
        const Vec2 top = middle + place;
        board.sketch.fill(shape::ellipse(top + Vec2{0, 14}, {92, 30}), darker(land.low, 0.5f));
        board.sketch.fill(shape::ellipse(top, {92, 30}), lighter(land.low, 0.25f));
        board.sketch.fill(shape::ellipse(top, {80, 24}).outline(2), darker(land.low, 0.25f));
    }
}

/// What a wide view tells of: its sign stands large behind the lower hills, or `many` small ones behind each
/// row. The foreground stays free for a caption.
void standBehind(Board& board, int layer, const std::vector<float>& ridge) {
    // Layer 3 is the foreground.
    if (!board.hasGlyph() || layer > 2) return;
    const float w = board.box.width, h = board.box.height;
    const Image glyph = board.glyphs.picture(board.wanted.sign);
    const auto stand = [&](float x, float side) {
        // The glyph sinks 12% of its side below the ridge, so the caller must draw this layer's
        // hill afterwards. x has to lie within the picture, as it indexes the ridge.
        const float foot = ridge[std::size_t(x)] + side * 0.12f;
        board.sketch.picture(glyph, {x - side / 2, foot - side, side, side});
    };
    if (board.wanted.has("many"))
        for (const float at : {0.14f, 0.4f, 0.63f, 0.86f})
            stand(w * (at + 0.04f * float(layer % 2)), h * (0.07f + 0.035f * float(layer)));
    else if (layer == 2)
        stand(w * 0.56f, h * 0.36f);
}

}  // namespace

namespace look {

/// A piece of a map. The last two numbers of its name are row and column, unless the table tells how many
/// stand in a row.
void tile(Board& board) {
    const Land& land = landOf(board.wanted);
    auto numbers = board.wanted.numbers();
    // Two zeros in front make the last two entries exist for every name: without numbers it is row
    // 0, column 0, and a lone 5 is column 5 of row 0.
    numbers.insert(numbers.begin(), 2, 0);
    int row = numbers.end()[-2], column = numbers.end()[-1];
    if (const int inARow = board.wanted.inARow) {
        // Here the last number counts tiles from 1. With 3 in a row, tile 7 is row 2, column 0.
        // The row must be worked out first, because the next line overwrites the number it needs.
        row = std::max(0, column - 1) / inARow;
        column = std::max(0, column - 1) % inARow;
    }
    // Neighbours meet only if all tiles of a map are drawn at the same size.
    const Vec2 origin{float(column) * board.box.width, float(row) * board.box.height};
    board.sketch.cover(paintOf(land, origin).at, 4);
    furnish(board, land, origin);
}

/// One field of a map that is seen at an angle.
void diamond(Board& board) {
    const Land& land = landOf(board.wanted);
    const Shape area = shape::diamond(board.box);
    // The id's hash moves each field to its own stretch of the noise, up to 298,800 pixels along,
    // so that fields differ from each other.
    board.sketch.fill(area.grown(0.7f), paintOf(land, {float(hashOf(board.wanted.id) % 997) * 300, 0}));
    board.sketch.fill(area.grown(-1).outline(1.5f), faded(darker(land.low, 0.4f), 0.35f));
}

/// Open land that fills a screen, with trees at its rim; `paved` makes it the floor of a hall, `seated` an
/// arena.
void yard(Board& board) {
    const Land& land = landOf(board.wanted);
    const Paint cover = paintOf(land, {});
    const bool isPaved = board.wanted.has("paved");
    // Stretched to the picture's shape: 1 at the middle of each edge, about 1.41 in the corners.
    const auto fromMiddle = [&](Vec2 p) {
        return length((p - board.box.centre()) * Vec2{2 / board.box.width, 2 / board.box.height});
    };
    const auto dimmed = [&](Color color, Vec2 p) {
        // An even 0.12 up to 0.55 from the middle, then darker: about 0.37 at the edges and 0.6 in
        // the corners.
        return darker(color, std::clamp(0.12f + (fromMiddle(p) - 0.55f) * 0.55f, 0.12f, 0.7f));
    };
    board.sketch.cover([&](Vec2 p) { return dimmed(mix(cover.at(p), land.low, 0.45f), p); }, 4);

    if (isPaved) {
        constexpr float slab = 132;
        const float w = board.box.width, h = board.box.height;
        // The joints move two pixels sideways per row, to either side, so over the full height
        // they shift by 2 * h. Starting and ending that far outside lets slanted joints reach
        // every corner.
        for (float x = -2 * h; x < w + 2 * h; x += slab)
            for (const float slant : {2 * h, -2 * h})
                for (float y = 0; y < h; y += 1)
                    for (const int beside : {0, 1, 2})
                        if (const float at = x + slant * y / h + float(beside); at >= 0 && at < w)
                            board.sketch.blend(int(at), int(y), palette::ink, 0.22f);
        return;
    }
    if (board.wanted.has("seated")) return seat(board, land, fromMiddle);
    constexpr float step = 46;
    // Rows run from top to bottom, so nearer trees cover those behind. The extra step lets trees
    // whose feet lie below the picture still show their crowns.
    for (float y = step; y < board.box.height + step; y += step)
        for (float x = 0; x < board.box.width + step; x += step) {
            const unsigned luck = scatter(int(x / step), int(y / step));
            const Vec2 foot{x + float(luck / 8 % 30), y + float(luck / 256 % 20)};
            // Past 1.02 lie mostly the corners, which leaves the middle open.
            if (luck % 3 != 0 && fromMiddle(foot) > 1.02f)
                tree(board.sketch, foot, 44 + float(luck / 8192 % 24), dimmed(land.tree, foot));
        }
}

/// A slanted mat on which a squad stands. A `marked` one has a second border, a `faint` one is hardly filled.
void place(Board& board) {
    const Color color = board.wanted.color().value_or(palette::steel);
    // Border widths follow the height: 100 pixels give 2, and below 50 it stays 1.
    const float unit = std::max(1.0f, board.box.height / 50);
    const Shape area = shape::diamond(board.box).grown(-unit);
    board.sketch.fill(area, faded(color, board.wanted.has("faint") ? 0.25f : 0.62f));
    board.sketch.fill(area.outline(unit * 1.2f), faded(lighter(color, 0.55f), 0.85f));
    if (board.wanted.has("marked"))
        board.sketch.fill(area.grown(-unit * 3.5f).outline(unit * 0.7f), faded(lighter(color, 0.6f), 0.7f));
}

/// A wide view that fills a screen: an evening sky, hills and a castle, perhaps with a sign.
void ground(Board& board) {
    const float w = board.box.width, h = board.box.height;
    const Evening evening = eveningOf(board.wanted);
    board.sketch.fill(shape::box(board.box).grown(2), Paint([&](Vec2 p) {
                          // The sky reaches its middle colour at 37% of the height and its lowest
                          // at 62%.
                          const float at = p.y / (h * 0.62f) + grain(p);
                          return at < 0.6f
                                     ? mix(evening.top, evening.middle, at / 0.6f)
                                     : mix(evening.middle, evening.low, std::min((at - 0.6f) / 0.4f, 1.0f));
                      }));
    const Vec2 sun{w * 0.7f, h * 0.42f};
    board.sketch.fill(
        shape::circle(sun, h * 0.32f),
        Paint::radial(sun, h * 0.32f, faded(palette::brightGold, 0.5f), faded(palette::brightGold, 0)));
    board.sketch.fill(shape::circle(sun, h * 0.045f), Color{255, 240, 200}, h * 0.01f);

    // The same id gives the same hills every time, while other ids mostly get others.
    const unsigned seed = hashOf(board.wanted.id) % 1000;
    // From far to near: the bases sink from 0.52 to 0.91 of the height, the colour goes to full
    // night, and the waves get shorter.
    for (int layer = 0; layer < 4; ++layer) {
        const float base = h * (0.52f + 0.13f * float(layer));
        const Color color =
            mix(mix(evening.low, evening.middle, 0.6f), evening.night, 0.25f + 0.25f * float(layer));
        const auto ridge =
            hills(w, base, h * 0.15f, w * (0.3f - 0.05f * float(layer)), float(seed + unsigned(layer) * 37));
        // Castle and signs go in before their own layer's hill, which then covers their feet.
        if (layer == 2)
            castle(board.sketch, {w * 0.27f, ridge[std::size_t(w * 0.27f)] + h * 0.03f}, h * 0.3f,
                   darker(color, 0.2f));
        standBehind(board, layer, ridge);
        board.sketch.fill(
            {[&](Vec2 p) { return ridge[std::size_t(p.x)] - p.y; }, {0, base - h * 0.16f, w - 2, h}},
            Paint([&](Vec2 p) {
                const float at = (p.y - base + h * 0.12f) / (h * 0.3f) + grain(p);
                return mix(lighter(color, 0.1f), darker(color, 0.25f), std::clamp(at, 0.0f, 1.0f));
            }),
            1.5f);
    }
}

}  // namespace look
