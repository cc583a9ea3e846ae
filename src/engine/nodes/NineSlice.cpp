/*
 * Cuts a picture into nine pieces and draws them into a box of any size. setPicture() and draw()
 * share cuts() and forEachPiece(), so a piece has the same index when it is cut and when it is
 * drawn.
 */
#include "engine/nodes/NineSlice.h"

#include "engine/Engine.h"
#include "engine/drawing/Canvas.h"
#include "engine/drawing/Pictures.h"
#include "engine/drawing/Shader.h"

#include <algorithm>

namespace {

/// Where the pieces of one direction begin, and where the last one ends. A length too short for both ends
/// squeezes them.
std::array<float, 4> cuts(float length, float firstEnd, float lastEnd) {
    // Ends of 20 and 40 in a length of 30 are halved: the cuts are 0, 10, 10 and 30, with nothing
    // left for the middle. The 0.001 avoids a division by zero when both ends are 0.
    const float squeeze = std::min(1.0f, length / std::max(firstEnd + lastEnd, 0.001f));
    return {0, firstEnd * squeeze, length - lastEnd * squeeze, length};
}

template <class Use>
void forEachPiece(const std::array<float, 4>& x, const std::array<float, 4>& y, Use use) {
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column)
            use(row * 3 + column, Rect{x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]});
}

}  // namespace

NineSlice::NineSlice(const Picture& picture, Size size, const Rect& middle) {
    setAnchor({0.5f, 0.5f});
    setPicture(picture, middle);
    setSize(size);
}

NineSlice::NineSlice(std::string_view name, Size size, const Rect& middle)
    : NineSlice(engine().pictures().get(name), size, middle) {}

void NineSlice::setPicture(const Picture& picture, const Rect& middle) {
    const auto [width, height] = picture.size;
    // A picture of 90 by 60 without a middle gives nine pieces of 30 by 20.
    const Rect stretched = middle.isEmpty() ? Rect{width / 3, height / 3, width / 3, height / 3} : middle;
    forEachPiece(cuts(width, stretched.x, width - stretched.right()),
                 cuts(height, stretched.y, height - stretched.top()),
                 [&](int piece, const Rect& area) { pieces_[piece] = picture.cut(area); });
}

void NineSlice::draw(Canvas& canvas) {
    canvas.setShader(shader_.get());
    // The bottom left and the top right piece together hold the sizes of all four borders.
    const Size first = pieces_.front().size, last = pieces_.back().size;
    forEachPiece(cuts(size().width, first.width, last.width), cuts(size().height, first.height, last.height),
                 [&](int piece, const Rect& box) { canvas.picture(pieces_[piece], box); });
}
