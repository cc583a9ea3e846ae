/*
 * Sends the shop's requests and acts on their replies. Buying or refreshing goods of the day is
 * followed by a new Daily_Shop_View_Data request, whose reply brings DailyShopMgr the current
 * list.
 */
#include "game/shop/HShopCommand.h"

#include "game/shop/ShopTables.h"
#include "game/shop/daily/DailyShopMgr.h"
#include "net/CommandRows.h"
#include "ui/rewards/RewardMessages.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

static const HttpRow<HShopCommand, HShopProxy> row{22};

void HShopCommand::handleMsg(const Reply<Diamond_Shop_Buy>& reply) {
    // Item and count are taken from what was asked, not from the answer; the id asked for is a row
    // of diamondShop.
    if (reply.hasInfo)
        gSceneMgr->getScene().openViewSeq(
            GainReward{Data::map({{diamondShop()[reply.asked.id].item, reply.asked.num}})});
}

void HShopCommand::handleMsg(const Reply<Daily_Shop_View_Data>& reply) {
    if (reply.hasInfo) gDailyShopMgr->take(reply.answer);
}

void HShopCommand::handleMsg(const Reply<Daily_Shop_Buy>& reply) {
    // The whole reply goes on, with or without info, and the list is requested again in either
    // case.
    gDailyShopMgr->takePurchase(reply);
    _GPHP<HShopProxy>()->requestDailyShopViewData();
}

void HShopCommand::handleMsg(const Reply<Daily_Shop_Refresh>&) {
    _GPHP<HShopProxy>()->requestDailyShopViewData();
}

void HShopProxy::requestBuyItem(int id, int num) const { sendMsg(Diamond_Shop_Buy{id, num}); }
void HShopProxy::requestDailyShopViewData() const { sendMsg(Daily_Shop_View_Data{}); }
void HShopProxy::requestBuyDailyItem(int id, int buyType) const { sendMsg(Daily_Shop_Buy{id, buyType}); }
void HShopProxy::requestDailyShopRefresh() const { sendMsg(Daily_Shop_Refresh{}); }
