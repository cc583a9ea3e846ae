/*
 * Switches between a hero's three tabs and builds each on its first choice. Control runs through
 * the bar: showHero clears the old tabs and selects an index, the bar's tabClicked signal leads to
 * onTabBarClicked, and that builds, fills and reveals the tab before tabChosen tells the owner.
 * The mode decides whether tabs show the store's record or a notional one.
 */
#include "game/hero/views/HeroTabs.h"

#include "base/Guard.h"
#include "base/Text.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutKind.h"
#include "game/hero/HeroMgr.h"
#include "game/hero/views/HeroMainArb.h"
#include "game/hero/views/HeroMainSkl.h"
#include "game/hero/views/HeroMainTSkl.h"
#include "ui/widgets/QVTabBar.h"

#include <algorithm>

static const LayoutKind<HeroTabs> kind("heroTabs");

HeroTabs::HeroTabs() {
    const Layout& page = add(Layout::load("heroTabs.layout"));
    setSize(page.size());
    room_ = &page.part("tabRoom");
    Node& barRoom = page.part("barRoom");
    // The order of these words has to match TAB_TAG, whose values from 1 are used as the bar's
    // indices.
    bar_ = &barRoom.add(createTabBar(
        {.data = {{"word_skill"}, {"word_attribute"}, {"word_legion"}}, .size = barRoom.size()}));
    for (const TAB_TAG tab : {SKL, ARB, LEG}) button(tab).setName(text::of("tab", int(tab)));
    bar_->tabClicked.connect(scope(), [this](int index) { onTabBarClicked(index); });
}

int HeroTabs::getSelectIndex() const { return bar_->getSelectIndex(); }

Node& HeroTabs::button(TAB_TAG tab) const { return bar_->getBtnByIndex(tab); }

void HeroTabs::showHero(std::string id, Mode mode, int tab) {
    id_ = std::move(id);
    mode_ = mode;
    // The room owns the tabs and tabs_ only points at them, so both are emptied together; a
    // pointer left behind would lead to a destroyed node.
    room_->removeChildren();
    tabs_ = {};
    bar_->reInitParams();
    // An index out of range goes to the nearest tab: 0 becomes SKL, 7 becomes LEG.
    bar_->setSelectIndex(std::clamp<int>(tab, SKL, LEG));
}

void HeroTabs::refresh() {
    // Tabs not yet built are null and can be skipped, as they get a fresh record when they are
    // made.
    for (int index = SKL; index <= LEG; ++index)
        if (HeroTab* tab = tabs_[index - 1]) tab->show(recordFor(index));
}

void HeroTabs::onTabBarClicked(int index) {
    // A reference to the array's entry, so that assigning the new tab also records it for later
    // choices and for refresh.
    HeroTab*& chosen = tabs_[index - 1];
    if (!chosen) {
        chosen = &room_->add(createTab(index));
        guarded("tab of a hero", [&] { chosen->show(recordFor(index)); });
    }
    for (HeroTab* tab : tabs_)
        if (tab) tab->setVisible(tab == chosen);
    // Sent last, because a listener may call shownTab, which needs the entry to be filled.
    tabChosen(index);
}

std::unique_ptr<HeroTab> HeroTabs::createTab(int index) const {
    if (index == SKL) return std::make_unique<HeroMainSkl>(id_, mode_ == Mode::Preview);
    if (index == ARB) return std::make_unique<HeroMainArb>(id_);
    return std::make_unique<HeroMainTSkl>(mode_ == Mode::Preview);
}

/// A preview shows a new hero, even of one whom the player has. Only his attributes know of his quality.
HeroRecord HeroTabs::recordFor(int index) const {
    if (mode_ == Mode::Owned) return *gHeroMgr->store.find(id_);
    HeroRecord hero = hero::notionalHero(id_);
    if (index == ARB) hero.quality = gHeroMgr->store.getQualityByHeroId(id_);
    return hero;
}
