/*
 * Fills the parts of a hero's portrait from plain values and hands out the nodes that its owners
 * fill or listen to. It keeps no hero, so the owner has to call the show methods again after a
 * change.
 */
#include "game/hero/views/HeroStage.h"

#include "base/Text.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutKind.h"
#include "engine/nodes/Sprite.h"
#include "game/hero/HeroEnums.h"
#include "game/hero/HeroTable.h"
#include "game/hero/views/HeroViewTools.h"
#include "ui/widgets/QVButton.h"

static const LayoutKind<HeroStage> kind("heroStage");

HeroStage::HeroStage() : page_(add(Layout::load("heroStage.layout"))) { setSize(page_.size()); }

void HeroStage::showHero(const std::string& id, int level) {
    // Race 1 has its own backdrop; all other races share the second one.
    page_.part<Sprite>("backdrop").setPicture(heroes[id].race == 1 ? "hero_bg_nor.png" : "hero_bg_dwarf.png");
    page_.part<Label>("heroName").setText(heroView::nameLine(id, level));
}

void HeroStage::showStars(int count) {
    // With a count of 3 the places 1 to 3 are lit and the rest dark; 0 darkens all. Each star in
    // the layout needs a child named "lit".
    for (int place = 1; place <= hero::HERO_MAX_STAR; ++place)
        star(place).child("lit")->setVisible(place <= count);
}

void HeroStage::showStones(const std::string& count, bool hasPlus) {
    page_.part<Label>("stoneCount").setText(Finished{count});
    page_.part("plus").setVisible(hasPlus);
}

Node& HeroStage::bustRoom() const { return page_.part("bustRoom"); }

QVButton& HeroStage::soulButton() const { return page_.part<QVButton>("btnSoul"); }

Node& HeroStage::star(int place) const { return page_.part(text::of("star", place)); }
