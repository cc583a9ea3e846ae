#pragma once

#include "engine/nodes/Node.h"

#include <array>
#include <span>

/// A nine-slice of a border that was drawn piece by piece, given by its middle.
struct FramePiece {
    const char* image;
    Vec2 middle;
    Size size;
    bool mirrored = false;
};

/// No touch goes through a piece. Returns the first one, on which the content lies.
Node& addFramePieces(Node& parent, std::span<const FramePiece> pieces);

/// The border of the smallest boxes, 540 x 280, whose ribbons differ.
std::array<FramePiece, 12> smallFrame(const char* ribbon, float ribbonMiddle);
