/*
 * Draws one centred line of text straight into the pixels of an image. The glyphs are shaped and
 * measured once, in shares of the font size, then rasterised one by one and blended in: a first
 * pass for the outline, if there is one, and a last pass for the fill on top.
 */
#include "engine/text/TextImage.h"

#include "engine/drawing/Image.h"
#include "engine/text/Typeface.h"

#include <algorithm>
#include <cmath>
#include <vector>

namespace {

/// Lays a colour over a pixel that may itself be partly clear.
void blend(std::uint8_t* pixel, Color color, int coverage) {
    const int over = color.a * coverage / 255;
    // Also keeps `sum` above 0 for the division below.
    if (over == 0) return;
    const int under = pixel[3] * (255 - over) / 255;
    const int sum = over + under;
    const std::uint8_t channels[] = {color.r, color.g, color.b};
    for (int i = 0; i < 3; ++i) pixel[i] = std::uint8_t((channels[i] * over + pixel[i] * under) / sum);
    pixel[3] = std::uint8_t(sum);
}

void stamp(Image& image, const GlyphBitmap& glyph, int x, int y, Color color) {
    // A negative x or y skips that many columns or rows, so a glyph may hang over the edges.
    for (int row = std::max(0, -y); row < std::min(glyph.height, image.height - y); ++row) {
        for (int column = std::max(0, -x); column < std::min(glyph.width, image.width - x); ++column) {
            blend(image.at(x + column, y + row), color,
                  glyph.coverage[std::size_t(row) * glyph.width + column]);
        }
    }
}

}  // namespace

void writeText(Image& image, const Typeface& face, const ImageText& text) {
    std::vector<ShapedGlyph> glyphs;
    face.shape(text.text, 0, text.text.size(), glyphs);
    float width = 0;
    for (const ShapedGlyph& glyph : glyphs) width += glyph.advance;
    if (width == 0) return;
    // At size 20 a width of 8 shares is 160 pixels; with `widest` at 100 the size becomes 12.5.
    const float size = text.widest > 0 ? std::min(text.size, text.widest / width) : text.size;

    const auto write = [&](Color color, float outline) {
        float pen = text.centre.x - width * size / 2;
        const float base = text.centre.y + (face.ascent() - face.descent()) * size / 2;
        for (const ShapedGlyph& glyph : glyphs) {
            const float x = pen + glyph.x * size;
            // The fraction of x goes into the shape, the whole part into the column.
            const GlyphBitmap drawn = face.draw({glyph.glyph, size, x - std::floor(x), text.bold, outline});
            stamp(image, drawn, int(std::floor(x)) + drawn.left,
                  int(std::lround(base - glyph.y * size)) - drawn.top, color);
            pen += glyph.advance * size;
        }
    };
    if (text.outline) write(*text.outline, text.outlineWidth);
    write(text.color, 0);
}
