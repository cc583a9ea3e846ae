/*
 * Lays out the entries of one tab as rows of cells and keeps them in step with the bag. `fill`
 * gathers items and pieces into `places_`, sorts them and reloads the list, whose rows come from
 * `createRow`. Changes arrive through `followItem` and `followPiece`: a new count goes straight to
 * its cell, whereas an arrival or loss sets up one `fill` for later. `select` moves the light
 * between cells and fires `selectionChanged`. `places_` must stay sorted, because `holds` and
 * `cellOf` use binary searches.
 */
#include "game/items/bag/views/BagGrid.h"

#include "core/messages/SoundMessages.h"
#include "engine/nodes/Sprite.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/UserLordMgr.h"
#include "ui/icons/QVIcons.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>
#include <functional>
#include <utility>

namespace {

constexpr int columns = 4;
constexpr float cellSize = 80, pitchX = 100, pitchY = 90;
constexpr Size viewSize{440, 510};

}  // namespace

class BagGrid::Cell : public Node {
public:
    explicit Cell(const BagEntry& entry)
        : icon_(add(createIcon({.id = entry.id}, {.style = ICON_TYPE::LIGHT_ITEM, .skipEvent = true}))) {
        setSize({cellSize, cellSize});
        setName(entry.isPiece() ? "piece_" + entry.idu : entry.id);
        icon_.setPosition(size().at(anchor::centre));
        if (!entry.isPiece()) showCount(gItemMgr->getItemById(entry.id));
    }

    void showCount(double count) { icon_.data().num = count; }

    void setSelected(bool isSelected) {
        // The old light goes first, so that repeated calls don't stack two.
        if (Node* light = child("light")) light->remove();
        if (!isSelected) return;
        Node& light = add(std::make_unique<Sprite>("item_frame_light.png"), 1);
        light.setName("light");
        light.setPosition(size().at(anchor::centre));
    }

private:
    Icon<ItemIconData>& icon_;
};

BagGrid::BagGrid() : LongList({.size = viewSize, .usualHeight = pitchY}) {
    setAnchor(anchor::leftTop);
    onCreateRow(std::bind_front(&BagGrid::createRow, this));
    gItemMgr->bag().bindUpdate(scope(), std::bind_front(&BagGrid::followItem, this));
    gItemMgr->equipList().bindUpdate(scope(), std::bind_front(&BagGrid::followPiece, this));
}

// --- What the tab holds

std::optional<BagGrid::Place> BagGrid::placeOf(const BagEntry& entry) const {
    const ItemRow* row = items.find(entry.id);
    if (!row || !entry.isInTab(*row, tab_)) return {};
    return Place{row->sort, entry};
}

// Places compare by `sort`, then `id`, then `idu`, so two items with the same `sort` are still
// told apart.
bool BagGrid::holds(const Place& place) const { return std::ranges::binary_search(places_, place); }

void BagGrid::fill(Show show) {
    // Resetting the flags makes a refill that is still waiting return at once, as this layout
    // already covers it.
    isRefillDue_ = hasLostItem_ = false;
    places_.clear();
    const auto add = [this](const BagEntry& entry) {
        if (auto place = placeOf(entry)) places_.push_back(std::move(*place));
    };
    gItemMgr->bag().each([&](std::string_view id, const Data&) { add({std::string(id)}); });
    for (const EquipPiece& piece : gLordMgr->equipment.pieces(EquipPlace::Bag)) add({piece.id, piece.idu});
    std::ranges::sort(places_);
    // Rounds up to whole rows: 9 entries give (9 + 3) / 4 = 3.
    reload((int(places_.size()) + columns - 1) / columns, show);
    setTouchable(content().size().height > view().height);
}

/// An item that has left the tab moves the selection to the first cell, if there is one; not in the last tab.
void BagGrid::refillSoon() {
    if (std::exchange(isRefillDue_, true)) return;
    after(0, [this] {
        if (!isRefillDue_) return;
        // Copied first, since `fill` clears the flag.
        const bool hasLostItem = hasLostItem_;
        fill(hasLostItem ? Show::Top : Show::Same);
        if (hasLostItem && !places_.empty() && tab_ != lastBagTab) selectFirst();
    });
}

// Known with a count: the label alone changes. Known without one, or new with one: a refill is
// due. Neither: nothing to do. Items outside the tab stop at `placeOf`.
void BagGrid::followItem(const std::string& id, const Data& count) {
    const auto place = placeOf({id});
    if (!place) return;
    const bool isKnown = holds(*place);
    if (isKnown && count) {
        if (Cell* cell = cellOf({id})) cell->showCount(count.number());
    } else if (isKnown || count) {
        hasLostItem_ = hasLostItem_ || isKnown;
        refillSoon();
    }
}

// `hasLostItem_` stays untouched, so pieces by themselves move neither the selection nor the list
// to the top.
void BagGrid::followPiece(const std::string&, const Data&) { refillSoon(); }

// --- What is shown

std::unique_ptr<Node> BagGrid::createRow(int row) {
    auto cells = std::make_unique<Node>();
    cells->setSize({viewSize.width, pitchY});
    // The last row may be short: with 9 entries row 2 runs from 8 to 9 and holds one cell.
    const int end = std::min(int(places_.size()), (row + 1) * columns);
    for (int index = row * columns; index < end; ++index) {
        const BagEntry& entry = places_[std::size_t(index)].entry;
        Cell& cell = cells->make<Cell>(entry);
        cell.setPosition({pitchX - cellSize + pitchX * float(index % columns), 0});
        cell.setSelected(entry == selection_);
        // The entry is captured by value, because a refill replaces what `places_` holds.
        cell.onTap([this, entry] {
            select(entry);
            if (!entry.isPiece() && items[entry.id].sell <= 0) _GSN(PLAY_DEFAULT_MUSIC{});
        });
    }
    return cells;
}

BagGrid::Cell* BagGrid::cellOf(const BagEntry& entry) const {
    const auto place = placeOf(entry);
    if (!place || !holds(*place)) return nullptr;
    const auto index = int(std::ranges::lower_bound(places_, *place) - places_.begin());
    // Index 9 is the second cell of row 2, the third row. A row out of view has no cells to
    // return.
    const Node* cells = row(index / columns);
    return cells ? static_cast<Cell*>(cells->children()[std::size_t(index % columns)].get()) : nullptr;
}

void BagGrid::showTab(int tab) {
    tab_ = tab;
    fill(Show::Top);
    selectFirst();
}

void BagGrid::selectFirst() { select(places_.empty() ? BagEntry{} : places_.front().entry); }

void BagGrid::select(BagEntry entry) {
    // The old cell must be looked up before `selection_` is overwritten; if it is out of view or
    // has left the tab, there is none to darken.
    if (Cell* old = cellOf(selection_)) old->setSelected(false);
    selection_ = std::move(entry);
    if (Cell* selected = cellOf(selection_)) selected->setSelected(true);
    selectionChanged();
}
