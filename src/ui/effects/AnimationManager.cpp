/*
 * Turns animation ids into frame animations and into sprites that play them once or for ever. The
 * frame count comes from the config table or, failing that, from whoever answers the battle query.
 * Figure animations are kept in the engine's store, and a set here remembers their keys so that
 * they can be dropped together.
 */
#include "ui/effects/AnimationManager.h"

#include "base/Log.h"
#include "core/messages/Questions.h"
#include "engine/Engine.h"
#include "engine/nodes/Sprite.h"
#include "ui/effects/AnimationMessages.h"

#include <utility>

template <>
Fields<AnimationRow> fieldsOf() {
    return {{"num", &AnimationRow::num, required}};
}

const ConfigTable<AnimationRow> animationTable{"animation"};

namespace {

/// From the general table, else from the battle's; 0 for an unknown animation.
int framesOf(const std::string& id) {
    // A row found here wins even if its count is 0; the battle is asked only when there is no row.
    const AnimationRow* row = animationTable.find(id);
    return row ? row->num : ask(BattleFramesOf{id}).value_or(0);
}

}  // namespace

AnimationManager::Animated AnimationManager::getAnimation(const std::string& id, float rate) const {
    const int frames = framesOf(id);
    if (frames == 0) log::warn("can not find animation id = ", id);
    return engine().animations().make(id, frames, {.interval = rate});
}

std::unique_ptr<Sprite> AnimationManager::getPlayingAnimation(const std::string& id, float rate) const {
    auto sprite = std::make_unique<Sprite>(Picture());
    const Animated animation = getAnimation(id, rate);
    // A loop over no frames would have no length, so a missing animation leaves the sprite without
    // an action.
    if (!animation->frames.empty()) sprite->run(act::forever(act::play(animation)));
    return sprite;
}

std::unique_ptr<Sprite> AnimationManager::getPlayAnimationOnce(const std::string& id, Once options) const {
    auto sprite = std::make_unique<Sprite>(Picture());
    // Braced items are evaluated left to right, so `delay` and `rate` are read before `options` is
    // moved into the callback.
    sprite->run(act::sequence({act::wait(options.delay), act::play(getAnimation(id, options.rate)),
                               act::call([sprite = sprite.get(), options = std::move(options)] {
                                   // `done` comes before the removal, so it can still use the
                                   // sprite.
                                   if (options.done) options.done();
                                   if (options.remove) sprite->remove();
                               })}));
    return sprite;
}

AnimationManager::Animated AnimationManager::getHumanAnimation(const std::string& model,
                                                               const std::string& action,
                                                               const std::string& facing,
                                                               const std::string& color) {
    const std::string key = text::of(color, color.empty() ? "" : "_", model, '_', action, '_', facing);
    Animations& made = engine().animations();
    // A key in the set means that the engine's store holds the animation; both are filled and
    // emptied together.
    if (humans_.contains(key)) return made.find(key);
    const Animated animation = getAnimation(key);
    // An animation without frames is not kept, so a later call looks again and can still find it.
    if (framesOf(key) > 0) {
        made.keep(key, animation);
        humans_.insert(key);
    }
    return animation;
}

void AnimationManager::removeHumanAnimation() {
    // The exchange empties the set first, and the loop runs over the old keys.
    for (const std::string& key : std::exchange(humans_, {})) engine().animations().drop(key);
    log::info("removeHumanAnimationCache");
}
