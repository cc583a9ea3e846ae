#pragma once

#include "engine/GeometryFields.h"

#include <optional>
#include <vector>

class Node;

/// What a part keeps when its parent is larger than in the file: its distance to an edge, or to both, which
/// stretches it; to the middle where no edge is named.
struct LayoutKeep {
    bool left = false, right = false, bottom = false, top = false;
    bool cover = false;  ///< instead of all that: covers the parent without distortion
};
bool readValue(LayoutKeep& value, const Data& data, Reading& reading);

/// What can be said about every part of a layout, whatever its kind.
struct LayoutPlace {
    Vec2 at;
    std::optional<Vec2> anchor;
    std::optional<LayoutKeep> keep;
    float scale = 1;
    float rotation = 0;
    float opacity = 255;
    bool visible = true;
    int order = 0;
    std::vector<Data> children;

    /// For a parent that is larger than in the file by this growth. Returns how much the part itself grew.
    Vec2 apply(Node& part, const Node& parent, Vec2 growth) const;
};
template <>
Fields<LayoutPlace> fieldsOf();
