/*
 * Models what a figure wears on its head and holds in its hands, from limbs, balls and plates of
 * clay. Places are given in the space of the joint passed in, with x forwards, y to the side and z
 * up, so the pieces follow the head or hand however it is posed. The kit chooses the kind, the
 * materials and, by its grade, the extra pieces; the pose only bends the bow and moves the lance's
 * pennant. `weapon` and `bow` also leave the place of the weapon's tip in `tip_`.
 */
#include "engine/standins/Sketch.h"
#include "engine/standins/figures/Puppet.h"

#include <cmath>

namespace {

constexpr Stuff bowstring{{240, 236, 220}, Stuff::Finish::Flat};
// A plane through the brow that faces down and a little forwards. Horns and helms share it, so
// that their shells end at the same line above the face.
constexpr Clay::Slice brow{{0.3f, 0, 0.12f}, {0.34f, 0, -1}};

/// A level circle around the vertical axis.
std::vector<Vec3> disc(float radius, float height) {
    // Twelve corners, 30 degrees apart. They serve as the outline of a plate and also as places
    // for a round of beads or studs.
    std::vector<Vec3> corners;
    for (float angle = 0; angle < 360; angle += 30)
        corners.push_back({swung(angle).x * radius, swung(angle).z * radius, height});
    return corners;
}

}  // namespace

// Each case builds one kind of headgear on its own. Where two limbs follow each other, the second
// starts at the place and with the radius at which the first ends, so the surface has no step.
void Puppet::headgear(const Joint& head) {
    switch (kit_.face.gear) {
        case Gear::Horns:
            for (const float side : bothSides) {
                const Vec3 bend{0.1f, side * 1.55f, 0.85f};
                clay_.limb(head, {{0, side * 0.8f, 0.55f}, 0.3f}, {bend, 0.22f}, stuff::bone);
                clay_.limb(head, {bend, 0.22f}, {{0.35f, side * 1.6f, 1.7f}, 0.05f}, stuff::bone);
            }
            // A monster's horns grow from its bare head; others wear them on a metal shell.
            if (!kit_.isMonster) clay_.ball(head, {0, 0, 0.08f}, 1.13f, kit_.metal, brow);
            return;
        case Gear::Helm:
            return helm(head);
        case Gear::Hood:
            // The ball sits a little back and is cut by a plane facing forwards, which opens the
            // hood for the face. The limb after it is the peak that hangs behind.
            clay_.ball(head, {-0.1f, 0, 0.04f}, 1.2f, cloth(), Clay::Slice{{0.42f, 0, 0}, {1, 0, -0.45f}});
            clay_.limb(head, {{-0.4f, 0, 0.4f}, 0.8f}, {{-1.6f, 0, 0.95f}, 0.1f}, cloth());
            if (kit_.grade > 1) clay_.ball(head, {0.72f, 0, 0.8f}, 0.26f, kit_.metal);
            return;
        case Gear::Hat:
            clay_.plate(head, disc(1.65f, 0.55f), darker(kit_.face.cloth, 0.12f));
            // The cone starts at the height of the brim, 0.55, and is cut there, so its round end
            // does not bulge out below.
            clay_.limb(head, {{0, 0, 0.55f}, 0.98f}, {{-0.15f, 0, 1.6f}, 0.42f}, cloth(),
                       Clay::Slice{{0, 0, 0.55f}, {0, 0, -1}});
            if (kit_.grade > 1)
                for (const Vec3 stud : disc(0.88f, 0.75f)) clay_.ball(head, stud, 0.2f, kit_.metal);
            return clay_.limb(head, {{-0.15f, 0, 1.6f}, 0.42f}, {{-0.7f, 0, 2.35f}, 0.08f}, cloth());
        case Gear::Crown:
            for (const Vec3 foot : disc(0.82f, 0.68f)) clay_.ball(head, foot, 0.22f, stuff::gold);
            for (float angle = 0; angle < 360; angle += 60) {
                const Vec3 foot{swung(angle).z * 0.82f, swung(angle).x * 0.82f, 0.8f};
                // Scaling the foot by 1.15 makes the prong lean outwards. It lifts it too: the tip
                // is at a height of 0.8 * 1.15 + 0.65, which is 1.57.
                clay_.limb(head, {foot, 0.22f}, {foot * 1.15f + Vec3{0, 0, 0.65f}, 0.07f}, stuff::gold);
            }
            return;
        case Gear::Circlet:
            for (const Vec3 bead : disc(1, 0.45f)) clay_.ball(head, bead, 0.16f, stuff::gold);
            return clay_.ball(head, {1.02f, 0, 0.55f}, 0.22f, {kit_.glow, Stuff::Finish::Metal});
        case Gear::None:
            return;
    }
}

// Heroes wear the kit's metal and a plume at any grade. For others the shell depends on the cloth,
// and the plume comes with grade 3.
void Puppet::helm(const Joint& head) {
    const Stuff shell = kit_.isHero ? kit_.metal : armoured(2, darker(kit_.face.cloth, 0.1f));
    clay_.ball(head, {0, 0, 0.08f}, 1.13f, shell, brow);
    // Pikemen who are no heroes get a wide flat brim.
    if (!kit_.isHero && kit_.weapon == Weapon::Pike) clay_.plate(head, disc(1.5f, 0.36f), shell);
    if (kit_.grade >= 4)
        for (const float side : bothSides)
            clay_.limb(head, {{0.05f, side * 0.85f, 0.1f}, 0.36f}, {{0.3f, side * 0.78f, -0.55f}, 0.24f},
                       shell);
    // Lower grades end here with a knob on top.
    if (kit_.grade < 3 && !kit_.isHero) return clay_.ball(head, {0, 0, 1.22f}, 0.2f, shell);
    const Stuff plume = lighter(kit_.face.cloth, 0.15f);
    // The plume rises over the crown and then falls down the back, in two limbs that meet at their
    // thickest place.
    clay_.limb(head, {{0.45f, 0, 1.22f}, 0.32f}, {{-0.45f, 0, 1.4f}, 0.45f}, plume);
    clay_.limb(head, {{-0.45f, 0, 1.4f}, 0.45f}, {{-1.4f, 0, 0.5f}, 0.24f}, plume);
}

// Builds the weapon upwards along the hand's z axis, with the grip around 0; shafts start below
// it.
void Puppet::weapon(const Joint& hand) {
    const auto shaft = [&](float from, float to) {
        clay_.limb(hand, {{0, 0, from}, 0.017f}, {{0, 0, to}, 0.017f}, stuff::wood);
    };
    const auto point = [&](float x, float from, float to, float width) {
        clay_.limb(hand, {{x, 0, from}, width}, {{x, 0, to}, 0.004f}, kit_.blade);
    };
    // How far the weapon reaches above the hand, for `tip_` at the end. The axe, hammer and club
    // keep this value, and the other cases set their own, some of them within a call's arguments.
    float length = 0.42f;
    switch (kit_.weapon) {
        case Weapon::None:
            length = 0;
            break;
        case Weapon::Sword:
            clay_.limb(hand, {{0, 0, 0.08f}, 0.032f}, {{0, 0, 0.39f}, 0.028f}, kit_.blade);
            point(0, 0.39f, length = 0.47f, 0.028f);
            clay_.limb(hand, {{-0.07f, 0, 0.06f}, 0.02f}, {{0.07f, 0, 0.06f}, 0.02f}, stuff::gold);
            break;
        case Weapon::Axe:
            shaft(-0.1f, length);
            // The same blade on both sides of the shaft, whose inner corners lie on the axis.
            for (const float side : bothSides)
                clay_.plate(hand,
                            {{0, 0, 0.31f},
                             {side * 0.13f, 0, 0.22f},
                             {side * 0.17f, 0, 0.34f},
                             {side * 0.13f, 0, 0.46f},
                             {0, 0, 0.37f}},
                            kit_.blade);
            break;
        case Weapon::Hammer:
            shaft(-0.1f, length);
            clay_.limb(hand, {{-0.07f, 0, 0.36f}, 0.07f}, {{0.08f, 0, 0.36f}, 0.075f}, kit_.metal);
            break;
        case Weapon::Club:
            clay_.limb(hand, {{0, 0, -0.06f}, 0.022f}, {{0, 0, 0.38f}, 0.075f}, stuff::leather);
            for (const float side : bothSides)
                clay_.limb(hand, {{side * 0.05f, 0, 0.35f}, 0.025f}, {{side * 0.13f, 0, 0.38f}, 0.004f},
                           stuff::bone);
            break;
        case Weapon::Pike:
            // The point takes the last 0.16. A hero's pike has its shaft up to 0.6, its tip at
            // 0.76 and the ball of cloth at 0.55.
            length = kit_.isHero ? 0.76f : 0.94f;
            shaft(-0.38f, length - 0.16f);
            point(0, length - 0.16f, length, 0.036f);
            clay_.ball(hand, {0, 0, length - 0.21f}, 0.034f, cloth());
            break;
        case Weapon::Lance:
            shaft(-0.22f, 0.52f);
            point(0, 0.52f, length = 0.66f, 0.032f);
            // Only the pennant's outer corner moves, up and down by 0.02 with the pose's cycle;
            // the other two stay on the shaft.
            clay_.plate(hand,
                        {{0, 0, 0.5f}, {-0.2f, 0, 0.42f + 0.02f * std::sin(pose_.cycle)}, {0, 0, 0.36f}},
                        lighter(kit_.face.cloth, 0.15f));
            break;
        case Weapon::Trident:
            shaft(-0.36f, 0.55f);
            clay_.limb(hand, {{-0.08f, 0, 0.55f}, 0.018f}, {{0.08f, 0, 0.55f}, 0.018f}, stuff::gold);
            for (const float x : {-0.08f, 0.0f, 0.08f}) point(x, 0.57f, length = 0.74f, 0.02f);
            break;
        // Each weapon without a case of its own becomes a staff with a glowing head.
        default:
            shaft(-0.42f, length = 0.46f);
            clay_.ball(hand, {0, 0, 0.4f}, 0.036f, stuff::gold);
            clay_.ball(hand, {0, 0, 0.48f}, 0.062f, {kit_.glow, Stuff::Finish::Metal});
    }
    // The joint turns the place on the weapon into the space around it. Without a weapon it is the
    // hand's own place.
    tip_ = hand({0, 0, length});
}

// Models a bow or crossbow and returns the place where the string is held, in the space of the
// stave. For a bow that is the hand's space; a crossbow's stave is moved forwards, rolled and made
// smaller.
Vec3 Puppet::bow(const Joint& hand) {
    const bool isCrossbow = kit_.weapon == Weapon::Crossbow;
    const Joint stave = isCrossbow ? hand.moved({0.16f, 0, 0}).rolled(55).scaled(0.62f) : hand;
    const float bend = 0.15f + 0.04f * pose_.power;
    // The stave is a parabola from -1 to 1: its middle is at x 0.02, and without any draw its ends
    // are at x -0.13 and z 0.37 and -0.37.
    const auto along = [&](float share) { return Vec3{0.02f - bend * share * share, 0, 0.37f * share}; };
    for (int piece = -3; piece < 3; ++piece)
        clay_.limb(stave, {along(float(piece) / 3), 0.023f}, {along(float(piece + 1) / 3), 0.023f},
                   isCrossbow        ? kit_.blade
                   : kit_.grade == 5 ? stuff::gold
                                     : Stuff{{206, 156, 88}});
    // At a power of 0 this is level with the ends, so the string is straight. At 1 it is at 0.02 -
    // 0.19 - 0.17, which is -0.34.
    const Vec3 nock{0.02f - bend - 0.17f * pose_.power, 0, 0};
    for (const float side : bothSides) clay_.limb(stave, {along(side), 0.008f}, {nock, 0.008f}, bowstring);
    if (isCrossbow) clay_.limb(hand, {{-0.2f, 0, -0.01f}, 0.036f}, {{0.2f, 0, 0}, 0.024f}, stuff::wood);
    // The arrow appears only once the string is partly drawn. It has a fixed length from the nock,
    // so it moves back with the string.
    if (pose_.power > 0.3f) {
        const Vec3 head = nock + Vec3{0.44f, 0, 0};
        clay_.limb(stave, {nock, 0.011f}, {head, 0.011f}, stuff::bone);
        clay_.limb(stave, {head, 0.028f}, {head + Vec3{0.07f, 0, 0}, 0.004f}, kit_.blade);
    }
    tip_ = hand({0.15f, 0, 0});
    return nock;
}

void Puppet::shield(const Joint& hand) {
    const Joint face = hand.bowed(90);  // its `up` points at the enemy, its `forwards` at the ground
    // Grades below 3 carry a round shield. Higher ones have five corners, with the long one at 1.4
    // times the size, on the side towards the ground.
    const auto outline = [&](float size, float height) -> std::vector<Vec3> {
        if (kit_.grade < 3) return disc(size, height);
        return {{-size, -size * 0.9f, height},
                {-size, size * 0.9f, height},
                {size * 0.4f, size * 0.85f, height},
                {size * 1.4f, 0, height},
                {size * 0.4f, -size * 0.85f, height}};
    };
    clay_.plate(face, outline(0.175f, 0), armoured(2, stuff::wood));
    // Two smaller plates lie 0.01 before and behind the first, so both sides show the cloth's
    // colour within a rim. The one towards the enemy is lighter.
    for (const float side : bothSides)
        clay_.plate(face, outline(0.148f, side * 0.01f), lighter(kit_.face.cloth, side > 0 ? 0.08f : 0));
    clay_.ball(face, {0, 0, 0.015f}, 0.045f, kit_.isHero ? stuff::gold : armoured(2, stuff::bone));
}
