#include "game/items/bag/views/BagGrid.h"

#include "core/messages/SoundMessages.h"
#include "engine/nodes/Sprite.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/UserLordMgr.h"
#include "ui/icons/QVIcons.h"
#include "ui/screens/NotificationCenter.h"

#include <functional>
#include <tuple>
#include <utility>

namespace {

std::string keyOf(const BagEntry& entry) { return entry.isPiece() ? "piece_" + entry.idu : entry.id; }

}  // namespace

/// A place in the grid. Its icon is made when it is first seen, and drawn only while it is in view.
class BagGrid::Cell : public Node {
public:
    Cell(BagEntry shown, const ItemRow& itsRow) : entry(std::move(shown)), row(itsRow) {
        setSize({80, 80});
        setName(keyOf(entry));
    }

    void setInView(bool isInView) {
        if (isInView && !icon_) {
            icon_ = &add(createIcon({.id = entry.id}, {.style = ICON_TYPE::LIGHT_ITEM, .skipEvent = true}));
            icon_->setPosition(size().at(anchor::centre));
            if (!entry.isPiece()) showCount(gItemMgr->getItemById(entry.id));
        }
        if (icon_) icon_->setVisible(isInView);
    }

    void showCount(double count) {
        if (icon_) icon_->data().num = count;
    }

    void setSelected(bool isSelected) {
        if (Node* light = child("light")) light->remove();
        if (!isSelected) return;
        Node& light = add(std::make_unique<Sprite>("item_frame_light.png"), 1);
        light.setName("light");
        light.setPosition(size().at(anchor::centre));
    }

    const BagEntry entry;
    const ItemRow& row;

private:
    Icon<ItemIconData>* icon_ = nullptr;
};

BagGrid::BagGrid() : QVScrollList({.viewSize = {440, 510}, .gridSpace = {20, 10}}) {
    updateSortFunction([](const Item& a, const Item& b) {
        const Cell &first = static_cast<Cell&>(*a.node), &second = static_cast<Cell&>(*b.node);
        return std::tie(first.row.sort, first.entry) < std::tie(second.row.sort, second.entry);
    });
    moved.connect(scope(), [this] { drawCellsInView(); });
    laidOut.connect(scope(), [this] {
        setTouchable(content().size().height > view().height);
        drawCellsInView();
    });

    gItemMgr->bag().each([this](std::string_view id, const Data&) { addCell({std::string(id)}); });
    for (const EquipPiece& piece : gLordMgr->equipment.pieces(EquipPlace::Bag))
        addCell({piece.id, piece.idu});

    gItemMgr->bag().bindUpdate(scope(), std::bind_front(&BagGrid::followItem, this));
    gItemMgr->equipList().bindUpdate(scope(), std::bind_front(&BagGrid::followPiece, this));
}

// --- Cells come and go

/// An entry without a row belongs to no tab and gets no cell.
void BagGrid::addCell(const BagEntry& entry) {
    const ItemRow* row = items.find(entry.id);
    if (!row) return;
    auto cell = std::make_unique<Cell>(entry, *row);
    cell->setVisible(entry.isInTab(*row, tab_));
    cell->setSelected(entry == selection_);
    cell->onTap([this, entry, row] {
        select(entry);
        if (!entry.isPiece() && row->sell <= 0) _GSN(PLAY_DEFAULT_MUSIC{});
    });
    cells_[keyOf(entry)] = cell.get();
    addBindNode(keyOf(entry), std::move(cell));
    layOutSoon();
}

void BagGrid::removeCell(const std::string& key) {
    cells_.erase(key);
    removeBindItem(key);
    layOutSoon();
}

void BagGrid::followItem(const std::string& id, const Data& count) {
    const auto cell = cells_.find(id);
    if (cell == cells_.end()) {
        if (count) addCell({id});
    } else if (count) {
        cell->second->showCount(count.number());
    } else {
        hasLostItem_ = true;
        removeCell(id);
    }
}

void BagGrid::followPiece(const std::string& idu, const Data& piece) {
    const BagEntry entry{piece["id"].text(), idu};
    if (piece && !cells_.contains(keyOf(entry))) addCell(entry);
    if (!piece && cells_.contains(keyOf(entry))) removeCell(keyOf(entry));
}

/// An item that has left the bag moves the selection to the first cell, if there is one; not in the last tab.
void BagGrid::layOutSoon() {
    if (std::exchange(isLayoutDue_, true)) return;
    after(0, [this] {
        if (!std::exchange(isLayoutDue_, false)) return;
        const bool hasLostItem = std::exchange(hasLostItem_, false);
        layout(hasLostItem ? Then::ShowTop : Then::KeepCells);
        if (const BagEntry first = firstShown(); hasLostItem && first && tab_ != lastBagTab) select(first);
    });
}

// --- What is shown

void BagGrid::showTab(int tab) {
    tab_ = tab;
    isLayoutDue_ = hasLostItem_ = false;
    for (const auto& [key, cell] : cells_) cell->setVisible(cell->entry.isInTab(cell->row, tab));
    layout();
    select(firstShown());
}

BagEntry BagGrid::firstShown() const {
    const Item* first = getFirstVisibleItem();
    return first ? static_cast<Cell*>(first->node)->entry : BagEntry{};
}

void BagGrid::select(BagEntry entry) {
    if (const auto old = cells_.find(keyOf(selection_)); old != cells_.end()) old->second->setSelected(false);
    selection_ = std::move(entry);
    if (selection_) cells_.at(keyOf(selection_))->setSelected(true);
    selectionChanged();
}

void BagGrid::drawCellsInView() {
    const float bottom = -offset().y, top = bottom + view().height;
    for (const auto& [key, cell] : cells_) {
        if (!cell->isVisible()) continue;
        const Rect box = cell->box();
        cell->setInView(box.top() > bottom && box.y < top);
    }
}
