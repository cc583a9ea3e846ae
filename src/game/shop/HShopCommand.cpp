#include "game/shop/HShopCommand.h"

#include "game/items/UserItemMgr.h"
#include "game/shop/ShopMessages.h"
#include "game/shop/ShopTables.h"
#include "net/CommandRows.h"
#include "ui/rewards/RewardMessages.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"

namespace {

const HttpRow<HShopCommand, HShopProxy> row{22};

constexpr const char* coin = "FS3";

}  // namespace

template <>
Fields<Daily_Shop_Buy::Answer> fieldsOf() {
    return {{"item_list", &Daily_Shop_Buy::Answer::item_list}};
}

void HShopCommand::handleMsg(const Reply<Diamond_Shop_Buy>& reply) {
    if (reply.hasInfo)
        gSceneMgr->getScene().openViewSeq(
            GainReward{Data::map({{diamondShop[reply.asked.id].item, reply.asked.num}})});
    _GSN(REFRESH_SHOP_VIEW{});
}

void HShopCommand::handleMsg(const Reply<Daily_Shop_View_Data>& reply) {
    if (reply.hasInfo) dailyShopData_ = reply.answer;
    _GSN(REFRESH_SHOP_VIEW{});
}

void HShopCommand::handleMsg(const Reply<Daily_Shop_Buy>& reply) {
    if (const Data& bought = reply.answer.item_list; bought.size()) {
        for (const auto& [id, count] : bought.entries()) gItemMgr->addItem(id, count.number());
        gSceneMgr->getScene().openViewSeq(GainReward{bought});
    }
    if (reply.hasInfo && reply.asked.buy_type == Daily_Shop_Buy::DiamondsAndCoins)
        gItemMgr->removeItem(coin, dailyShopCoins(reply.asked.id));
    _GPHP<HShopProxy>()->requestDailyShopViewData();
}

void HShopCommand::handleMsg(const Reply<Daily_Shop_Refresh>&) {
    _GPHP<HShopProxy>()->requestDailyShopViewData();
}

void HShopProxy::requestBuyItem(int id, int num) const { sendMsg(Diamond_Shop_Buy{id, num}); }
void HShopProxy::requestDailyShopViewData() const { sendMsg(Daily_Shop_View_Data{}); }
void HShopProxy::requestBuyDailyItem(int id, Daily_Shop_Buy::Way buyType) const {
    sendMsg(Daily_Shop_Buy{id, buyType});
}
void HShopProxy::requestDailyShopRefresh() const { sendMsg(Daily_Shop_Refresh{}); }
