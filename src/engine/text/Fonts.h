#pragma once

#include "engine/text/TextLayout.h"
#include "engine/text/TextMesh.h"

#include <memory>
#include <string_view>

class GlyphAtlas;
class Resources;

/// The look that a font of the table brings along, as the number fonts do; it goes before a label's own.
struct FontLook {
    float size = 20;
    TextLook letters;
};

/// The fonts by the names that screens use. "fonts.json" leads the names to font files, the first that has a
/// character being asked for it; what a row of the table doesn't say is as in the row "usual".
class Fonts {
public:
    explicit Fonts(const Resources& resources);
    ~Fonts();

    /// An unknown name means the usual font, and so does none.
    const FontChain& chain(std::string_view name);
    const FontLook* look(std::string_view name);

    /// Remembers the last few thousand texts: the same text again, measured or shown, costs nothing.
    std::shared_ptr<const TextLayout> layOut(std::string_view text, std::string_view font, float size,
                                             float width = 0);

    /// Drops the remembered layouts of texts that nobody shows any more.
    void forgetTexts();

    GlyphAtlas& atlas() { return *atlas_; }

private:
    struct Table;
    struct Memory;
    std::unique_ptr<Table> table_;
    std::unique_ptr<Memory> memory_;
    std::unique_ptr<GlyphAtlas> atlas_;
};
