/*
 * Gives a company its places, its wagon and its banner, all measured in the units of the joint
 * they are handed, where a person is 1 high. They therefore scale and turn with the figure. Wagon
 * and banner go into the caller's `Clay`, whose depths sort them among people and horses, so they
 * may be added before or after these.
 */
#include "engine/standins/figures/Company.h"

#include "engine/standins/figures/Puppet.h"

#include <cmath>
#include <numbers>

// The order counts: the first place, in front, goes to the figure that bears the banner, and the
// others to its followers.
std::vector<Vec3> placesInSquad() { return {{0.5f, 0, 0}, {-0.2f, 0.48f, 0}, {-0.2f, -0.48f, 0}}; }

void drawWagon(Clay& clay, const Joint& horse, float turn) {
    constexpr float front = -0.5f, back = -1.3f, wide = 0.27f, bed = 0.3f, rim = 0.46f, wheel = 0.2f;
    constexpr Stuff canvas{{244, 236, 214}}, hoop{{206, 190, 156}};
    for (const float side : bothSides) {
        const float y = side * wide;
        clay.plate(horse, {{front, y, bed}, {back, y, bed}, {back, y, rim}, {front, y, rim}}, stuff::wood);
        clay.limb(horse, {{front, side * 0.16f, bed + 0.04f}, 0.022f}, {{0.2f, side * 0.16f, 0.4f}, 0.022f},
                  stuff::wood);
        for (const float x : {front - 0.13f, back + 0.13f}) {
            // The hub is as high as the wheel's radius, so that the rim touches the ground. An
            // angle of 0 points forwards and a growing one climbs, so a cart that rolls forwards
            // needs a falling turn.
            const Vec3 hub{x, side * (wide + 0.05f), wheel};
            const auto onRim = [&](float angle) {
                return hub + Vec3{std::cos(angle) * wheel, 0, std::sin(angle) * wheel};
            };
            constexpr int spokes = 8;
            constexpr float step = 2 * std::numbers::pi_v<float> / spokes;
            for (int spoke = 0; spoke < spokes; ++spoke) {
                const Vec3 end = onRim(turn + float(spoke) * step);
                clay.limb(horse, {end, 0.028f}, {onRim(turn + float(spoke + 1) * step), 0.028f},
                          stuff::leather);
                // Four spokes to eight pieces of rim: the wheel looks the same after each quarter
                // turn.
                if (spoke % 2 == 0) clay.limb(horse, {hub, 0.024f}, {end, 0.018f}, stuff::wood);
            }
        }
    }
    for (const float x : {front, back})
        clay.plate(horse, {{x, wide, bed}, {x, -wide, bed}, {x, -wide, rim}, {x, wide, rim}}, stuff::wood);
    // Keeps what is above the rim at 0.46. The canvas is a whole lying limb, which would otherwise
    // reach down to 0.25, below the bed.
    const Clay::Slice aboveBed{{0, 0, rim}, {0, 0, -1}};
    clay.limb(horse, {{front - 0.06f, 0, rim + 0.06f}, wide}, {{back + 0.06f, 0, rim + 0.06f}, wide}, canvas,
              aboveBed);
    // Almost balls, with a radius of 0.2835 against the canvas's 0.27, so just a narrow band of
    // each stands out.
    for (const float x : {front - 0.08f, (front + back) / 2, back + 0.08f})
        clay.limb(horse, {{x, 0, rim + 0.06f}, wide * 1.05f}, {{x - 0.02f, 0, rim + 0.06f}, wide * 1.05f},
                  hoop, aboveBed);
}

void drawBanner(Clay& clay, const Joint& bearer, Color color, float wind) {
    const Vec3 foot{-0.12f, 0.2f, 0.3f}, top{-0.12f, 0.2f, 1.75f};
    clay.limb(bearer, {foot, 0.022f}, {top, 0.022f}, stuff::wood);
    clay.ball(bearer, top, 0.05f, stuff::gold);
    // This way the cloth is never seen from its edge, whichever quarter the bearer faces.
    const Vec3 out{-0.53f, 0.29f + 0.05f * std::sin(wind), 0}, upper = top + Vec3{0, 0, -0.06f};
    // Distances below the cloth's upper edge. Each stripe starts where the last one ends, which
    // leaves no gap.
    constexpr struct {
        float top, bottom;
        bool isGold;
    } stripes[] = {{0, 0.17f, false}, {0.17f, 0.3f, true}, {0.3f, 0.5f, false}};
    for (const auto& [from, to, isGold] : stripes) {
        const Vec3 high = upper + Vec3{0, 0, -from}, low = upper + Vec3{0, 0, -to};
        clay.plate(bearer, {high, high + out, low + out, low}, isGold ? stuff::gold : Stuff(color));
    }
}
