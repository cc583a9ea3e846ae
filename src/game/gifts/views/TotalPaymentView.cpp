/*
 * Shows the gifts for one week's diamond purchases and lets the player claim them. createBase
 * builds the page once, listens to the gift manager, draws what is already known and then asks for
 * fresh figures. Each change signal leads to refresh, which sets the countdown and the total again
 * and rebuilds the whole list through createRow. A row's button changes nothing on the page
 * itself: it sends a request or leads to the payment view, and the new state shows after the next
 * change signal.
 */
#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "core/player/NewDay.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "game/activity/ActivityMessages.h"
#include "game/activity/ActivityMgr.h"
#include "game/gifts/GiftMgr.h"
#include "game/gifts/OfferMessages.h"
#include "game/gifts/PeriodPaymentTable.h"
#include "ui/dialogs/DialogMessages.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/lists/ListInArea.h"
#include "ui/rewards/RewardIcons.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/screens/Views.h"
#include "ui/tips/QVIconTips.h"
#include "ui/widgets/CountDown.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <tuple>

namespace {

/// The gifts for the diamonds that the player buys in a week.
class TotalPaymentView : public QVCommonFrame {
public:
    TotalPaymentView()
        : QVCommonFrame(
              {.title = "word_cumulativeValue", .style = FRAME_STYLE::eBig, .hasBackground = false}) {}

private:
    void createBase() override {
        page_ = &content().add(Layout::load("totalPayment.layout"));
        page_->part<Sprite>("words").setPicture(_S("cycleRechargeDes_%s.png"));
        auto& rules = page_->part<QVButton>("btnRules");
        // The capture refers to the button itself, not to the local name, so it still holds after
        // createBase has returned.
        rules.onClicked([&rules] {
            gTips->show({.data = LabelTips{.label = _T("D_payment_tips4"), .isMarkup = true}, .obj = rules});
        });
        auto& ranking = page_->part<QVButton>("btnRanking");
        // Decided once, when the page is built; refresh doesn't look at it again.
        ranking.setVisible(gActivityMgr->paymentRanks.bolCanOpenPaymentRank());
        ranking.onClicked([this] {
            onClose();
            gActivityMgr->openView(ActivitySets{"PAYMENT_RANKING"});
        });
        list_ = &addListIn(page_->part("rows"));
        // Connected only after page_ and list_ are set, since refresh uses both, and before the
        // request, so that its answer finds a listener.
        gGiftMgr->changed.connect(scope(), [this] { refresh(); });
        refresh();
        gGiftMgr->requestTotalPayment();
        gEvent->addTaskListener<NewDay>(scope(), [](const auto&) { gGiftMgr->requestTotalPayment(); });
    }

    void refresh() {
        // An empty record means that nothing is known yet. The page then keeps the texts of its
        // layout until the next change signal.
        const Data week = gGiftMgr->weekPayment();
        if (!week) return;
        // last_time is a span, not a moment: at server time 1000, a last_time of 600 counts down
        // to 1600.
        countDownTo(page_->part<Label>("time.timeLeft"), getServerTime() + week["last_time"].number(),
                    {.days = CountDownDays::IfAny});
        page_->part<LayoutBox>("time").layOut();
        auto& total = page_->part<LayoutBox>("total");
        page_->part<Label>("total.value").setText(Finished{text::of(week["total_buy"].whole())});
        total.layOut();

        std::vector<WeekGift> gifts = gGiftMgr->weekGifts();
        // False sorts before true, so gifts already taken sink to the end, and within each group
        // the cheaper comes first. A taken gift at 100 and open ones at 500 and 200 end up as 200,
        // 500, 100.
        std::ranges::stable_sort(gifts, {}, [](const WeekGift& gift) {
            return std::tuple(gift.state == GiftState::Taken, gift.row->diamond_prcie);
        });
        // Rows are never updated in place, so the old ones must go before the new ones are bound
        // under the same numbers.
        list_->clearBindItem();
        for (const WeekGift& gift : gifts) list_->addBindNode(text::of(gift.number), createRow(gift));
        list_->layout(QVScrollList::Then::Stay);
    }

    std::unique_ptr<Node> createRow(const WeekGift& gift) {
        // The step runs from one icon's edge to the same edge of the next, which leaves a gap of
        // 90 - 76 = 14.
        constexpr float step = 90, iconSize = 76;
        auto row = Layout::load("totalPaymentRow.layout");
        row->setName(text::of("gift", gift.number));
        row->part<Label>("price.value").setText(Finished{text::of(gift.row->diamond_prcie)});
        row->part<LayoutBox>("price").layOut();
        row->part("rewards")
            .add(createRewardIcons(gift.row->reward,
                                   {.iconSize = iconSize, .gap = step - iconSize, .inList = true}))
            .align(anchor::centre, {});
        auto& button = row->part<QVButton>("button");
        // The button and the "received" mark exclude each other. A gift that is neither taken nor
        // claimable keeps the button as the layout draws it, and a click then leads to the payment
        // view.
        button.setVisible(gift.state != GiftState::Taken);
        row->part("received").setVisible(gift.state == GiftState::Taken);
        if (gift.state == GiftState::Claimable) {
            button.setText("word_receive");
            button.setImage(PushButton::State::Normal, "button_red_160_50_normal.png");
            button.setImage(PushButton::State::Pressed, "button_red_160_50_pressed.png");
        }
        // The gift is copied, because the vector in refresh is gone by the time of a click. The
        // state tested here is therefore the one from when the row was built.
        button.onClicked([this, gift] {
            if (gift.state == GiftState::Claimable)
                return gGiftMgr->requestGetTotalPaymentReward(gift.number);
            onClose();
            _GSN(SHOW_PAYMENT_VIEW{});
        });
        return row;
    }

    // Owned by the content node; null until createBase has run.
    Layout* page_ = nullptr;
    QVScrollList* list_ = nullptr;
};

const ViewRow<TotalPaymentView> row{"app.View.Gift.TotalPaymentView", TotalPayment{}};

}  // namespace
