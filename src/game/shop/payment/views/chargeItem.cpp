/*
 * Builds one diamond card from an offer and works out the tips for the items in its package. The
 * card itself doesn't start a payment: a tap on btnBuy calls the function that the caller gave.
 * Texts, visibility and tips are set once, in the constructor, so a changed offer needs a new
 * card.
 */
#include "game/shop/payment/views/chargeItem.h"

#include "core/language/LangManager.h"
#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "game/shop/payment/PaymentRecords.h"
#include "ui/tips/QVIconTips.h"
#include "ui/widgets/QVButton.h"

#include <utility>

namespace {

/// What the package's item of this type gives; 0 without one.
double effectOf(const PaymentRow& package, ITEM_TYPE type) {
    // The first item of the type decides the result. An effect of 3600 with a count of 2 gives
    // 7200, which contentOf turns into 120 minutes.
    for (const auto& [id, count] : package.item)
        if (items[id].type == type) return item::getFirstEffect(id) * count;
    return 0;
}

DailyTaskTips contentOf(const PaymentRow& package) {
    const double points = effectOf(package, ITEM_TYPE::DVIPC);
    const double minutes = effectOf(package, ITEM_TYPE::DVIPA) / 60;
    const bool hasVip = points > 0 || minutes > 0;
    return {.reward = package.rewards(),
            .way = hasVip ? Words(_T("item_desc_VIPscoretime", points, minutes)) : Words()};
}

}  // namespace

chargeItem::chargeItem(const ChargeOffer& offer, std::function<void()> clicked) {
    const PaymentRow& package = offer.package;
    Layout& page = add(Layout::load("chargeItem.layout"));
    setName("charge_" + offer.key);
    setSize(page.size());

    // With a buy_activity_num of 3 and a count of 2 the difference is 1, and the banner takes the
    // place of the title.
    const bool isLastChance = package.buy_activity_num - offer.count == 1;
    page.part("banner").setVisible(isLastChance);
    auto& title = page.part<Label>("title");
    title.setText(_T("recharge_tips4", package.diamond));
    title.setVisible(!isLastChance);
    page.part<Label>("diamonds").setText(Finished{text::of(package.diamond)});
    page.part<Label>("bonus").setText(Finished{text::of(offer.bonus())});
    for (const char* part : {"plus2", "bonusBox"}) page.part(part).setVisible(offer.bonus() > 0);
    page.part<LayoutBox>("contents").layOut();

    Node& box = page.part("items");
    box.onTap([&box, content = contentOf(package)] { gTips->show({.data = content, .obj = box}); });
    auto& button = page.part<QVButton>("btnBuy");
    button.setText(Finished{package.shownPrice()});
    button.onClicked(std::move(clicked));
}
