/*
 * Fills one row of the list from its own constant copy of a march. Texts and buttons are set once
 * in the constructor, while the time left and the bar follow the server's clock through a
 * repeating call. A later change to the march shows only in a newly made cell.
 */
#include "game/army/queues/views/LegionInfoCell.h"

#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "game/army/queues/QueueMessages.h"
#include "game/army/queues/views/MarchButtons.h"
#include "game/world/marches/MarchQueueInfoMgr.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVProgressBar.h"

LegionInfoCell::LegionInfoCell(MarchQueueDataStruct march)
    : march_(std::move(march)), page_(add(Layout::load("legionCommonCellNode.layout"))) {
    setName("march_" + march_.marchId);
    setSize(page_.size());
    showTitle();
    showButtons();
    // The repeating call is set up before the first update, so that stopAll there can end it at
    // once for a march that is already over.
    every(1, [this] { UpdateLabel(); });
    UpdateLabel();
}

void LegionInfoCell::showTitle() {
    const MarchQueueInfoMgr::Title info = MarchQueueInfoMgr::getMarchInfoTitle(march_);
    if (!info.icon.empty()) page_.part<Sprite>("icon").setPicture(info.icon);
    page_.part<Label>("doing").setText(info.title);
    page_.part<Label>("target").setText(info.target);
    page_.part<Label>("troops").setText(Finished{text::of(_TC("Maincity_38").text, ' ', march_.legionScale)});
}

void LegionInfoCell::showButtons() {
    bindMarchButtons(page_, march_.marchId, [] { _GSN(REMOVE_LEGIONINFOVIEW{}); });
    showMarchButtons(page_, march_);
    const MarchOrders offered = MarchQueueInfoMgr::getOrders(march_);
    // With none of these three offered, "btnGo" moves to the place kept for a lone button.
    if (!offered.recall && !offered.back && !offered.dismiss)
        page_.part("btnGo").setPosition(page_.part("singleButton").position());
}

void LegionInfoCell::UpdateLabel() {
    const double left = march_.endTime - getServerTime(), total = march_.endTime - march_.startTime;
    auto& bar = page_.part<QVProgressBar>("progress");
    // Also keeps the division below from a total of 0. With start 100, end 200 and now 150, left
    // is 50 and the bar stands at 0.5.
    if (left <= 0 || total <= 0) {
        bar.setVisible(false);
        return stopAll();
    }
    bar.text().setText(_T("march_state_1", getTimeString(left)));
    bar.updateSale(float(1 - left / total));
}
