/*
 * Assembles a dialog border from separately placed pictures, and supplies the list of pieces for
 * the smallest box. Coordinates are relative to the parent's origin, which callers put at the
 * middle of the box.
 */
#include "ui/dialogs/FramePieces.h"

#include "engine/nodes/NineSlice.h"

// The list must not be empty, and its first piece must be the backing, since the ground is sized
// from it: 540 x 280 gives a ground of 548 x 290. The ground is added first so that the pieces lie
// over it.
Node& addFramePieces(Node& parent, std::span<const FramePiece> pieces) {
    // The ground reaches beyond the backing, up to where the rules of the border lie.
    const FramePiece& backing = pieces.front();
    parent.make<NineSlice>("frame_ground.png", Size{backing.size.width + 8, backing.size.height + 10})
        .setPosition(backing.middle);

    Node* first = nullptr;
    for (const FramePiece& piece : pieces) {
        auto& slice = parent.make<NineSlice>(piece.image, piece.size);
        slice.setPosition(piece.middle);
        slice.setScale({piece.mirrored ? -1.0f : 1.0f, 1});
        slice.onTouch([](const Touch&) { return TouchAnswer::Claim; });
        if (!first) first = &slice;
    }
    return *first;
}

// Only the ribbon's pointer is stored, so the string must outlive the pieces.
std::array<FramePiece, 12> smallFrame(const char* ribbon, float ribbonMiddle) {
    return {{{"transparent_bg.png", {-5, -6}, {540, 280}},
             {"down_line.png", {-5, 134}, {495, 4}},
             {"down_line.png", {-5, -144}, {495, 4}},
             {"left_line.png", {-273, -10}, {4, 170}},
             {"left_line.png", {264, -10}, {4, 170}},
             {"up_lace.png", {-253, 115}, {65, 81}},
             {"up_lace.png", {240, 115}, {65, 81}, true},
             {"left_lace.png", {-263, -122}, {34, 57}},
             {"left_lace.png", {252, -122}, {34, 57}, true},
             {ribbon, {0, ribbonMiddle}, {360, 31}},
             {"head_left.png", {-190, 155}, {151, 52}},
             {"head_left.png", {188, 155}, {151, 52}, true}}};
}
