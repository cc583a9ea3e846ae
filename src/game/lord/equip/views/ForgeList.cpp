/*
 * Lists the lord's pieces from a sorted snapshot taken at construction. `addNextRow` adds one row
 * and calls itself again after a short delay until the snapshot is used up. Each row is bound to
 * its piece's record and follows its level; `select` lights a row and hands the piece, looked up
 * afresh, to the callback.
 */
#include "game/lord/equip/views/ForgeList.h"

#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/equip/EquipTables.h"
#include "game/lord/equip/views/ForgeTab.h"
#include "ui/icons/ItemLook.h"
#include "ui/widgets/QVLabel.h"

#include <algorithm>
#include <tuple>

namespace {

constexpr float rowInterval = 0.05f;
constexpr float fadeTime = 0.5f;
constexpr float tapTolerance = 10;

// Relies on `Worn` ranking below `Bag`. The minus puts the higher level first, as -12 < -5; full
// ties keep their order through the stable sort.
bool comesBefore(const EquipPiece& a, const EquipPiece& b) {
    return std::tuple(a.place, items[a.id].sort, -a.streng) <
           std::tuple(b.place, items[b.id].sort, -b.streng);
}

std::vector<EquipPiece> sortItemData(ForgeType tab) {
    std::vector<EquipPiece> listed;
    for (const EquipPlace place : {EquipPlace::Worn, EquipPlace::Bag})
        for (EquipPiece& piece : gLordMgr->equipment.pieces(place))
            if (tab == ForgeType::Strengthen || !isSpecialEquip(piece.id)) listed.push_back(std::move(piece));
    std::ranges::stable_sort(listed, comesBefore);
    return listed;
}

}  // namespace

class ForgeList::Row : public Node {
public:
    Row(EquipPiece shown, ForgeType tab)
        : piece(std::move(shown)), tab_(tab), page_(add(Layout::load("forgingEquipRow.layout"))) {
        setName("piece_" + piece.idu);
        setSize(page_.size());
        page_.part<Sprite>("quality").setPicture(qualityPicture(formatPosByEquipId(piece.id).quality));
        page_.part<Sprite>("icon").setPicture(lookOf(piece.id).picture);
        page_.part<Label>("name").setText(item::getNameById(piece.id));
        for (const char* label : {"name", "detail"})
            page_.part<Label>(label).setColor(colorOfEquip(piece.id));
        setLevel(piece.streng);

        page_.setCascade(true, false);
        page_.setOpacity(0);
        page_.run(act::fadeIn(fadeTime));
    }

    void setLevel(int level) {
        // Kept in the row too, as the list's sort function reads the level from there.
        piece.streng = level;
        page_.part<Label>("detail").setText(
            tab_ == ForgeType::Advance
                ? lordLevelOfEquip(piece.id)
                : Finished{text::of("(", level, "/", getLordLimitById(piece.id), ")")});
    }
    void setSelected(bool selected) { page_.part("light").setVisible(selected); }

    EquipPiece piece;

private:
    const ForgeType tab_;
    Layout& page_;
};

ForgeList::ForgeList(Size size, ForgeType tab, std::string idu, Selected selected)
    : QVScrollList({.viewSize = size, .stacked = true}),
      tab_(tab),
      pieces_(sortItemData(tab)),
      selected_(std::move(selected)),
      wanted_(std::move(idu)) {
    // Worn pieces sort first, so a front piece that isn't worn means that none is.
    if (wanted_.empty() && !pieces_.empty())
        wanted_ = (pieces_.front().place == EquipPlace::Worn ? pieces_.front() : pieces_.back()).idu;
    // The first row may be the wanted one: then `selected` runs within this constructor, before
    // the caller has the list.
    addNextRow();
}

void ForgeList::addNextRow() {
    const std::size_t index = getAllBindItems().size();
    if (index == pieces_.size()) {
        isComplete_ = true;
        // The rows were added in this order already; the function is for levels that change later.
        return updateSortFunction([](const Item& a, const Item& b) {
            return comesBefore(static_cast<Row*>(a.node)->piece, static_cast<Row*>(b.node)->piece);
        });
    }

    const EquipPiece& piece = pieces_[index];
    auto row = std::make_unique<Row>(piece, tab_);
    row->onTap([this, idu = piece.idu] { select(idu); }, tapTolerance);
    // The captured reference stays valid when the `unique_ptr` is moved below, since the row
    // itself doesn't move.
    gLordMgr->equipment.findEquipByIdu(piece.idu, piece.place)
        .bindUpdate(row->scope(), [this, &row = *row](const std::string& field, const Data& level) {
            if (field != "streng") return;
            row.setLevel(int(level.whole()));
            if (isComplete_) layout(Then::Stay);
        });
    addBindNode(piece.idu, std::move(row));
    layout(Then::Stay);

    // Comes after `addBindNode`, because `select` can light only rows that are in the list.
    if (piece.idu == wanted_) {
        select(piece.idu);
        scrollToItem(piece.idu, Place::Bottom);  // the last one so far
    }
    after(rowInterval, [this] { addNextRow(); });
}

void ForgeList::select(const std::string& idu) {
    const auto piece = gLordMgr->equipment.find(idu);
    if (!piece) return;
    // A tap on an early row thus replaces the wish, and the piece first wanted doesn't take the
    // selection when its row appears.
    wanted_ = idu;
    for (const Item& item : getAllBindItems()) static_cast<Row*>(item.node)->setSelected(item.key == idu);
    selected_(*piece);
}
