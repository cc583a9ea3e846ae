/*
 * Shows the bag's pieces as a scrolling list that is filled by a timer. refresh compares the bag
 * with the cells that exist, removes those whose piece has gone and queues the pieces that lack
 * one; addNextCell turns one queued piece into a cell per call. The piece's idu is the key that
 * ties bag, queue and cells together. watchBag moves the subscription over when the lord's record
 * gets another bag.
 */
#include "game/lord/views/EquipBagPage.h"

#include "core/language/LangManager.h"
#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/views/EquipIcon.h"
#include "ui/lists/QVScrollList.h"
#include "ui/screens/Controls.h"

#include <algorithm>

namespace {

constexpr ScrollListOptions listLook{.viewSize = {435, 465}, .gridSpace = {5.8f, 3.5f}};
constexpr float fillInterval = 0.01f;
constexpr float fadeSeconds = 1.25f;

// Orders both the queue and the list, by the item's sort and then by streng: (3, 9) comes before
// (4, 1). If the two orders differed, cells would no longer arrive in the order in which they are
// shown.
std::pair<int, int> rankOf(const std::string& id, int streng) { return {items[id].sort, streng}; }

std::unique_ptr<Node> createCell(const EquipPiece& piece) {
    auto cell = std::make_unique<Node>();
    cell->setSize({80, 80});
    auto& ground = cell->make<Sprite>("80_80.png");
    ground.setPosition(cell->size().at(anchor::centre));
    // The ground alone starts unseen and fades in; the icon above it is there at once.
    ground.setOpacity(0);
    ground.run(act::fadeIn(fadeSeconds));
    cell->add(createEquipIcon(piece));
    return cell;
}

}  // namespace

EquipBagPage::EquipBagPage()
    : page_(add(Layout::load("lordEquipBag.layout"))),
      list_(page_.part("list").make<QVScrollList>(listLook)) {
    list_.setName("equipBag");
    list_.updateSortFunction([](const auto& a, const auto& b) {
        const auto rank = [](const Data& piece) {
            return rankOf(piece["id"].text(), int(piece["streng"].whole()));
        };
        return rank(a.value) < rank(b.value);
    });
    page_.part<Label>("whereToGet").setText(_TB("bk_tips8"));
    // A new record of the lord brings a new bag.
    lordInfo().bind(scope(), "equip_bag", [this](const auto&, const Data&) { watchBag(); });
    // One cell per call, so a bag of 100 pieces needs at least a second to fill.
    every(fillInterval, [this] { addNextCell(); });
}

void EquipBagPage::watchBag() {
    // Drops the binding to the former bag first, or its changes would go on calling refresh.
    bagScope_.end();
    gLordMgr->equipment.getLordEquipInBag().bindUpdate(bagScope_,
                                                       [this](const auto&, const Data&) { refresh(); });
    refresh();
}

void EquipBagPage::refresh() {
    auto pieces = gLordMgr->equipment.pieces(EquipPlace::Bag);
    page_.part("emptyHint").setVisible(pieces.empty());
    list_.setTouchable(!pieces.empty());

    // Goes through a copy, because removing a cell changes the list that is being walked.
    for (const auto& cell : std::vector(list_.getAllBindItems()))
        if (std::ranges::find(pieces, cell.key, &EquipPiece::idu) == pieces.end())
            list_.removeBindItem(cell.key);
    list_.layout(QVScrollList::Then::Stay);

    // With cells for A and B and a bag of B and C, A's cell has just been removed, B is dropped
    // here and C alone is left to wait.
    std::erase_if(pieces, [this](const EquipPiece& piece) { return list_.find(piece.idu) != nullptr; });
    std::ranges::stable_sort(pieces, {},
                             [](const EquipPiece& piece) { return rankOf(piece.id, piece.streng); });
    // Replaces the old queue altogether, so a piece that left the bag before its turn gets no
    // cell.
    waiting_.assign(pieces.begin(), pieces.end());
}

void EquipBagPage::addNextCell() {
    if (waiting_.empty()) return;
    const EquipPiece piece = std::move(waiting_.front());
    waiting_.pop_front();
    // Asked before the cell is added; afterwards the list would not be empty. The control is thus
    // registered when the first cell arrives.
    const bool isFirst = list_.getAllBindItems().empty();
    list_.addBindNode(piece.idu, createCell(piece),
                      gLordMgr->equipment.findEquipByIdu(piece.idu, piece.place));
    list_.layout(QVScrollList::Then::Stay);
    if (isFirst) RegisterEqItems();
}

void EquipBagPage::RegisterEqItems() const {
    if (const auto& cells = list_.getAllBindItems(); !cells.empty())
        gControls->registerControlID("btn_lord_equip", {.ctrl = *cells.front().node});
}
