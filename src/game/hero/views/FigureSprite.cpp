/*
 * Turns a pose into frames on a sprite. The constructor settles the model and colour that, with
 * the state's name, pick the animation. Both ways of playing go through begin, which stops the
 * earlier pose, and run under one tag, so that one pose plays at a time.
 */
#include "game/hero/views/FigureSprite.h"

#include "base/Text.h"
#include "battle/tables/BattleTables.h"
#include "game/hero/ConfigManager.h"
#include "ui/effects/AnimationManager.h"

namespace {

constexpr int posing = 1;  // the tag

// The names are indexed by the state's value, so they must keep the order of TEAM_STATES.
const char* nameOf(battle::TEAM_STATES state) {
    constexpr const char* names[] = {"stand", "run", "attack", "hurt", "hurt2", "float", "skill", "dead"};
    return names[static_cast<int>(state)];
}

}  // namespace

// An id without an image entry serves as its own model name. The colour stays empty unless the
// tables hold a soldier who wears one.
FigureSprite::FigureSprite(const std::string& id, bool enemy)
    : Sprite(Picture()), img_(gConfig->getImgById(id).value_or(id)) {
    const battle::SoldierInfo* soldier = gConfig->tables()->findSoldier(id);
    if (soldier && soldier->wearsColour) color_ = enemy ? "red" : "blue";
    setScale(ConfigManager::getDefaultBattleAniScale());
}

// Model MS3 in blue with the name "run" gives the key "blue_MS3_run_back". Only rows for the back
// are read, so the facing doesn't matter.
float FigureSprite::secondsOf(battle::TEAM_STATES state) const {
    const auto row = gConfig->getFrameNumById(
        text::of(color_, color_.empty() ? "" : "_", img_, '_', nameOf(state), "_back"));
    return row ? float(row->num * battle::G_HUMAN_ANIMATION_FRAME) : 0;
}

std::shared_ptr<const Animation> FigureSprite::begin(Pose pose) {
    stop(posing);
    setFlipped(pose.mirrored, false);
    const char* facing = pose.direction == battle::TEAM_DIRECTION::FRONT ? "front" : "back";
    return gAnimation->getHumanAnimation(img_, nameOf(pose.state), facing, color_);
}

// A rate of 2 halves the time of a round; it must not be 0. The modulo wraps the phase: with 10
// frames, share 0.5 and phase 0.75 give 12, so frame 2. It needs at least one frame, hence the
// early return.
void FigureSprite::loop(Pose pose, float rate, float phase) {
    const auto animation = begin(pose);
    if (animation->frames.empty()) return;
    const auto show = [this, animation, phase](Node&, float share) {
        const std::size_t count = animation->frames.size();
        setPicture(animation->frames[static_cast<std::size_t>((share + phase) * float(count)) % count]);
    };
    show(*this, 0);
    run(act::forever(act::progress(animation->seconds() / rate, show)), posing);
}

// The call to `done` is part of the tagged action, so a pose begun before the end drops it.
void FigureSprite::playOnce(Pose pose, std::function<void()> done) {
    const auto animation = begin(pose);
    if (!animation->frames.empty()) setPicture(animation->frames.front());
    const Action play = act::play(animation);
    run(done ? act::sequence({play, act::call(std::move(done))}) : play, posing);
}
