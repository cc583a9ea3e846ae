#include "game/platform/PurchaseSteps.h"

#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "core/player/User.h"
#include "core/tables/ItemTable.h"
#include "game/activity/ActivityMessages.h"
#include "game/items/ItemsMessages.h"
#include "game/platform/Platform.h"
#include "game/platform/PlatformMessages.h"
#include "game/shop/ShopMessages.h"
#include "ui/rewards/GetItemActionFactory.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

namespace {

void addItems(const Data& items) {
    for (const auto& [id, count] : items.entries()) tell(AddItem{id, count.number()});
}

/// The request client has taken the currencies, unless a newer answer had overtaken this one.
void takeTotals(const Data& money) {
    Data list = Data::list();
    for (const auto& [code, total] : money.entries())
        if (!item::isCurrency(code)) list.append(Data::map({{"itemId", code}, {"num", total}}));
    tell(UpdateItemNums{list});
}

void flyItems(const Data& items) {
    if (items.size() && gSceneMgr->hasScene())
        gSceneMgr->getScene().openView(GainReward{.rewards = items, .flyOnly = true});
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
            return addItems(info["item_list"]);
        case PurchaseStep::TakeTotals:
            return takeTotals(info["money"]);
        case PurchaseStep::TakeVip:
            return gUser->updateVipInfos(info);
        case PurchaseStep::ShowReward:
            return queueReward(info["item_list"]);
        case PurchaseStep::FlyItems:
            return flyItems(info["item_list"]);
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

PurchaseSteps usualPurchaseSteps() {
    using enum PurchaseStep;
    return {Consume, Report, CountSuccess, Count, TakeVip, ShowReward, RefreshScreens, TellFeatures};
}

void carryOut(const PurchaseSteps& steps, const GrantedPurchase& purchase) {
    for (const PurchaseStep step : steps) carryOut(step, purchase);
}
