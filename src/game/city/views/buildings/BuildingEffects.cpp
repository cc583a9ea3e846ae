/*
 * Plays the animations that lie over a building's picture. Loops such as idle and fire are
 * switched by `show`, which compares the wish with the sprite it holds; ambient loops start once
 * and run on, and the upgrade plays through once. All of them are children of the building and
 * move with it.
 */
#include "game/city/views/buildings/BuildingEffects.h"

#include "engine/nodes/Sprite.h"
#include "game/city/views/buildings/BuildingBase.h"
#include "game/update/Updater.h"
#include "ui/effects/AnimationManager.h"

namespace {

constexpr int overPicture = 2;

}  // namespace

void BuildingLoop::show(bool shown) {
    // Asking for the state that already holds does nothing, so repeated refreshes neither stack
    // sprites nor restart the loop.
    if (shown == bool(sprite_)) return;
    if (sprite_) return sprite_->remove();
    // An interval of 0 or less stands for the usual one.
    const float interval = options_.interval > 0 ? options_.interval : Animation::usualInterval;
    Sprite& sprite = building_.add(gAnimation->getPlayingAnimation(animation_, interval), overPicture);
    sprite.setName(animation_);
    sprite.setPosition(options_.place);
    sprite.setScale(options_.scale);
    if (options_.isLight) sprite.setBlend(Blend::Additive);
    sprite_ = sprite;
}

BuildingEffects::BuildingEffects(BuildingBase& owner)
    : owner_(owner),
      idle_(owner, "BuildingIdel"),
      fire_(owner, "HouseFire", {.place = buildingLook(owner.building().build_id).fire}) {}

void BuildingEffects::playAmbient() {
    for (const BuildingLook::Ambient& ambient : buildingLook(owner_.building().build_id).ambients) {
        const float scale = ambient.scale * (ambient.followsPackage ? scaleForPackage() : 1);
        // The loop object is temporary, but its sprite belongs to the building and plays on.
        BuildingLoop(owner_, ambient.animation, {.place = ambient.place, .scale = scale}).show(true);
    }
}

void BuildingEffects::playUpgrade() {
    // A second call while the animation still plays is ignored.
    if (!upgrade_)
        upgrade_ = owner_.add(gAnimation->getPlayAnimationOnce("ActBuildUpgrade", {}), overPicture);
}

float scaleForPackage() { return gUpdater->isNeedDownloadPackage() ? 1.25f : 1; }

std::unique_ptr<Sprite> pulsingGlow() {
    auto glow = std::make_unique<Sprite>("building_circle.png");
    glow->setScale(1.2f);
    glow->run(act::forever(act::sequence({act::fadeIn(0.5f), act::fadeOut(0.5f)})));
    return glow;
}
