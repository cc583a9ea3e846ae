/*
 * Holds the colours and growth of each land, finds a land by word, and builds and places what
 * stands on it. findLand and landOf give access to entries of one constant table, so there is
 * nothing to free. scatterOver turns a grid into feet and lucks, which a caller can pass on to
 * grow. There the shadow goes to the sketch and the body into the clay. The luck alone varies
 * size, turn and tint, so the same number gives the same plant again.
 */
#include "engine/standins/Lands.h"

#include "engine/standins/Palette.h"
#include "engine/standins/Scenery.h"
#include "engine/standins/Wanted.h"
#include "engine/standins/figures/Clay.h"

namespace {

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

void crag(Clay& clay, const Joint& root, Color color) {
    constexpr int sides = 6;
    const auto corner = [](int side, float radius, float height) {
        // The turns are 0, 72, 144, 191, 263 and 310 degrees, which makes the sides uneven. The
        // remainder takes side 6 back to 0, so that the last plate closes the ring.
        const Vec3 way = swung(float(side % sides * 60 + side % sides * 37 % 25));
        return Vec3{way.x * radius, way.z * radius, height * (1 + 0.2f * way.x)};
    };
    std::vector<Vec3> top;
    for (int side = 0; side < sides; ++side) {
        top.push_back(corner(side, 0.22f, 0.5f));
        clay.plate(
            root,
            {corner(side, 0.42f, 0), corner(side + 1, 0.42f, 0), corner(side + 1, 0.22f, 0.5f), top.back()},
            color);
    }
    clay.plate(root, top, lighter(color, 0.12f));
}

constexpr Color bark{104, 80, 58};
const Clay::Slice buried{{}, {0, 0, -1}};

}  // namespace

const Land* findLand(std::string_view word) {
    for (const auto& [name, land] : lands)
        if (name == word) return &land;
    return nullptr;
}

const Land& landOf(const Wanted& wanted) {
    // If several lands are asked for, the order of the table decides. The fallback needs the
    // meadow to stay its first entry.
    for (const auto& [name, land] : lands)
        if (wanted.has(name)) return land;
    return lands[0].second;
}

void fir(Clay& clay, const Joint& root, Color leaves) {
    clay.limb(root, {{}, 0.05f}, {{0, 0, 0.3f}, 0.04f}, bark, buried);
    // The tiers start at 0.2, 0.45 and 0.7 with radii of 0.29, 0.225 and 0.16. Each is 0.5 long,
    // so it reaches into the next one.
    for (float tier = 0; tier < 3; ++tier) {
        const Vec3 hem{0, 0, 0.2f + tier * 0.25f};
        clay.limb(root, {hem, 0.29f - tier * 0.065f}, {hem + Vec3{0, 0, 0.5f}, 0.01f},
                  lighter(leaves, tier * 0.06f), Clay::Slice{hem, buried.away});
    }
}

void grow(Clay& clay, Sketch& sketch, const Land& land, const Plant& plant) {
    const auto [foot, depth, luck, scale] = plant;
    // Different remainders of one luck vary the plant: at scale 1, luck 100 gives the height 62 +
    // 28 = 90, a turn of 40 degrees and leaves mixed by 0.27.
    const float height = (62 + float(luck % 36)) * scale;
    const bool isBoulder = luck % 7 == 0;
    sketch.fill(shape::ellipse(foot + Vec2{5, 1}, Vec2{0.36f, 0.14f} * (isBoulder ? height / 2 : height)),
                faded(palette::ink, 0.22f), 8);
    Joint root = Joint::standing(foot, height, float(luck % 9) * 40);
    root.origin.z = depth * 2.5f;
    const Color leaves = mix(land.leaves, land.high, float(luck / 9 % 4) * 0.09f);
    // Tested before the switch, so boulders turn up on every land. Luck 0, the default of a Plant,
    // is one of them.
    if (isBoulder) return crag(clay, root.scaled(0.42f), mix(land.trodden, palette::grey, 0.6f));
    switch (land.growth) {
        case Growth::Oak:
            clay.limb(root, {{}, 0.06f}, {{0, 0, 0.5f}, 0.04f}, bark, buried);
            clay.ball(root, {0, 0, 0.74f}, 0.25f, leaves);
            for (float angle = 0; angle < 360; angle += 72)
                clay.ball(root.turned(angle), {0.2f, 0, 0.52f}, 0.19f, darker(leaves, 0.08f));
            return;
        case Growth::Fir:
            return fir(clay, root, leaves);
        case Growth::Crag:
            return crag(clay, root.scaled(0.5f + float(luck % 5) * 0.12f), leaves);
        case Growth::Snag:
            clay.limb(root, {{}, 0.075f}, {{0.06f, 0, 0.85f}, 0.012f}, leaves, buried);
            for (float bough = 0; bough < 4; ++bough) {
                // The boughs point to 0, 140, 280 and 60 degrees, so no two share a direction.
                const Joint fork = root.moved({0.02f, 0, 0.25f + bough * 0.1f}).turned(bough * 140);
                clay.limb(fork, {{}, 0.034f}, {{0.2f, 0, 0.12f}, 0.022f}, leaves);
                clay.limb(fork, {{0.2f, 0, 0.12f}, 0.022f}, {{0.25f, 0, 0.32f}, 0.006f}, leaves);
            }
    }
}

void scatterOver(const Rect& tile, Scattering grid, const std::function<void(Vec2, unsigned)>& draw) {
    const auto [step, reach, seed] = grid;
    // Division rounds towards zero, hence the extra square before the first: with top - reach =
    // -10 and a step of 40 it gives 0, and feet from -10 to -1 belong to row -1. The step must not
    // be 0.
    const int left = int(tile.x), top = int(tile.y);
    for (int row = (top - reach) / step - 1; row * step < top + int(tile.height) + reach; ++row)
        for (int column = (left - reach) / step - 1; column * step < left + int(tile.width) + reach;
             ++column) {
            // Hashes the square's number on the whole map, not the tile, so neighbouring tiles
            // agree on a plant that crosses their seam. The lowest byte shifts it across, the next
            // one down, and the rest is its luck.
            const unsigned place = scatter(column + seed, row + step);
            draw({float(column * step + int(place & 255) % step - left),
                  float(row * step + int(place >> 8 & 255) % step - top)},
                 place >> 16);
        }
}
