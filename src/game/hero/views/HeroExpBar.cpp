/*
 * Shows how far a hero has come within a level, beside a button that opens the view for using
 * experience items. show() compares the hero with the id, level and experience kept from the last
 * call, and then does nothing, fills the bar at once, or fills it to the brim and sets the new
 * progress after a wait.
 */
#include "game/hero/views/HeroExpBar.h"

#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/hero/HeroMgr.h"
#include "game/hero/upgrade/views/UpgradeParts.h"
#include "game/hero/views/HeroViewTools.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/UserLordMgr.h"
#include "ui/widgets/ExpBar.h"
#include "ui/widgets/QVButton.h"
#include "ui/widgets/QVProgressBar.h"

#include <algorithm>
#include <utility>

namespace {

constexpr float fullTime = 1;
constexpr int newLevelTag = 1;

bool canTakeExp(const HeroRecord& hero) {
    return hero.lv < gLordMgr->getLordLv() &&
           std::ranges::any_of(heroView::expItems,
                               [](std::string_view item) { return gItemMgr->getItemById(item) > 0; });
}

}  // namespace

HeroExpBar::HeroExpBar() : page_(add(Layout::load("heroExpBar.layout"))) {
    setSize(page_.size());
    page_.part<Sprite>("expIcon").setPicture(expIconImage());
    page_.part("expGlow").add(heroView::createLoop("green_add_effect"));
    page_.part<QVButton>("btnAddExp").onClicked([this] { gHeroMgr->openView(HeroUseExp{id_}); });
}

void HeroExpBar::show(const HeroRecord& hero) {
    // Stands before the early return, since the item counts can change while level and experience
    // stay the same.
    page_.part("expGlow").setVisible(canTakeExp(hero));

    const bool isSameHero = std::exchange(id_, hero.id) == hero.id;
    const HeroLevel before = std::exchange(level_, {hero.lv, hero.exp});
    if (isSameHero && before == level_) return;
    // A wait left over from an earlier level gain would later overwrite this call's progress with
    // an older one.
    stop(newLevelTag);
    const hero::LevelProgress progress = hero::getLvExpRate(hero);
    if (!isSameHero || hero.lv <= before.lv) return fill(progress);
    // Here span_ is still the maximum of the level shown before: if that was 300, the bar reads
    // 300 of 300 until the wait ends.
    fill({span_, span_});
    run(act::sequence({act::wait(fullTime), act::call([this, progress] { fill(progress); })}), newLevelTag);
}

void HeroExpBar::fill(hero::LevelProgress progress) {
    span_ = progress.max;
    auto& bar = page_.part<QVProgressBar>("exp");
    bar.setRate(double(progress.cur), double(progress.max), level_.lv >= hero_exp::getHeroMaxLv());
    bar.updateSale(float(progress.fraction()));
}
