/*
 * Fills a scrolling column with a cell per hero and lets one of them be chosen. The constructor
 * makes the list and both arrows before it calls fill(), because fill() ends in checkBoarder() and
 * choose(), which need them. A tap and a call from outside both go through choose(), which sets
 * the frames by way of marks_ and then tells options_.fun. The arrows are brought up to date when
 * the list reports a move and when a page turn ends.
 */
#include "game/hero/views/QVCommonHeroScrollView.h"

#include "engine/nodes/Sprite.h"
#include "game/hero/HeroMessages.h"
#include "game/hero/HeroTable.h"
#include "ui/icons/QVIcons.h"
#include "ui/lists/QVScrollList.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <tuple>

namespace {

constexpr Size viewSize{100, 460};
// A press on an arrow moves the list by `step`, one point more than a row, so by about one hero.
constexpr float rowHeight = 94, step = 95, pageTime = 0.2f, badgeSize = 28;
constexpr std::size_t mostHeroes = 31;

/// Higher goes first.
auto rankOf(const Data& hero) {
    // Tuples compare field by field: a hero in battle at level 10 goes before an idle one at level
    // 60, and the power counts only between equal levels.
    return std::tuple(hero["battle_on"].whole(), hero["lv"].whole(), hero["sword"].number());
}

}  // namespace

QVCommonHeroScrollView::QVCommonHeroScrollView(HeroStripOptions options)
    : options_(std::move(options)),
      list_(&add(std::make_unique<QVScrollList>(ScrollListOptions{.viewSize = viewSize}))) {
    setSize(viewSize);
    list_->align(anchor::leftTop, {0, viewSize.height});
    // The arrows stand at heights 480 and -20, outside the strip's own size, so its parent has to
    // leave room above and below.
    up_ = &addArrow(-90, viewSize.height + 20, -1);
    down_ = &addArrow(90, -20, 1);
    list_->moved.connect(scope(), [this] { checkBoarder(); });
    fill();
}

void QVCommonHeroScrollView::fill() {
    auto heroes = options_.tbHeroInfo.entries();
    // Heroes that are equal in all three values keep the order of the data, since the sort is
    // stable.
    if (options_.sorted)
        std::stable_sort(heroes.begin(), heroes.end(),
                         [](const auto& a, const auto& b) { return rankOf(a.second) > rankOf(b.second); });
    for (const auto& [idu, hero] : heroes) {
        const std::string id = hero["id"].text();
        auto cell = std::make_unique<Node>();
        cell->setSize({viewSize.width, rowHeight});
        auto& icon = cell->add(createIcon(HeroIconData{.id = id,
                                                       .lv = int(hero["lv"].whole()),
                                                       .star = int(hero["star"].whole()),
                                                       .military_lv = int(hero["military_lv"].whole())},
                                          {.skipEvent = true}));
        icon.align(anchor::leftBottom, {5, 7});
        // Icons go by the hero's kind, so a second hero of one kind would take the place of the
        // first here. marks_ goes by the hero's own id and keeps both.
        icons_[id] = &icon;
        auto& badge = icon.add(std::make_unique<Sprite>(hero::getTypeImage(id)), 5);
        // Brings the badge to a width of 28: a picture 56 wide gets scale 0.5.
        badge.setScale(badgeSize / badge.size().width);
        badge.align(anchor::rightTop, {80, 80});
        // The mark holds a reference to the icon, which its cell owns. It may be called only as
        // long as the list keeps that cell.
        marks_.emplace_back(idu, [&icon](bool chosen) { icon.data().bSelect = chosen; });
        cell->onTap([this, idu = idu] { choose(idu); }, 10);
        // Lets the touch through to the list, so that a drag that begins on a cell can scroll.
        cell->setSwallows(false);
        list_->addBindNode(idu, std::move(cell), hero);
    }
    if (!options_.bolNotShowAddNewHero) addSummoning();
    list_->layout();
    checkBoarder();

    // Sorted strips start with their first hero; unsorted or empty ones fall back to options_.idu.
    // If the list has no such cell, nothing is chosen and options_.fun isn't called. Otherwise it
    // is called while the strip is still being constructed.
    const std::string first = options_.sorted && !heroes.empty() ? heroes.front().first : options_.idu;
    if (!list_->find(first)) return;
    list_->scrollToItem(first, QVScrollList::Place::Top);
    choose(first);
}

void QVCommonHeroScrollView::addSummoning() {
    auto cell = std::make_unique<Node>();
    cell->setSize({80, 92});
    // marks_ has one entry per hero by now, so this must run after the heroes are added. Up to 31
    // heroes the cell offers the summoning; from 32 on it stays as empty room at the end.
    if (marks_.size() <= mostHeroes) {
        cell->make<Sprite>("hero_add_80_80.png").setPosition({45, 46});
        cell->onTap(
            [] {
                BaseScene& scene = gSceneMgr->getScene();
                if (scene.getView<HeroMain>()) scene.removeView<HeroMain>();
                scene.openView(Summon{});
            },
            10);
        cell->setSwallows(false);
    }
    list_->addBindNode("add", std::move(cell));
}

void QVCommonHeroScrollView::choose(const std::string& idu) {
    // An id that no hero has clears every frame, yet is still passed to the callback.
    for (const auto& [each, mark] : marks_) mark(each == idu);
    // The callback runs from a copy, so the function object outlives the strip if the callback
    // removes it. An empty one is skipped.
    if (const auto chosen = options_.fun) chosen(idu);
}

void QVCommonHeroScrollView::cleanAllChooseFrame() {
    for (const auto& [each, mark] : marks_) mark(false);
}

// --- Pages

QVButton& QVCommonHeroScrollView::addArrow(float rotation, float height, int direction) {
    auto& arrow = add(createButton({.images = ButtonImages::plate("pageright_26_46")}));
    arrow.setRotation(rotation);
    arrow.setPosition({viewSize.width / 2 - 5, height});
    arrow.onClicked([this, direction] { page(direction); });
    return arrow;
}

void QVCommonHeroScrollView::page(int direction) {
    list_->scrollBy({0, step * float(direction)}, pageTime, [this] { checkBoarder(); });
}

void QVCommonHeroScrollView::checkBoarder() {
    up_->setIsEnabled(!list_->isAtTop());
    down_->setIsEnabled(!list_->isAtBottom());
}
