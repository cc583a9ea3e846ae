/*
 * Turns glyphs into parts of shared textures, drawing one only when its key isn't known yet. A
 * miss goes from drawing to a row on the newest page, then to the upload, and last into the map of
 * known glyphs. Earlier pages get no further glyphs, and with eight pages in use the oldest goes
 * before another begins.
 */
#include "engine/text/GlyphAtlas.h"

#include "engine/drawing/Image.h"
#include "engine/drawing/Texture.h"

#include <cmath>
#include <functional>

namespace {

constexpr int gap = 1;  // so that no glyph's edge mixes with its neighbour

// At size 20 the box is 10 wide and 14 high with a line of 1, and its lower edge is on the base
// line. The minimum of 3 leaves a hollow pixel at small sizes.
GlyphBitmap emptyBox(float size) {
    GlyphBitmap box;
    box.left = int(std::lround(size * 0.05f));
    box.top = int(std::lround(size * 0.7f));
    box.width = std::max(3, int(size * 0.5f));
    box.height = std::max(3, box.top);
    const int line = std::max(1, int(size / 16));
    for (int y = 0; y < box.height; ++y) {
        for (int x = 0; x < box.width; ++x) {
            const bool inside = x >= line && y >= line && x < box.width - line && y < box.height - line;
            box.coverage.push_back(inside ? 0 : 255);
        }
    }
    return box;
}

// The colour is no part of the picture, nor of the key, so one picture serves letters of different
// colours.
Image whiteWith(const GlyphBitmap& glyph) {
    Image image(glyph.width, glyph.height);
    std::uint8_t* pixel = image.pixels.data();
    for (const std::uint8_t coverage : glyph.coverage) {
        pixel[0] = pixel[1] = pixel[2] = 255;
        pixel[3] = coverage;
        pixel += 4;
    }
    return image;
}

}  // namespace

std::size_t GlyphAtlas::Hash::operator()(const Key& key) const {
    return std::hash<std::uint64_t>()(key.look * 0x9E3779B97F4A7C15u ^
                                      reinterpret_cast<std::uintptr_t>(key.face));
}

const GlyphPicture& GlyphAtlas::get(const Typeface* face, const GlyphLook& look) {
    const auto eighths = [](float pixels) { return std::uint64_t(std::lround(pixels * 8)); };
    // From the top: glyph, 20 bits of size, 16 of outline, 3 of shift, 1 of boldness. Lengths
    // count in eighths of a pixel, so size 20 is 160, and sizes that round alike share the picture
    // drawn first.
    const Key key{face, std::uint64_t{look.glyph} << 40 | eighths(look.size) << 20 |
                            eighths(look.outline) << 4 | eighths(look.shift) << 1 | std::uint64_t{look.bold}};
    if (const auto known = glyphs_.find(key); known != glyphs_.end()) return known->second;
    // Storing may forget glyphs, so the new one is entered afterwards.
    GlyphPicture picture = store(face ? face->draw(look) : emptyBox(look.size));
    return glyphs_.emplace(key, std::move(picture)).first->second;
}

GlyphPicture GlyphAtlas::store(const GlyphBitmap& drawn) {
    // A blank, or a glyph too large for a page, gets a picture without a texture. It is remembered
    // too, and stays when pages go.
    if (drawn.coverage.empty() || drawn.width + gap > side || drawn.height + gap > side) return {};
    Row& row = rowFor(drawn.width + gap, drawn.height + gap);
    const int x = row.used;
    row.used += drawn.width + gap;
    pages_.back().texture->update(x, row.top, whiteWith(drawn));
    return {.texture = pages_.back().texture,
            .part = {float(x), float(row.top), float(drawn.width), float(drawn.height)},
            .left = float(drawn.left),
            .top = float(drawn.top)};
}

GlyphAtlas::Row& GlyphAtlas::rowFor(int width, int height) {
    if (!pages_.empty()) {
        if (Row* row = findRow(pages_.back(), width, height)) return *row;
    }
    if (pages_.size() == mostPages) giveUpOldestPage();
    pages_.push_back({.texture = std::make_shared<Texture>(side, side)});
    // On an empty page this finds a row, because store() has already refused what is larger than a
    // page.
    return *findRow(pages_.back(), width, height);
}

GlyphAtlas::Row* GlyphAtlas::findRow(Page& page, int width, int height) {
    for (Row& row : page.rows) {
        // A glyph has to fill three quarters of the row's height: a row of 20 takes heights from
        // 15 to 20.
        const bool fits = height <= row.height && height * 4 >= row.height * 3;
        if (fits && row.used + width <= side) return &row;
    }
    const int top = page.rows.empty() ? 0 : page.rows.back().top + page.rows.back().height;
    // Rounding up to a multiple of 4 lets similar heights share a row: 18 opens one of 20. The
    // last row may be cut to what the page has left.
    const int rounded = std::min((height + 3) / 4 * 4, side - top);
    if (height > rounded) return nullptr;
    return &page.rows.emplace_back(Row{top, rounded, 0});
}

void GlyphAtlas::giveUpOldestPage() {
    // This has to come before the page goes, as its texture tells which glyphs were on it.
    // References that get() returned for them end here.
    std::erase_if(glyphs_, [&](const auto& entry) { return entry.second.texture == pages_.front().texture; });
    pages_.pop_front();
}
