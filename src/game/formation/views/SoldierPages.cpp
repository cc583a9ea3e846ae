/*
 * Lays soldiers out in pages of a swiped list with a page bar below. show() takes in the list and
 * the choice; fill() rebuilds the pages only when the list differs. Taps only send `picked` or
 * `asked`: the tick moves when the owner calls show() again. items_ runs parallel to soldiers_, so
 * one index serves both.
 */
#include "game/formation/views/SoldierPages.h"

#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/army/views/SoldierParts.h"
#include "ui/lists/QVListView.h"
#include "ui/lists/QVPageBar.h"

namespace {

constexpr int SOLDIER_NUM_PER_PAGE = 6, inLine = 3;
constexpr Size itemSize{264, 90};
// Three items across and two lines down: 792 x 180.
constexpr Size pageSize{inLine * itemSize.width, SOLDIER_NUM_PER_PAGE / inLine* itemSize.height};

}  // namespace

SoldierPages::SoldierPages()
    : list_(add(createListView(
          {.size = pageSize, .direction = ScrollDirection::Horizontal, .canPageChange = true}))),
      bar_(make<QVPageBar>()) {
    setSize(pageSize);
    list_.setName("soldierList");
    list_.align(anchor::leftBottom, {});
    bar_.setName("pageBar");
    bar_.setVisible(false);
    list_.pageChanged.connect(scope(), [this](int page) { bar_.setCurPage(page); });
}

void SoldierPages::show(const std::vector<std::string>& soldiers, const std::optional<std::string>& chosen) {
    if (soldiers != soldiers_) {
        soldiers_ = soldiers;
        fill();
    }
    // Stays 1 when nothing is chosen or the chosen soldier isn't in the list. Index 7 gives 7 / 6
    // + 1 = 2.
    int page = 1;
    for (int index = 0; index < std::ssize(soldiers_); ++index) {
        const bool isChosen = soldiers_[index] == chosen;
        items_[index]->part("chosen").setVisible(isChosen);
        if (isChosen) page = index / SOLDIER_NUM_PER_PAGE + 1;
    }
    list_.setCurPage(page);
}

void SoldierPages::fill() {
    // These pointers lead into the pages that removeRows() takes out, so both are emptied
    // together.
    items_.clear();
    list_.removeRows();
    list_.resetCurPage();
    for (int first = 0; first < std::ssize(soldiers_); first += SOLDIER_NUM_PER_PAGE) {
        auto page = std::make_unique<Node>();
        // A last page with fewer items still has the full size, which keeps the paging even.
        page->setSize(pageSize);
        for (int slot = 0; slot < SOLDIER_NUM_PER_PAGE && first + slot < std::ssize(soldiers_); ++slot) {
            // The pointer stays good when the page moves into the list, since only the ownership
            // of the node changes hands.
            items_.push_back(&page->add(createItem(soldiers_[first + slot])));
            items_.back()->align(anchor::leftTop, {itemSize.width * float(slot % inLine),
                                                   pageSize.height - itemSize.height * float(slot / inLine)});
        }
        list_.addRow(std::move(page));
    }
    list_.scrollTo({}, 0);

    constexpr float barBelow = 12;
    const int pages = list_.rowCount();
    list_.setMaxPage(pages);
    bar_.setMaxPage(pages);
    bar_.setCurPage(1);
    bar_.align(anchor::centre, {pageSize.width / 2, -barBelow});
    // Hidden for a single page and for an empty list.
    bar_.setVisible(pages > 1);
}

std::unique_ptr<Layout> SoldierPages::createItem(const std::string& soldier) {
    auto item = Layout::load("formationSoldierItem.layout");
    item->setName("soldier_" + soldier);
    item->part("portrait").make<Sprite>("avatar_" + soldier + ".png");
    item->part<Label>("name").setText(soldierName(soldier));
    item->part("ground").onTap([this, soldier] { picked(soldier); });
    item->part<QVButton>("btnDetail").onClicked([this, soldier] { asked(soldier); });
    return item;
}
