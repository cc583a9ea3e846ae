#include "engine/standins/Lands.h"
#include "engine/standins/Looks.h"
#include "engine/standins/Palette.h"
#include "engine/standins/Scenery.h"
#include "engine/standins/figures/Clay.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int tilesInARow = 8;
constexpr float mapHeight = 1280;

/// How many cells of the battle's grid a point lies beside the middle lane. The outer lanes end at 10.
float besideLanes(Vec2 p) { return std::abs(((p.x - 1600) / 28 + (p.y - mapHeight + 1190) / 14) / 2 - 15); }

/// One tile of a whole map. What stands near its edge is drawn on both sides of it.
class Field {
public:
    explicit Field(Board& board) : board_(board), land_(landOf(board.wanted)) {
        const std::vector<int> numbers = board.wanted.numbers();
        const int tile = numbers.empty() ? 0 : std::max(0, numbers.back() - 1);
        origin_ = Vec2{float(tile % tilesInARow), float(tile / tilesInARow)} * board.box.width;
        seed_ = board.wanted.firstNumber() * 101;
    }

    void draw() {
        board_.sketch.cover([this](Vec2 p) { return soil(p + origin_); }, 4);
        scatterOver(area(), {34, 16, seed_}, [this](Vec2 foot, unsigned luck) { litter(foot, luck); });
        Clay clay(0.5f);
        const float clearing = board_.wanted.has("open") ? 22 : 15.5f;
        scatterOver(area(), {62, 130, seed_}, [&](Vec2 foot, unsigned luck) {
            const float depth = besideLanes(foot + origin_) - clearing;
            if (float(luck % 100) > std::min(22 + depth * 7, 70.0f) || depth < 0) return;
            grow(clay, board_.sketch, land_, {.foot = foot, .depth = foot.y + origin_.y, .luck = luck / 100});
        });
        clay.drawOn(board_.image, faded(land_.low, 0.2f));
    }

private:
    Rect area() const { return {origin_.x, origin_.y, board_.box.width, board_.box.height}; }
    float noise(Vec2 p, float size) const { return spots(p.x / size + float(seed_), 2 * p.y / size); }
    float wear(Vec2 p) const {
        const float beside = besideLanes(p) + 9 * (noise(p, 170) - 0.5f) + 3 * (noise(p, 36) - 0.5f);
        return std::clamp((8 - beside) / 4, 0.0f, 1.0f);
    }

    Color soil(Vec2 p) const {
        const float grain = noise(p, 13);
        const Color cover =
            mix(land_.low, land_.high, 0.55f * noise(p, 260) + 0.27f * noise(p, 60) + 0.18f * grain);
        const Color ground = mix(cover, darker(land_.trodden, 0.07f * grain), 0.72f * wear(p));
        return darker(ground, std::clamp((besideLanes(p) - 11) / 70, 0.0f, 0.16f));
    }

    /// Pebbles on the trodden ground, grass and flowers beside it.
    void litter(Vec2 foot, unsigned luck) {
        Sketch& sketch = board_.sketch;
        if (wear(foot + origin_) > 0.5f) {
            if (luck % 7 != 0) return;
            const Vec2 radii = Vec2{1, 0.6f} * float(2 + luck / 7 % 3);
            sketch.fill(shape::ellipse(foot + Vec2{0.5f, 1.2f}, radii), darker(land_.trodden, 0.25f));
            sketch.fill(shape::ellipse(foot, radii), lighter(land_.trodden, 0.1f));
        } else if (luck % 4 == 0) {
            tuft(sketch, foot, faded(darker(land_.low, 0.14f), 0.6f));
        } else if (luck % 9 == 1) {
            for (const Vec2 petal : {Vec2{0, 0}, {7, 3}, {-3, 5}})
                sketch.fill(shape::circle(foot + petal, 1.6f), faded(land_.blossom, 0.8f));
        }
    }

    Board& board_;
    const Land land_;
    Vec2 origin_;
    int seed_;
};

}  // namespace

namespace look {

/// The first number of the name is the map's, the last one the tile's, of which eight make a row.
void battlefield(Board& board) { Field(board).draw(); }

}  // namespace look
