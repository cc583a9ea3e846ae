/*
 * Draws a soldier, a horse or both from the words and numbers in a picture's id. The id selects an
 * action, one of its four poses, a weapon and colours. Horse, soldier and arm add their parts to
 * one Cutout in coordinates that start at the feet, facing forwards; standing() supplies the
 * function that leans, mirrors and places them. Nothing of the puppet reaches the sketch until the
 * end of figure(), so the order of adding decides what is in front.
 */
#include "engine/standins/Cutout.h"
#include "engine/standins/Looks.h"
#include "engine/standins/Palette.h"

#include <algorithm>
#include <array>
#include <cctype>
#include <cmath>
#include <numbers>
#include <string_view>

namespace {

constexpr float degree = std::numbers::pi_v<float> / 180;

/// Lengths are shares of the figure's height; angles are degrees, forwards is positive.
struct Pose {
    float lift = 0;    ///< above the ground
    float lean = 0;    ///< of the whole figure
    float stride = 0;  ///< between the legs
    float arm = 40;    ///< of the weapon, from hanging down
};

struct Action {
    std::string_view word;
    std::array<Pose, 4> poses;
};

// The first row whose word fits is used. The last row also serves ids without a known action, so
// "stand" has to stay at the end.
constexpr Action actions[] = {
    {"run", {{{0, 8, 34, 30}, {0.04f, 8, 6, 40}, {0, 8, -34, 50}, {0.04f, 8, -6, 40}}}},
    {"mrun", {{{0, 8, 34, 30}, {0.04f, 8, 6, 40}, {0, 8, -34, 50}, {0.04f, 8, -6, 40}}}},
    {"attack", {{{0, -6, 10, 150}, {0.01f, -10, 10, 190}, {0, 14, 26, 95}, {0, 8, 20, 50}}}},
    {"skill", {{{0, 0, 8, 120}, {0.03f, -4, 8, 170}, {0.06f, -4, 8, 180}, {0.03f, 8, 16, 100}}}},
    {"hurt", {{{0, -10, 14, 20}, {0, -18, 18, 0}, {0, -14, 14, 10}, {0, -6, 8, 30}}}},
    {"hurt2", {{{0, -12, 14, 20}, {0, -24, 20, 0}, {0, -18, 16, 10}, {0, -8, 8, 30}}}},
    {"dead", {{{0, -20, 10, 10}, {0, -50, 10, -10}, {0, -80, 6, -30}, {0, -90, 4, -40}}}},
    {"float", {{{0.16f, -30, 24, -20}, {0.26f, -50, 30, -40}, {0.2f, -60, 24, -40}, {0.08f, -70, 16, -30}}}},
    {"stand", {{{0, 0, 8, 40}, {0.006f, 0, 8, 42}, {0.012f, 0, 8, 44}, {0.006f, 0, 8, 42}}}},
};

enum class Weapon { Sword, Spear, Bow, Staff, Lance };

/// Places are given forwards and upwards from the feet.
Cutout standing(Vec2 feet, float height, float side, const Pose& pose) {
    const float angle = pose.lean * degree;
    feet.y -= pose.lift * height;
    // At a lean of -90 degrees the feet move 0.42 heights forwards, and the body stretches back
    // from there across the middle.
    feet.x -= std::sin(angle) * side * height * 0.42f;  // who lies on the ground stays in the picture
    // Turns the place around the feet first and mirrors it by side afterwards, so a lean means the
    // same in both directions. The values are captured by copy because the function outlives this
    // call.
    return Cutout(height, [=](Vec2 at) {
        const float along = at.x * std::cos(angle) + at.y * std::sin(angle);
        const float above = at.y * std::cos(angle) - at.x * std::sin(angle);
        return Vec2{feet.x + along * side * height, feet.y - above * height};
    });
}

// A step of length 1, where 0 degrees points down, 90 forwards and 180 up.
Vec2 direction(float degrees) { return {std::sin(degrees * degree), -std::cos(degrees * degree)}; }

void arm(Cutout& puppet, Weapon weapon, Vec2 shoulder, float angle, Color sleeve) {
    const Vec2 hand = shoulder + direction(angle) * 0.2f;
    // The weapon is turned 80 degrees further than the arm: an arm at 40 holds it at 120, which is
    // forwards and 30 degrees above level.
    const Vec2 along = direction(angle + 80);
    const Color wood = palette::leather;
    switch (weapon) {
        case Weapon::Sword:
            puppet.line(hand, hand + along * 0.42f, 0.05f, palette::mist);
            puppet.line(hand + direction(angle) * 0.06f + along * 0.05f,
                        hand - direction(angle) * 0.06f + along * 0.05f, 0.04f, palette::gold);
            break;
        case Weapon::Spear:
        case Weapon::Lance:
            puppet.line(hand - along * 0.3f, hand + along * 0.5f, 0.035f, wood);
            puppet.line(hand + along * 0.5f, hand + along * 0.62f, 0.055f, palette::mist);
            break;
        case Weapon::Bow: {
            // Five points from -2 to 2 make the curve. The middle lies 0.1 ahead of the hand and
            // the tips 0.1 - 4 * 0.04 = -0.06, behind it, where the string joins them.
            const auto bent = [&](int i) {
                return hand + direction(angle) * (i * 0.12f) + along * (0.1f - i * i * 0.04f);
            };
            puppet.line(bent(-2), bent(2), 0.012f, palette::parchment);
            for (int i = -2; i < 2; ++i) puppet.line(bent(i), bent(i + 1), 0.045f, palette::sand);
            break;
        }
        case Weapon::Staff:
            puppet.line(hand - along * 0.28f, hand + along * 0.34f, 0.035f, wood);
            puppet.ball(hand + along * 0.4f, 0.07f, {120, 214, 236});
            break;
    }
    // Sleeve and hand follow the weapon so that the hand closes over it.
    puppet.line(shoulder, hand, 0.1f, sleeve);
    puppet.ball(hand, 0.055f, palette::skin);
}

void horse(Cutout& puppet, float stride) {
    const Color coat{150, 104, 68};
    // Each pair of legs swings evenly around straight down; a stride of 10 puts them at -9 and 9
    // degrees.
    for (const float x : {-0.22f, 0.2f})
        for (const float way : {-1.0f, 1.0f})
            puppet.line({x, 0.22f}, Vec2{x, 0.22f} + direction(way * stride * 0.9f) * 0.2f, 0.07f,
                        darker(coat, 0.2f));
    puppet.line({-0.24f, 0.3f}, {0.2f, 0.3f}, 0.2f, coat);
    puppet.line({0.24f, 0.34f}, {0.38f, 0.54f}, 0.12f, coat);
    puppet.line({0.38f, 0.55f}, {0.5f, 0.48f}, 0.09f, coat);
    puppet.line({-0.34f, 0.32f}, {-0.42f, 0.12f}, 0.06f, darker(coat, 0.4f));
}

struct Camp {
    Color cloth;
    Color metal;
};

/// The saddle is that high.
constexpr float mounted = 0.26f;

// Adds the parts from back to front. The weapon arm comes first when seen from behind, so that the
// body hides part of it, and last when seen from the front. The value of up shifts everything but
// the legs, which a rider does without.
void soldier(Cutout& puppet, const Pose& pose, Weapon weapon, bool seenFromBehind, float up, Camp camp) {
    const auto raised = [up](float x, float y) { return Vec2{x, y + up}; };
    if (up == 0)
        for (const float way : {-1.0f, 1.0f})
            puppet.line({way * 0.05f, 0.28f}, Vec2{0, 0.26f} + direction(way * pose.stride) * 0.24f, 0.1f,
                        palette::leather);
    if (seenFromBehind) arm(puppet, weapon, raised(0.06f, 0.5f), pose.arm, camp.cloth);
    puppet.area({raised(-0.13f, 0.24f), raised(0.13f, 0.24f), raised(0.11f, 0.54f), raised(-0.11f, 0.54f)},
                camp.cloth);
    puppet.line(raised(-0.11f, 0.33f), raised(0.11f, 0.33f), 0.045f, palette::gold);
    if (seenFromBehind)
        puppet.area(
            {raised(-0.17f, 0.16f), raised(0.08f, 0.16f), raised(0.08f, 0.54f), raised(-0.08f, 0.54f)},
            darker(camp.cloth, 0.3f));
    puppet.ball(raised(0.01f, 0.7f), 0.16f, palette::skin);
    // The helmet's rim drops to 0.64 at the back of the head, but rises to 0.76 in front to leave
    // the eyes at 0.68 free.
    puppet.area({raised(-0.16f, 0.7f), raised(0.16f, seenFromBehind ? 0.64f : 0.76f), raised(0.1f, 0.86f),
                 raised(-0.1f, 0.86f)},
                camp.metal);
    puppet.line(raised(-0.02f, 0.88f), raised(-0.13f, 0.95f), 0.07f, camp.cloth);
    if (seenFromBehind) return;
    puppet.ball(raised(0.05f, 0.68f), 0.012f, palette::ink);
    puppet.ball(raised(0.12f, 0.68f), 0.012f, palette::ink);
    if (weapon == Weapon::Sword) {
        puppet.ball(raised(-0.12f, 0.4f), 0.13f, camp.metal);
        puppet.ball(raised(-0.12f, 0.4f), 0.05f, palette::gold);
    }
    arm(puppet, weapon, raised(0.06f, 0.5f), pose.arm, darker(camp.cloth, 0.12f));
}

/// The part of the id that names who is shown: "MS1" in "blue_MS1_run_back_3".
unsigned kindOf(const Wanted& wanted) {
    // Takes the part between underscores around the first digit, or the last part if there is no
    // digit. The search results for "not found" work out as the end and the start of the id.
    const auto digit = wanted.id.find_first_of("0123456789");
    const auto end = std::min(wanted.id.find('_', digit), wanted.id.size());
    const auto begin = wanted.id.rfind('_', end - 1) + 1;
    unsigned kind = 0;
    // A letter resets the count, so only digits at the end of the part matter: "MS12" gives 12,
    // and a part that ends in a letter gives 0.
    for (const char c : wanted.id.substr(begin, end - begin))
        kind = std::isdigit(static_cast<unsigned char>(c)) ? kind * 10 + unsigned(c - '0') : 0;
    return kind + 4;
}

const Action& actionOf(const Wanted& wanted) {
    const auto found = std::find_if(std::begin(actions), std::end(actions),
                                    [&](const Action& action) { return wanted.has(action.word); });
    return found == std::end(actions) ? std::end(actions)[-1] : *found;
}

}  // namespace

namespace look {

/// The front looks to the lower left, the back to the upper right. Mounts and their riders can be separate
/// pictures, one over the other.
void figure(Board& board) {
    const Wanted& wanted = board.wanted;
    const auto numbers = wanted.numbers();
    const Action& action = actionOf(wanted);
    // The last number is the frame, counted from 1: 3 takes the third pose and 5 starts again with
    // the first. Zero or no number also gives the first.
    const Pose& pose = action.poses[numbers.empty() ? 0 : std::max(0, numbers.back() - 1) % 4];
    const bool behind = wanted.has("back");
    const float side = behind || wanted.has("right") ? 1 : -1;
    const Vec2 feet{board.box.width / 2, board.box.height * 0.8f};
    const float height = board.box.height * 0.66f;

    constexpr std::array heroColors{palette::violet, palette::green, palette::orange, Color{60, 140, 140},
                                    palette::yellow};
    const unsigned kind = kindOf(wanted);
    const bool hasCamp = wanted.color().has_value();
    const Camp camp{wanted.color().value_or(heroColors[kind / 3 % heroColors.size()]),
                    hasCamp ? palette::mist : palette::gold};
    // Needs as many weapons as the divisor. "MS1" has kind 5 and gets a sword; an id without
    // digits has kind 4 and gets a lance, and with it a horse.
    const Weapon weapon = Weapon(kind % 5);

    Cutout puppet = standing(feet, height, side, pose);
    const bool isMount = wanted.has("mount");
    // From a lean of 20 degrees on, the lancer has lost the horse and is drawn with legs: "hurt"
    // stops at 18 and keeps it, while every "dead" pose loses it.
    const bool hasMount = weapon == Weapon::Lance && std::abs(pose.lean) < 20;
    // These words lift the rider even when no horse is drawn here, to fit over a separate picture
    // of the mount.
    const bool onMount = hasMount || wanted.hasAny({"mrun", "mstand"});
    if (isMount || hasMount) horse(puppet, pose.stride);
    if (!isMount) soldier(puppet, pose, weapon, behind, onMount ? mounted : 0, camp);
    // The shadow is filled before the puppet is drawn and so lies beneath it. It stays on the
    // ground during a jump, because standing() moved only its own copy of the feet.
    board.sketch.fill(shape::ellipse(feet, {height * 0.3f, height * 0.1f}), faded(palette::ink, 0.45f),
                      height * 0.08f);
    puppet.draw(board.sketch);
}

}  // namespace look
