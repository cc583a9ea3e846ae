/*
 * Fills the VIP page once, in the constructor, and leaves the changing parts to callbacks. The
 * followPlayer calls redraw the labels and the level number when the record changes, while the
 * ladder and the time parts keep themselves right. The buttons only open other views through
 * gVipMgr.
 */
#include "game/vip/views/VipTabView.h"

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/text/RichText.h"
#include "game/activity/ActivityMessages.h"
#include "game/shop/ShopMessages.h"
#include "game/vip/VipMessages.h"
#include "game/vip/VipMgr.h"
#include "game/vip/VipTables.h"
#include "game/vip/VipViewMessages.h"
#include "game/vip/views/VipParts.h"
#include "ui/icons/VipSign.h"
#include "ui/lists/ListInArea.h"
#include "ui/screens/Controls.h"
#include "ui/widgets/QVButton.h"

namespace {

/// Where there is no reward centre, the gifts have their own window.
void openGifts() {
    // The gift window opens only when openView returns false for the activity set.
    gVipMgr->removeView<VipEntry>();
    if (!gVipMgr->openView(ActivitySets{"VIPGIFT"})) gVipMgr->openView(VipGift{});
}

}  // namespace

VipTabView::VipTabView() {
    const Layout& page = add(Layout::load("vipTabView.layout"));
    setSize(page.size());

    // The callbacks hold `page` by reference, which works because the page is a child of this view
    // and the view is their owner.
    followPlayer(*this, "vip_next_score", [&page](double points) {
        page.part<Label>("nextLogin")
            .setText(Finished{text::of(_TC("word_nextLogon"), " +", points, " VIP ", _T("word_integral"))});
    });
    followPlayer(*this, "vip_login", [&page](double days) {
        page.part<Label>("daysInARow").setText(Finished{text::of(_TC("word_continuousLogging"), " ", days)});
    });
    followPlayer(*this, "vip_score", [&page](double points) {
        page.part<Label>("score").setText(Finished{text::of(_TC("word_currentIntegration"), " ", points)});
    });
    followPlayer(*this, "vip_lv", [&page](double level) {
        // Without this, each new level would be drawn on top of the old number.
        page.part("level").removeChildren();
        page.part("level").add(createVipNumber(int(level), "vip_", 24));
    });
    // Read once while the page is built, so the login points don't follow a later change of the
    // day or the level.
    const int day = static_cast<int>(gUser->getUserInfo()["vip_login"].whole(1));
    page.part<Label>("loginPoints")
        .setText(_T("SIPV_tips5", payment_vip_effect::at(gVipMgr->getVipLv()).loginPoints(day)));
    page.part("ladder").make<VipLadder>(818);
    followVipTime({page.part("clock"), page.part<Label>("timeLeft"), &page.part<Label>("state")});

    auto& activate = page.part<QVButton>("btnActivate");
    activate.onClicked([] { gVipMgr->openView(VipActive{}); });
    gControls->registerControlID("btn_vip_active", {.ctrl = activate});
    page.part<QVButton>("btnPoints").onClicked([] { gVipMgr->openView(VipActive{VipActive::Points}); });
    page.part<QVButton>("btnGift").onClicked(openGifts);

    page.part<Label>("rulesCaption").setText(_TC("word_ruleDescription"));
    Node& room = page.part("rules");
    auto rules =
        std::make_unique<RichText>(RichTextOptions{.color = QVColor::ricewhite, .width = room.size().width});
    // The markup must be set before the list takes the text, since `rules` is empty after the
    // move.
    rules->setMarkup(_TM("SIPV_rule_tips").text);
    QVScrollList& list = addListIn(room);
    list.addBindNode("rules", std::move(rules));
    list.layout();
}
