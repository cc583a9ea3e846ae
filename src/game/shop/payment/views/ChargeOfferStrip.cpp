/*
 * Shows the special offers as a strip of cards, with the title, diamonds, rewards and price of the
 * selected one. Cards, selector buttons and selected_ all follow the order of offers_, so an index
 * means the same offer in each. A drag and a tap on a selector both go through
 * selectDailyRwdIndex(), which stores the index, shows the details and scrolls the strip. When the
 * time of a card is over, the owner's callback is called so that it can build the strip anew.
 */
#include "game/shop/payment/views/ChargeOfferStrip.h"

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/ListView.h"
#include "game/shop/payment/ChargeMgr.h"
#include "game/shop/payment/views/PackageParts.h"
#include "ui/widgets/CountDown.h"
#include "ui/widgets/QVAtlasNum.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

// Turns an offset into an index after a drag and an index into an offset when scrolling, so it
// must equal the distance from one card to the next in the strip.
constexpr float cardWidth = 247;

Words titleOf(const ChargeOffer& offer) {
    if (offer.package.type.empty()) return {};
    // The month cards share one prefix: "1001" gives the key "month_type_1001", while "7" of the
    // type "union" gives "union_7".
    return Words::key((offer.package.isMonthCard() ? "month_type" : offer.package.type) + "_" + offer.key);
}

std::unique_ptr<Layout> createCard(const ChargeOffer& offer) {
    auto card = Layout::load("chargeOfferCard.layout");
    card->setName("offer_" + offer.key);
    if (offer.package.isMonthCard()) {
        card->part<Sprite>("ground").setPicture("month_card_" + offer.key + ".png");  // which says it all
        card->part("usual").setVisible(false);
        return card;
    }
    if (offer.package.type == "union")
        card->part<Sprite>("box").setPicture("chargeBox_" + offer.key + ".png");
    const auto& worth = offer.package.cost_performance;
    card->part("surprise").setVisible(worth.has_value());
    // The worth is a factor: 2.5 is shown as 250%.
    card->part<Label>("worth").setText(Finished{text::of(std::lround(worth.value_or(0) * 100), "%")});
    card->part("clock").setVisible(offer.end_time.has_value());
    return card;
}

}  // namespace

// Needs at least one offer, because showSelected() reads offers_[selected_] without a check and
// the clamp in selectDailyRwdIndex() needs a last index of 0 or more.
ChargeOfferStrip::ChargeOfferStrip(std::vector<ChargeOffer> offers, std::function<void()> ended)
    : offers_(std::move(offers)), page_(add(Layout::load("chargeOffers.layout"))) {
    setSize(page_.size());
    addCards(ended);
    addSelectors();
    // showSelected() finds the number by this name, so it has to be added before the call at the
    // end.
    page_.part("digits").add(createAtlasNum({.cfgId = 1})).setName("number");
    page_.part<QVButton>("btnBuy").onClicked([this] {
        const ChargeOffer& offer = offers_[selected_];
        gChargeMgr->buyItem(offer.package.Android_id, offer.diamonds());
    });
    showSelected();
}

/// After a drag the card that lies nearest to the left edge comes to the front.
void ChargeOfferStrip::addCards(const std::function<void()>& ended) {
    auto& strip = page_.part<ListView>("strip");
    for (const ChargeOffer& offer : offers_) {
        auto card = createCard(offer);
        if (offer.end_time)
            countDownTo(card->part<Label>("timeLeft"), *offer.end_time, {.ended = {scope(), ended}});
        strip.addRow(std::move(card));
    }
    strip.ended.connect(scope(), [this, &strip](const Touch&) {
        // The offset is negative once the strip has moved left: -600 gives 600 / 247 = 2.43, so
        // index 2, and the strip then glides to -494.
        selectDailyRwdIndex(int(std::lround(-strip.offset().x / cardWidth)));
    });
}

void ChargeOfferStrip::addSelectors() {
    constexpr float step = 35;
    Node& place = page_.part("selectors");
    // A single offer gets no buttons; selectors_ stays empty and showSelected() skips its loop.
    if (offers_.size() < 2) return;
    for (std::size_t i = 0; i < offers_.size(); ++i) {
        auto& button =
            place.add(createButton({.images = {"charge_select_normal.png", "charge_select_press.png"},
                                    .text = Finished{text::of(i + 1)},
                                    .size = QVFont::qv_16}));
        button.setName(text::of("btnOffer", i + 1));
        // The last button stands at 0 and the others to its left: three offers give -70, -35 and
        // 0. Both numbers become floats first, since an unsigned difference below zero would wrap
        // around.
        button.setPosition({step * (float(i) - float(offers_.size() - 1)), 0});
        button.onClicked([this, i] { selectDailyRwdIndex(int(i)); });
        selectors_.push_back(&button);
    }
}

void ChargeOfferStrip::selectDailyRwdIndex(int index) {
    constexpr float seconds = 0.2f;
    // A drag beyond either end gives an index outside the list; with three offers, 3 becomes 2 and
    // -1 becomes 0.
    selected_ = std::size_t(std::clamp(index, 0, int(offers_.size()) - 1));
    showSelected();
    page_.part<ListView>("strip").scrollTo({-cardWidth * float(selected_), 0}, seconds);
}

void ChargeOfferStrip::showSelected() {
    const ChargeOffer& offer = offers_[selected_];
    for (std::size_t i = 0; i < selectors_.size(); ++i) selectors_[i]->setIsSelected(i == selected_);
    page_.part<Label>("title").setText(titleOf(offer));
    page_.part<QVAtlasNum>("number").setNum(offer.diamonds());
    auto& list = page_.part<ListView>("items");
    list.removeRows();
    const auto kind = offer.package.isMonthCard() ? PackageReward::Daily : PackageReward::Plain;
    for (const auto& [id, count] : offer.package.rewards())
        list.addRow(createRewardLine("chargeReward.layout", {id, count, kind}));
    list.scrollToTop();
    auto& button = page_.part<QVButton>("btnBuy");
    button.setText(Finished{offer.package.shownPrice()});
    // A special offer can be bought once in a period: a count of 0 leaves the button enabled, 1
    // disables it.
    button.setIsEnabled(offer.count < 1);
}
