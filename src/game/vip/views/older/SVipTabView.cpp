/*
 * Shows how far the player's payments reach towards the next super-VIP level, above a list with
 * one reward row per level. The page is built first with a default standing and idle buttons; the
 * answer to initSVip then runs refresh(), which sets each row's button by the player's record.
 * Claiming a reward ends in refresh() again, so the rows, the order of the list and the bar all
 * follow from the same SvipInfo.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/text/RichText.h"
#include "game/shop/ShopMessages.h"
#include "game/vip/SvipTable.h"
#include "game/vip/VipMgr.h"
#include "game/vip/VipViewMessages.h"
#include "game/vip/views/VipParts.h"
#include "game/vip/views/VipRewardRow.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/icons/VipSign.h"
#include "ui/lists/ListInArea.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

namespace {

void topUp() {
    gVipMgr->removeView<VipEntry>();
    gVipMgr->removeView<SVipTab>();
    gVipMgr->openView(ChargeMain{});
}

/// The super-VIP levels, which come with the diamonds that the player has paid for, and their rewards.
class SVipTabView : public QVCommonFrame {
public:
    SVipTabView() : QVCommonFrame({.title = "word_VIP", .style = FRAME_STYLE::eBig}) {}

private:
    void createBase() override {
        page_ = &content().add(Layout::load("svipTabView.layout"));
        Node& room = page_->part("progress");
        bar_ = &room.make<QVProgressBar>(vipBarOptions(room.size().width));
        bar_->text().setOrder(30);  // above the picture that moves along
        page_->part<QVButton>("btnTopUp").onClicked(topUp);
        createScroll();
        // A default record fills the page until the answer to initSVip brings the real one.
        showStanding({});
        gVipMgr->initSVip({scope(), [this] { refresh(); }});
    }

    /// Until the server has answered, the buttons do nothing.
    void createScroll() {
        list_ = &addListIn(page_->part("rewards"));
        for (const auto& [key, row] : svipLevels) {
            const int level = std::stoi(key);
            list_->addBindNode(key, createVipRewardRow({"WorldBossItemBgRed.png", "word_svip_small.png",
                                                        level, row.reward}));
        }
        // Rows whose reward is taken go last, and within each group the level decides: with only
        // level 1 taken, levels 1, 2, 3 stand as 2, 3, 1. The keys are compared as numbers because
        // as text "10" would come before "2". Without a record no row counts as taken.
        list_->updateSortFunction([](const auto& a, const auto& b) {
            const int first = std::stoi(a.key), second = std::stoi(b.key);
            const auto isTaken = [](int level) {
                return gVipMgr->svipInfo() && gVipMgr->svipInfo()->hasTaken(level);
            };
            return std::pair(isTaken(first), first) < std::pair(isTaken(second), second);
        });
        list_->layout();
    }

    // Needs svipInfo() to be set, so it is called only from the answers of gVipMgr.
    void refresh() {
        const SvipInfo& info = *gVipMgr->svipInfo();
        showStanding(info);
        // Drops the handlers of the last refresh. Otherwise each refresh would add one more to
        // every button, and the old ones would still act on an outdated isReached.
        taps_.end();
        for (const auto& item : list_->getAllBindItems()) {
            const int level = std::stoi(item.key);
            const auto& row = static_cast<const Layout&>(*item.node);
            auto& button = row.part<QVButton>("button");
            const bool isReached = level <= info.svip_lv, isTaken = isReached && info.hasTaken(level);
            button.setVisible(!isTaken);
            row.part("taken").setVisible(isTaken);
            button.setText(isReached ? "word_receive" : "word_PAYMENT");
            button.clicked.connect(taps_, [this, level, isReached](const auto&) {
                if (!isReached) return topUp();
                gVipMgr->getSVipReward(level, {scope(), [this] { refresh(); }});
            });
        }
        // A claim changes what the sort function reads, so the list is laid out again.
        list_->layout(QVScrollList::Then::Stay);
    }

    void showStanding(const SvipInfo& info) {
        Node& level = page_->part("level");
        level.removeChildren();
        level.add(createVipNumber(info.svip_lv, "vip_big_", 17));

        const SvipRow* next = svipLevels.find(std::to_string(info.svip_lv + 1));
        // At the top level there is no next row, and the goal is the payment of the level itself.
        // For a next level at 500 with 200 paid, the text names 300 and the bar's share is 0.4.
        const double goal = (next ? *next : svipLevelAt(info.svip_lv)).D_payment;
        Node& place = page_->part("nextLevel");
        place.removeChildren();
        auto& text = place.make<RichText>(RichTextOptions{.color = QVColor::ricewhite, .width = 545});
        text.setMarkup(next ? _TM("SIPV_tips4", goal - info.diamond_charge, info.svip_lv + 1).text
                            : _TM("SIPV_tips2").text);
        text.align(anchor::leftTop, {});
        // Guards the division below; the bar then keeps what it showed.
        if (goal <= 0) return;
        const auto share = static_cast<float>(info.diamond_charge / goal);
        bar_->updateSale(share, true);
        bar_->setRate(info.diamond_charge, goal);
    }

    const Layout* page_ = nullptr;
    QVProgressBar* bar_ = nullptr;
    QVScrollList* list_ = nullptr;
    Scope taps_;  ///< of what the rows' buttons do at present
};

const ViewRow<SVipTabView> row{"app.vip.view.SVipTabView", SVipTab{}};

}  // namespace
