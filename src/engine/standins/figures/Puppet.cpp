/*
 * Builds a person, and a mount on request, out of limbs, balls and plates in a shared clay. The
 * constructor folds step, lift, fall and rearing into one joint at the ground; hips, chest and
 * head are derived from it in turn, so a part moves with what carries it. The clay's role lasts
 * until the next change, which is why the steps that switch it for wings or weapon put the body's
 * role back. Clay, kit and pose are held by reference and must outlive the puppet.
 */
#include "engine/standins/figures/Puppet.h"

#include "engine/standins/Palette.h"
#include "engine/standins/Sketch.h"
#include "engine/standins/figures/Steeds.h"

#include <algorithm>
#include <cmath>

namespace {

// `person` relies on thigh and shin being equally long when it works out the height of the hips.
constexpr float thigh = 0.15f;  // and shin
constexpr float armLength = 0.23f;
constexpr float shoulderHeight = 0.235f;  // above the hips
constexpr float saddle = 0.56f;
constexpr float headSize = 0.15f;
constexpr Stuff eye{palette::ink, Stuff::Finish::Flat};

/// A person falls on the back and a horse on its side, both so that they lie where they stood.
Joint fallen(const Joint& ground, const Kit& kit, const Pose& pose) {
    const float down = swung(pose.fall).x;
    // The axis of a lying body would be at ground level; the rise of up to 0.09 makes room for its
    // thickness.
    const Joint moved = ground.moved({pose.step, 0, pose.lift + 0.09f * down});
    // The feet slide forwards as the figure tips back, so at 90 degrees it reaches from 0.42 in
    // front of its place to about 0.58 behind it.
    if (!kit.isMounted) return moved.moved({0.42f * down, 0, 0}).bowed(-pose.fall);
    // Pain rears the horse by up to 16 degrees and a skill by up to 20, and a gallop rocks it both
    // ways. The rider is built on the same joint and goes along.
    const float rearing =
        16 * pose.pain + 20 * pose.aura + (pose.runs ? pose.rocking * std::sin(pose.cycle) : 0);
    // Going back by 0.2 and forwards again after the turn puts the pivot near the hind legs, so
    // rearing lifts the front.
    return moved.moved({-0.2f, 0.5f * down, 0})
        .rolled(-pose.fall * 0.92f)
        .bowed(-rearing)
        .moved({0.2f, 0, 0});
}

}  // namespace

Puppet::Puppet(Clay& clay, const Kit& kit, const Pose& pose, const Joint& ground)
    : clay_(clay), kit_(kit), pose_(pose), body_(fallen(ground, kit, pose)) {}

void Puppet::person() {
    // Thigh and shin bend by the same angle in opposite directions, which keeps the ankles below
    // the hips. With legs of 1 the hips are at 0.345 when upright and at about 0.294 with knees at
    // 34; the 0.045 is the height of the ankles.
    const float standing = 2 * thigh * kit_.legs * -swung(pose_.knees).z + 0.045f;
    const Joint hips =
        kit_.isMounted ? body_.moved({-0.04f, 0, saddle}).scaled(0.88f) : body_.moved({0, 0, standing});
    const Joint chest = hips.bowed(pose_.lean);
    clay_.give(roles_.body);
    legs(hips);
    trunk(chest);
    arms(chest);
    if (kit_.hasCloak) cloak(chest);
    if (kit_.hasWings) {
        clay_.give(roles_.wings);
        wings(chest);
        clay_.give(roles_.body);
    }
    // The face turns a little towards the eye, or the player would never see those of his own camp.
    const float glance = body_.forwards.z < 0 ? 42.0f : 14.0f;
    const float size = kit_.isHero ? 0.9f : 1;
    // A hero's head has the radius 0.135 instead of 0.15 and sits lower to match. It takes back
    // 40% of the lean and 8 degrees more, so at a lean of 20 it is bowed by just 4.
    head(chest.moved({0.02f * kit_.girth, 0, 0.31f + 0.12f * size})
             .bowed(-0.4f * pose_.lean - 8)
             .turned(glance)
             .scaled(headSize * size));
}

void Puppet::legs(const Joint& hips) {
    const float length = thigh * kit_.legs, thick = 0.05f * kit_.girth;
    const Stuff hose = kit_.isMonster ? kit_.face.skin : mix(kit_.face.cloth, palette::night, 0.55f);
    for (const float side : bothSides) {
        // Above 0 only for the leg that is coming forwards, which is the left one in the second
        // half of the cycle. At three quarters its thigh is at 26 and its shin at -60 degrees, so
        // the foot passes the straight right leg.
        const float swinging = pose_.runs ? std::max(0.0f, -side * std::sin(pose_.cycle)) : 0;
        const float upper = kit_.isMounted ? 50 : side * pose_.stride + pose_.knees + 26 * swinging;
        const float lower = kit_.isMounted ? -5 : side * pose_.stride - pose_.knees - 60 * swinging;
        const Vec3 hip{0, side * 0.062f * kit_.girth, 0};
        // At girth 1 a rider's knees go out to 0.182, or 0.16 after his scale of 0.88, which
        // clears the saddle cloth's radius of 0.152.
        const Vec3 knee = hip + swung(upper) * length + Vec3{0, kit_.isMounted ? side * 0.12f : 0, 0};
        const Vec3 ankle = knee + swung(lower) * length;
        if (!kit_.hasRobe) clay_.limb(hips, {hip, thick * 1.15f}, {knee, thick}, hose);
        clay_.limb(hips, {knee, thick}, {ankle, thick * 0.9f}, armoured(4, stuff::boots));
        // The foot keeps 85 degrees to the shin: nearly level in a stand, toes down when the shin
        // swings back.
        clay_.limb(hips, {ankle, thick * 0.9f}, {ankle + swung(lower + 85) * 0.06f, thick * 0.8f},
                   stuff::boots);
    }
}

void Puppet::trunk(const Joint& chest) {
    const float wide = 0.115f * kit_.girth;
    const float hem = kit_.hasRobe ? -0.27f * kit_.legs : -0.075f,
                flare = wide * (kit_.hasRobe ? 1.6f : 1.2f);
    // Gives back 70% of the lean so that the cloth hangs closer to plumb, and sways once per step,
    // which is twice per cycle.
    const Joint skirt = chest.bowed(-0.7f * pose_.lean + (pose_.runs ? 6 * std::cos(2 * pose_.cycle) : 0));
    const auto above = [](float height) { return Clay::Slice{{0, 0, height}, {0, 0, -1}}; };
    // The slice cuts off the limb's round end, which leaves a level hem.
    clay_.limb(skirt, {{0, 0, 0.04f}, wide * 0.85f}, {{0, 0, hem}, flare}, cloth(), above(hem));
    // The trim starts narrower than the cloth and ends 0.03 lower and a little wider, so it shows
    // as a band below the hem.
    if (kit_.isHero || (kit_.hasRobe && kit_.grade > 1))
        clay_.limb(skirt, {{0, 0, 0.04f}, wide * 0.7f}, {{0, 0, hem - 0.03f}, flare * 1.03f},
                   kit_.isHero ? stuff::gold : kit_.metal, above(hem - 0.03f));

    const bool isBare = kit_.isMonster && !kit_.hasRobe && !kit_.hasCloak;
    clay_.limb(chest, {{0, 0, 0.07f}, wide * 0.92f}, {{0, 0, 0.19f}, wide * 1.05f},
               isBare ? kit_.face.skin : cloth());
    // Pushed 0.022 forwards, the ball comes out of the chest in front and stays inside it at the
    // back.
    if (kit_.grade >= 4) clay_.ball(chest, {0.022f, 0, 0.185f}, wide * 1.04f, kit_.metal, above(0.12f));
    clay_.limb(chest, {{0, 0, 0.02f}, wide}, {{0, 0, 0.05f}, wide},
               kit_.isHero ? stuff::gold : stuff::leather, Clay::Slice{{0, 0, 0.07f}, {0, 0, 1}});
    if (kit_.weapon != Weapon::Bow) return;
    const Vec3 mouth{-wide - 0.07f, -0.07f, 0.3f};
    clay_.limb(chest, {{-wide - 0.01f, 0.05f, 0.06f}, 0.036f}, {mouth, 0.045f}, stuff::leather);
    clay_.limb(chest, {mouth, 0.02f}, {mouth + Vec3{-0.03f, -0.04f, 0.09f}, 0.036f}, stuff::bone);
}

void Puppet::cloak(const Joint& chest) {
    // The wind dies down with the fall: at 90 degrees it is 0 and the cloak lies along the back.
    const float flat = 1 - pose_.fall / 90;
    const float wind = ((pose_.runs || kit_.isMounted ? 34 : 15) + 30 * pose_.aura) * flat;
    const float length = kit_.isMounted ? 0.34f : 0.2f + 0.27f * kit_.legs;
    // Gives the top and bottom of one fold, with `across` from -1 at the right edge to 1 at the
    // left. Neighbouring panels ask for the same value and so share an edge without a gap. The
    // cycle is multiplied by a whole number, which keeps the flutter unbroken where the loop
    // starts again.
    const auto fold = [&](float across) {
        const float flutter =
            (pose_.runs ? 9 : 3) * std::sin(pose_.cycle * (pose_.runs ? 2 : 1) + across * 3);
        const float back = (0.125f - 0.06f * across * across) * kit_.girth;
        const Vec3 top{-back, across * 0.12f * kit_.girth, 0.28f};
        return std::pair{top, top + swung(-wind - flutter) * length + Vec3{0, across * 0.09f, 0}};
    };
    // Five folds bound four panels. The second pair is named in reverse because the points of a
    // plate go around its edge.
    for (int panel = -2; panel < 2; ++panel) {
        const auto [a, b] = fold(float(panel) / 2);
        const auto [d, c] = fold(float(panel + 1) / 2);
        clay_.plate(chest, {a, b, c, d}, darker(kit_.face.cloth, panel % 2 ? 0.04f : 0.18f));
    }
}

void Puppet::wings(const Joint& chest) {
    if (kit_.fan > 0) return feathers(chest);
    const float beat = 0.05f * std::sin(pose_.cycle) + 0.1f * pose_.aura;
    const Color color = kit_.isMonster ? darker(kit_.face.skin, 0.35f) : kit_.feathers;
    for (const float side : bothSides) {
        const Vec3 root{-0.1f * kit_.girth, side * 0.05f, 0.2f}, bend{-0.17f, side * 0.38f, 0.6f + beat};
        clay_.limb(chest, {root, 0.03f}, {bend, 0.02f}, color);
        for (const auto& [out, height] : {std::pair{0.8f, 0.32f}, {0.62f, 0.08f}, {0.34f, -0.04f}})
            clay_.plate(chest, {root, bend, {-0.14f - out * 0.1f, side * out, height + beat}},
                        darker(color, 0.3f - out / 3));
    }
}

void Puppet::feathers(const Joint& chest) {
    constexpr std::pair<float, float> tips[] = {
        {0.24f, 0.02f}, {0.34f, 0.13f}, {0.4f, 0.27f}, {0.41f, 0.42f}, {0.35f, 0.56f}};
    const float beat = 0.05f * std::sin(pose_.cycle);
    // Goes from 0.34 for the lowest pair to 0.02 for the highest, so that single feathers can be
    // told apart.
    float shade = 0.34f;
    for (const auto& [out, height] : tips) {
        for (const float side : bothSides) {
            const Vec3 root{-0.13f * kit_.girth, side * 0.05f, 0.2f};
            const Vec3 tip{-0.1f - 0.5f * out, side * 0.94f * out * (1 - beat), height + beat * out * 3};
            // `fan` shortens and thins alike: at 0.5 a feather goes half the way to its tip.
            clay_.limb(chest, {root, 0.03f}, {root + (tip - root) * kit_.fan, 0.055f * kit_.fan},
                       darker(kit_.feathers, shade));
        }
        shade -= 0.08f;
    }
}

// A head has the radius 1.
void Puppet::head(const Joint& head) {
    const Face& face = kit_.face;
    clay_.ball(head, {}, 1, face.skin);
    clay_.ball(head, {0.96f, 0, -0.22f}, 0.15f, face.skin);
    for (const float side : bothSides) {
        const Stuff iris = kit_.isMonster ? Stuff{{255, 232, 90}, Stuff::Finish::Flat} : eye;
        // Without a height the eye shrinks from an upright oval to a dot. A figure flung at 62
        // degrees is past the limit, one buckled at 26 is not.
        const float open = pose_.fall > 60 || pose_.pain > 0.5f ? 0 : 0.08f;
        clay_.limb(head, {{0.82f, side * 0.38f, open}, 0.135f}, {{0.82f, side * 0.38f, -open}, 0.135f}, iris);
        if (kit_.isMonster)
            clay_.limb(head, {{0.75f, side * 0.4f, -0.6f}, 0.13f}, {{1.05f, side * 0.55f, -0.2f}, 0.04f},
                       stuff::bone);
    }
    hair(head);
    headgear(head);
}

void Puppet::hair(const Joint& head) {
    const Face& face = kit_.face;
    // Comes before the early return, so bald and hooded heads keep their beards.
    if (face.beard != Beard::None)
        clay_.limb(head, {{0.48f, 0, -0.66f}, 0.54f},
                   {{0.85f, 0, face.beard == Beard::Long ? -1.9f : -1.0f}, 0.26f}, face.hair);
    if (face.cut == Cut::Bald || face.gear == Gear::Hood) return;
    // A shell slightly larger than the head, whose front is sliced away to free the face.
    clay_.ball(head, {-0.04f, 0, 0.04f}, 1.07f, face.hair, Clay::Slice{{0.22f, 0, 0}, {0.72f, 0, -1}});
    if (face.gear == Gear::None || face.gear == Gear::Circlet)
        for (const float side : {-0.5f, 0.0f, 0.5f})
            clay_.limb(head, {{0.62f, side, 0.72f - side * side}, 0.34f},
                       {{-0.5f, side, 0.85f - side * side}, 0.36f}, darker(face.hair, 0.12f));
    const float blown = pose_.runs ? 0.5f + 0.15f * std::sin(2 * pose_.cycle) : 0;
    if (face.cut == Cut::Long)
        clay_.limb(head, {{-0.4f, 0, -0.1f}, 0.8f}, {{-1.0f - blown, 0, -1.3f + blown / 2}, 0.5f}, face.hair);
    // The first knot stays put and the last takes the full wind, so a braid bends instead of
    // shifting as a whole.
    if (face.cut == Cut::Braids)
        for (const float side : bothSides)
            for (float knot = 0; knot < 4; ++knot)
                clay_.ball(head,
                           {-0.2f - blown * knot / 3, side * (0.95f + knot * 0.07f), -0.3f - knot * 0.4f},
                           0.3f - knot * 0.02f, face.hair);
}

void Puppet::arms(const Joint& chest) {
    const auto handOf = [&](float side, float angle) {
        const float out = 0.14f * kit_.girth + 0.035f + pose_.fall / 700 + kit_.aside / 600;
        return Vec3{0, side * out, shoulderHeight} + swung(angle) * armLength;
    };
    // At 180 the weapon points along the chest's `up`, so 150 tips it 30 degrees forwards.
    const auto pointing = [&](Vec3 hand, float angle) { return chest.moved(hand).bowed(180 - angle); };
    const float side = kit_.isLeftHanded ? 1 : -1;  // of the weapon
    Vec3 right = handOf(side, pose_.arm), left = handOf(-side, pose_.guard);
    shoulder_ = chest.moved({0, right.y, shoulderHeight});
    if (kit_.weapon == Weapon::Bow || kit_.weapon == Weapon::Crossbow) {
        left = Vec3{0.11f, -0.05f - pose_.fall / 400, shoulderHeight} + swung(pose_.guard) * armLength;
        // The bow turns by 0.6 of the arm's angle and is upright when the arm is level: 54 + 126 =
        // 180.
        const float string = bow(pointing(left, 0.6f * pose_.guard + 126)).x;
        const Vec3 drawing = left + swung(pose_.guard) * string + Vec3{0, 0.02f, 0};
        // The hand reaches the string at power 0.5 and stays on it up to 1, so during the release
        // it lets go in the second half.
        right = right + (drawing - right) * std::min(1.0f, 2 * pose_.power);
    } else {
        // A bow or crossbow stays in the body's role; the other weapons get their own.
        clay_.give(roles_.weapon);
        weapon(pointing(right, pose_.blade).rolled(side * kit_.aside).turned(kit_.twist).scaled(kit_.reach));
        clay_.give(roles_.body);
    }
    if (kit_.hasShield)
        shield(chest.moved(left + Vec3{0.02f, 0.055f, 0.03f}).turned(body_.forwards.z < 0 ? 85 : 25));
    arm(chest, side, right);
    arm(chest, -side, left);
}

void Puppet::arm(const Joint& chest, float side, Vec3 hand) {
    const float thick = 0.046f * kit_.girth;
    const Vec3 shoulder{0, side * 0.125f * kit_.girth, shoulderHeight};
    // The elbow is the midpoint pushed back, outwards and down. Nothing holds the arm to a fixed
    // length, so it stretches to wherever the hand is.
    const Vec3 elbow = (shoulder + hand) * 0.5f + Vec3{-0.025f, side * 0.025f, -0.025f};
    const Stuff sleeve = kit_.isMonster && !kit_.hasRobe ? kit_.face.skin : lighter(kit_.face.cloth, 0.1f);
    clay_.limb(chest, {shoulder, thick * 1.1f}, {elbow, thick}, sleeve);
    clay_.limb(chest, {elbow, thick}, {hand + (elbow - hand) * 0.3f, thick * (kit_.hasRobe ? 1.25f : 0.9f)},
               kit_.hasRobe ? sleeve : armoured(5, sleeve));
    clay_.ball(chest, hand, thick, kit_.face.skin);
    if (kit_.grade >= 3)
        clay_.ball(chest, shoulder + Vec3{0, side * 0.02f, 0.015f}, thick * 1.6f, kit_.metal);
}

void Puppet::horse() {
    // A coat with red above 200 counts as pale and gets a fixed grey mane; others get their own
    // colour darkened.
    const Color coat = kit_.coat, mane = coat.r > 200 ? Color{150, 146, 150} : darker(coat, 0.6f);
    Steed steed{.coat = coat, .mane = mane, .saddle = kit_.face.cloth};
    if (kit_.grade >= 3) steed.faceplate = kit_.metal;
    if (kit_.grade >= 4) steed.breastplate = kit_.metal;
    drawSteed(clay_, body_, steed, pose_);
}
