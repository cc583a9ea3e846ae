/*
 * Shows the ordinary month card on a page of its own, with separate buttons for buying it and for
 * taking the daily reward. The page stays hidden until the manager has a record of the card. The
 * first refresh() that finds one calls describe() for the amounts, rules and price, and later ones
 * change only the claim button and the time left.
 */
#include "game/gifts/newserver/views/SingleMonthCard.h"

#include "base/Text.h"
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "game/activity/ActivityMgr.h"
#include "game/gifts/newserver/MonthCardSums.h"
#include "game/gifts/newserver/views/MonthCardLayout.h"
#include "game/shop/PaymentTable.h"
#include "game/shop/payment/ChargeMgr.h"
#include "ui/rewards/RewardIcons.h"
#include "ui/widgets/CountDown.h"
#include "ui/widgets/QVButton.h"

namespace {

void addIcons(Node& place, const Amounts<double>& rewards) {
    place.add(createRewardIcons(rewards, {.iconSize = 60})).align(anchor::centre, {});
}

class SingleMonthCard : public Node {
public:
    SingleMonthCard() : page_(add(Layout::load("singleMonthCard.layout"))) {
        setSize(page_.size());
        page_.part<QVButton>("btnClaim").onClicked([] {
            gActivityMgr->getMonthCardReward(MonthCardKind::Ordinary);
        });
        // Hidden also means not described yet: refresh() tests the visibility to run describe() a
        // single time.
        page_.setVisible(false);
        gActivityMgr->changed.connect(scope(), [this] { refresh(); });
        gActivityMgr->cardsRefreshed.connect(scope(), [this] { refresh(); });
        refresh();
    }

private:
    void refresh() {
        const MonthCard* card = gActivityMgr->getMonthCardData(MonthCardKind::Ordinary);
        if (!card) return;
        // Has to come before setVisible(), or describe() would never run.
        if (!page_.isVisible()) describe(card->list);
        page_.setVisible(true);
        const bool isWaiting = card->isRewardWaiting();
        auto& claim = page_.part<QVButton>("btnClaim");
        claim.setIsEnabled(isWaiting);
        // Without a purchase the caption is that for receiving, and the button is disabled unless
        // a reward is waiting. Only an owner who has taken today's reward reads that it has been
        // received.
        claim.setText(card->end_time && !isWaiting ? "word_aReceive" : "word_receive");

        auto& caption = page_.part<Label>("caption");
        auto& left = page_.part<Label>("timeLeft");
        caption.setText(card->end_time ? _TC("word_validityPeriod") : _T("word_NotPurchase"));
        left.setVisible(card->end_time.has_value());
        if (card->end_time) countDownTo(left, *card->end_time, {.days = CountDownDays::Always});
    }

    // Runs once, so handlers and icons aren't added twice.
    void describe(const MonthCardProduct& product) {
        const MonthCardSums sums(product);
        // Stays 0 when no item has the code "BS1". Sums of 3600 diamonds and 30 of that item put
        // 3600 and 30 into the text.
        double sweepTickets = 0;  // not every card brings them
        for (const auto& [code, count] : sums.items)
            if (code == "BS1") sweepTickets = count;
        page_.part<Label>("sums").setText(_T("month_tips1", sums.diamonds, sweepTickets));
        const std::string rules = monthCardRules(product.diamond + product.usual_giving_diamond);
        page_.part<Label>("rules").setText(Finished{text::of(_TC("word_explain").text, '\n', rules)});
        addIcons(page_.part("rewards"), dailyRewardOf(product));
        addIcons(page_.part("bought"), {{"D", product.diamond}});
        addIcons(page_.part("given"), {{"D", product.usual_giving_diamond}});
        auto& buy = page_.part<QVButton>("btnBuy");
        // If the store has no such row, the button keeps the text of its layout.
        if (const PaymentRow* row = findByAndroidId(getPaymentConfig(), product.Android_id))
            buy.setText(Finished{row->shownPrice()});
        // Holds a copy of the product, as the press comes long after the reference has ended.
        buy.onClicked([product] { gChargeMgr->buyItem(product.Android_id, product.diamond); });
    }

    Layout& page_;
};

}  // namespace

std::unique_ptr<Node> createSingleMonthCard() { return std::make_unique<SingleMonthCard>(); }
