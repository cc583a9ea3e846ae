// The land of the world map. Its tilesets have four columns and eight rows of cells, each a diamond.

#include "engine/standins/Lands.h"
#include "engine/standins/Looks.h"
#include "engine/standins/Palette.h"
#include "engine/standins/Scenery.h"
#include "engine/standins/figures/Clay.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int columns = 4, rows = 8;
constexpr Size cell{254, 128};
/// Neighbours overlap by a pixel.
constexpr float pitch = cell.width - 1, rowPitch = (cell.height - 1) / 2;
constexpr int carpetWidth = int(pitch * columns), carpetHeight = int(rowPitch * rows);

constexpr Color grassLow{98, 134, 62}, grassHigh{128, 158, 78}, blades{84, 118, 52};
constexpr Color shallows{112, 178, 196}, depths{52, 116, 160}, beach{212, 196, 146};
constexpr Color scree{148, 138, 120};

/// Like `spots`, but so many lie side by side that the carpet can be laid without end.
float endless(Vec2 p, int across, int down, int seed) {
    const float x = p.x / carpetWidth * float(across), y = p.y / carpetHeight * float(down);
    const int left = int(std::floor(x)), top = int(std::floor(y));
    const auto at = [&](int dx, int dy) {
        const auto wrapped = [](int i, int count) { return (i % count + count) % count; };
        return float(scatter(wrapped(left + dx, across) + seed, wrapped(top + dy, down)) & 1023) / 1023;
    };
    const auto smooth = [](float t) { return t * t * (3 - 2 * t); };
    const float u = smooth(x - float(left)), v = smooth(y - float(top));
    return std::lerp(std::lerp(at(0, 0), at(1, 0), u), std::lerp(at(0, 1), at(1, 1), u), v);
}

Color grassAt(Vec2 p) {
    const float tone =
        0.45f * endless(p, 5, 4, 1) + 0.3f * endless(p, 14, 11, 50) + 0.25f * endless(p, 90, 70, 99);
    return mix(grassLow, grassHigh, tone);
}

/// Calls for a place and for its like beyond each edge of the carpet.
template <class Draw>
void everywhere(Vec2 place, Draw draw) {
    for (const int x : {-carpetWidth, 0, carpetWidth})
        for (const int y : {-carpetHeight, 0, carpetHeight}) draw(place + Vec2{float(x), float(y)});
}

void pave(Sketch& sketch) {
    constexpr Color stone{196, 188, 172};
    everywhere({cell.width / 2, cell.height / 2}, [&](Vec2 middle) {
        const auto square = [&](float cells) {
            const Size size{cell.width * cells, cell.height * cells};
            return shape::diamond(
                {middle.x - size.width / 2, middle.y - size.height / 2, size.width, size.height});
        };
        sketch.fill(square(2.3f), darker(stone, 0.35f), 6);
        sketch.fill(
            square(2.24f), Paint([=](Vec2 p) {
                const Vec2 from = p - middle;
                const float a = from.x / cell.width + from.y / cell.height,
                            b = from.x / cell.width - from.y / cell.height;
                const auto joint = [](float along) {
                    return std::abs(along * 5 - std::round(along * 5)) < 0.035f;
                };
                if (joint(a) || joint(b)) return darker(stone, 0.25f);
                return darker(
                    stone,
                    0.05f * float(scatter(int(std::floor(a * 5)) + 50, int(std::floor(b * 5)) + 50) % 3));
            }));
    });
}

/// All 32 cells of the open land, or of that around a wonder, which stands on the first one.
Image carpet(bool hasWonder) {
    Image image(carpetWidth, carpetHeight);
    Sketch sketch(image);
    sketch.cover(grassAt, 2);
    constexpr int step = 34;
    for (int y = 0; y < carpetHeight; y += step)
        for (int x = 0; x < carpetWidth; x += step) {
            const unsigned luck = scatter(x + 7, y + 3);
            const Vec2 foot{float(x + int(luck / 16 % step)), float(y + int(luck / 1024 % step))};
            if (luck % 3 == 0) everywhere(foot, [&](Vec2 at) { tuft(sketch, at, faded(blades, 0.7f)); });
            if (luck % (hasWonder ? 4 : 19) != 1) continue;
            constexpr Color petals[] = {{250, 244, 230}, {246, 210, 96}, {232, 130, 140}};
            for (const Vec2 petal : {Vec2{0, 0}, {6, 3}, {-3, 5}})
                everywhere(foot + petal,
                           [&](Vec2 at) { sketch.fill(shape::circle(at, 1.6f), petals[luck / 64 % 3]); });
        }
    if (hasWonder) pave(sketch);
    return image;
}

/// One cell of an image, cut out a little too large, so that no gap shows between neighbours.
void copyDiamond(Image& to, Vec2 corner, const std::function<Color(Vec2)>& at) {
    Sketch sketch(to);
    sketch.fill(shape::diamond({corner.x, corner.y, cell.width, cell.height}).grown(0.8f),
                Paint([&](Vec2 p) { return at(p - corner); }));
}

void lay(Board& board, const Image& carpet) {
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column) {
            const Vec2 from{(float(column) + float(row % 2) / 2) * pitch, float(row) * rowPitch};
            copyDiamond(board.image, {float(column) * cell.width, float(row) * cell.height}, [&](Vec2 p) {
                const std::uint8_t* pixel = carpet.at(int(from.x + p.x + carpetWidth) % carpetWidth,
                                                      int(from.y + p.y + carpetHeight) % carpetHeight);
                return Color{pixel[0], pixel[1], pixel[2]};
            });
        }
}

/// A tile of a land that lies over the grass. Its number is the sum of the cell's corners that belong to the
/// land: the top one counts 1, the right one 2, the bottom one 4 and the left one 8.
struct Patch {
    unsigned corners;
    int variant;
    Size size;

    /// Where the cell's diamond begins; what is tall reaches over it.
    float top() const { return size.height - cell.height; }
    Vec2 at(float a, float b) const {
        return {cell.width * (0.5f + (a - b) / 2), top() + cell.height * (a + b) / 2};
    }
    /// From 0 outside to 1 inside. Neighbours agree on it along their common edge.
    float share(Vec2 p) const {
        const float x = p.x / cell.width - 0.5f, y = (p.y - top()) / cell.height - 0.5f;
        const float a = std::clamp(x + y + 0.5f, 0.0f, 1.0f), b = std::clamp(y - x + 0.5f, 0.0f, 1.0f);
        const auto has = [this](unsigned corner) { return corners & corner ? 1.0f : 0.0f; };
        const float share =
            (1 - a) * (1 - b) * has(1) + a * (1 - b) * has(2) + a * b * has(4) + (1 - a) * b * has(8);
        const float ragged = 0.045f * std::sin(a * 12.566f + 1) + 0.045f * std::sin(b * 12.566f + 2);
        return share + ragged * 4 * share * (1 - share);
    }
};

void lake(Image& image, const Patch& patch) {
    copyDiamond(image, {0, patch.top()}, [&](Vec2 p) {
        p.y += patch.top();
        const float share = patch.share(p);
        const auto ramp = [&](float from, float to) {
            return std::clamp((share - from) / (to - from), 0.0f, 1.0f);
        };
        const Color water = mix(shallows, depths, ramp(0.5f, 0.95f));
        return faded(mix(beach, water, ramp(0.47f, 0.5f)), ramp(0.38f, 0.42f));
    });
    Sketch sketch(image);
    for (int wave = 0; wave < 7; ++wave) {
        const unsigned luck = scatter(wave + 10 * patch.variant, 5);
        const Vec2 from = patch.at(0.15f + float(luck % 70) / 100, 0.15f + float(luck / 128 % 70) / 100);
        if (patch.share(from) > 0.7f && patch.share(from + Vec2{16, 0}) > 0.7f)
            sketch.fill(shape::line(from, from + Vec2{14, 0}, 1.6f), Color{255, 255, 255, 70});
    }
}

void wood(Image& image, const Patch& patch) {
    Sketch sketch(image);
    Clay clay(0.5f);
    constexpr int trees = 5;  // in a row and in a column
    for (int row = 0; row < trees; ++row)
        for (int column = 0; column < trees; ++column) {
            const unsigned luck = scatter(row + 40 * patch.variant, column + 9);
            const auto place = [](int i, unsigned luck) {
                return (float(i) + 0.25f + float(luck % 50) / 100) / trees;
            };
            const Vec2 foot = patch.at(place(column, luck), place(row, luck / 64));
            if (patch.share(foot) < 0.42f) continue;
            const Land& land = *findLand(luck / 4096 % 3 ? "forest" : "meadow");
            grow(clay, sketch, land, {foot, foot.y, luck / 8192 * 7 + 1, 0.5f});
        }
    clay.drawOn(image, {0, 0, 0, 0});
}

void mountains(Image& image, const Patch& patch) {
    Sketch sketch(image);
    const bool isPeak = patch.variant > 0;  // stands on a cell that is all mountain
    if (!isPeak)
        copyDiamond(image, {0, patch.top()}, [&](Vec2 p) {
            p.y += patch.top();
            const float stony = 0.1f * spots(p.x / 9, p.y / 7);
            return faded(darker(scree, stony), std::clamp((patch.share(p) - 0.3f) * 4, 0.0f, 1.0f));
        });
    const unsigned luck = scatter(int(patch.corners), 77);
    if (isPeak) {
        const Vec2 middle = patch.at(0.5f, 0.5f);
        const float height = 96 + float(luck % 20);
        mountain(sketch, {middle + Vec2{-58, 6}, 52, height * 0.62f, luck / 32, {128, 120, 114}, scree});
        mountain(sketch,
                 {middle + Vec2{54, 2}, 56, height * 0.7f, luck / 64, {136, 126, 118}, scree, luck % 2 == 0});
        mountain(sketch, {middle + Vec2{0, 26}, 84, height, luck / 128, {142, 134, 126}, scree, true});
        return;
    }
    constexpr int hills = 2;  // in a row and in a column
    for (int row = 0; row < hills; ++row)
        for (int column = 0; column < hills; ++column) {
            const unsigned own = scatter(row + int(patch.corners) * 5, column + 3);
            const Vec2 foot = patch.at((float(column) + 0.5f) / hills, (float(row) + 0.5f) / hills);
            if (const float share = patch.share(foot); share > 0.45f)
                mountain(sketch, {foot + Vec2{float(own % 17) - 8, 12},
                                  40 + 22 * share,
                                  26 + 36 * share + float(own % 13),
                                  own / 16,
                                  {136, 128, 120},
                                  scree});
        }
}

}  // namespace

namespace look {

/// `grass`, or the land around a `wonder`; over them a `lake`, a `wood` or `mountains`.
void terrain(Board& board) {
    const Wanted& wanted = board.wanted;
    const auto draw = wanted.has("lake")        ? lake
                      : wanted.has("wood")      ? wood
                      : wanted.has("mountains") ? mountains
                                                : nullptr;
    if (!draw) return lay(board, carpet(wanted.has("wonder")));
    const Size size{cell.width, board.box.height / rows};
    for (int tile = 0; tile < columns * rows; ++tile) {
        Image image(int(size.width), int(size.height));
        draw(image, {unsigned(tile % 16), tile / 16, size});
        layTile(board.image, tile, image);
    }
}

}  // namespace look
