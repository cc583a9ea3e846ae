#pragma once

#include "engine/nodes/Node.h"

#include <array>
#include <span>

/// One nine-slice of a border that is put together from pieces, placed by its centre.
struct FramePiece {
    const char* image;
    Vec2 middle;
    Size size;
    bool mirrored = false;
};

/// Adds the pieces, which swallow touches. Returns the first one, which is the content's background.
Node& addFramePieces(Node& parent, std::span<const FramePiece> pieces);

/// The border of the smallest boxes, 540 x 280, whose ribbons differ.
std::array<FramePiece, 12> smallFrame(const char* ribbon, float ribbonMiddle);
