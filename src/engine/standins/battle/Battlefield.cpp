#include "engine/standins/Looks.h"
#include "engine/standins/Palette.h"
#include "engine/standins/Scenery.h"
#include "engine/standins/figures/Clay.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int tilesInARow = 8;
constexpr float mapHeight = 1280;

enum class Growth { Oak, Fir, Crag, Snag };

/// Pale and dull, so that blue and red figures stand out.
struct Land {
    Color low, high, trodden, leaves, blossom;
    Growth growth;
};

constexpr Named<Land> lands[] = {
    {"meadow",
     {{106, 138, 76}, {138, 164, 90}, {172, 158, 112}, {78, 124, 62}, {244, 236, 190}, Growth::Oak}},
    {"forest", {{78, 112, 72}, {106, 138, 82}, {140, 130, 96}, {50, 98, 68}, {206, 196, 236}, Growth::Fir}},
    {"autumn",
     {{134, 130, 72}, {166, 154, 86}, {176, 150, 108}, {190, 120, 52}, {214, 130, 56}, Growth::Oak}},
    {"desert",
     {{196, 166, 112}, {220, 194, 138}, {204, 180, 138}, {176, 134, 92}, {236, 220, 180}, Growth::Crag}},
    {"canyon",
     {{160, 122, 88}, {186, 148, 106}, {198, 168, 128}, {158, 104, 74}, {150, 156, 92}, Growth::Crag}},
    {"snow",
     {{196, 210, 224}, {230, 238, 244}, {206, 210, 218}, {98, 136, 132}, {255, 255, 255}, Growth::Fir}},
    {"highland",
     {{112, 128, 104}, {142, 152, 122}, {156, 152, 142}, {126, 130, 138}, {200, 168, 210}, Growth::Crag}},
    {"swamp", {{82, 104, 78}, {112, 128, 86}, {126, 120, 90}, {78, 70, 56}, {176, 200, 110}, Growth::Snag}},
    {"ashes", {{88, 82, 88}, {116, 106, 106}, {138, 124, 114}, {62, 54, 58}, {236, 130, 60}, Growth::Snag}},
    {"twilight",
     {{80, 102, 116}, {104, 130, 134}, {136, 138, 146}, {104, 92, 150}, {170, 226, 236}, Growth::Oak}},
};

/// How many cells of the battle's grid a point lies beside the middle lane. The outer lanes end at 10.
float besideLanes(Vec2 p) { return std::abs(((p.x - 1600) / 28 + (p.y - mapHeight + 1190) / 14) / 2 - 15); }

/// One tile of a whole map. What stands near its edge is drawn on both sides of it.
class Field {
public:
    explicit Field(Board& board) : board_(board), land_(board.wanted.named(lands).value_or(lands[0].second)) {
        const std::vector<int> numbers = board.wanted.numbers();
        const int tile = numbers.empty() ? 0 : std::max(0, numbers.back() - 1);
        origin_ = Vec2{float(tile % tilesInARow), float(tile / tilesInARow)} * board.box.width;
        seed_ = board.wanted.firstNumber() * 101;
    }

    void draw() {
        board_.sketch.cover([this](Vec2 p) { return soil(p + origin_); }, 4);
        scatterOver(34, 16, [this](Vec2 foot, unsigned luck) { litter(foot, luck); });
        std::optional<Clay> clay;
        const float clearing = board_.wanted.has("open") ? 22 : 15.5f;
        scatterOver(62, 130, [&](Vec2 foot, unsigned luck) {
            const float depth = besideLanes(foot + origin_) - clearing;
            if (float(luck % 100) > std::min(22 + depth * 7, 70.0f) || depth < 0) return;
            if (!clay) clay.emplace(board_.image.width, board_.image.height, 0.5f);
            grow(*clay, foot, luck / 100);
        });
        if (clay) clay->drawOn(board_.image, faded(land_.low, 0.2f));
    }

private:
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

    /// One place in each square of a grid over the map, as far beyond the tile as things reach.
    template <class Draw>
    void scatterOver(int step, int reach, Draw draw) const {
        const int left = int(origin_.x), top = int(origin_.y);
        for (int row = (top - reach) / step - 1; row * step < top + board_.image.height + reach; ++row)
            for (int column = (left - reach) / step - 1; column * step < left + board_.image.width + reach;
                 ++column) {
                const unsigned place = scatter(column + seed_, row + step);
                draw(Vec2{float(column * step + int(place & 255) % step - left),
                          float(row * step + int(place >> 8 & 255) % step - top)},
                     place >> 16);
            }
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

    void grow(Clay& clay, Vec2 foot, unsigned luck) {
        const float height = 62 + float(luck % 36);
        const bool isBoulder = luck % 7 == 0;
        board_.sketch.fill(
            shape::ellipse(foot + Vec2{5, 1}, Vec2{0.36f, 0.14f} * (isBoulder ? height / 2 : height)),
            faded(palette::ink, 0.22f), 8);
        Joint root = Joint::standing(foot, height, float(luck % 9) * 40);
        root.origin.z = (foot.y + origin_.y) * 2.5f;  // lower on the map is nearer
        const Color leaves = mix(land_.leaves, land_.high, float(luck / 9 % 4) * 0.09f), bark{104, 80, 58};
        const Clay::Slice buried{{}, {0, 0, -1}};
        if (isBoulder) return crag(clay, root.scaled(0.42f), mix(land_.trodden, palette::grey, 0.6f));
        switch (land_.growth) {
            case Growth::Oak:
                clay.limb(root, {{}, 0.06f}, {{0, 0, 0.5f}, 0.04f}, bark, buried);
                clay.ball(root, {0, 0, 0.74f}, 0.25f, leaves);
                for (float angle = 0; angle < 360; angle += 72)
                    clay.ball(root.turned(angle), {0.2f, 0, 0.52f}, 0.19f, darker(leaves, 0.08f));
                return;
            case Growth::Fir:
                clay.limb(root, {{}, 0.05f}, {{0, 0, 0.3f}, 0.04f}, bark, buried);
                for (float tier = 0; tier < 3; ++tier) {
                    const Vec3 hem{0, 0, 0.2f + tier * 0.25f};
                    clay.limb(root, {hem, 0.29f - tier * 0.065f}, {hem + Vec3{0, 0, 0.5f}, 0.01f},
                              lighter(leaves, tier * 0.06f), Clay::Slice{hem, buried.away});
                }
                return;
            case Growth::Crag:
                return crag(clay, root.scaled(0.5f + float(luck % 5) * 0.12f), leaves);
            case Growth::Snag:
                clay.limb(root, {{}, 0.075f}, {{0.06f, 0, 0.85f}, 0.012f}, leaves, buried);
                for (float bough = 0; bough < 4; ++bough) {
                    const Joint fork = root.moved({0.02f, 0, 0.25f + bough * 0.1f}).turned(bough * 140);
                    clay.limb(fork, {{}, 0.034f}, {{0.2f, 0, 0.12f}, 0.022f}, leaves);
                    clay.limb(fork, {{0.2f, 0, 0.12f}, 0.022f}, {{0.25f, 0, 0.32f}, 0.006f}, leaves);
                }
        }
    }

    static void crag(Clay& clay, const Joint& root, Color color) {
        constexpr int sides = 6;
        const auto corner = [](int side, float radius, float height) {
            const Vec3 way = swung(float(side % sides * 60 + side % sides * 37 % 25));
            return Vec3{way.x * radius, way.z * radius, height * (1 + 0.2f * way.x)};
        };
        std::vector<Vec3> top;
        for (int side = 0; side < sides; ++side) {
            top.push_back(corner(side, 0.22f, 0.5f));
            clay.plate(root,
                       {corner(side, 0.42f, 0), corner(side + 1, 0.42f, 0), corner(side + 1, 0.22f, 0.5f),
                        top.back()},
                       color);
        }
        clay.plate(root, top, lighter(color, 0.12f));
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
