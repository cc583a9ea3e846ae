#pragma once

#include "engine/Geometry.h"
#include "engine/TextLayout.h"

#include <memory>
#include <optional>
#include <string>
#include <string_view>

class GlyphAtlas;
class Resources;

/// The look that a font of the table brings along, as the number fonts do; it goes before a label's own.
struct FontLook {
    float size = 20;
    Color color;
    std::optional<Color> outline;
    float outlineWidth = 2;
    bool bold = false;
};

/// The fonts by the names that screens use. "fonts.json" leads the names to font files; a name that it lacks
/// means the usual font.
class Fonts {
public:
    explicit Fonts(const Resources& resources);
    ~Fonts();

    const FontChain& chain(std::string_view name) const;
    const FontLook* look(std::string_view name) const;

    /// Remembers the last few thousand texts: the same text again, measured or shown, costs nothing.
    std::shared_ptr<const TextLayout> layOut(std::string_view text, std::string_view font, float size,
                                             float width = 0);

    GlyphAtlas& atlas() { return *atlas_; }

private:
    struct Table;
    struct Memory;
    std::unique_ptr<Table> table_;
    std::unique_ptr<Memory> memory_;
    std::unique_ptr<GlyphAtlas> atlas_;
};
