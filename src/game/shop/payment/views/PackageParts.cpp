/*
 * Holds the pieces shared by the large payment card and the detail view: the lookup of a package's
 * row, the lines of what it holds, and its prices, buy button and clock. Both callers load their
 * own layout and pass it to showTerms, which finds the row by id through packageOf. The layout
 * must therefore have the parts oldPrice, strike, btnBuy, clock and timeLeft.
 */
#include "game/shop/payment/views/PackageParts.h"

#include "base/Log.h"
#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "game/shop/payment/StorePurchase.h"
#include "ui/icons/QVIcons.h"
#include "ui/tips/QVIconTips.h"
#include "ui/widgets/CountDown.h"
#include "ui/widgets/QVButton.h"

#include <cstdio>

namespace {

/// That of the store has two decimals and names the currency.
std::string oldPriceOf(const PaymentRow& package) {
    // A storeOriginalPrice that isn't a number falls back to the row's own text. For example,
    // "4.9" with the currency EUR becomes "EUR 4.90", and without a currency "4.90".
    const auto price = text::toNumber(package.storeOriginalPrice);
    if (!price) return package.shownOriginalPrice();
    char decimals[32];
    std::snprintf(decimals, sizeof decimals, "%.2f", *price);
    const std::string& currency = package.currency_type;
    return currency.empty() ? decimals : currency + " " + decimals;
}

}  // namespace

const PaymentRow& packageOf(const std::string& id) {
    const auto& packages = getPaymentConfig();
    if (const PaymentRow* row = packages.find(id)) return *row;
    log::info("no row for the package ", id);
    return packages["752"];
}

std::unique_ptr<Layout> createRewardLine(const char* layout, const PackageReward& reward) {
    auto line = Layout::load(layout);
    line->setName("reward_" + reward.id);
    std::string name = item::getNameById(reward.id).text;
    if (reward.kind == PackageReward::Bonus) name += " " + _TB("mail_function_187").text;
    if (reward.kind == PackageReward::Daily) name += _T("Maincity_1_57").text;
    const Color color = reward.kind == PackageReward::Bonus ? QVColor::green : QVColor::ricewhite;
    auto& nameLabel = line->part<Label>("name");
    nameLabel.setText(Finished{name});
    nameLabel.setColor(color);
    auto& count = line->part<Label>("count");
    count.setText(Finished{text::of(reward.count)});
    count.setColor(color);
    constexpr float iconScale = 0.4f;
    auto& icon =
        line->part("icon").add(createIcon({.id = reward.id}, {.tips = ShowTips{}, .isBgNotSwallow = true}));
    icon.setScale(iconScale);
    icon.align(anchor::centre, {});
    return line;
}

void showTerms(const Layout& page, const std::string& id, double end_time) {
    const PaymentRow& package = packageOf(id);
    const std::string oldPrice = oldPriceOf(package);
    page.part<Label>("oldPrice").setText(Finished{oldPrice});
    page.part("strike").setVisible(!oldPrice.empty());

    auto& button = page.part<QVButton>("btnBuy");
    button.setText(Finished{package.shownPrice()});
    // Captures a copy of the row, so the handler doesn't depend on the reference obtained above.
    button.onClicked([id, package] { payInStore(id, package); });

    Node& clock = page.part("clock");
    // The clock needs a duration, a package that isn't a month card, and an end that lies ahead.
    // Only then does the countdown start, and its end hides the clock. That callback is tied to
    // the clock's scope because it holds a reference to it.
    clock.setVisible(package.duration_time > 0 && !package.isMonthCard() && end_time > getServerTime());
    if (clock.isVisible())
        countDownTo(page.part<Label>("timeLeft"), end_time,
                    {.ended = {clock.scope(), [&clock] { clock.setVisible(false); }}});
}

void explainOnTap(Node& node, const std::string& item) {
    node.onTap([&node, item] { gTips->show({.data = ItemTips{item}, .obj = node}); });
}
