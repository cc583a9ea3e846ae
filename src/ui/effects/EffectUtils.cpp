#include "ui/effects/EffectUtils.h"

#include "base/Clock.h"
#include "base/Random.h"
#include "base/Text.h"
#include "engine/Engine.h"
#include "engine/nodes/Burst.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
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
using act::forever;
using act::scaleTo;
using act::sequence;
using act::together;
using act::wait;

constexpr Color red{255, 0, 0}, green{0, 255, 0}, white{255, 255, 255};

Vec2 scaled(const Node& node, float factor) { return node.scale() * factor; }

/// To and fro between two looks.
void swing(Node& node, Action there, Action back, int tag = Node::noTag) {
    node.run(forever(sequence({std::move(there), std::move(back)})), tag);
}

/// Turns to one side and the other, beginning with the left one.
Action shakes(int times, float seconds, float angle) {
    std::vector<Action> steps;
    for (int i = 0; i < times; ++i) steps.push_back(act::rotateTo(seconds, i % 2 == 0 ? -angle : angle));
    return sequence(std::move(steps));
}

Action orNothing(std::function<void()> function) {
    return call([function = std::move(function)] {
        if (function) function();
    });
}

}  // namespace

void riseAndDisappear(Node& node, float way, float seconds) {
    node.run(sequence({together({act::moveBy(seconds, {0, way}), act::fadeOut(seconds)}), act::remove()}));
}

void removeSelfDelay(Node& node, float seconds) {
    node.after(seconds, [&node] { node.remove(); });
}

// --- Pops and pulses

void popStayRiseDisappear(Node& node) {
    node.setScale(0);
    node.run(sequence(
        {scaleTo(0.05f, 1.25f), scaleTo(0.05f, 1), wait(0.1f), call([&node] { riseAndDisappear(node); })}));
}

void toBigEffect(Node& node) {
    node.setScale(0);
    node.run(scaleTo(0.2f, 1));
}

void bigEffect(Node& node, float seconds) {
    node.run(sequence({scaleTo(seconds, 1.25f), scaleTo(seconds, 1)}));
}

void ScaleEffect2(Node& node, float first, float second) {
    node.run(sequence({scaleTo(0.1f, first), scaleTo(0.1f, second)}));
}

void popEffectSlow(Node& node) {
    const Vec2 scale = node.scale();
    node.setScale(0);
    node.run(sequence({scaleTo(0.2f, scale * 1.25f), scaleTo(0.2f, scale)}));
}

void scaleEffect(Node& node, int times) {
    node.setScale(0);
    node.run(sequence(
        {act::repeat(times, sequence({scaleTo(1, 1), scaleTo(1, 0)})), call([&node] { node.setScale(1); })}));
}

void shrinkEffect(Node& node, Vec2 into, std::function<void()> done) {
    node.run(sequence({scaleTo(0.2f, 1.25f), together({scaleTo(0.2f, 0), act::moveTo(0.2f, into)}),
                       orNothing(std::move(done))}));
}

void toLongEffect(Node& node, float seconds) {
    node.setScale({0, node.scale().y});
    node.run(scaleTo(seconds, 1));
}

void ScaleChangeEffect(Node& node) {
    swing(node, scaleTo(0.7f, scaled(node, 1.2f)), scaleTo(0.7f, node.scale()));
}

void scaleAndOpacity(Node& node, float up, float down) {
    swing(node, scaleTo(1, scaled(node, up)), scaleTo(1, scaled(node, down)));
    swing(node, fadeTo(1, 100), fadeTo(1, 200));
}

void scaleAndOpacityChange(Node& node, int times, float low, float high) {
    node.run(act::repeat(times, sequence({together({scaleTo(0.6f, scaled(node, 0.8f)), fadeTo(0.6f, low)}),
                                          together({scaleTo(0.6f, node.scale()), fadeTo(0.6f, high)})})));
}

static void growAndJumpBack(Node& node, float scale, float opacity) {
    swing(node, together({scaleTo(1, scale), fadeTo(1, opacity)}), call([&node] {
              node.setOpacity(255);
              node.setScale(1);
          }));
}
void frameBlink(Node& node) { growAndJumpBack(node, 1.5f, 100); }
void biggerAndFade(Node& node, float scale) { growAndJumpBack(node, scale, 0); }

// --- Fades and tints

void cascadeOpacity(Node& node) {
    node.setCascade(true, false);
    for (const auto& child : node.children()) cascadeOpacity(*child);
}

void fadeForever(Node& node, float seconds, float low, float high) {
    swing(node, fadeTo(seconds, low), fadeTo(seconds, high));
}
void fadeForever2(Node& node, float seconds, float low, float high) { fadeForever(node, seconds, low, high); }

void rotateAndFade(Node& node, float period, bool reverse) {
    node.run(forever(act::rotateBy(period, reverse ? -360 : 360)));
    fadeForever(node, 1.5f, 100, 255);
}

void rotateAndScale(Node& node) {
    node.run(forever(act::rotateBy(8, 360)));
    swing(node, scaleTo(1, 1.2f), scaleTo(1, 1));
}

void tintEffectRedWhite(Node& node, float seconds, int tag) {
    swing(node, act::tintTo(seconds, red), act::tintTo(seconds, white), tag);
}
void tintEffectRedGreen(Node& node, float seconds, int tag) {
    swing(node, act::tintTo(seconds, red), act::tintTo(seconds, green), tag);
}

// --- Turns and shakes

void rotateEffect(Node& node, float seconds, bool isForever, float turns) {
    const Action turn = act::rotateBy(seconds, 720 * turns);
    node.run(isForever ? forever(turn) : turn);
}

void pendulumEffect(Node& node, float seconds, float angle) {
    swing(node, act::rotateBy(seconds, angle), act::rotateBy(seconds, -angle));
}

void shakeVertical(Node& node) { swing(node, act::moveBy(0.04f, {0, 7}), act::moveBy(0.04f, {0, -7})); }

void rotationShake(Node& node) { node.run(sequence({shakes(10, 0.03f, 7), act::rotateTo(0.08f, 0)})); }

void alarmClockEffect(Node& node, float angle) {
    swing(node, shakes(10, 0.05f, angle), sequence({act::rotateTo(0, 0), wait(0.5f)}));
}

void shakeNode(Node& node, float seconds, float angle) {
    node.run(shakes(int(std::lround(seconds / 0.05f)), 0.05f, angle));
}

// --- Ways

void floating(Node& node, bool up, float way, float seconds, bool isForever) {
    const Vec2 step{0, up ? way : -way};
    if (!isForever) return node.run(act::moveBy(seconds, step));
    swing(node, act::moveBy(seconds, step), act::moveBy(seconds, step * -1));
}

void moveWaitMove(Node& node, Vec2 first, float firstTime, float pause, Vec2 second, float secondTime,
                  std::function<void()> done) {
    node.run(sequence({act::moveTo(firstTime, first), wait(pause), act::moveTo(secondTime, second),
                       orNothing(std::move(done))}));
}

void pageTurnEffect(Node& node, bool back) {
    const float width = engine().screen().width * (back ? -1 : 1);
    const Vec2 place = node.position();
    node.run(
        sequence({act::moveBy(0.2f, {-width, 0}), act::place({width, place.y}), act::moveTo(0.2f, place)}));
}

/// A bar rushes in from a side; then the node pops up in its place.
static void popBehindBar(Node& node, float start, bool goes) {
    node.setVisible(false);
    if (!node.parent()) return;
    const Vec2 place = node.position();
    auto& bar = node.parent()->add(std::make_unique<Sprite>("KJ_words_bg.png"), node.order());
    bar.setPosition({start, place.y});
    bar.run(sequence({act::moveTo(0.15f, place + Vec2{50, 0}), act::moveTo(0.05f, place),
                      call([shown = Weak<Node>(node), goes] {
                          if (!shown) return;
                          shown->setVisible(true);
                          popEffectSlow(*shown.get());
                          if (goes) removeSelfDelay(*shown.get(), 2);
                      }),
                      act::remove()}));
}
void popFromLeftAndDisppear(Node& node) { popBehindBar(node, -100, true); }
void popFromRight(Node& node) { popBehindBar(node, engine().screen().width, false); }

void popToLeftAndDisppear(Node& node, bool left) {
    const float width = node.size().width;
    node.run(
        sequence({act::moveTo(0.1f, {left ? -width : engine().screen().width + width, node.position().y}),
                  act::remove()}));
}

static void oneByOne(const std::vector<Node*>& nodes, float gap, void (*pop)(Node&)) {
    for (std::size_t i = 0; i < nodes.size(); ++i) {
        Node& node = *nodes[i];
        node.setVisible(false);
        node.after(gap * float(i), [&node, pop] {
            node.setVisible(true);
            pop(node);
        });
    }
}
void orderPop(const std::vector<Node*>& nodes, float gap) { oneByOne(nodes, gap, popEffectSlow); }
void orderPopFromRight(const std::vector<Node*>& nodes, float gap) { oneByOne(nodes, gap, popFromRight); }

// --- Numbers

void dynamicAdd(Label& label, double add) {
    constexpr int steps = 16;
    const double start = text::toNumber(label.text()).value_or(0), step = std::floor(add / steps);
    std::vector<Action> counting;
    for (int i = 1; i <= steps; ++i) {
        const double shown = start + (i < steps ? step * i : add);
        counting.push_back(call([&label, shown] { label.setText(Finished{text::of(shown)}); }));
        counting.push_back(wait(0.05f));
    }
    label.run(sequence(std::move(counting)));
}

void dynamicAddOrder(const std::vector<Label*>& labels, float gap, double add) {
    for (std::size_t i = 0; i < labels.size(); ++i)
        labels[i]->after(gap * float(i), [label = labels[i], add] { dynamicAdd(*label, add); });
}

// --- Pictures of a battle

namespace {

constexpr float step = 0.1f;

Random chance() { return Random(std::uint64_t(engine().clock().now() * 1000)); }

/// Stretched over the whole screen.
Sprite& cover(Node& parent, const std::string& image) {
    auto& sprite = parent.make<Sprite>(image);
    const Size screen = engine().screen();
    sprite.setPosition(screen.at(anchor::centre));
    sprite.setScale({screen.width / sprite.size().width, screen.height / sprite.size().height});
    return sprite;
}

void burst(Node& parent, const char* name, Vec2 at, const char* sound) {
    parent.add(getParticleEffect(name), 20).setPosition(at);
    if (gMusic) gMusic->playEffect(sound);
}

}  // namespace

void shootAnimation(Node& parent, std::function<void()> onHit, int bursts) {
    constexpr Vec2 way[] = {{161, 361}, {410, 348}, {461, 332}, {480, 320}};
    auto& arrow = parent.make<Sprite>("KJ_Injection_1.png");
    arrow.setScale({0.4f, 0.3f});
    arrow.setOpacity(200);
    arrow.setRotation(-4);
    std::vector<Action> flight;
    float size = 0.4f;
    for (const Vec2 point : way) {
        flight.push_back(together({act::moveTo(step, getAdaptPosition(point)), scaleTo(step, size *= 0.7f),
                                   act::rotateBy(step, 1)}));
    }
    Weak<Node> light = onHit ? &cover(parent, "fightBig/arrow_light") : nullptr;
    flight.push_back(call([&parent, light, onHit = std::move(onHit), bursts] {
        if (light) light->remove();
        if (!onHit) return;
        onHit();
        for (int i = 0; i < bursts; ++i)
            parent.after(0.2f * float(i), [&parent] {
                burst(parent, "D_40_40", engine().screen().at(anchor::centre), "coin_burst.mp3");
            });
    }));
    flight.push_back(act::remove());
    arrow.run(sequence(std::move(flight)));
    arrow.run(act::fadeOut(4 * step));
}

void shootedAnimation(Node& parent, int path, bool hit, std::function<void()> onHit) {
    // Towards the player: each step is larger than the one before.
    static constexpr std::array<Vec2, 5> ways[] = {
        {{{480, 320}, {440, 350}, {360, 380}, {220, 400}, {-60, 380}}},
        {{{480, 320}, {490, 350}, {510, 390}, {540, 450}, {600, 700}}},
        {{{480, 320}, {530, 345}, {620, 370}, {780, 390}, {1040, 370}}},
    };
    const auto& way = ways[std::clamp(path, 1, 3) - 1];
    auto& arrow = parent.make<Sprite>("KJ_Injection_2.png");
    arrow.setPosition(getAdaptPosition(way[0]));
    arrow.setScale(0.1f);
    std::vector<Action> flight;
    float size = 0.1f;
    for (std::size_t i = 1; i < way.size(); ++i) {
        const Vec2 direction = way[i] - way[i - 1];
        const float angle = -std::atan2(direction.y, direction.x) * 57.3f;
        flight.push_back(together({act::moveTo(step, getAdaptPosition(way[i])), scaleTo(step, size *= 1.9f),
                                   act::rotateTo(step, angle)}));
    }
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
    cover(parent, "fightBig/KJ_ink_spots_7")
        .run(sequence({act::repeat(times, sequence({fadeTo(0.5f, 0), fadeTo(0.5f, 200)})), act::remove()}));
}

std::unique_ptr<Sprite> beatedAnimation(const std::string& name) {
    auto sprite = gAnimation->getPlayAnimationOnce("beating_" + name, {.remove = false});
    const float length = gAnimation->getAnimation("beating_" + name)->seconds();
    sprite->run(sequence({wait(length), act::fadeOut(0.24f)}));
    return sprite;
}

void printEffect(float delay, Node& node, float scale, std::function<void()> shown) {
    const Vec2 place = node.position();
    node.setVisible(false);
    node.run(sequence({wait(delay), call([&node, scale, shown = std::move(shown)] {
                           node.setVisible(true);
                           node.setScale(10 * scale);
                           node.setOpacity(100);
                           if (node.parent())
                               node.setPosition(
                                   node.parent()->fromScreen(engine().screen().at(anchor::centre)));
                           if (shown) shown();
                       }),
                       together({act::moveTo(0.2f, place), fadeTo(0.2f, 255), scaleTo(0.2f, 1)}),
                       scaleTo(0.07f, 1.2f * scale), scaleTo(0.07f, scale)}));
}

void firework(Node& parent, int bursts) {
    Random random = chance();
    for (int i = 0; i < bursts; ++i) {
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
