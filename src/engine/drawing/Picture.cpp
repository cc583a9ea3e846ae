/*
 * Maps points counted upwards from a picture's bottom left to texels counted downwards from the
 * texture's top left, and cuts out a part by mapping two opposite corners.
 */
#include "engine/drawing/Picture.h"

Vec2 Picture::texelAt(Vec2 point) const {
    const Vec2 inside = (point - trim) * density;
    if (turned) return {part.x + inside.y, part.y + inside.x};
    return {part.x + inside.x, part.y + part.height - inside.y};
}

Picture Picture::cut(const Rect& area) const {
    const Rect kept = shown().intersection(area);
    const Vec2 from = texelAt(kept.origin());
    const Vec2 to = texelAt({kept.right(), kept.top()});

    Picture cut = *this;
    cut.size = area.size();
    cut.trim = kept.origin() - area.origin();
    // Turned, the bottom left corner has the smaller y; otherwise the top right has it.
    cut.part = turned ? Rect{from.x, from.y, to.x - from.x, to.y - from.y}
                      : Rect{from.x, to.y, to.x - from.x, from.y - to.y};
    return cut;
}
