#pragma once

#include "engine/drawing/Image.h"

#include <memory>
#include <string>
#include <string_view>

struct hb_font_t;

/// The pictures of a colour emoji font. From any thread.
class Glyphs {
public:
    /// Without a font there are no pictures.
    explicit Glyphs(const std::string& fontPath);

    bool hasFont() const { return font_ != nullptr; }
    /// Whether the text is exactly one emoji of the font. Letters and digits are none.
    bool has(std::string_view emoji) const { return numberOf(emoji) != 0; }
    /// Empty for a text that is no emoji.
    Image picture(std::string_view emoji) const;

private:
    unsigned numberOf(std::string_view emoji) const;

    std::shared_ptr<hb_font_t> font_;
};
