/*
 * Shows the VIP window with one tab for the player's VIP state and one for the privileges of the
 * levels. Its pages are built when their tab is first selected and are then hidden or shown. The
 * level at opening is kept until closing, when the difference from the current level decides which
 * congratulations follow.
 */
#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "game/shop/ShopMessages.h"
#include "game/vip/VipMgr.h"
#include "game/vip/VipTables.h"
#include "game/vip/VipViewMessages.h"
#include "game/vip/views/VipEffectTabView.h"
#include "game/vip/views/VipTabView.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/screens/Controls.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVTabBar.h"

#include <algorithm>
#include <map>

namespace {

constexpr float tabHeight = 40, tabMargin = 13;

/// The VIP window that the player reaches. Closed by him, it congratulates on each level that he has gained
/// meanwhile.
class VipEntryView : public QVCommonFrame {
public:
    VipEntryView()
        : QVCommonFrame({.title = "word_VIP", .style = FRAME_STYLE::eBig, .subContSize = {0, tabHeight}}),
          curVipLv_(reachedLevel()) {}

    void onClose() override {
        // A view that is no longer attached does nothing here, so closing it again doesn't queue
        // the congratulations a second time.
        if (!parent()) return;
        QVCommonFrame::onClose();
        // Opened at level 3 and closed at 5, the window queues level 4 and then 5. With no gain
        // the loop doesn't run.
        for (int level = curVipLv_ + 1; level <= reachedLevel(); ++level)
            gSceneMgr->getScene().openViewSeq(VipLvup{level});
    }

private:
    // Counts from 1 because the values double as the tab bar's button indexes.
    enum Tab { tbVip = 1, tbEffect = 2 };

    // Capped at the last level of the table, so that no congratulation is opened for a level
    // without a row.
    static int reachedLevel() { return std::min(gVipMgr->getVipLv(), payment_vip_effect::getMaxVipLv()); }

    void createBase() override {
        const auto [width, height] = content().size();
        tabs_ = &content().add(createTabBar<QVTabBarEx>(
            {.data = {{"word_VIP"}, {"word_privilege"}}, .size = {width - 2 * tabMargin, tabHeight}}));
        tabs_->setPosition({tabMargin, height - tabHeight});
        tabs_->getBtnByIndex(tbVip).setName("tabVip");
        tabs_->getBtnByIndex(tbEffect).setName("tabEffect");
        tabs_->tabClicked.connect(scope(), [this](int tab) { showPage(Tab(tab)); });
    }

    void onEnter() override {
        QVCommonFrame::onEnter();
        // Selecting the tab is what brings up the first page, by way of the tabClicked connection
        // made in createBase.
        tabs_->setSelectIndex(tbVip);
    }

    void onScaleOver() override {
        gControls->registerControlID("btn_vip_entry_vip_tab", {.ctrl = tabs_->getBtnByIndex(tbVip)});
        tellTab();
    }

    void showPage(Tab tab) {
        if (!pages_.contains(tab)) pages_[tab] = &createPage(tab);
        for (const auto& [number, page] : pages_) page->setVisible(number == tab);
        // While the opening animation runs, the event is left to onScaleOver, which reports the
        // tab that is selected by then.
        if (!getBolOnScaleShow()) tellTab();
    }

    Node& createPage(Tab tab) {
        if (tab == tbVip) return contentBackground()->make<VipTabView>();
        return contentBackground()->make<VipEffectTabView>();
    }

    void tellTab() { gEvent->dispatchTaskEvent(ViewTabBarChange{*this, tabs_->getSelectIndex()}); }

    // Read at construction and not updated, as it is the starting point for the count in onClose.
    const int curVipLv_;
    QVTabBarEx* tabs_ = nullptr;
    std::map<Tab, Node*> pages_;
};

const ViewRow<VipEntryView> row{"app.vip.view.VipEntryView", VipEntry{}};

}  // namespace
