#pragma once

#include "engine/Geometry.h"
#include "engine/drawing/Canvas.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <vector>

class GlyphAtlas;
class Texture;
struct TextLayout;

struct TextLook {
    Color color;
    bool bold = false;
    std::optional<Color> outline;
    float outlineWidth = 2;
    std::optional<Color> shadow;
    Vec2 shadowOffset = {1, -1};
};

/// A text as triangles of the glyph textures, kept from frame to frame.
class TextMesh {
public:
    /// One look for each run, and for each line the place of its left end on the base line.
    void build(GlyphAtlas& atlas, float pixelsPerPoint, const TextLayout& layout,
               std::span<const TextLook> looks, std::span<const Vec2> lines);
    /// Sharp where the node stands upright and unscaled: the letters then lie on whole pixels.
    void draw(Canvas& canvas);

    /// 0 before the first build.
    float pixelsPerPoint() const { return pixelsPerPoint_; }

private:
    struct Batch {
        std::shared_ptr<const Texture> texture;
        std::vector<Corner> corners;
        std::vector<std::uint16_t> indices;
    };

    Batch& batchFor(const std::shared_ptr<const Texture>& texture);
    void addQuad(const std::shared_ptr<const Texture>& texture, const Rect& box, const Rect& part,
                 Color color);
    void moveTo(Vec2 offset);

    std::vector<Batch> batches_;
    float pixelsPerPoint_ = 0;
    Vec2 offset_;
};
