/*
 * Carries a purchase from the sale's window to the store and back. buy notes the package and opens
 * the store; a later PAYMENT_SUCCESS is matched against the packages of the sale's type, whereupon
 * the derived manager updates its state and `bought` tells the window. init must have run for
 * payments to be heard.
 */
#include "game/gifts/sales/SaleMgr.h"

#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "game/hud/OlderHudMessages.h"
#include "game/shop/ShopMessages.h"
#include "game/shop/payment/ChargeMgr.h"
#include "ui/prompts/Prompts.h"
#include "ui/rewards/RewardMessages.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>
#include <tuple>

bool SalePackage::isSoldAs(const std::string& product) const {
    return product == key || product == row.Android_id || product == row.ios_id;
}

void SaleMgr::init() {
    gEvent->addTaskListener<PAYMENT_SUCCESS>(
        scope(), [this](const PAYMENT_SUCCESS& payment) { notePayment(payment); });
}

void SaleMgr::buy(const SalePackage& package) {
    if (!isLeft(package)) return;
    // Noted before the store is called, as notePayment falls back on it when the payment names no
    // product.
    asked_ = package.key;
    gChargeMgr->buyItem(package.row.Android_id, package.diamonds());
}

std::vector<SalePackage> SaleMgr::packages() const {
    std::vector<SalePackage> found;
    for (const auto& [key, row] : getPaymentConfig())
        if (row.type == type_) found.push_back({key, row});
    // At the same price the lower key comes first, compared as a number: "3" before "12".
    std::ranges::sort(found, {}, [](const SalePackage& package) {
        return std::tuple(package.row.price, text::toNumber(package.key).value_or(0));
    });
    return found;
}

/// A store that doesn't name the product means what the sale's window has asked for, while that is open: the
/// player may have cancelled there and bought something else since.
void SaleMgr::notePayment(const PAYMENT_SUCCESS& payment) {
    const std::string asked = bought.hasListeners() ? asked_ : "";
    const std::string product = payment.itemId.empty() ? asked : payment.itemId;
    for (const SalePackage& package : packages()) {
        // An empty product must match nothing, or it would equal a row whose store id is empty.
        if (product.empty() || !package.isSoldAs(product)) continue;
        // Forgotten once matched, so that a later payment without a name isn't taken for this
        // package again.
        asked_.clear();
        // The manager's state changes before the window hears of it, since listeners ask what is
        // left to buy.
        onBought(package);
        return bought(package);
    }
}

void SaleMgr::noteEnd(const std::optional<double>& end) {
    // An end that arrives also reopens a sale that was over before.
    isOver_ = !end;
    if (!isOver_) return;
    showMsg("sale_over");
    refreshButtons();
}

void SaleMgr::refreshButtons() {
    tell(UpdateTopMenuBar{});
    _GSN(UPDATE_MAINUI_BUTTON{});
}
