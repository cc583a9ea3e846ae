/*
 * Draws one title of the peerage. The constructor sets what depends on the level alone; show()
 * sets what depends on the lord's standing, and can be called again whenever that changes.
 * select() touches nothing but the mark of choice.
 */
#include "game/lord/peerage/views/PeerageRow.h"

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "game/hero/views/HeroViewTools.h"
#include "game/lord/peerage/PeerageMgr.h"
#include "game/lord/peerage/PrestigeTables.h"
#include "ui/widgets/QVLabel.h"
#include "ui/widgets/QVProgressBar.h"

namespace {

constexpr int firstShining = 8;  ///< the emblems from this title on

}  // namespace

PeerageRow::PeerageRow(int level) : level_(level), page_(add(Layout::load("peerageRow.layout"))) {
    setSize(page_.size());
    setName(text::of("title", level));
    page_.part<Sprite>("emblem").setPicture(text::of("lord_peerage_", level, ".png"));
    page_.part<Label>("name").setText(_T(text::of("prestige_name_", level)));
    // The label's own options are read, changed and set again, so that only the size differs.
    Label& rate = page_.part<QVProgressBar>("bar").text();
    LabelOptions small = rate.options();
    small.size = QVFont::qv_16;
    rate.setOptions(small);
    if (level >= firstShining)
        page_.part("shine").add(heroView::createLoop(text::of("peerage_animate_", level)));
}

void PeerageRow::show(const Nobility& nobility) {
    constexpr float nameWithBar = 54, nameAlone = 40;
    const double need = prestigeTitles[text::of(level_)].prestige_need;
    // With rank 3, rows 1 to 3 are reached, row 4 is the next and shows the bar, and row 5 shows
    // just its need.
    const bool isReached = level_ <= nobility.lv, isNext = level_ == nobility.lv + 1;
    auto& needed = page_.part<Label>("need");
    needed.setText(isReached ? Words("prestige_tips13") : Words(Finished{text::of(need)}));
    needed.setColor(isReached ? QVColor::green : QVColor::ricewhite);
    auto& bar = page_.part<QVProgressBar>("bar");
    bar.setVisible(isNext);
    bar.setRate(nobility.exp, need);
    // The need must be above 0 here; PeerageView makes rows only for such levels. The share counts
    // from zero, not from the level below: 150 of 300 gives 0.5.
    bar.updateSale(float(nobility.exp / need));
    Node& name = page_.part("name");
    name.setPosition({name.position().x, isNext ? nameWithBar : nameAlone});
}

void PeerageRow::select(bool selected) { page_.part("choose").setVisible(selected); }
