#pragma once

#include "engine/drawing/DrawList.h"

#include <array>
#include <cstddef>
#include <optional>
#include <vector>

/// Finds what a frame must draw anew, since most of it looks as it did in the last one.
///
/// The frame is divided into cells, and each has a fingerprint of all that touches it, in the order of
/// drawing.
class FrameChanges {
public:
    /// The boxes that hold whatever looks different than the list before; none when all is the same. The
    /// whole frame the first time, and after a change to any texture.
    std::vector<DrawList::Box> take(const DrawList& list);

private:
    static constexpr int columns = 16, rows = 9;

    struct Seen {
        std::array<std::size_t, columns * rows> cells{};
        std::size_t textures = 0;
    };
    static Seen look(const DrawList& list);

    std::optional<Seen> last_;
};
