/*
 * Shows the missiles, impacts, damage numbers and skill scripts of a battle in layers over the
 * figures. Normal shots and numbers enter queues that `drainQueues` empties bit by bit, while
 * special attacks, hits and skills start at once. Short-lived sprites come from pools and are
 * handed back a job that ends their flight or flash. A skill runs as one or more tracks, and
 * `playTrack` carries each from step to step by timers. Animations are looked up by id through one
 * cache.
 */
#include "game/stage/views/field/BattleEffectView.h"

#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/text/Label.h"
#include "game/stage/BattleMusicMgr.h"
#include "game/stage/views/field/Arc.h"
#include "ui/effects/AnimationManager.h"
#include "ui/effects/EffectUtils.h"

#include <algorithm>
#include <cmath>

namespace {

Pool<Sprite>& makePool(Node& view, const char* name, Picture picture = {}) {
    return view.make<Pool<Sprite>>(name, [picture] { return std::make_unique<Sprite>(picture); });
}

// Spreads a burst over several frames: five waiting shots leave as 2, 2 and 1. An entry is popped
// only after `show` has returned, so the reference it gets stays valid meanwhile.
template <class Entry, class Show>
void drain(std::deque<Entry>& queue, Show show) {
    constexpr int drainLimit = 2;
    for (int taken = 0; taken < drainLimit && !queue.empty(); ++taken, queue.pop_front()) show(queue.front());
}

bool facesFront(const Shot& shot) { return shot.dir == battle::TEAM_DIRECTION::FRONT; }
float distanceOf(const Shot& shot) { return length(shot.targetPos - shot.selfPos); }
/// The rotation of a missile that flies along its lane.
float slantOf(const Shot& shot) { return facesFront(shot) ? -210 : -30; }

}  // namespace

// The layers are made in the order in which the members are declared, and that order stacks them.
// Moving a member in the class moves its layer.
BattleEffectView::BattleEffectView(Node& under)
    : under_(under),
      arrows_(makePool(*this, "arrows", engine().pictures().get("arrow_white.png"))),
      magics_(makePool(*this, "magics", engine().pictures().get("magicBall5.png"))),
      spurts_(makePool(*this, "spurts")),
      numbers_(make<BattleNumbers>()),
      hits_(makePool(*this, "hits")),
      specials_(makePool(*this, "specials")),
      steps_(make<Node>()),
      names_(make<Node>()) {
    steps_.setName("steps");
    every(0, [this] { drainQueues(); });
}

void BattleEffectView::drainQueues() {
    drain(cacheDrop_, [this](const DropBlood& drop) {
        // Only damage raises a puff; healing and a zero show just their number.
        if (drop.num != 0 && !drop.isAdd) puff(spurts_, drop.pos);
        numbers_.show(drop);
    });
    drain(cacheShooting_, [this](const Shot& shot) { launchArrow(shot); });
    drain(cacheMagic_, [this](const Shot& shot) { launchMagic(shot); });
}

// Missiles and numbers already launched are not touched and finish their way.
void BattleEffectView::clearQueues() {
    cacheDrop_.clear();
    cacheShooting_.clear();
    cacheMagic_.clear();
}

const std::shared_ptr<const Animation>& BattleEffectView::animationOf(const std::string& id) {
    // `operator[]` makes an empty slot for a new id, which the next line fills; later calls find
    // it there.
    auto& animation = animations_[id];
    if (!animation) animation = gAnimation->getAnimation(id);
    return animation;
}

// --- Normal attacks

void BattleEffectView::launchArrow(const Shot& shot) {
    const Vec2 from = shot.selfPos, to = shot.targetPos;
    const float flip = facesFront(shot) ? -1 : 1;
    // This is the tilt at the start; `flyArc` takes over once the arrow moves. Far shots begin
    // steeper: a distance of 640 gives 45 + 20 = 65 degrees, while 320 gives 22.5, raised to 25,
    // and so 45.
    const float tilt = std::clamp(45 * distanceOf(shot) / 640, 25.0f, 45.0f) + 20;
    // The peak lies half the horizontal distance above the caster: from (0, 0) to (400, 100) it is
    // (200, 200).
    const Vec2 peak{(from.x + to.x) / 2, from.y + std::abs(from.x - to.x) / 2};
    Sprite& arrow = arrows_.take(from);
    arrow.setScale({flip, 1});
    arrow.setRotation(-flip * tilt);
    // The time is reckoned from the straight distance, so along the longer curve the arrow is
    // faster than `G_ARROW_SPEED`.
    arrows_.giveJob(arrow, flyArc(distanceOf(shot) / float(battle::G_ARROW_SPEED), from, from, peak, to));
}

void BattleEffectView::launchMagic(const Shot& shot) {
    Sprite& ball = magics_.take(shot.selfPos);
    ball.setRotation(slantOf(shot));
    magics_.giveJob(ball, act::moveTo(distanceOf(shot) / float(battle::G_MAGIC_SPEED), shot.targetPos));
}

void BattleEffectView::handleSpecialTra(const battle::AttackAnimation& attack, const Shot& shot) {
    constexpr int flickering = 1;
    Sprite& missile = specials_.take(shot.selfPos);
    // Clears what the pooled sprite may still show, for an attack whose flying animation has no
    // frames.
    missile.setPicture(Picture());
    missile.setRotation(slantOf(shot));
    // The endless loop runs under its own tag, so that it can be stopped on arrival while the job
    // goes on to the impact.
    if (const auto& flying = animationOf(attack.flying); !flying->frames.empty())
        missile.run(act::forever(act::play(flying)), flickering);
    std::vector<Action> steps{
        act::moveTo(distanceOf(shot) / float(attack.speed), shot.targetPos).easeIn(1.5f),
        act::call([&missile] { missile.stop(flickering); })};
    if (!attack.hit.empty()) steps.push_back(act::play(animationOf(attack.hit)));
    specials_.giveJob(missile, act::sequence(std::move(steps)));
}

void BattleEffectView::puff(Pool<Sprite>& pool, Vec2 place) {
    pool.giveJob(pool.take(place), act::play(animationOf("General_hit")));
}

// --- Skills

void BattleEffectView::showHeroAnimation(const battle::SkillScript& script, const SkillFlight& flight,
                                         const std::string& skillName) {
    // Both kinds of track skip their first step, the lead-in. The check keeps an empty track
    // empty, as `subspan(1)` would reach past its end.
    const auto afterLeadIn = [](Track steps) { return steps.subspan(steps.empty() ? 0 : 1); };
    playTrack(afterLeadIn(script.steps), flight, true);
    for (const battle::SubScript& sub : script.subScripts) {
        // `flight` is copied because a delayed call runs after this method has returned. `steps`
        // only points into the script.
        const auto play = [this, steps = afterLeadIn(sub.steps), flight] { playTrack(steps, flight, false); };
        if (sub.delay)
            after(float(*sub.delay), play);
        else
            play();
    }
    if (!skillName.empty()) showName(skillName, flight.selfPos);
}

/// A long name shrinks to the width of a team, so that it hides no other.
void BattleEffectView::showName(const std::string& skillName, Vec2 place) {
    constexpr float widest = 230;
    Label& name = names_.make<Label>(LabelOptions{.text = Words::key(skillName),
                                                  .size = 40,
                                                  .color = {},
                                                  .outline = Color{0, 0, 0},
                                                  .align = Align::Right});
    name.setPosition(place);
    // Taking the larger width keeps short names from growing: a width of 460 gives 0.5, one of 100
    // gives 1.
    name.setScale(widest / std::max(widest, name.size().width));
    effect::riseAndDisappear(name);
}

// Runs through steps that need no wait in one go. At the first that does, it leaves the rest to a
// timer and returns, so a track has at most one timer pending.
void BattleEffectView::playTrack(Track steps, const SkillFlight& flight, bool isMain) {
    for (; !steps.empty(); steps = steps.subspan(1)) {
        const battle::ScriptStep& step = steps.front();
        auto wait = float(step.delay.value_or(0));
        if (step.id) {
            // The animation's own duration replaces the step's `delay`, which counts only for
            // steps without an id.
            wait =
                (step.layer == 0 ? under_ : steps_).make<AnimationBase>(step, flight, isMain).getDuration();
        } else if (!step.disableSound && step.sound.empty()) {
            // A step with neither id nor sound stands for the hero's "prepare" voice.
            gBattleMusicMgr->playEffectLimited(BattleSound::ultimate, flight.voice("prepare"),
                                               {.type = flight.type});
        } else if (!step.disableSound) {
            gBattleMusicMgr->playEffectLimited(BattleSound::ultimate2, step.sound);
        }
        if (wait <= 0) continue;
        after(wait, [this, rest = steps.subspan(1), flight, isMain] { playTrack(rest, flight, isMain); });
        return;
    }
}
