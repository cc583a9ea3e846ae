/*
 * Lists what a new building needs and checks it when one of two buttons is pressed. `show` fills
 * the list and keeps a pointer to each cell; both buttons then go through `tellMissing`, which
 * flashes and reports the cells that stand in the way. Diamonds get round some needs but not those
 * that stop them. A busy queue is looked at only by the ordinary button, after everything else is
 * met.
 */
#include "game/city/views/overlays/BuildConditions.h"

#include "core/language/TimeTexts.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/widgets/ListView.h"
#include "game/city/BuildingTable.h"
#include "game/city/Costs.h"
#include "ui/screens/Controls.h"
#include "ui/widgets/QVUseDiamondBtn.h"

#include <algorithm>

namespace {

using Kind = UpgradeNeed::Kind;

constexpr float rowHeight = 53;

}  // namespace

BuildConditions::BuildConditions(Callbacks callbacks)
    : callbacks_(std::move(callbacks)), page_(&add(Layout::load("buildConditions.layout"))) {
    page_->part<QVButton>("btnBuild").onClicked([this] { build(); });
    atOnce_ = &page_->part("atOnce").make<QVUseDiamondBtn>(
        UseDiamondOptions{.text = "castle_immBuild", .promt_key = "build_select_out_now_promt_key"});
    atOnce_->setName("btnBuildNow");
    atOnce_->setCallback([this] {
        if (!tellMissing(true)) callbacks_.order(true);
    });
}

void BuildConditions::show(const BuildingRow& row) {
    auto& list = page_->part<ListView>("needs");
    // The pointers lead into the list's rows, so both are emptied together.
    cells_.clear();
    list.removeRows();
    page_->part("orders").setVisible(!row.build_id.empty());
    if (row.build_id.empty()) return;

    for (const UpgradeNeed& need : needsOf(row, WorkKind::Construction)) {
        auto cell = std::make_unique<NeedCell>(need, WorkKind::Construction,
                                               Size{list.size().width, rowHeight}, callbacks_.leave);
        // The pointer has to be taken before the cell moves into the list.
        cells_.push_back(cell.get());
        list.addRow(std::move(cell));
    }
    page_->part<Label>("buildTime").setText(Finished{getTimeString(row.need_time)});
    page_->part<LayoutBox>("timeLine").layOut();
    atOnce_->setNum(getNeedDiamond(row));
    gControls->registerControlID("btn_build_imed", {.ctrl = page_->part("btnBuild")});
}

void BuildConditions::build() {
    if (!tellMissing(false)) {
        // A need of kind `Queue` holds the order back by being listed at all; `isMet` isn't asked.
        // Only the first is reported.
        const auto busy =
            std::ranges::find(cells_, Kind::Queue, [](NeedCell* cell) { return cell->need().kind; });
        if (busy == cells_.end()) {
            callbacks_.order(false);
        } else {
            (*busy)->flash();
            (*busy)->need().tell();
        }
    }
    // Comes after the order, so that callback must leave this page alive.
    callbacks_.tapped();
}

/// Each cost has its own outline, while the buildings of one `Kind` share one. A building that is too low is
/// named only when that outline starts.
bool BuildConditions::tellMissing(bool withDiamonds) {
    bool isMissing = false;
    for (NeedCell* cell : cells_) {
        const UpgradeNeed& need = cell->need();
        if (need.kind == Kind::Queue) continue;
        if (need.isMet || (withDiamonds && !need.stopsDiamonds())) {
            // Quiets a cell that an earlier press set flashing, for instance when the ordinary
            // button missed a cost that diamonds now cover.
            cell->stopFlashing();
            continue;
        }
        isMissing = true;
        // With two unmet `Standing` needs the first flashes and is told, and the second does
        // neither. Two unmet costs both flash and are both told.
        const bool isOutlineTaken = need.kind != Kind::Cost && isFlashing(need.kind);
        if (!isOutlineTaken) cell->flash();
        if (!isOutlineTaken || need.kind != Kind::Standing) need.tell();
    }
    return isMissing;
}

bool BuildConditions::isFlashing(Kind kind) const {
    return std::ranges::any_of(
        cells_, [&](NeedCell* cell) { return cell->need().kind == kind && cell->isFlashing(); });
}
