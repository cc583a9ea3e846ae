#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

struct ShapedGlyph {
    std::uint32_t glyph = 0;  ///< the font's own number for it
    std::uint32_t byte = 0;   ///< where its character begins in the text
    float advance = 0;        ///< lengths are shares of the font size
    float x = 0;
    float y = 0;
};

/// How a glyph is drawn. Lengths are pixels.
struct GlyphLook {
    std::uint32_t glyph = 0;
    float size = 20;
    float shift = 0;  ///< to the right, less than one pixel
    bool bold = false;
    float outline = 0;  ///< grows the shape on every side
};

/// How much of each pixel a glyph covers, rows from the top.
struct GlyphBitmap {
    int left = 0;  ///< from the pen to the first column
    int top = 0;   ///< from the base line up to the first row
    int width = 0;
    int height = 0;
    std::vector<std::uint8_t> coverage;
};

/// One font file. It measures without rounding to pixels, so text is equally wide on every screen, and a bold
/// text is as wide as a plain one. Needs no window; one thread at a time.
class Typeface {
public:
    /// Nothing when the file is missing or is no font.
    static std::unique_ptr<Typeface> open(const std::string& path);
    ~Typeface();

    bool has(char32_t character) const;
    float ascent() const;   ///< share of the font size above the base line
    float descent() const;  ///< below it, positive

    /// Appends the glyphs of a part of a text, from left to right.
    void shape(std::string_view text, std::size_t from, std::size_t count,
               std::vector<ShapedGlyph>& out) const;
    GlyphBitmap draw(const GlyphLook& look) const;

private:
    struct Parts;
    explicit Typeface(std::unique_ptr<Parts> parts);
    std::unique_ptr<Parts> parts_;
};
