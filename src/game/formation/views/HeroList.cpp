/*
 * Sorts hero records and lays out their heads in a scrolling row or column. The constructor does
 * all the filling: sorted() fixes the order, addItem() makes one item for each hero, and empty
 * items fill up the last page. The items own the heads, while heads_ keeps plain pointers in the
 * order shown, so an index in heads_ also tells the page. A tap sends itemClicked first and then
 * moves the mark.
 */
#include "game/formation/views/HeroList.h"

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/formation/views/HeroListHead.h"
#include "game/hero/HHerosCommand.h"
#include "game/hero/HeroTable.h"
#include "net/ProxyManager.h"
#include "ui/lists/QVListView.h"

#include <algorithm>
#include <array>

namespace {

// The result points into `records`, so it must not outlive them; the constructor uses it up at
// once.
std::vector<const HeroRecord*> sorted(const HeroRecords& records, const HeroListOptions& options) {
    const auto placeOf = [&](const HeroRecord& hero) {
        for (const auto& [place, id] : options.order)
            if (id == hero.id) return place;
        // A hero missing from `order` comes behind all places up to formation::places.
        return formation::places + 1;
    };
    // The lower key comes first.
    const auto keyOf = [&](const HeroRecord* record) -> std::array<int, 5> {
        const int number = hero::numberOf(record->id);
        // Arrays compare element by element. A fighter gets 0 and comes first, and the minus signs
        // put high values first: {0, -30, ...} is less than {0, -25, ...}, so level 30 precedes
        // level 25. The number settles what is left.
        if (options.sortType == HeroListOptions::by_battle_on)
            return {record->battle_on != 1, -record->lv, -record->military_lv, -record->star, number};
        // The elements not given are 0. With by_number the first is 0 too, so the number alone
        // decides.
        return {options.sortType == HeroListOptions::by_fmt_pos ? placeOf(*record) : 0, number};
    };
    std::vector<const HeroRecord*> list;
    for (const auto& [id, hero] : records) list.push_back(&hero);
    std::ranges::stable_sort(list, {}, keyOf);
    return list;
}

std::unique_ptr<Node> emptyItem(Size size) {
    auto item = std::make_unique<Node>();
    item->setSize(size);
    return item;
}

}  // namespace

HeroList::HeroList(const HeroRecords& records, HeroListOptions options) : options_(std::move(options)) {
    setSize(options_.size);
    const Vec2 middle = size().at(anchor::centre);
    if (!options_.listBg.empty()) make<NineSlice>(options_.listBg, size()).setPosition(middle);

    const auto [width, height] = size();
    const bool isRow = options_.direction == ScrollDirection::Horizontal;
    // The view is smaller than the list along the scroll direction. The default 760 x 100 row gets
    // a view 720 wide, which holds six items of 120.
    list_ = &add(createListView({.size = isRow ? Size{width - 40, height} : Size{width + 10, height - 70},
                                 .direction = options_.direction,
                                 .canPageChange = options_.bPageChange}));
    list_->setName("heads");
    list_->align(anchor::centre, middle);
    list_->setTouchable(options_.touchEnable);
    for (const HeroRecord* hero : sorted(records, options_)) addItem(*hero);
    // A last page that isn't full would slide back at the next touch.
    while (pages() > 1 && list_->rowCount() < pages() * headsPerPage())
        list_->addRow(emptyItem(options_.itemSize));
    list_->setMaxPage(pages());
    list_->scrollToTop();
}

void HeroList::addItem(const HeroRecord& hero) {
    constexpr Vec2 roomForBars{0, 10}, marchMarkAt{40, 20};
    auto item = emptyItem(options_.itemSize);
    auto& head = item->make<HeroListHead>(hero, options_.showHpAnger);
    head.setName("head_" + hero.id);
    head.setPosition(item->size().at(anchor::centre) + (options_.showHpAnger ? roomForBars : Vec2{}));
    // The id is copied because the record is only borrowed for this call.
    head.clicked.connect(scope(), [this, id = hero.id] {
        itemClicked(id);
        showSelect(id);
    });
    // Looked up once, when the item is made; a march that starts later doesn't add a mark.
    if (options_.showMarch && _GPHC<HHerosCommand>()->heroMarching().contains(hero.id)) {
        auto& mark = item->make<Sprite>("lord_battle_icon.png");
        mark.setName("march_" + hero.id);
        mark.setPosition(marchMarkAt);
    }
    heads_.push_back(&head);
    list_->addRow(std::move(item));
}

HeroListHead* HeroList::getHeroHeadById(const std::string& hero) const {
    const auto found = std::ranges::find(heads_, hero, &HeroListHead::getId);
    return found != heads_.end() ? *found : nullptr;
}

void HeroList::showSelect(const std::string& hero) {
    if (!options_.showSelect) return;
    // Goes through all heads, so the old mark goes out in the same pass. An id that isn't in the
    // list just clears the mark.
    for (HeroListHead* head : heads_) head->showSelect(head->getId() == hero);
}

int HeroList::headsPerPage() const {
    const bool isRow = options_.direction == ScrollDirection::Horizontal;
    const Rect& view = list_->view();
    // At least 1, since pages() and turnTo() divide by it, even when an item is larger than the
    // view.
    return std::max(
        1, int(isRow ? view.width / options_.itemSize.width : view.height / options_.itemSize.height));
}

// Rounds up: 7 heads at 6 a page give (7 + 5) / 6 = 2. No heads give 0. The empty items aren't in
// heads_, so padding doesn't raise the count.
int HeroList::pages() const { return (int(heads_.size()) + headsPerPage() - 1) / headsPerPage(); }

void HeroList::turnTo(const std::string& hero) {
    const auto found = std::ranges::find(heads_, hero, &HeroListHead::getId);
    if (found == heads_.end()) return;
    // Counts from 0, while the list counts pages from 1: index 7 at 6 a page gives 1, which is
    // page 2.
    const int before = int(found - heads_.begin()) / headsPerPage();
    list_->setCurPage(before + 1);
    const Size view = list_->view().size();
    // A row moves left by whole views. A column is measured from the bottom: with a content height
    // of 600 and a view of 200, the first page needs 200 - 600 = -400 and the third 0.
    list_->setOffset(options_.direction == ScrollDirection::Horizontal
                         ? Vec2{-view.width * float(before), 0}
                         : Vec2{0, view.height * float(before + 1) - list_->content().size().height});
}
