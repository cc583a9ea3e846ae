/*
 * Shows the gifts from friends and lets the player receive them or go on to send some. The
 * constructor asks the server for data, and the page is built when the answer comes. From then on
 * the manager's change signal refreshes the counts, the button and the rows, whichever action
 * caused the change.
 */
#include "game/cityfunctions/factory/views/DiamondGiftView.h"

#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "core/player/NewDay.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "game/cityfunctions/factory/DiamondFactoryMgr.h"
#include "game/cityfunctions/factory/FactoryMessages.h"
#include "game/cityfunctions/factory/FactoryTables.h"
#include "game/cityfunctions/factory/views/FactoryParts.h"
#include "ui/lists/QVScrollList.h"
#include "ui/tips/QVIconTips.h"
#include "ui/widgets/QVButton.h"

namespace {

std::unique_ptr<Node> createRow(const FactoryGift& gift) {
    auto row = createLordCell("factoryGift.layout", gift.name, gift.img, gift.head);
    Node& box = row->part("box");
    // The handler hangs on the box that it refers to, so the reference lives as long as the
    // handler does.
    box.onTap([&box] { gTips->show({.data = LabelTips{"DF_tips22"}, .obj = box}); });
    return row;
}

}  // namespace

DiamondGiftView::DiamondGiftView() {
    gDiamondFactoryMgr->updateData({scope(), [this] { createBase(); }});
    // No callback is needed here: once the page is built, the manager's signal refreshes it.
    // Before that there is nothing to refresh.
    gEvent->addTaskListener<NewDay>(scope(), [](const auto&) { gDiamondFactoryMgr->updateData(); });
}

void DiamondGiftView::createBase() {
    page_ = &add(Layout::load("factoryGifts.layout"));
    page_->part<Label>("receivedTitle").setText(_TC("word_aReceive"));
    page_->part<Label>("waitingTitle").setText(_TC("anr_reward_tips3"));
    page_->part<Label>("limit").setText(_T("DF_tips8", dailyGiftLimit()));
    page_->part<QVButton>("btnReceive").onClicked([] { gDiamondFactoryMgr->getGift(); });
    page_->part<QVButton>("btnSend").onClicked([] { gDiamondFactoryMgr->openView(DiamondSendGift{}); });
    gifts_ = &addFactoryList(page_->part("gifts"));
    // Connected after the page and the list are set, since refresh uses both without a check.
    gDiamondFactoryMgr->changed.connect(scope(), [this] { refresh(); });
    refresh();
}

void DiamondGiftView::refresh() {
    const auto& gifts = gDiamondFactoryMgr->getGiftList();
    // With 3 gifts received and a limit of 10 this reads "3/10".
    page_->part<Label>("received")
        .setText(Finished{text::of(gDiamondFactoryMgr->getCompositionTime().get, "/", dailyGiftLimit())});
    page_->part<Label>("waiting").setText(Finished{text::of(gifts.size())});
    // The boxes are laid out after both texts are written, so that the new lengths count.
    page_->part<LayoutBox>("counts").layOut();
    page_->part<QVButton>("btnReceive").setIsEnabled(gDiamondFactoryMgr->mayReceiveGifts());
    page_->part("noGifts").setVisible(gifts.empty());

    // A key may come to stand for another gift, so no row is kept.
    gifts_->clearBindItem();
    // showCells takes bare keys and calls the creator before it returns, so the creator may refer
    // to the gifts held by the manager.
    std::set<std::string> keys;
    for (const auto& [key, gift] : gifts) keys.insert(key);
    showCells(*gifts_, keys, [&](const std::string& key) { return createRow(gifts.at(key)); });
}
