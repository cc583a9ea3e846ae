/*
 * Paints walkable ground from a map of characters, where `~` is water, `#` a boulder and `T` a
 * tree. The constructor reads the rows and settles how picture and map relate: either a section at
 * full size or the whole map shrunk to the picture's width. `draw` then lays the soil point by
 * point, adds tufts of grass at full size only, and sets boulders and trees on top.
 */
#include "base/Json.h"
#include "engine/Resources.h"
#include "engine/standins/Lands.h"
#include "engine/standins/Looks.h"
#include "engine/standins/Palette.h"
#include "engine/standins/Scenery.h"
#include "engine/standins/figures/Clay.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr Color deepWater{52, 104, 150}, shallowWater{104, 170, 196}, shore{196, 180, 134};

/// The ground on which players walk, drawn from the file that says where they can: a picture of it, or the
/// whole in small.
class Clearing {
public:
    explicit Clearing(Board& board) : board_(board), land_(landOf(board.wanted)) {
        const Data map = readJson(board.resources.read(board.wanted.sign + "_map.mpt").value_or("")).data;
        for (const Data& row : map["rows"].values()) rows_.push_back(row.text());
        // At least 1, because places are divided by it.
        cell_ = std::max(1.0f, float(map["cell"].number()));
        const std::vector<int> numbers = board.wanted.numbers();
        // The second and third number choose the section: 2 and 1 with a box of 500 by 400 start
        // it at {1000, 400}. Otherwise 100 columns of 20 in a width of 500 give a scale of 0.25;
        // the height has no say in it.
        if (numbers.size() >= 3)
            origin_ = {float(numbers[1]) * board.box.width, float(numbers[2]) * board.box.height};
        else if (!rows_.empty())
            scale_ = board.box.width / (cell_ * float(rows_.front().size()));
    }

    void draw() {
        board_.sketch.cover([this](Vec2 p) { return soil(p * (1 / scale_) + origin_); }, 2);
        if (scale_ == 1)
            scatterOver({origin_.x, origin_.y, board_.box.width, board_.box.height}, {30, 16, 5},
                        [this](Vec2 foot, unsigned luck) {
                            if (wetness(foot + origin_) < 0.2f && luck % 3 == 0)
                                tuft(board_.sketch, foot, faded(darker(land_.low, 0.16f), 0.5f));
                        });
        Clay clay(0.5f);
        for (std::size_t y = 0; y < rows_.size(); ++y)
            for (std::size_t x = 0; x < rows_[y].size(); ++x) addThing(clay, int(x), int(y));
        clay.drawOn(board_.image, {0, 0, 0, 0});
    }

private:
    /// Boulders and trees.
    void addThing(Clay& clay, int x, int y) {
        // Things are kept up to this far outside the picture, measured on the map, because their
        // upper parts or sides may still reach into it.
        constexpr float reach = 180, rockScale = 1.5f, treeScale = 1.5f;
        constexpr unsigned boulder = 7;  ///< `grow` makes one of each seventh plant
        const char kind = at(x, y);
        if (kind != '#' && kind != 'T') return;
        const Vec2 place{(float(x) + 0.5f) * cell_, (float(y) + 0.8f) * cell_};
        const Vec2 foot = (place - origin_) * scale_;
        if (!inset(board_.box, -reach * scale_).contains(foot)) return;
        // A multiple of seven makes a boulder, and one more makes a plant: 345 becomes 2415 for
        // `#` and 2416 for `T`.
        unsigned luck = scatter(x, y) % 1000 * boulder;
        if (kind == 'T') ++luck;
        grow(clay, board_.sketch, land_,
             {foot, place.y, luck, (kind == 'T' ? treeScale : rockScale) * scale_});
    }

    char at(int x, int y) const {
        // Beyond the map all is dry land, and rows may differ in length.
        if (y < 0 || y >= int(rows_.size()) || x < 0 || x >= int(rows_[std::size_t(y)].size())) return '.';
        return rows_[std::size_t(y)][std::size_t(x)];
    }

    /// 1 in the middle of the water, 0 away from it, between them in the cells at its edge.
    float wetness(Vec2 p) const {
        // Counts from the centres of cells. With cells of 20, x = 35 gives 1.25: three quarters of
        // column 1 and a quarter of column 2. Left of the first centre `floor` yields column -1,
        // which keeps the shares between 0 and 1.
        const float x = p.x / cell_ - 0.5f, y = p.y / cell_ - 0.5f;
        const int column = int(std::floor(x)), row = int(std::floor(y));
        const float right = x - float(column), down = y - float(row);
        const auto wet = [&](int toRight, int toBottom) {
            return at(column + toRight, row + toBottom) == '~' ? 1.0f : 0.0f;
        };
        return (wet(0, 0) * (1 - right) + wet(1, 0) * right) * (1 - down) +
               (wet(0, 1) * (1 - right) + wet(1, 1) * right) * down;
    }

    Color soil(Vec2 p) const {
        const auto noise = [p](float size) { return spots(p.x / size, 1.4f * p.y / size); };
        const Color ground =
            mix(land_.low, land_.high, 0.5f * noise(170) + 0.3f * noise(48) + 0.2f * noise(11));
        const Color meadow = mix(ground, land_.trodden, std::clamp(5 * noise(210) - 3.4f, 0.0f, 0.6f));
        // Noise frays the waterline. Shore sets in at 0.24 and is full at 0.365, water covers it
        // from 0.42 to about 0.5, and only beyond that does it deepen.
        const float wet = wetness(p) + 0.16f * (noise(26) - 0.5f);
        const Color water = mix(shallowWater, deepWater, std::clamp(2 * wet - 1, 0.0f, 1.0f) * 0.8f);
        const Color edge = mix(meadow, shore, std::clamp(8 * (wet - 0.24f), 0.0f, 1.0f));
        return mix(edge, water, std::clamp(12 * (wet - 0.42f), 0.0f, 1.0f));
    }

    Board& board_;
    const Land& land_;
    std::vector<std::string> rows_;
    float cell_ = 1;
    float scale_ = 1;
    Vec2 origin_;  ///< of the picture in the whole
};

}  // namespace

void look::clearing(Board& board) { Clearing(board).draw(); }
