/*
 * Builds a figure's bar from a background and a fill, and decides when it is seen. Two flags share
 * that decision: `isWanted_` follows the player's setting, and `isFlashing_` holds during a flash.
 * They are kept apart so that neither undoes the other.
 */
#include "game/stage/views/field/FigureBar.h"

#include "base/Text.h"
#include "core/SystemSetting.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Bar.h"
#include "game/hero/HeroEnums.h"

#include <algorithm>

FigureBar::FigureBar(bool isHero, bool isEnemy) {
    // The first index is `isHero`, the second `isEnemy`.
    constexpr const char* fills[2][2] = {{"greenProgress.png", "redProgress3.png"},
                                         {"greenProgress2.png", "redProgress4.png"}};
    make<Sprite>(isHero ? "progressBackgroud2.png" : "progressBar.png");
    fill_ = &make<Bar>(fills[isHero][isEnemy]);
    gSystemSetting->bind<bool>(isHero ? setting::battleShowHeroHp : setting::battleShowSoldierHp, scope(),
                               [this](bool wanted) {
                                   isWanted_ = wanted;
                                   setVisible(isWanted_ || isFlashing_);
                               });
}

// Adds sprites without removing earlier ones, so it is meant for one call per bar. Three stars
// stand at x -25, -15 and -5.
void FigureBar::showHonours(int stars, int militaryLv) {
    for (int i = 0; i < std::min(stars, hero::HERO_MAX_STAR); ++i) {
        Sprite& star = make<Sprite>("star_small_light.png");
        star.setScale(0.5f);
        star.align(anchor::leftBottom, {float(i) * 10 - 25, -15});
    }
    if (militaryLv <= 0) return;
    Sprite& rank = make<Sprite>(text::of("RK", militaryLv, ".png"));
    rank.setScale(0.3f);
    rank.align(anchor::right, {-25, 0});
}

void FigureBar::setShare(float share) { fill_->setShare(share); }

void FigureBar::flash() {
    constexpr int flashing = 1;
    if (isWanted_) return;
    isFlashing_ = true;
    setVisible(true);
    // The end of the flash falls back on the setting as it is then, which may have changed during
    // the wait.
    run(act::sequence({act::wait(2), act::call([this] {
                           isFlashing_ = false;
                           setVisible(isWanted_);
                       })}),
        flashing);
}
