/*
 * Adapts `SkillButtonView` to the older look and behaviour: the base's callback leads to `press`,
 * which tells the owner and then spends a full bar.
 */
#include "game/stage/views/older/OldSkillButtonView.h"

#include "game/stage/BattleOffers.h"

OldSkillButtonView::OldSkillButtonView(std::string heroId, std::function<void(bool)> callback)
    : SkillButtonView({.heroId = std::move(heroId), .callback = [this](bool) { press(); }, .stars = 0},
                      {.layout = "oldSkillButton.layout",
                       .showsRank = false,
                       .disabled = {150, 150, 150},
                       .flash = "release_skill_2",
                       .flashScale = 1.1f,
                       .appearance = "release_skill_1",
                       .explosion = "release_skill_1"}),
      callback_(std::move(callback)) {}

// The callback runs before the bar is checked, so it also hears presses on a bar that is not full.
void OldSkillButtonView::press() {
    if (callback_) callback_(true);
    if (!isFull()) return;
    releaseAnger();
    skillExplosion();
}

void OldSkillButtonView::onFull() { gAutoFight->isOn() ? press() : SkillButtonView::onFull(); }
