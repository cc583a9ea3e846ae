/*
 * Turns a finished layout into textured quads and draws them in each frame. Building places the
 * glyph pictures of the atlas on whole pixels and stores their corners in points, batched by
 * texture. Drawing only nudges the stored corners to where the node's place meets whole pixels. A
 * change of text, look or scale therefore shows only after another `build`.
 */
#include "engine/text/TextMesh.h"

#include "engine/text/GlyphAtlas.h"
#include "engine/text/TextLayout.h"

#include <cmath>

namespace {

/// One way to draw all letters; they lie over each other in this order.
struct Layer {
    std::optional<Color> color;
    float outline = 0;
    Vec2 offset;
};

enum LayerKind { Shadow, Outline, Fill, LayerCount };

Layer layerOf(const TextLook& look, int kind) {
    // The shadow is as thick as the outlined letter that casts it.
    const float outline = look.outline ? look.outlineWidth : 0;
    if (kind == Shadow) return {look.shadow, outline, look.shadowOffset};
    if (kind == Outline) return {look.outline, outline};
    return {look.color};
}

}  // namespace

void TextMesh::build(GlyphAtlas& atlas, float pixelsPerPoint, const TextLayout& layout,
                     std::span<const TextLook> looks, std::span<const Vec2> lines) {
    batches_.clear();
    // The new corners are not moved yet, so `moveTo` must not subtract an old offset from them.
    offset_ = {};
    pixelsPerPoint_ = pixelsPerPoint;
    const auto addGlyph = [&](const PlacedGlyph& glyph, Vec2 line, const Layer& layer) {
        if (!layer.color || glyph.size == 0) return;
        const Vec2 pen = (line + Vec2{glyph.x, glyph.y} + layer.offset) * pixelsPerPoint;
        // Rounds to quarter pixels, so a glyph in one look needs at most four pictures: 10.6
        // becomes column 10 and shift 0.5, -0.3 becomes column -1 and shift 0.75.
        const float quarters = std::floor(pen.x * 4 + 0.5f);
        const float column = std::floor(quarters / 4);
        const GlyphPicture& picture = atlas.get(glyph.face, {.glyph = glyph.glyph,
                                                             .size = glyph.size * pixelsPerPoint,
                                                             .shift = quarters / 4 - column,
                                                             .bold = looks[glyph.run].bold,
                                                             .outline = layer.outline * pixelsPerPoint});
        if (!picture.texture) return;
        const Rect box{column + picture.left, std::round(pen.y) + picture.top - picture.part.height,
                       picture.part.width, picture.part.height};
        addQuad(picture.texture, box, picture.part, *layer.color);
    };
    // Layers are the outer loop, so that no shadow or outline covers the fill of a neighbour.
    for (int kind = 0; kind < LayerCount; ++kind) {
        for (std::size_t i = 0; i < layout.lines.size(); ++i) {
            const TextLine& line = layout.lines[i];
            for (std::size_t g = line.first; g < line.first + line.count; ++g) {
                const PlacedGlyph& glyph = layout.glyphs[g];
                addGlyph(glyph, lines[i], layerOf(looks[glyph.run], kind));
            }
        }
    }
}

TextMesh::Batch& TextMesh::batchFor(const std::shared_ptr<const Texture>& texture) {
    // A multiple of 4: a full batch ends at index 65531, which 16 bits still hold.
    constexpr std::size_t mostCorners = 0xFFFC;
    // Looks at the last batch only; adding to an earlier one would change what lies on top.
    if (batches_.empty() || batches_.back().texture != texture ||
        batches_.back().corners.size() >= mostCorners) {
        batches_.push_back({.texture = texture});
    }
    return batches_.back();
}

void TextMesh::addQuad(const std::shared_ptr<const Texture>& texture, const Rect& box, const Rect& part,
                       Color color) {
    Batch& batch = batchFor(texture);
    const auto first = std::uint16_t(batch.corners.size());
    for (const Vec2 share : {Vec2{0, 0}, Vec2{1, 0}, Vec2{1, 1}, Vec2{0, 1}}) {
        batch.corners.push_back({.at = (box.origin() + box.size().at(share)) * (1 / pixelsPerPoint_),
                                 .texel = part.origin() + part.size().at({share.x, 1 - share.y}),
                                 .color = color});
    }
    for (const int corner : {0, 1, 2, 0, 2, 3}) batch.indices.push_back(std::uint16_t(first + corner));
}

void TextMesh::draw(Canvas& canvas) {
    if (batches_.empty()) return;
    const Transform& place = canvas.placed();
    const bool upright = place.a == 1 && place.b == 0 && place.c == 0 && place.d == 1;
    // At 2 pixels per point a node at 10.3 stands on pixel 20.6; 0.2 more brings it to 21.
    const auto missing = [&](float at) { return std::round(at * pixelsPerPoint_) / pixelsPerPoint_ - at; };
    moveTo(upright ? Vec2{missing(place.x), missing(place.y)} : Vec2{});
    for (const Batch& batch : batches_) canvas.triangles(*batch.texture, batch.corners, batch.indices);
}

void TextMesh::moveTo(Vec2 offset) {
    if (offset == offset_) return;
    for (Batch& batch : batches_) {
        // Moves by the difference to the last offset, so that the nudges of many frames do not add
        // up.
        for (Corner& corner : batch.corners) corner.at += offset - offset_;
    }
    offset_ = offset;
}
