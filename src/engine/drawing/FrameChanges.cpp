/*
 * Reduces a draw list to one hash per cell of a 16 by 9 grid and compares the hashes with those of
 * the previous list. `take` calls `look`, which adds each triangle to the cells its bounding box
 * touches, then gathers the differing cells into a few boxes and turns these into pixels. Between
 * calls only the last look is kept, so `take` has to see the lists in the order in which they are
 * shown. The boxes can be larger than the change but cover its cells.
 */
#include "engine/drawing/FrameChanges.h"

#include "engine/drawing/Shader.h"
#include "engine/drawing/Texture.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <string_view>
#include <utility>

namespace {

// A running hash in which order counts: the same parts added in another order give another value.
class Fingerprint {
public:
    explicit Fingerprint(std::size_t begun = 0) : value_(begun) {}

    void add(std::size_t part) {
        value_ = (value_ ^ part) * std::size_t(0x9e3779b97f4a7c15);
        // A multiplication carries only upwards, so the upper half is folded into the lower one,
        // by 32 bits where `size_t` has 64.
        value_ ^= value_ >> (sizeof(value_) * 4);
    }
    void add(std::string_view text) { add(std::hash<std::string_view>()(text)); }
    /// The items have no gaps between their fields.
    template <class Items>
    void addAll(const Items& items) {
        // Hashes raw bytes. Padding would hold arbitrary values and make equal items look
        // different.
        add({reinterpret_cast<const char*>(items.data()), items.size() * sizeof(items[0])});
    }
    void add(const Shader& shader) {
        add(shader.code());
        for (const auto& [name, values] : shader.parameters()) add(name), addAll(values);
    }
    void add(const DrawList::State& state) {
        // Goes by code and parameters, not by the pointer, so a parameter that changes within the
        // same shader is noticed. The fields are added singly because `State` has gaps.
        if (state.shader) add(*state.shader);
        addAll(std::array{state.clip});
        addAll(std::array{state.threshold});
        addAll(std::array{std::uint8_t(state.mask), state.maskNumber, std::uint8_t(state.insideOnly)});
    }
    std::size_t value() const { return value_; }

private:
    std::size_t value_;
};

/// In cells; the ends don't belong to it.
struct Cells {
    int left, bottom, right, top;

    int count() const { return (right - left) * (top - bottom); }
    Cells with(const Cells& other) const {
        return {std::min(left, other.left), std::min(bottom, other.bottom), std::max(right, other.right),
                std::max(top, other.top)};
    }
};

/// To draw a box costs as much as this many cells, whatever its size: closer ones are drawn as one.
constexpr int costOfBox = 12;

// Two single cells in one row at columns 0 and 5 span 6 cells, no more than 1 + 1 + 12, and become
// one box. At columns 0 and 15 they span 16 and stay apart.
void addTo(std::vector<Cells>& boxes, Cells added) {
    const auto isNear = [&](const Cells& box) {
        return box.with(added).count() <= box.count() + added.count() + costOfBox;
    };
    // A box that has grown may now be near others it was far from, so the search starts over after
    // each union.
    for (auto box = std::ranges::find_if(boxes, isNear); box != boxes.end();
         box = std::ranges::find_if(boxes, isNear)) {
        added = added.with(*box);
        boxes.erase(box);
    }
    boxes.push_back(added);
}

}  // namespace

FrameChanges::Seen FrameChanges::look(const DrawList& list) {
    using Vertex = DrawList::Vertex;
    static_assert(sizeof(Vertex) == 2 * sizeof(Vec2) + sizeof(Color) + sizeof(float), "no gaps");
    constexpr float slack = 0.02f;  // what ends on a cell's border may colour a pixel beyond it
    const auto cellOf = [](float place, int cells, float beyond) {
        // With 16 columns a place of 0 gives 8: 7.98 as a left edge falls in cell 7, 8.02 as a
        // right edge in cell 8.
        const float cell = std::floor((place + 1) / 2 * float(cells) + beyond);
        const float last = float(cells - 1);
        return int(std::max(0.0f, std::min(last, cell)));  // the last one for what is no number
    };

    Seen seen{.textures = Texture::changes()};
    for (const DrawList::Call& call : list.calls()) {
        Fingerprint state;
        state.add(call.state);
        for (std::uint32_t i = call.firstIndex; i < call.firstIndex + call.indexCount; i += 3) {
            const std::uint32_t* index = &list.indices()[i];
            const std::array<Vertex, 3> corners{list.vertices()[index[0]], list.vertices()[index[1]],
                                                list.vertices()[index[2]]};
            Fingerprint print = state;
            print.addAll(corners);
            // A slot has a meaning only within its call, so the texture's handle goes in as well.
            print.add(call.textures[std::size_t(corners[0].slot)]);
            const auto [left, right] = std::minmax({corners[0].at.x, corners[1].at.x, corners[2].at.x});
            const auto [bottom, top] = std::minmax({corners[0].at.y, corners[1].at.y, corners[2].at.y});
            // Without this, `cellOf` would press triangles beyond the frame into the cells at its
            // border.
            if (right < -1 || left > 1 || top < -1 || bottom > 1) continue;
            const int lastColumn = cellOf(right, columns, slack), lastRow = cellOf(top, rows, slack);
            for (int row = cellOf(bottom, rows, -slack); row <= lastRow; ++row)
                for (int column = cellOf(left, columns, -slack); column <= lastColumn; ++column) {
                    std::size_t& cell = seen.cells[std::size_t(row * columns + column)];
                    // Going on from the cell's earlier value makes the order of overlapping
                    // triangles count.
                    Fingerprint all(cell);
                    all.add(print.value());
                    cell = all.value();
                }
        }
    }
    return seen;
}

std::vector<DrawList::Box> FrameChanges::take(const DrawList& list) {
    const Seen now = look(list);
    // The new look is stored before any return, so the next call compares with this list even when
    // the whole frame is drawn.
    const std::optional<Seen> last = std::exchange(last_, now);
    const auto [width, height] = std::pair(list.frame().width, list.frame().height);
    if (!last || last->textures != now.textures) return {{0, 0, width, height}};

    std::vector<Cells> changed;
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column) {
            const auto cell = std::size_t(row * columns + column);
            if (now.cells[cell] != last->cells[cell]) addTo(changed, {column, row, column + 1, row + 1});
        }
    std::vector<DrawList::Box> boxes;
    for (const auto& [left, bottom, right, top] : changed) {
        // The start rounds down and the end up, so no pixel between two cells is lost: at a width
        // of 1000, column 0 ends at 63 and column 1 starts at 62.
        const int x = left * width / columns, y = bottom * height / rows;
        boxes.push_back(
            {x, y, (right * width + columns - 1) / columns - x, (top * height + rows - 1) / rows - y});
    }
    return boxes;
}
