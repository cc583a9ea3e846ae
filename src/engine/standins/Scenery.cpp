/*
 * Draws pieces of landscape into a Sketch and puts finished tiles into a tileset. Outlines are
 * grown, darker copies laid under the coloured body, so the order of the fills matters. Nothing
 * here keeps state: scatter derives a number from a place alone, and spots blends four such
 * numbers, so the same input gives the same result.
 */
#include "engine/standins/Scenery.h"

#include "engine/standins/Palette.h"

#include <algorithm>
#include <cmath>

// Unsigned arithmetic wraps round, so negative places and overflow are well defined. The shifts
// carry high bits down into the low ones, which are what spots reads.
unsigned scatter(int x, int y) {
    unsigned value = unsigned(x) * 374761393u + unsigned(y) * 668265263u;
    value = (value ^ (value >> 13)) * 1274126177u;
    return value ^ (value >> 16);
}

float spots(float x, float y) {
    // Rounds down rather than towards zero, so the pattern runs on across 0: x -0.3 lies in cell
    // -1 with fraction 0.7.
    const float left = std::floor(x), top = std::floor(y);
    const auto at = [&](int dx, int dy) {
        return float(scatter(int(left) + dx, int(top) + dy) & 1023) / 1023;
    };
    // Its slope is 0 at both ends, so neighbouring cells meet without a crease.
    const auto smooth = [](float t) { return t * t * (3 - 2 * t); };
    const float u = smooth(x - left), v = smooth(y - top);
    return std::lerp(std::lerp(at(0, 0), at(1, 0), u), std::lerp(at(0, 1), at(1, 1), u), v);
}

void tree(Sketch& sketch, Vec2 foot, float size, Color leaves) {
    sketch.fill(shape::ellipse(foot, {size * 0.55f, size * 0.22f}), faded(palette::ink, 0.4f), size * 0.2f);
    sketch.fill(shape::line(foot, {foot.x, foot.y - size * 0.4f}, size * 0.14f), palette::leather);
    const Shape crown = shape::circle({foot.x, foot.y - size * 0.75f}, size * 0.42f) +
                        shape::circle({foot.x - size * 0.28f, foot.y - size * 0.52f}, size * 0.3f) +
                        shape::circle({foot.x + size * 0.28f, foot.y - size * 0.52f}, size * 0.3f);
    sketch.fill(crown.grown(size * 0.05f), darker(leaves, 0.55f));
    sketch.fill(crown, Paint::vertical(foot.y - size * 1.15f, lighter(leaves, 0.25f), foot.y - size * 0.3f,
                                       darker(leaves, 0.1f)));
}

void tuft(Sketch& sketch, Vec2 foot, Color color) {
    for (const float lean : {-5.0f, 0.0f, 5.0f}) {
        const Vec2 tip = foot + Vec2{lean * 1.3f, std::abs(lean) / 2 - 10};
        sketch.fill(shape::line(foot + Vec2{lean / 2, 0}, tip, 2), color);
    }
}

void rock(Sketch& sketch, Vec2 foot, float size, Color color) {
    sketch.fill(shape::ellipse(foot, {size * 0.6f, size * 0.22f}), faded(palette::ink, 0.4f), size * 0.2f);
    const Shape body = shape::polygon({{foot.x - size * 0.5f, foot.y},
                                       {foot.x - size * 0.3f, foot.y - size * 0.4f},
                                       {foot.x + size * 0.1f, foot.y - size * 0.55f},
                                       {foot.x + size * 0.45f, foot.y - size * 0.2f},
                                       {foot.x + size * 0.5f, foot.y}})
                           .grown(size * 0.05f);
    sketch.fill(body.grown(size * 0.05f), darker(color, 0.6f));
    sketch.fill(body, color);
    sketch.bevel(body, size * 0.3f, 0.4f);
}

void mountain(Sketch& sketch, const Peak& peak) {
    // Binds by position, so it must follow the member order of Peak; swapping half and height
    // would still compile.
    const auto& [foot, half, height, luck, stone, soil, hasSnow] = peak;
    const auto at = [&](float x, float y) { return foot + Vec2{x * half, -y * height}; };
    // Shifts the summit by up to 0.12 of the half width: luck 0 gives -0.12, luck 7 gives 0.
    const float lean = float(luck % 5) * 0.06f - 0.12f;
    const Shape body = shape::polygon(
        {at(-1, 0), at(-0.5f, 0.45f), at(lean, 1), at(0.4f, 0.6f), at(1, 0), at(0.2f, -0.14f)});
    const Shape shade = shape::polygon(
        {at(lean, 1), at(0.4f, 0.6f), at(1, 0), at(0.2f, -0.14f), at(-0.04f, 0.3f), at(0.1f, 0.55f)});
    const Shape cap = shape::polygon({at(-1, 1.1f), at(1, 1.1f), at(0.4f, 0.6f), at(0.16f, 0.7f),
                                      at(0, 0.56f), at(-0.14f, 0.7f), at(-0.4f, 0.6f)});
    sketch.fill(body.grown(1), Paint::vertical(foot.y - height, darker(stone, 0.5f), foot.y + 4,
                                               faded(darker(stone, 0.5f), 0.1f)));
    sketch.fill(body,
                Paint::vertical(foot.y - height, lighter(stone, 0.25f), foot.y, mix(stone, soil, 0.7f)));
    // The cap reaches beyond the summit; the intersection trims it to the slopes and leaves its
    // zigzag lower edge.
    if (hasSnow) sketch.fill(body & cap, Color{244, 248, 252});
    sketch.fill(shade, faded(palette::night, 0.32f));
}

// Numbers count from 0 along the rows: tile 5 goes to column 1, row 1. Tiles must share one size,
// and the tileset must already have room for that row. The 4 in the copy is bytes to a pixel, not
// columns.
void layTile(Image& tileset, int number, const Image& tile) {
    constexpr int columns = 4;
    for (int y = 0; y < tile.height; ++y)
        std::copy_n(tile.at(0, y), tile.width * 4,
                    tileset.at(number % columns * tile.width, number / columns * tile.height + y));
}
