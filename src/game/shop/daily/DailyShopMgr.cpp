/*
 * Keeps the latest answer about the daily shop in `shop_` and works out from it which offers stand
 * and how many refreshes are left. Answers to a view or a refresh replace it whole through `take`,
 * while a purchase marks a single offer in it. Both then fire `changed`, on which the pages
 * redraw.
 */
#include "game/shop/daily/DailyShopMgr.h"

#include "base/Log.h"
#include "game/items/ReceivedItems.h"
#include "game/items/UserItemMgr.h"
#include "net/http/GrantedRequest.h"

#include <algorithm>

template <>
Fields<DailyShop> fieldsOf() {
    return {{"list", &DailyShop::list},
            {"buy_arr", &DailyShop::buy_arr},
            {"next_ref_time", &DailyShop::next_ref_time},
            {"free_reset", &DailyShop::free_reset}};
}
template <>
Fields<Daily_Shop_Buy::Answer> fieldsOf() {
    return {{"item_list", &Daily_Shop_Buy::Answer::item_list}};
}

// A share of 0.75 gives 25, the percentage taken off.
double DailyOffer::discount() const {
    return (1 - (buy_type == Daily_Shop_Buy::Diamonds ? good().count1 : good().count2)) * 100;
}

std::vector<DailyOffer> DailyShopMgr::offers() const {
    std::vector<DailyOffer> offers;
    if (!shop_) return offers;
    int place = -1;
    for (const int id : shop_->list) {
        // Counted before the lookup, so an unknown good leaves a gap: if the second of three ids
        // is unknown, the others keep places 0 and 2.
        ++place;
        const DailyShopRow* good = dailyShop.find(std::to_string(id));
        if (!good) {
            log::error("the daily shop has no good ", id);
            continue;
        }
        for (int way = 1; way <= int(good->type_price.size()); ++way) {
            const auto bought = shop_->buy_arr.find(std::to_string(id));
            // `buy_arr` holds counts by id and then by way; a missing entry means unsold, just as
            // 0 does.
            const bool isSold = bought != shop_->buy_arr.end() &&
                                bought->second.contains(std::to_string(way)) &&
                                bought->second.at(std::to_string(way)) > 0;
            offers.push_back({.id = id, .buy_type = way, .place = place, .isSold = isSold});
        }
    }
    return offers;
}

int DailyShopMgr::refreshesLeft() const {
    return shop_ ? std::max(0, dailyShopRefreshes() - shop_->free_reset) : 0;
}

void DailyShopMgr::getShopView() {
    requestGranted(scope_, Daily_Shop_View_Data{}, [this](const auto& answer) { take(answer); });
}

void DailyShopMgr::buyMys(const DailyOffer& offer) {
    // The whole reply is needed here, since `takePurchase` reads what was asked as well as the
    // answer.
    gNetwork->request(scope_, Daily_Shop_Buy{offer.id, offer.buy_type},
                      [this](const Reply<Daily_Shop_Buy>& reply) {
                          if (!isGranted(reply)) return;
                          takePurchase(reply);
                      });
}

void DailyShopMgr::refreshStore() {
    requestGranted(scope_, Daily_Shop_Refresh{}, [this](const auto& answer) { take(answer); });
}

void DailyShopMgr::take(const DailyShop& shop) {
    shop_ = shop;
    changed();
}

void DailyShopMgr::takePurchase(const Reply<Daily_Shop_Buy>& reply) {
    if (!reply.hasInfo) return;
    const auto& [id, way] = reply.asked;
    const DailyShopRow& good = dailyShop[id];
    const Data& items = reply.answer.item_list;
    // When the answer's list tests false, the row's own item and count are received instead.
    receiveItems(items ? items : Data::map({{good.item, good.num}}));
    if (way == Daily_Shop_Buy::DiamondsAndCoins) gItemMgr->removeItem("FS3", dailyShopCoins(id));
    // Marked here so that the redraw shows the offer as sold without asking for the shop again.
    if (shop_) shop_->buy_arr[std::to_string(id)][std::to_string(way)] = 1;
    changed();
}
