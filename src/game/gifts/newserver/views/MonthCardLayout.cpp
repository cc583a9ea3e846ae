/*
 * Shows one month card: its daily rewards, what buying it brings, and one button that either buys
 * the card or takes the day's reward. The constructor fills in what depends on the product alone,
 * and refresh() then sets what depends on ownership, so the owner of this node calls refresh()
 * with each new record. A card counts as owned as long as its record has an end_time. The button's
 * handler asks the manager for the card again instead of keeping the record that was passed in.
 */
#include "game/gifts/newserver/views/MonthCardLayout.h"

#include "base/Text.h"
#include "core/language/LangManager.h"
#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/activity/ActivityMgr.h"
#include "game/gifts/newserver/MonthCardSums.h"
#include "game/shop/PaymentTable.h"
#include "game/shop/payment/ChargeMgr.h"
#include "ui/rewards/RewardIcons.h"
#include "ui/tips/QVIconTips.h"
#include "ui/widgets/CountDown.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

/// "In all: 3600 Diamond, 30 Hearty Meal …" Lines break between the items only.
std::string describe(const MonthCardSums& sums) {
    // Count and name become one unbreakable piece: both spaces of "30 Hearty Meal" are replaced.
    // The plain space that the loop below puts after each comma remains as the place to break.
    const auto entry = [](double count, const std::string& name) {
        return text::replaced(text::of(count, ' ', name), " ", "\u00A0");
    };
    std::string text = text::of(_TC("month_tips4").text, ' ', entry(sums.diamonds, _T("item_name_D").text));
    for (const auto& [code, count] : sums.items)
        text += text::of(", ", entry(count, item::getNameById(code).text));
    return text;
}

/// The row of the store that sells the card; an empty one for a card that it doesn't have.
PaymentRow packageOf(const MonthCardProduct& product) {
    // Returns a copy, so callers can read price and amounts without a check for null.
    const PaymentRow* row = findByAndroidId(getPaymentConfig(), product.Android_id);
    return row ? *row : PaymentRow{};
}

void buy(const MonthCardProduct& product) { gChargeMgr->buyItem(product.Android_id, product.diamond); }

void addDiamonds(Node& place, double count) {
    place.add(createRewardIcons({{"D", count}}, {.iconSize = 56})).align(anchor::centre, {});
}

}  // namespace

// Only the first text takes the number. The single card of the event window shows the same rules.
std::string monthCardRules(double diamonds) {
    return text::of(_T("month_rule_tips1", diamonds).text, '\n', _T("month_rule_tips2").text, '\n',
                    _T("month_rule_tips3").text);
}

MonthCardLayout::MonthCardLayout(MonthCardKind kind, const MonthCard& card)
    : kind_(kind), panel_(add(Layout::load("monthCard.layout"))) {
    // The number of the kind selects the texts and the picture: a kind with the value 1 gives
    // "card1001", "month_card_ground_1001.png" and "month_type_1001".
    const std::string id = text::of(1000 + int(kind));
    setSize(panel_.size());
    setName("card" + id);
    panel_.part<Sprite>("ground").setPicture(text::of("month_card_ground_", id, ".png"));
    panel_.part<Label>("title").setText(Words::key("month_type_" + id));
    panel_.part<Label>("sums").setText(Finished{describe(MonthCardSums(card.list))});
    auto& rules = panel_.part<QVButton>("btnRules");
    rules.onClicked([&rules, text = monthCardRules(card.list.diamond + card.list.usual_giving_diamond)] {
        gTips->show({.data = LabelTips{Finished{text}}, .obj = rules});
    });
    // The product is copied into the handler, since the record behind the reference may be
    // replaced while the card is on the screen.
    panel_.part<QVButton>("btnRenew").onClicked([product = card.list] { buy(product); });
    panel_.part<QVButton>("button").onClicked([this] { act(); });
    addRewards(card.list);
    addBonus(card.list);
    refresh(card);
}

/// Three to a row.
void MonthCardLayout::addRewards(const MonthCardProduct& product) {
    constexpr std::size_t perRow = 3;
    constexpr float iconSize = 64, rowHeight = 70;
    const Amounts<double> daily = dailyRewardOf(product);
    // Seven rewards make three rows: first is 0, 3 and 6, the ends are 3, 6 and 7, and the rows
    // hang 0, 70 and 140 below the top.
    for (std::size_t first = 0; first < daily.size(); first += perRow) {
        const auto end = daily.begin() + long(std::min(first + perRow, daily.size()));
        panel_.part("rewards")
            .add(createRewardIcons({daily.begin() + long(first), end}, {.iconSize = iconSize, .gap = 30}))
            .align(anchor::top, {0, -rowHeight * float(first / perRow)});
    }
}

// These amounts come from the store's row and not from the card's record. A card without a row, or
// a row without a gift, shows 0.
void MonthCardLayout::addBonus(const MonthCardProduct& product) {
    const PaymentRow package = packageOf(product);
    addDiamonds(panel_.part("diamonds"), package.diamond);
    addDiamonds(panel_.part("given"), package.usual_giving_diamond.value_or(0));
}

// The bonus for buying and the validity exclude each other. The button shows the price before the
// purchase, then whether today's reward is waiting, and is disabled only for an owner who has
// nothing to take.
void MonthCardLayout::refresh(const MonthCard& card) {
    const bool isOwned = card.end_time.has_value();
    panel_.part("bonus").setVisible(!isOwned);
    panel_.part("validity").setVisible(isOwned);
    auto& button = panel_.part<QVButton>("button");
    button.setText(!isOwned                 ? Words(Finished{packageOf(card.list).shownPrice()})
                   : card.isRewardWaiting() ? "word_receive"
                                            : "word_aReceive");
    button.setIsEnabled(!isOwned || card.isRewardWaiting());
    if (isOwned) showValidity(card);
}

// Needs a card with an end_time, which refresh() checks before the call.
void MonthCardLayout::showValidity(const MonthCard& card) {
    auto& caption = panel_.part<Label>("validity.caption");
    auto& left = panel_.part<Label>("timeLeft");
    caption.setText(_TC("word_validityPeriod"));
    // An earlier countdown may have run out and hidden the label, so a renewed card has to show it
    // again.
    left.setVisible(true);
    countDownTo(left, *card.end_time,
                {.days = CountDownDays::Always, .ended = {scope(), [&caption, &left] {
                                                              left.setVisible(false);
                                                              caption.setText("word_NotPurchase");
                                                          }}});
    panel_.part("btnRenew").setVisible(card.can_buy);
}

void MonthCardLayout::act() const {
    const MonthCard* card = gActivityMgr->getMonthCardData(kind_);
    if (!card) return;
    // An owner reaches this only with a reward waiting when the card was last refreshed, because
    // the button is disabled otherwise.
    card->end_time ? gActivityMgr->getMonthCardReward(kind_) : buy(card->list);
}
