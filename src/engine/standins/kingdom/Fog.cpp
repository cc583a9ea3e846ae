#include "engine/standins/Looks.h"

#include <algorithm>
#include <cmath>

namespace look {

/// A cell of fog. Its number is the sum of the corners where it is cleared: right top 1, left top 2, right
/// bottom 4, left bottom 8.
void fog(Board& board) {
    const auto numbers = board.wanted.numbers();
    const int corners = numbers.empty() ? 0 : numbers.back();
    const auto cleared = [corners](int corner) { return corners & corner ? 1.0f : 0.0f; };
    const Rect& box = board.box;
    for (int y = 0; y < int(box.height); ++y)
        for (int x = 0; x < int(box.width); ++x) {
            const float right = (float(x) + 0.5f) / box.width, down = (float(y) + 0.5f) / box.height;
            const float clear = std::lerp(std::lerp(cleared(2), cleared(1), right),
                                          std::lerp(cleared(8), cleared(4), right), down);
            board.sketch.blend(x, y, {58, 66, 82}, std::clamp(1.5f - 2 * clear, 0.0f, 1.0f) * 0.92f);
        }
}

}  // namespace look
