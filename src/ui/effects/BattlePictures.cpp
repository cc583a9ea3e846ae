/*
 * Plays short fight effects by adding sprites to a parent node and giving them sequences of moves,
 * scalings and fades. The two shots build their flight point by point, then call the hit callback,
 * which may be followed by bursts or an ink stain. Points of the flights are written in design
 * coordinates and adapted to the screen. Delayed steps hold the parent by reference, but they run
 * on the parent itself or on its children.
 */
#include "ui/effects/BattlePictures.h"

#include "base/Clock.h"
#include "base/Random.h"
#include "base/Text.h"
#include "engine/Engine.h"
#include "engine/nodes/Burst.h"
#include "engine/nodes/Sprite.h"
#include "ui/effects/AnimationManager.h"
#include "ui/sound/MusicManager.h"
#include "ui/widgets/Positions.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <utility>

namespace effect {

namespace {

using act::call;
using act::fadeTo;
using act::scaleTo;
using act::sequence;
using act::together;
using act::wait;

constexpr float step = 0.1f;  ///< seconds from one point of a way to the next

// A new generator is seeded on each call, so two calls at the same clock reading give the same
// numbers.
Random chance() { return Random(std::uint64_t(engine().clock().now() * 1000)); }

/// Stretched over the whole screen.
Sprite& cover(Node& parent, const std::string& image) {
    auto& sprite = parent.make<Sprite>(image);
    const Size screen = engine().screen();
    sprite.setPosition(screen.at(anchor::centre));
    // Each axis has its own factor, so proportions are not kept: on a 960 by 640 screen an image
    // of 480 by 160 gets {2, 4}.
    sprite.setScale({screen.width / sprite.size().width, screen.height / sprite.size().height});
    return sprite;
}

void burst(Node& parent, const char* name, Vec2 at, const char* sound) {
    parent.add(getParticleEffect(name), 20).setPosition(at);
    if (gMusic) gMusic->playEffect(sound);
}

}  // namespace

// The arrow flies away from the player and shrinks. Without `onHit` there is no light over the
// screen and there are no bursts, whatever `bursts` says.
void shootAnimation(Node& parent, std::function<void()> onHit, int bursts) {
    constexpr Vec2 way[] = {{161, 361}, {410, 348}, {461, 332}, {480, 320}};
    auto& arrow = parent.make<Sprite>("KJ_Injection_1.png");
    arrow.setScale({0.4f, 0.3f});
    arrow.setOpacity(200);
    arrow.setRotation(-4);
    std::vector<Action> flight;
    float size = 0.4f;
    for (const Vec2 point : way) {
        // The size is multiplied before each step: 0.4 becomes 0.28, 0.196, 0.137 and 0.096. One
        // degree per step brings the rotation from -4 back to 0 over the four points.
        flight.push_back(together({act::moveTo(step, getAdaptPosition(point)), scaleTo(step, size *= 0.7f),
                                   act::rotateBy(step, 1)}));
    }
    // `onHit` must be tested here, because the next statement moves it away.
    Weak<Node> light = onHit ? &cover(parent, "fightBig/arrow_light") : nullptr;
    flight.push_back(call([&parent, light, onHit = std::move(onHit), bursts] {
        if (light) light->remove();
        if (!onHit) return;
        onHit();
        // Three bursts start 0, 0.2 and 0.4 seconds after the hit.
        for (int i = 0; i < bursts; ++i)
            parent.after(0.2f * float(i), [&parent] {
                burst(parent, "D_40_40", engine().screen().at(anchor::centre), "coin_burst.mp3");
            });
    }));
    flight.push_back(act::remove());
    arrow.run(sequence(std::move(flight)));
    // Runs beside the flight and lasts as long; the 4 is the number of points in `way`, so change
    // them together.
    arrow.run(act::fadeOut(4 * step));
}

void shootedAnimation(Node& parent, int path, bool hit, std::function<void()> onHit) {
    // Towards the player: each step is larger than the one before.
    static constexpr std::array<Vec2, 5> ways[] = {
        {{{480, 320}, {440, 350}, {360, 380}, {220, 400}, {-60, 380}}},
        {{{480, 320}, {490, 350}, {510, 390}, {540, 450}, {600, 700}}},
        {{{480, 320}, {530, 345}, {620, 370}, {780, 390}, {1040, 370}}},
    };
    // `path` counts from 1, and values outside are clamped: 0 takes the first way, 7 the third.
    const auto& way = ways[std::clamp(path, 1, 3) - 1];
    auto& arrow = parent.make<Sprite>("KJ_Injection_2.png");
    arrow.setPosition(getAdaptPosition(way[0]));
    arrow.setScale(0.1f);
    std::vector<Action> flight;
    float size = 0.1f;
    // Point 0 is the starting place, so five points make four steps.
    for (std::size_t i = 1; i < way.size(); ++i) {
        const Vec2 direction = way[i] - way[i - 1];
        // Converts radians to degrees, with the sign turned because `atan2` counts
        // counterclockwise. From {480, 320} to {490, 350} the direction is {10, 30}, which gives
        // about -71.6.
        const float angle = -std::atan2(direction.y, direction.x) * 57.3f;
        // The size nearly doubles each time: 0.19, 0.361, 0.686, 1.303.
        flight.push_back(together({act::moveTo(step, getAdaptPosition(way[i])), scaleTo(step, size *= 1.9f),
                                   act::rotateTo(step, angle)}));
    }
    // A miss just flies past. The stain also needs a callback, not only `hit`.
    flight.push_back(call([&parent, hit, onHit = std::move(onHit)] {
        if (!hit || !onHit) return;
        onHit();
        inkEffect(parent, chance().upTo(2));
    }));
    flight.push_back(act::remove());
    arrow.run(sequence(std::move(flight)));
}

void inkEffect(Node& parent, int stain) {
    cover(parent, text::of("fightBig/KJ_ink_spots_", stain))
        .run(sequence({wait(1), act::fadeOut(1), act::remove()}));
}

void redInkEffect(Node& parent, int times) {
    // Each round takes one second and ends at opacity 200, so the stain vanishes abruptly when it
    // is removed.
    cover(parent, "fightBig/KJ_ink_spots_7")
        .run(sequence({act::repeat(times, sequence({fadeTo(0.5f, 0), fadeTo(0.5f, 200)})), act::remove()}));
}

// The fade runs beside the animation and waits for its full length, which fits because no delay is
// set. The sprite must not remove itself at the end, or there would be nothing to fade; it stays
// afterwards, fully transparent.
std::unique_ptr<Sprite> beatedAnimation(const std::string& name) {
    auto sprite = gAnimation->getPlayAnimationOnce("beating_" + name, {.remove = false});
    const float length = gAnimation->getAnimation("beating_" + name)->seconds();
    sprite->run(sequence({wait(length), act::fadeOut(0.24f)}));
    return sprite;
}

// Stamps the node onto its place: it appears large at the screen's centre, shrinks into position
// and bounces. With `scale` 0.5 the scale goes 5, 1, 0.6, 0.5.
void printEffect(float delay, Node& node, float scale, std::function<void()> shown) {
    // Read now, because the node is moved to the centre before it flies back; a position set
    // during the delay is overridden.
    const Vec2 place = node.position();
    node.setVisible(false);
    node.run(sequence({wait(delay), call([&node, scale, shown = std::move(shown)] {
                           node.setVisible(true);
                           node.setScale(10 * scale);
                           node.setOpacity(100);
                           // Positions are relative to the parent; a node without one starts from
                           // where it stands.
                           if (node.parent())
                               node.setPosition(
                                   node.parent()->fromScreen(engine().screen().at(anchor::centre)));
                           // Called when the node appears, not when it has landed.
                           if (shown) shown();
                       }),
                       together({act::moveTo(0.2f, place), fadeTo(0.2f, 255), scaleTo(0.2f, 1)}),
                       scaleTo(0.07f, 1.2f * scale), scaleTo(0.07f, scale)}));
}

void firework(Node& parent, int bursts) {
    Random random = chance();
    for (int i = 0; i < bursts; ++i) {
        // All places are drawn at once; only the bursts are delayed, so five of them start over
        // one second.
        const Vec2 at{float(random.between(100, 900)), float(random.between(50, 600))};
        parent.after(0.25f * float(i), [&parent, at] {
            burst(parent, "fightClassParticle", getAdaptPosition(at), "firework.mp3");
        });
    }
}

std::unique_ptr<Node> getParticleEffect(const std::string& name) {
    return std::make_unique<Burst>(BurstOptions{.image = name + ".png", .scale = 0.4f});
}

}  // namespace effect
