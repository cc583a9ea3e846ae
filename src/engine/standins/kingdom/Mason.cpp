/*
 * Puts together houses, walls, trees and rocks for the tiles from three basic shapes of clay:
 * plates, limbs and balls. The constructor makes one clay and one root joint, and the methods add
 * shapes to that clay, placed from the root with z upwards. The shapes wait there until the mason
 * is drawn onto an image, so building has to come first. Larger pieces are made of smaller ones: a
 * house starts with a block, a tower with a column, a mill with a tower. Blocks and house roofs
 * have just the sides turned to the viewer.
 */
#include "engine/standins/kingdom/Mason.h"

#include "engine/standins/Lands.h"
#include "engine/standins/Palette.h"
#include "engine/standins/Sketch.h"

#include <cmath>

namespace {

constexpr Color timber{142, 98, 58}, cutWood{226, 186, 128};
constexpr Stuff dark{{34, 30, 36}, Stuff::Finish::Flat};

/// Cuts off what lies below this height.
Clay::Slice above(float height) { return {{0, 0, height}, {0, 0, -1}}; }

}  // namespace

// The turn of 315 degrees brings the corner between +x and +y to the front. Blocks and house roofs
// are open behind, and the entrances of tents and mines are turned by 45 to look out of that
// corner, so a different angle would show gaps.
Mason::Mason(Vec2 middle, float unit) : clay_(0.7f), root_(Joint::standing(middle, unit, 315)) {}

// `at` is the middle of the foot; x and y of the size count from there to both sides, z is the
// full height. A size of (0.2, 0.17, 0.24) at the origin gives a box from (-0.2, -0.17, 0) to
// (0.2, 0.17, 0.24).
void Mason::block(Vec3 at, Vec3 size, Color color) {
    const Vec3 low = at - Vec3{size.x, size.y, 0}, high = at + size;
    clay_.plate(root_, {{low.x, low.y, high.z}, {high.x, low.y, high.z}, high, {low.x, high.y, high.z}},
                lighter(color, 0.3f));
    clay_.plate(root_, {{high.x, low.y, low.z}, {high.x, high.y, low.z}, high, {high.x, low.y, high.z}},
                darker(color, 0.22f));
    clay_.plate(root_, {{low.x, high.y, low.z}, {high.x, high.y, low.z}, high, {low.x, high.y, high.z}},
                color);
}

void Mason::house(Vec3 at, Vec3 size, Color walls, Color roof) {
    block(at, size, walls);
    const float over = 0.03f, eaves = at.z + size.z;
    const Vec3 top{at.x, at.y, eaves + std::max(size.x, size.y) * 1.3f};
    const Vec3 near{at.x + size.x + over, at.y + size.y + over, eaves};
    const Vec3 right{near.x, at.y - size.y - over, eaves}, left{at.x - size.x - over, near.y, eaves};
    clay_.plate(root_, {near, right, top}, darker(roof, 0.2f));
    clay_.plate(root_, {near, left, top}, lighter(roof, 0.08f));
    for (const float side : {-0.5f, 0.5f}) {
        const float sill = at.z + size.z * 0.55f, lintel = sill + 0.09f;
        // The windows lie 0.005 before the walls, as plates in the same plane would compete for
        // the same pixels.
        const float x = at.x + size.x + 0.005f, y = at.y + size.y + 0.005f;
        const float a = at.y + side * size.y, b = at.x + side * size.x;
        clay_.plate(
            root_,
            {{x, a - 0.025f, sill}, {x, a + 0.025f, sill}, {x, a + 0.025f, lintel}, {x, a - 0.025f, lintel}},
            dark);
        clay_.plate(
            root_,
            {{b - 0.025f, y, sill}, {b + 0.025f, y, sill}, {b + 0.025f, y, lintel}, {b - 0.025f, y, lintel}},
            dark);
    }
}

void Mason::column(Vec3 at, float radius, float height, Color color) {
    const Vec3 top = at + Vec3{0, 0, height};
    // A limb has round ends; the cut at the foot keeps the lower one from bulging out below.
    clay_.limb(root_, {at, radius}, {top, radius}, color, above(at.z));
}

void Mason::blade(Vec3 at, float height) {
    const Vec3 guard = at + Vec3{0, 0, height * 0.72f}, top = at + Vec3{0, 0, height};
    const Joint front = root_.moved(at).turned(45);
    clay_.plate(front,
                {{0, -0.055f, 0}, {0, 0.055f, 0}, {0, 0.055f, height * 0.72f}, {0, -0.055f, height * 0.72f}},
                Stuff{{206, 216, 230}, Stuff::Finish::Metal});
    clay_.limb(root_, {guard + Vec3{-0.1f, 0.1f, 0}, 0.028f}, {guard + Vec3{0.1f, -0.1f, 0}, 0.028f},
               palette::gold);
    clay_.limb(root_, {guard, 0.024f}, {top, 0.024f}, Color{110, 50, 44});
    clay_.ball(root_, top, 0.04f, palette::gold);
}

void Mason::crystal(Vec3 at, float radius, float height, Color color) {
    constexpr float shoulder = 0.7f;
    const Joint foot = root_.moved(at);
    for (float angle = 0; angle < 360; angle += 60) {
        const Joint side = foot.turned(angle);
        const float half = radius * 0.5f;
        // 0.87 and 0.5 are about the cosine and sine of 30 degrees. Each side thus ends where the
        // next one, turned by 60, begins, and six of them close the crystal.
        const Vec3 left{radius * 0.87f, half, 0}, right{radius * 0.87f, -half, 0},
            up{0, 0, height * shoulder};
        const Color tone = mix(darker(color, 0.25f), lighter(color, 0.45f), std::abs(std::sin(angle * 0.4f)));
        clay_.plate(side, {left, right, right + up, left + up}, tone);
        clay_.plate(side, {left + up, right + up, {0, 0, height}}, lighter(tone, 0.25f));
    }
}

void Mason::drum(float radius, float low, float high, Color color) {
    constexpr float step = 12;
    std::vector<Vec3> top;
    for (float angle = 0; angle < 360; angle += step) {
        const Vec3 a = swung(angle) * radius, b = swung(angle + step) * radius;
        top.push_back({a.x, a.z, high});
        const float light = (a.z - a.x) / radius;  // from the left
        clay_.plate(root_, {{a.x, a.z, low}, {b.x, b.z, low}, {b.x, b.z, high}, {a.x, a.z, high}},
                    Stuff{light > 0 ? color : darker(color, -0.3f * light), Stuff::Finish::Flat});
    }
    clay_.plate(root_, top, lighter(color, 0.2f));
}

void Mason::tower(Vec3 at, float radius, float height, Color walls, Color roof) {
    column(at, radius, height, walls);
    const Vec3 hem = at + Vec3{0, 0, height};
    // The roof comes on top of the given height: with a radius of 0.1 it juts out to 0.135 and
    // adds about 0.35.
    clay_.limb(root_, {hem, radius * 1.35f}, {hem + Vec3{0, 0, radius * 3.4f}, 0.01f}, roof, above(hem.z));
}

void Mason::wall(Vec3 from, Vec3 to, float height, Color color) {
    const Vec3 up{0, 0, height}, way = to - from;
    clay_.plate(root_, {from, to, to + up, from + up},
                std::abs(way.x) > std::abs(way.y) ? color : darker(color, 0.15f));
    const int teeth = int(std::hypot(way.x, way.y) / 0.13f);
    // The ends get no tooth, since a castle has its towers there. A length of 1.14 gives 8 parts
    // and 7 teeth; under 0.13 `teeth` is 0 and the loop does not run, so nothing is divided by 0.
    for (int tooth = 1; tooth < teeth; ++tooth) {
        const Vec3 at = from + way * (float(tooth) / float(teeth)) + up;
        clay_.limb(root_, {at, 0.028f}, {at + Vec3{0, 0, 0.03f}, 0.028f}, lighter(color, 0.12f));
    }
}

void Mason::yard(float half) {
    clay_.plate(root_, {{half, half, 0}, {half, -half, 0}, {-half, -half, 0}, {-half, half, 0}},
                Stuff{{190, 170, 130}, Stuff::Finish::Flat});
}

void Mason::palisade(Vec3 from, Vec3 to, float height) {
    for (int stake = 0; stake < 9; ++stake) {
        // Dividing by the number of stakes leaves out the end point, which is the first stake of
        // the next side.
        const Vec3 at = from + (to - from) * (float(stake) / 9);
        clay_.limb(root_, {at, 0.045f}, {at + Vec3{0, 0, height}, 0.025f},
                   stake % 2 ? timber : lighter(timber, 0.12f), above(0));
    }
}

void Mason::gate(Vec3 at, float height) {
    // Slightly before the wall, so that the gate is not hidden in it. Just x is taken from `at`;
    // the opening is centred on y = 0.
    const float half = 0.1f, x = at.x + 0.01f;
    clay_.plate(root_,
                {{x, -half, 0},
                 {x, half, 0},
                 {x, half, height * 0.6f},
                 {x, 0, height * 0.9f},
                 {x, -half, height * 0.6f}},
                Stuff{{74, 50, 36}});
}

void Mason::tent(Vec3 at, float radius, Color color) {
    clay_.limb(root_, {at, radius}, {at + Vec3{0, 0, radius * 1.9f}, 0.015f}, color, above(0));
    const Joint front = root_.moved(at).turned(45);
    // The entrance leans with the cloth: at 1.15 radii up the tent has narrowed to about 0.4 of
    // its radius, so a tip at 0.5 still lies before it.
    clay_.plate(front,
                {{radius * 1.02f, -radius * 0.3f, 0},
                 {radius * 1.02f, radius * 0.3f, 0},
                 {radius * 0.5f, 0, radius * 1.15f}},
                dark);
}

void Mason::flag(Vec3 at, float height, Color color) {
    const Vec3 top = at + Vec3{0, 0, height};
    clay_.limb(root_, {at, 0.014f}, {top, 0.014f}, timber);
    const auto cloth = [&](float along, float drop) { return top + Vec3{along, -along, -drop}; };
    clay_.plate(root_, {cloth(0, 0), cloth(0.17f, 0.05f), cloth(0.17f, 0.17f), cloth(0, 0.16f)}, color);
}

void Mason::mill(Vec3 at, float height) {
    tower(at, 0.13f, height, {232, 222, 200}, palette::red);
    // The hub is about 0.17 from the axis and the arms 0.03 further, which clears the roof's edge
    // at 0.176.
    const Joint hub = root_.moved(at + Vec3{0.12f, 0.12f, height}).turned(45);
    for (const float angle : {20.0f, 110.0f, 200.0f, 290.0f}) {
        const Joint arm = hub.rolled(angle);
        clay_.limb(arm, {{0.03f, 0, 0}, 0.014f}, {{0.03f, 0, 0.3f}, 0.01f}, timber);
        clay_.plate(
            arm, {{0.03f, 0.01f, 0.1f}, {0.03f, 0.12f, 0.1f}, {0.03f, 0.12f, 0.29f}, {0.03f, 0.01f, 0.29f}},
            Color{250, 244, 228});
    }
}

void Mason::mound(Vec3 at, float radius, Color color) {
    clay_.ball(root_, at - Vec3{0, 0, radius * 0.1f}, radius, color, above(0));
    clay_.ball(root_, at + Vec3{-0.2f, 0.36f, -0.05f}, radius * 0.6f, lighter(color, 0.08f), above(0));
    clay_.ball(root_, at + Vec3{0.36f, -0.24f, -0.05f}, radius * 0.6f, darker(color, 0.08f), above(0));
}

void Mason::portal(Vec3 at, float size) {
    const Joint front = root_.moved(at).turned(45);
    const float half = size / 2;
    clay_.plate(front, {{0.06f, -half, 0}, {0.06f, half, 0}, {0.06f, half, size}, {0.06f, -half, size}},
                dark);
    for (const float side : {-half, half})
        clay_.limb(front, {{0.08f, side, 0}, 0.035f}, {{0.08f, side, size}, 0.035f}, timber);
    clay_.limb(front, {{0.08f, -half - 0.05f, size}, 0.04f}, {{0.08f, half + 0.05f, size}, 0.04f}, timber);
}

void Mason::log(Vec3 at, float turn, float half, float radius) {
    const Joint joint = root_.moved(at).turned(turn);
    // The cut flattens the round end at +x in the joint's own frame, where the plate of cut wood
    // is then set; its rim at 0.95 of the radius leaves a ring of bark.
    clay_.limb(joint, {{-half, 0, 0}, radius}, {{half, 0, 0}, radius}, timber,
               Clay::Slice{{half, 0, 0}, {1, 0, 0}});
    std::vector<Vec3> end;
    for (float angle = 0; angle < 360; angle += 45) {
        const Vec3 rim = swung(angle) * (radius * 0.95f);
        end.push_back({half, rim.x, rim.z});
    }
    clay_.plate(joint, end, cutWood);
}

void Mason::stalk(Vec3 foot, float height, Color color) {
    const Vec3 head = foot + Vec3{0, 0, height};
    clay_.limb(root_, {foot, 0.02f}, {head, 0.022f}, darker(color, 0.2f));
    clay_.limb(root_, {head, 0.042f}, {head + Vec3{0.01f, 0.01f, 0.09f}, 0.02f}, color);
}

// The `::` is needed: inside the class plain `fir` would find this method and not the free
// function.
void Mason::fir(Vec3 foot, float height) { ::fir(clay_, root_.moved(foot).scaled(height), {46, 104, 62}); }

void Mason::stump(Vec3 foot) {
    column(foot, 0.08f, 0.05f, timber);
    clay_.ball(root_, foot + Vec3{0, 0, 0.08f}, 0.06f, cutWood);
}

void Mason::spike(float angle, float radius, float height, Color color) {
    const Joint joint = root_.turned(angle);
    // The tip stands at 0.86 of the radius, so the spikes of a ring lean inwards.
    clay_.limb(joint, {{radius, 0, 0}, 0.13f}, {{radius * 0.86f, 0, height}, 0.012f}, color, above(0));
}

void Mason::egg(Vec3 at, float radius, Color color) {
    // `at` is the centre of the lower round, not the foot. The egg is 2.3 radii tall: one below
    // `at`, then 0.6 and 0.7 above.
    clay_.limb(root_, {at, radius}, {at + Vec3{0, 0, radius * 0.6f}, radius * 0.7f}, color);
}
