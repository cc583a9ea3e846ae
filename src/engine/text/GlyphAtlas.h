#pragma once

#include "engine/Geometry.h"
#include "engine/text/Typeface.h"

#include <cstdint>
#include <deque>
#include <memory>
#include <unordered_map>
#include <vector>

class Texture;

/// A drawn glyph in a texture. Lengths are pixels.
struct GlyphPicture {
    std::shared_ptr<const Texture> texture;  ///< nothing for blanks
    Rect part;                               ///< from the texture's top left
    float left = 0;                          ///< from the pen to the picture
    float top = 0;                           ///< from the base line up to its upper edge
};

/// Keeps glyphs in few large textures, each drawn when it is first shown. When too many have come together
/// the oldest texture is given up; it lasts as long as a text on the screen still holds it.
class GlyphAtlas {
public:
    static constexpr int side = 1024;
    static constexpr std::size_t mostPages = 8;

    /// Without a typeface: the empty box that stands for an unknown character.
    const GlyphPicture& get(const Typeface* face, const GlyphLook& look);

private:
    struct Key {
        const Typeface* face;
        std::uint64_t look;
        friend bool operator==(const Key&, const Key&) = default;
    };
    struct Hash {
        std::size_t operator()(const Key& key) const;
    };
    /// Glyphs of about one height stand side by side.
    struct Row {
        int top;
        int height;
        int used;
    };
    struct Page {
        std::shared_ptr<Texture> texture;
        std::vector<Row> rows;
    };

    GlyphPicture store(const GlyphBitmap& drawn);
    Row& rowFor(int width, int height);
    static Row* findRow(Page& page, int width, int height);
    void giveUpOldestPage();

    std::deque<Page> pages_;
    std::unordered_map<Key, GlyphPicture, Hash> glyphs_;
};
