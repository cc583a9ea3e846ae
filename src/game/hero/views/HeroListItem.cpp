/*
 * Builds one entry of the hero list, with its picture, name, signs and taps. The constructor looks
 * the hero up in the store: the result decides the layout and then the method that fills it, so
 * each method finds the parts that belong to its layout. A tap opens the main view for an owned
 * hero and the preview for any other.
 */
#include "game/hero/views/HeroListItem.h"

#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "game/guide/GuideMessages.h"
#include "game/hero/HHerosCommand.h"
#include "game/hero/HeroChecks.h"
#include "game/hero/HeroMgr.h"
#include "game/hero/views/HeroMitItem.h"
#include "game/hero/views/HeroViewTools.h"
#include "game/redtips/RedTips.h"
#include "game/update/MissingPackage.h"
#include "net/ProxyManager.h"
#include "ui/icons/ItemLook.h"
#include "ui/icons/QVCommonIcon.h"
#include "ui/widgets/QVButton.h"
#include "ui/widgets/QVProgressBar.h"

#include <algorithm>

namespace {

constexpr float fadeTime = 0.5f, tapTolerance = 10;
constexpr float wornScale = 0.425f, signScale = 0.6341f;

/// The small package holds the pictures of these heroes.
constexpr std::string_view packagedHeroes[] = {"H1",  "H2",  "H3",  "H4",  "H7",  "H12", "H13",
                                               "H14", "H16", "H21", "H26", "H27", "H28"};

// Turns cascading on for the node and everything below it, so that a fade of the page reaches each
// picture and label. Nodes added later are not covered, which is why appear() calls this just
// before it fades.
void passOpacityOn(Node& node) {
    node.setCascade(true, false);
    for (const auto& child : node.children()) passOpacityOn(*child);
}

void showSlot(Node& frame, const HeroRanks::Slot& slot) {
    // An empty slot shows its bare frame; a worn item shows its own picture, and any other state
    // shows a sign.
    if (slot.state == MIT_STATE::NO_ITEM) return;
    const bool isWorn = slot.state == MIT_STATE::HAS_USER;
    auto& picture = frame.make<Sprite>(isWorn ? lookOf(slot.item_id).picture
                                              : HeroMitItem::signOf(slot.state) + "_normal.png");
    picture.setScale(isWorn ? wornScale : signScale);
    picture.setPosition(frame.size().at(anchor::centre));
}

void openPreview(const std::string& id) {
    // The order of the two tests matters: for a packaged hero the download is not even tried. For
    // the others, a true result from openPackageDownload() keeps the preview closed.
    if (std::ranges::count(packagedHeroes, id) || !openPackageDownload()) gHeroMgr->createHeroNoOwnView(id);
}

}  // namespace

// id_ is declared before page_ and is therefore filled when the layout is chosen; the parameter
// has been moved from by then.
HeroListItem::HeroListItem(std::string id)
    : id_(std::move(id)),
      page_(
          add(Layout::load(gHeroMgr->store.find(id_) ? "heroItemOwned.layout" : "heroItemNotOwned.layout"))) {
    setName("hero" + id_);
    setSize(page_.size());
    page_.part<Label>("name").setText(_T("hero_name_" + id_));
    heroView::showQuality(page_.part<Label>("quality"), gHeroMgr->store.getQualityByHeroId(id_));
    // Turns a name such as "a.png" into "a_small.png".
    page_.part<Sprite>("type").setPicture(text::replaced(hero::getTypeImage(id_), ".png", "_small.png"));
    if (const HeroRecord* hero = gHeroMgr->store.find(id_))
        showOwned(*hero);
    else
        showNotOwned();
    if (const auto tips = gRedTips->hero.heroes.find(id_); tips != gRedTips->hero.heroes.end())
        heroView::showDot(page_, tips->second.totalNums, {11, 11});
}

void HeroListItem::appear() {
    passOpacityOn(page_);
    page_.setOpacity(0);
    page_.run(act::fadeIn(fadeTime));
}

void HeroListItem::showOwned(const HeroRecord& hero) {
    page_.part<Sprite>("frame").setPicture(text::of("hero_quality_frame_", hero.quality, ".png"));
    page_.part("icon").add(createCommonIcon(
        {.icon = hero::portrait(id_), .hero = {{.lv = hero.lv, .military_lv = hero.military_lv}}}));
    page_.part("marching").setVisible(_GPHC<HHerosCommand>()->heroMarching().contains(id_));
    auto& stars = page_.part<LayoutBox>("stars");
    // Stars beyond HERO_MAX_STAR are not drawn. layOut() follows the loop, so that it places all
    // of them.
    for (int star = 0; star < std::min(hero.star, hero::HERO_MAX_STAR); ++star)
        stars.make<Sprite>("star_small_light.png");
    stars.layOut();

    page_.part<Sprite>("rankBadge").setPicture(text::of("RK", hero.military_lv, ".png"));
    heroView::showRank(page_.part<Label>("rank"), hero.military_lv);
    // Positions count from 1, as do the names of the parts: "place1", "place2" and so on.
    for (int position = 1; position <= hero::militarySlots; ++position)
        showSlot(page_.part(text::of("place", position)), HeroRanks::getSlot(hero, position));

    onTapped([id = id_] {
        gHeroMgr->createHeroMainView(id);
        tell(ClickHeroListViewItem{id});
    });
}

// Ends in one of three states: locked, ready to be summoned, or still collecting soul stones. The
// tap for the preview is set before the first return, so it works in all three.
void HeroListItem::showNotOwned() {
    page_.part("icon").add(
        createCommonIcon({.icon = hero::portrait(id_), .gray = true, .hero = CommonIconOptions::Hero{}}));
    onTapped([id = id_] { openPreview(id); });

    // No value from bolUnlock() counts as locked.
    if (!hero_unlock::bolUnlock(id_).value_or(false)) return page_.part("locked").setVisible(true);
    if (hero::canGetNewHero(id_)) {
        // onClicked() hands back the button, whose address then serves btnBeckon().
        btnBeckon_ = &page_.part<QVButton>("btnSummon").onClicked([id = id_] {
            gHeroMgr->actions.getHeroSummon(id);
            tell(ClickSummonHeroBtnInHeroListView{id});
        });
        return btnBeckon_->setVisible(true);
    }
    page_.part("stones").setVisible(true);
    // Reached only if the hero can't be summoned yet. With 30 stones of 80 the bar stands at
    // 0.375; without the casts below, the division would give 0. The cost must be above 0.
    const int held = hero::soulStonesOf(id_), needed = hero::getSummonCost(id_);
    auto& progress = page_.part<QVProgressBar>("progress");
    progress.setRate(held, needed);
    progress.updateSale(float(held) / float(needed));
    page_.part<QVButton>("btnSources").onClicked([id = id_] {
        heroView::openSoulSources(id, ACCESS_WAY::heroBrowseSoul);
    });
}

void HeroListItem::onTapped(std::function<void()> tapped) {
    // The light is on while the touch begins or moves and off in every other phase, so it goes out
    // however the touch ends.
    onTouch([&light = page_.part("light")](const Touch& touch) {
        light.setVisible(touch.phase == TouchPhase::Began || touch.phase == TouchPhase::Moved);
        return TouchAnswer::Claim;
    });
    onTap(std::move(tapped), tapTolerance);
}
