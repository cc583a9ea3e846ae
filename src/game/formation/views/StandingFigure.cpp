/*
 * Plays the standing animation of a figure whose sheet is loaded in the background. show() clears
 * the old figure and asks for the sheet, and play() starts once it is there. id_ and isLoading_
 * tell whether an answer is still wanted.
 */
#include "game/formation/views/StandingFigure.h"

#include "game/formation/FormationMgr.h"
#include "game/hero/ConfigManager.h"
#include "ui/effects/AnimationManager.h"
#include "ui/scenes/AssetManager.h"

StandingFigure::StandingFigure(std::string facing, std::string color)
    : Sprite(Picture()), facing_(std::move(facing)), color_(std::move(color)) {
    setScale(ConfigManager::getDefaultBattleAniScale());
}

void StandingFigure::show(const std::string& id) {
    if (id == id_) return;
    id_ = id;
    stopActions();
    setPicture(Picture());
    // Set before the request, because `ready` tests it.
    isLoading_ = !id.empty();
    if (id.empty()) return sheet_.reset();
    const std::string sheet = gAsset->getAniResName(id, color_);
    const auto ready = [this, id, sheet] {
        // Drops the answer for an id that has been replaced meanwhile, and a second answer for the
        // same one.
        if (id == id_ && isLoading_) play(sheet);
    };
    sheet_ = gFormationMgr->sheets.loadAniAsync(sheet, {scope(), ready});
}

void StandingFigure::play(const std::string& sheet) {
    isLoading_ = false;
    // Not from the cache of figure animations, which would keep the sheet until the next scene.
    const auto standing = gAnimation->getAnimation(sheet + "_stand_" + facing_);
    if (!standing->frames.empty()) {
        setPicture(standing->frames.front());
        run(act::forever(act::play(standing)));
    }
    // Sent even if the animation has no frames, so a listener isn't left waiting.
    arrived();
}

void StandingFigure::onNodeEvent(NodeEvent event) {
    if (event == NodeEvent::Cleanup) sheet_.reset();
}
