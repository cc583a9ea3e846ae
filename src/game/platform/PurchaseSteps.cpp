#include "game/platform/PurchaseSteps.h"

#include "game/activity/ActivityMessages.h"
#include "game/core/BaseScene.h"
#include "game/core/GlobalEvent.h"
#include "game/core/Questions.h"
#include "game/core/SceneMgr.h"
#include "game/core/User.h"
#include "game/items/ItemsMessages.h"
#include "game/platform/Platform.h"
#include "game/platform/PlatformMessages.h"
#include "game/shop/ShopMessages.h"
#include "game/ui/RewardMessages.h"

namespace {

void takeTotals(const Data& money) {
    if (!money) return;
    Data list = Data::list();
    money.each([&](std::string_view code, const Data& total) {
        list.append(Data::map({{"itemId", std::string(code)}, {"num", total}}));
    });
    tell(UpdateItemNums{list});
}

void carryOut(PurchaseStep step, const GrantedPurchase& purchase) {
    const auto& [info, identifier, product, price, currency] = purchase;
    switch (step) {
        case PurchaseStep::Consume:
            return gPlatform->consumePurchase(identifier);
        case PurchaseStep::Report:
            if (!product.empty()) tell(PurchaseResult{product, price, currency});
            return;
        case PurchaseStep::CountSuccess:
            if (!product.empty()) tell(PurchaseSuccessCount{product, price, currency});
            return;
        case PurchaseStep::Count:
            if (const Data items = info["item_list"]) gUser->updateBagItem(items);
            return;
        case PurchaseStep::TakeTotals:
            return takeTotals(info["money"]);
        case PurchaseStep::TakeVip:
            return gUser->updateVipInfos(info);
        case PurchaseStep::ShowReward:
            return gSceneMgr->getScene().openViewSeq(GainReward{info["item_list"]});
        case PurchaseStep::RefreshScreens:
            tell(RefreshCharge{});
            tell(RefreshMonthCard{});
            return;
        case PurchaseStep::TellFeatures:
            return gEvent->dispatchTaskEvent(PAYMENT_SUCCESS{info["product_id"].text()});
        case PurchaseStep::AskForOffers:
            tell(RequestPaymentViewData{});
    }
}

}  // namespace

void carryOut(const PurchaseSteps& steps, const GrantedPurchase& purchase) {
    for (const PurchaseStep step : steps) carryOut(step, purchase);
}
