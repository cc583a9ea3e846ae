/*
 * Shows the pieces that take gems and remembers which one is selected. `pieces_` holds them in
 * display order, and the rows are sorted by their place in it. Each row watches its piece's
 * record; a change leads to `followPieces`, which compares a fresh list with the shown one. A tap
 * and a visible change both end in `refresh`, which repaints the rows and then raises `changed`.
 */
#include "game/lord/gems/views/GemEquipList.h"

#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/gems/GemMgr.h"
#include "ui/effects/EffectUtils.h"
#include "ui/icons/QVIcons.h"
#include "ui/widgets/QVLabel.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float fadeSeconds = 0.5f;
constexpr float longestStep = 10;  ///< of a finger that still means a tap

bool looksTheSame(const EquipPiece& a, const EquipPiece& b) {
    return a.idu == b.idu && a.id == b.id && a.streng == b.streng && a.gem_s == b.gem_s;
}

}  // namespace

GemEquipList::GemEquipList(const Node& place, Caption caption)
    : QVScrollList({.viewSize = place.size(), .stacked = true}),
      caption_(caption),
      pieces_(gGemMgr->pieces()) {
    setPosition(place.size().at(anchor::leftTop));
    if (!pieces_.empty()) selected_ = pieces_.front().idu;
    // The records are keyed by piece and carry no display order, so the sort below takes it from
    // `pieces_`.
    Data records = Data::map();
    for (const EquipPiece& piece : pieces_)
        records.set(piece.idu, gLordMgr->equipment.findEquipByIdu(piece.idu, piece.place));
    initWithTable(
        records,
        {.create = [this](const Data& record, const std::string& idu) { return createRow(idu, record); },
         .sort = [this](const Item& a, const Item& b) { return placeOf(a.key) < placeOf(b.key); },
         .immediateCount = 1});
}

std::vector<EquipPiece>::const_iterator GemEquipList::placeOf(const std::string& idu) const {
    // A piece that isn't in the list gives the end and so sorts after all others.
    return std::ranges::find(pieces_, idu, &EquipPiece::idu);
}

// Only the id is kept, so the caller gets the piece as it is now, not as it was when tapped.
std::optional<EquipPiece> GemEquipList::selection() const { return gLordMgr->equipment.find(selected_); }

std::unique_ptr<Node> GemEquipList::createRow(const std::string& idu, const Data& record) {
    const auto piece = gLordMgr->equipment.find(idu);
    if (!piece) return nullptr;
    auto row = Layout::load("gemEquipRow.layout");
    row->setName(idu);
    row->part("iconPlace").add(createIcon({.id = piece->id}, {.size = 70, .skipEvent = true}));
    showRow(*row, *piece);
    // Bound to the row's scope, so the watching ends with the row.
    record.bindUpdate(row->scope(), [this](const auto&, const auto&) { followPieces(); });

    row->onTouch([this, idu, isDragged = false](const Touch& touch) mutable {
        const Vec2 step = touch.point - touch.previous;
        if (touch.phase == TouchPhase::Began) isDragged = false;
        // Measures one move at a time, not the way from the start: a step of (6, 8) is exactly 10
        // long and still a tap, one of (8, 8) is about 11.3 and a drag. The flag then holds until
        // the next touch begins.
        if (touch.phase == TouchPhase::Moved && std::hypot(step.x, step.y) > longestStep) isDragged = true;
        if (touch.phase == TouchPhase::Ended && !isDragged) {
            selected_ = idu;
            refresh();
        }
        return TouchAnswer::Claim;
    });

    // The list stops the actions of its cells at every layout, so what fades is a part of the row.
    Node& face = row->part("face");
    effect::cascadeOpacity(face);
    face.setOpacity(0);
    face.run(act::fadeIn(fadeSeconds));
    return row;
}

void GemEquipList::showRow(Node& row, const EquipPiece& piece) const {
    // The cast holds because the rows come from `createRow`, which loads each one as a layout.
    const auto& parts = static_cast<Layout&>(row);
    parts.part("light").setVisible(piece.idu == selected_);
    parts.part("worn").setVisible(piece.place == EquipPlace::Worn);
    for (const auto& [name, text] :
         {std::pair("name", item::getNameById(piece.id)), {"level", caption_(piece)}}) {
        parts.part<Label>(name).setText(text);
        parts.part<Label>(name).setColor(QVColor::getColorByQuality(items[piece.id].quality));
    }
}

void GemEquipList::followPieces() {
    auto pieces = gGemMgr->pieces();
    if (std::ranges::equal(pieces, pieces_, looksTheSame)) return;
    // Replaced before the layout, whose sorting reads it.
    pieces_ = std::move(pieces);
    layout(Then::Stay);
    refresh();
}

void GemEquipList::refresh() {
    // A piece without a row is passed over; `createRow` paints a row itself when it is made.
    for (const EquipPiece& piece : pieces_)
        if (const Item* row = find(piece.idu)) showRow(*row->node, piece);
    changed();
}
