/*
 * Builds the pieces that the trap screens share: an icon, a cell for one cost and a panel that
 * counts work down. The panel looks at the work anew on each refresh(), so a screen calls that
 * after the data has changed. While work runs, a timer calls updateTime() each second; when no
 * time is left, this calls refresh(), which stops the timer and shows the idle part.
 */
#include "game/wall/views/TrapParts.h"

#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "core/player/User.h"
#include "engine/nodes/Sprite.h"
#include "game/army/SoldierTable.h"
#include "game/city/Costs.h"
#include "game/wall/TrapRules.h"
#include "game/wall/views/WallPage.h"
#include "ui/widgets/QVButton.h"

#include <cmath>

Sprite& addTrapIcon(Node& place, const SoldierRow& row) {
    auto& icon = place.make<Sprite>(trap::iconOf(row));
    icon.setName("icon");
    return icon;
}

// --- TrapCostCell

TrapCostCell::TrapCostCell(std::string code, Digits digits)
    : code_(std::move(code)), digits_(digits), cell_(&add(Layout::load("cityWallCost.layout"))) {
    setName(code_ + "Node");
    setSize(cell_->size());
    cell_->part("icon").make<Sprite>(code_ + "_40_40.png");
    cell_->part<QVButton>("btnAdd").onClicked([this] {
        // Reads need_ at the time of the click, so it passes on the amount from the latest show().
        openLackResView(code_, need_);
        playClick();
    });
}

void TrapCostCell::show(const std::map<std::string, double>& resources) {
    const auto found = resources.find(code_);
    // A resource that the order doesn't list counts as 0.
    need_ = found == resources.end() ? 0 : found->second;
    const bool isShort = !gUser->checkItem(code_, need_);
    auto& num = cell_->part<Label>("num");
    num.setText(digits_ == Digits::Abbreviated ? _N(need_) : Finished{text::of(need_)});
    num.setColor(isShort ? QVColor::red : QVColor::ricewhite);
    cell_->part("btnAdd").setVisible(isShort);
}

// --- TrapWorkPanel

namespace {

/// Names one kind, also when several are repaired.
Finished describe(const TrapWork& work) {
    // Entries with a count of 0 or an unknown id are passed over. Without a list, or with no
    // usable entry, the text is empty.
    for (const auto& [id, count] : work.traps_list.value_or(TrapCounts{}))
        if (const SoldierRow* row = count > 0 ? trap::rowOf(id) : nullptr)
            return _T("wall_trap_work", _T(row->name).text, count);
    return {};
}

}  // namespace

TrapWorkPanel::TrapWorkPanel(const WallPage& page, const Options& options)
    : page_(page), work_(options.work), idle_(options.idle) {
    page.onButton("btnCancle", options.cancel);
    page.onButton("btnAccelerate", options.hurry);
}

double TrapWorkPanel::secondsLeft() const { return work_ ? work_->end_time - getServerTime() : 0; }

bool TrapWorkPanel::refresh() {
    // Comes first so that repeated calls don't leave several timers running side by side.
    stopAll();
    const bool runs = secondsLeft() > 0;
    page_.part("accelerateNode").setVisible(runs);
    page_.part(idle_).setVisible(!runs);
    if (!runs) return false;
    page_.setText("accelerateNode.labelDes", describe(*work_));
    every(1, [this] { updateTime(); });
    // Fills the label at once instead of after the first second.
    updateTime();
    return true;
}

void TrapWorkPanel::updateTime() {
    // Rounded up, so 0.4 seconds show as 1 and a running work doesn't read as 0.
    if (const double left = secondsLeft(); left > 0)
        return page_.setText("accelerateNode.labelTime", Finished{getTimeString(std::ceil(left))});
    refresh();
}
