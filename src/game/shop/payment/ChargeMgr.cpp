/*
 * Holds the offers of the top-up window and leads a purchase to the store of the device.
 * getViewData() replaces offers_ and then signals changed, upon which the window reads them back.
 * From login on, a successful payment or a RefreshCharge order fetches the offers again, but only
 * while the window is open.
 */
#include "game/shop/payment/ChargeMgr.h"

#include "base/Log.h"
#include "core/Edition.h"
#include "core/ServerClock.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "engine/Engine.h"
#include "engine/device/Phone.h"
#include "game/activity/ActivityMessages.h"
#include "game/gm/GmMessages.h"
#include "game/platform/Platform.h"
#include "game/platform/PlatformMessages.h"
#include "game/shop/ShopMessages.h"
#include "game/shop/payment/StorePurchase.h"
#include "net/http/GameNetwork.h"
#include "net/http/GrantedRequest.h"
#include "ui/prompts/Prompts.h"
#include "ui/rewards/RewardMessages.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>

namespace {

const ModuleRow<ChargeMgr> row{18, "chargeMgr", "app.charge.ChargeMgr", AtLogin::Yes};

struct BuyDiamondView {
    static constexpr auto action = "ShopAction.buyDiamondView";
    using Answer = ChargeOffers;
    static Answer read(const Data& info) { return readChargeOffers(info); }
};

/// 1 and 2 are the month cards, 0 is any other product.
int monthCardOf(const std::string& productId) {
    if (productId == "android_reroruduzur_month_1001") return 1;
    return productId == "android_reroruduzur_month_1002" ? 2 : 0;
}

bool isDevelopersDesktop() {
    return engine().machine().phone.system() == "windows" && !gEdition->hasTestStore &&
           gEdition->hasDeveloperTools;
}

}  // namespace

void ChargeMgr::onLogin(const LoginData&, Done) {
    gEvent->addTaskListener<PAYMENT_SUCCESS>(scope(), [this](const auto&) { notePayment(); });
    gQuestions->obey<RefreshCharge>(scope(), [this](const auto&) { refreshView(); });
}

void ChargeMgr::getViewData() {
    gPlatform->queryInventoryAsync();
    requestGranted(scope(), BuyDiamondView{}, [this](const auto& answer) {
        // Must be stored before changed() is called, because its listeners read the offers through
        // getNormal() and getSpecial().
        offers_ = answer;
        changed();
    });
}

std::vector<ChargeOffer> ChargeMgr::getSpecial() const {
    std::vector<ChargeOffer> offers = offers_.special;
    // Filters a copy, so offers_ keeps the ended ones until the next answer. An offer that ends at
    // 1000 is already gone when the clock shows 1000; one without an end time stays.
    std::erase_if(offers, [now = getServerTime()](const ChargeOffer& offer) {
        return offer.end_time && *offer.end_time <= now;
    });
    return offers;
}

void ChargeMgr::buyItem(const std::string& productId, double diamonds) const {
    // When nothing answers the question, value_or(true) lets the purchase go on; only a clear no
    // stops it with the message.
    if (const int card = monthCardOf(productId); card > 0 && !ask(CanBuyMonthCard{card}).value_or(true))
        return showMsg("msg_code_324");
    // If no one takes the GiveDiamonds order, the purchase goes on to the store as usual.
    if (isDevelopersDesktop() && tell(GiveDiamonds{diamonds})) return;
    for (const auto& [key, package] : payments)
        if (package.Android_id == productId) return payInStore(key, package, diamonds);
    log::info("no package has the product ", productId);
}

int ChargeMgr::getFstPayState() const {
    return int(gUser->getModuleData("actorInfo")["first_pay_gift"].number());
}

/// The gift for the first purchase waits from now on.
void ChargeMgr::notePayment() {
    Data player = gUser->getModuleData("actorInfo");
    // A missing field means that nothing was bought before, 0 that the gift waits and 1 that it is
    // taken. Setting it only when missing keeps a later payment from turning 1 back into 0.
    if (!player.has("first_pay_gift")) {
        player.set("first_pay_gift", 0);
        _GSN(UPDATE_MAINUI_BUTTON{});
    }
    refreshView();
}

void ChargeMgr::refreshView() {
    if (getView<ChargeMain>()) getViewData();
}
