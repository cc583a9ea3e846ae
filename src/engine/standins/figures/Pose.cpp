/*
 * Turns the words of a picture and its place in a series into the angles and offsets of a figure.
 * The weapon picks one of four styles, and for an action that plays once the style fills a list of
 * timed keys between which the pose is blended. Without keys the figure stands or runs, and waves
 * over one cycle are laid on the style's held pose, so that the last picture leads back to the
 * first. Nothing is kept between calls, so pictures can be asked for in any order.
 */
#include "engine/standins/figures/Pose.h"

#include "engine/standins/Wanted.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <vector>

namespace {

/// How a weapon is held, carried, raised and brought home.
struct Style {
    Pose held;
    // On the run this replaces the held angle, while the arm swings around its held one.
    float carried;  ///< `blade` on the run
    Pose raised, struck;
};

// Parts that a style leaves out keep the defaults of `Pose`, so `held` still has guard 40 and
// stride -9 here. From raised to struck the blade sweeps from 225 to 75 degrees.
constexpr Style swing{
    {.arm = 55, .blade = 150},
    135,
    {.arm = 185, .blade = 225, .guard = 70, .lean = -12, .step = -0.04f, .stride = -14},
    {.arm = 70, .blade = 75, .guard = 10, .lean = 20, .step = 0.14f, .stride = -30, .knees = 14, .power = 1}};
// Raised and struck share the blade angle 108. Just the arm travels, from -35 to 80, so the point
// is driven forwards instead of sweeping round.
constexpr Style thrust{{.arm = 50, .blade = 172, .guard = 25},
                       140,
                       {.arm = -35, .blade = 108, .guard = 60, .lean = -10, .step = -0.06f, .stride = -16},
                       {.arm = 80,
                        .blade = 108,
                        .guard = 30,
                        .lean = 16,
                        .step = 0.08f,
                        .stride = -30,
                        .knees = 14,
                        .power = 1}};
// Power is highest when raised, not when struck: it draws the bow, and its drop to 0 between those
// two keys is the release.
constexpr Style shot{{.arm = 10, .guard = 72},
                     150,
                     {.arm = 90, .guard = 102, .lean = -8, .stride = -20, .power = 1},
                     {.arm = -70, .guard = 100, .lean = 3, .stride = -20}};
constexpr Style cast{
    {.arm = 65, .blade = 176, .guard = 15},
    160,
    {.arm = 140, .blade = 192, .guard = 110, .lean = -10, .stride = -12, .power = 0.8f},
    {.arm = 100, .blade = 135, .guard = 70, .lean = 14, .step = 0.06f, .stride = -22, .power = 1}};

const Style& styleOf(Weapon weapon) {
    switch (weapon) {
        case Weapon::Pike:
        case Weapon::Lance:
        case Weapon::Trident:
            return thrust;
        case Weapon::Bow:
        case Weapon::Crossbow:
            return shot;
        case Weapon::Staff:
            return cast;
        default:
            return swing;
    }
}

struct Key {
    float time;  ///< 0 to 1
    Pose pose;
};

// Needs at least two keys, in rising order of time, or the share could divide by zero. The search
// skips the first key and ends on the last one, so `next[-1]` exists. In an attack at 0.4375 the
// neighbours are 0.375 and 0.5, the share is 0.5 and a sword arm is at 127.5, halfway from 185 to
// 70.
Pose between(const std::vector<Key>& keys, float time) {
    const auto next =
        std::find_if(keys.begin() + 1, keys.end() - 1, [time](const Key& key) { return key.time >= time; });
    const float share = std::clamp((time - next[-1].time) / (next->time - next[-1].time), 0.0f, 1.0f);
    Pose pose;
    // `cycle`, `rocking` and `runs` are not blended and keep their defaults here. A new part of
    // `Pose` has to join this list, or actions with keys would ignore it.
    for (const auto part : {&Pose::arm, &Pose::blade, &Pose::guard, &Pose::lean, &Pose::step, &Pose::stride,
                            &Pose::knees, &Pose::lift, &Pose::fall, &Pose::power, &Pose::pain, &Pose::aura})
        pose.*part = std::lerp(next[-1].pose.*part, next->pose.*part, share);
    return pose;
}

Pose with(Pose pose, float Pose::*part, float value) {
    pose.*part = value;
    return pose;
}

constexpr Pose flinch{
    .arm = 95, .blade = 205, .guard = 95, .lean = -26, .step = -0.08f, .stride = -20, .pain = 1};
constexpr Pose doubled{.arm = 15, .blade = 130, .lean = 30, .step = -0.1f, .knees = 34, .pain = 1};
constexpr Pose flung{
    .arm = 130, .blade = 200, .guard = 140, .stride = 34, .knees = 24, .lift = 0.42f, .fall = 62};
constexpr Pose buckled{.arm = 110, .blade = 190, .guard = 120, .lean = -12, .knees = 36, .fall = 26};
constexpr Pose lying{.arm = 176, .blade = 176, .guard = 8, .stride = 7, .fall = 90};
constexpr Pose greeting{.guard = 172, .lean = -4};
constexpr Pose aloft{.arm = 160,
                     .blade = 196,
                     .guard = 135,
                     .lean = -8,
                     .stride = -18,
                     .knees = 16,
                     .lift = 0.05f,
                     .power = 1,
                     .aura = 1};

/// The keys of an action that plays once; none for those that loop.
std::vector<Key> keysOf(const Wanted& wanted, const Style& style) {
    const Pose& held = style.held;
    // The blow without its power, so that the trail or glow has faded by 0.75 while the arm is
    // still out.
    const Pose spent = with(style.struck, &Pose::power, 0);
    if (wanted.has("attack"))
        return {
            {0, held}, {0.25f, style.raised}, {0.375f, style.raised}, {0.5f, style.struck}, {0.75f, spent},
            {1, held}};
    if (wanted.hasAny({"skill", "skill2", "skill3"}))
        return {{0, with(held, &Pose::knees, 34)},
                {0.25f, with(aloft, &Pose::aura, 0.6f)},
                {0.5f, aloft},
                {0.625f, with(style.raised, &Pose::aura, 0.8f)},
                {0.75f, with(style.struck, &Pose::aura, 0.4f)},
                {1, held}};
    if (wanted.has("fun"))  // a greeting: he waves, bows and waves again
        return {{0, held},
                {0.15f, greeting},
                {0.3f, with(greeting, &Pose::guard, 138)},
                {0.45f, greeting},
                {0.65f, with(held, &Pose::lean, 28)},
                {0.8f, with(held, &Pose::lean, 28)},
                {1, held}};
    // Being hit starts at its worst, with no lead-in from the held pose: pain is 1 in the first
    // picture and 0.2 after a third of the time.
    if (wanted.has("hurt")) return {{0, flinch}, {0.33f, with(flinch, &Pose::pain, 0.2f)}, {1, held}};
    if (wanted.has("hurt2")) return {{0, doubled}, {0.33f, with(doubled, &Pose::pain, 0.2f)}, {1, held}};
    if (wanted.has("float"))
        return {{0, flinch},     {0.25f, flung},    {0.375f, with(flung, &Pose::fall, 85)},
                {0.625f, lying}, {0.875f, buckled}, {1, held}};
    if (wanted.has("dead"))
        return {{0, flinch}, {0.4f, buckled}, {0.8f, with(lying, &Pose::lift, 0.04f)}, {1, lying}};
    return {};
}

}  // namespace

Pose poseOf(const Wanted& wanted, const Kit& kit) {
    const Style& style = styleOf(kit.weapon);
    // The others lead on to a first pose; only a death stays on its last.
    const int steps = std::max(1, wanted.has("dead") ? wanted.poses - 1 : wanted.poses);
    // With 8 pictures a loop ends at 7/8, one step before its start, while a death divides by 7
    // and reaches 1. The lower bound of 1 keeps a death of a single picture from dividing by zero.
    const float time = float(wanted.pose) / float(steps);
    const std::vector<Key> keys = keysOf(wanted, style);
    Pose pose = keys.empty() ? style.held : between(keys, time);
    // Set for actions with keys too, as wings and cloaks move by it.
    pose.cycle = time * 2 * std::numbers::pi_v<float>;
    if (!keys.empty()) return pose;

    const float wave = std::cos(pose.cycle);
    pose.runs = wanted.hasAny({"run", "mrun"});
    if (pose.runs) {
        pose.stride = 38 * wave;
        // The legs are furthest apart where the cosine is 1 or -1 and pass each other where the
        // sine is, so the body rises twice per cycle, once for each step.
        pose.lift = 0.045f * std::abs(std::sin(pose.cycle));
        pose.lean = 11;
        pose.arm += 16 * wave;
        pose.guard -= 12 * wave;
        pose.blade = style.carried + 5 * wave;
    } else {
        // Breathing starts from straight knees and bends them to 14 degrees in mid-cycle.
        pose.knees = 7 - 7 * wave;
        pose.arm += 3 * std::sin(pose.cycle);
    }
    return pose;
}
