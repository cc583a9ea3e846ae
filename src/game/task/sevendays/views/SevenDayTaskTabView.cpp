/*
 * Builds one day's column of tabs from the panels that the tables give for it, and switches
 * between their pages. Selecting a tab restyles the whole column and shows its page, while the
 * pages made earlier stay in place, hidden. The red dots are read afresh from the event's record
 * whenever the task manager reports a change.
 */
#include "game/task/sevendays/views/SevenDayTaskTabView.h"

#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "game/task/sevendays/SevenDayTaskMgr.h"
#include "game/task/sevendays/views/SevenDayPages.h"
#include "ui/widgets/QVLabel.h"

namespace {

// The two kinds of offer have views of their own; every other panel falls through to the list of
// tasks.
std::unique_ptr<Node> createPage(int day, TAB_TYPE panel) {
    if (panel == TAB_TYPE::DISCOUNT) return createSevenDayDiscountView(day);
    if (panel == TAB_TYPE::RUSH_BUY) return createSevenDayRushBuyView(day);
    return createSevenDayCommonView(day, panel);
}

}  // namespace

SevenDayTaskTabView::SevenDayTaskTabView(int day)
    : day_(day), layout_(add(Layout::load("sevenDayTabView.layout"))) {
    setSize(layout_.size());
    for (const TAB_TYPE panel : sevenDay::getPanels(day)) addTab(panel);
    layout_.part<LayoutBox>("column").layOut();
    // A day without panels keeps its page area empty, as front() must not be called on an empty
    // vector.
    if (!tabs_.empty()) onListSelect(tabs_.front().panel);
    gSevenDayTaskMgr->changed.connect(scope(), [this] { refresh(); });
    refresh();
}

void SevenDayTaskTabView::addTab(TAB_TYPE panel) {
    Layout& tab = layout_.part("column").add(Layout::load("sevenDayPageTab.layout"));
    tab.setName(text::of("panel", int(panel)));
    tab.part<Label>("name").setText(Words::key(text::of("seven_panel_", int(panel))));
    tab.onTap([this, panel] { onListSelect(panel); });
    tabs_.push_back({panel, &tab});
}

void SevenDayTaskTabView::onListSelect(TAB_TYPE panel) {
    // Every tab is visited, so the one selected before is reset in the same pass.
    for (Tab& tab : tabs_) {
        const bool isSelected = tab.panel == panel;
        tab.node->part("selected").setVisible(isSelected);
        tab.node->part<Label>("name").setColor(isSelected ? QVColor::white : QVColor::lightbrown);
        if (isSelected && !tab.page) tab.page = &layout_.part("page").add(createPage(day_, panel));
        if (tab.page) tab.page->setVisible(isSelected);
    }
}

void SevenDayTaskTabView::refresh() {
    const SevenDayRecord& record = gSevenDayTaskMgr->record(sevenDay::flagOf(day_));
    for (const Tab& tab : tabs_) tab.node->part("dot").setVisible(record.checkTaskState(day_, tab.panel));
}
