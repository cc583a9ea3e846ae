/*
 * Compares a cost with what the player owns, lists what is missing and prices the gap in diamonds.
 * Buildings are checked against the city, resources and items against the user's stock. For a
 * missing resource it can also open the list of items that hold it.
 */
#include "game/city/Costs.h"

#include "core/messages/Questions.h"
#include "game/city/CityMgr.h"
#include "game/items/lists/ItemListMessages.h"
#include "game/items/lists/ItemOffers.h"
#include "game/shop/ResBuyTable.h"
#include "game/stage/BattleMessages.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>
#include <cmath>

namespace {

// The rate says how much one diamond buys, and parts are rounded up: 250 short at a rate of 100
// costs 3. A surplus costs 0 instead of lowering the price of the rest, and a rate of 0 is never
// divided by.
double priceOf(const std::string& code, double shortfall) {
    const double rate = diamondRate(code, shortfall);
    return shortfall > 0 && rate > 0 ? std::ceil(shortfall / rate) : 0;
}

}  // namespace

std::vector<Missing> checkBuildings(const Cost& cost) {
    std::vector<Missing> missing;
    for (const auto& [id, lv] : cost.need_build) {
        const Building* building = gCityMgr->buildings.getBuildingByBuildId(id);
        // A building that doesn't stand counts as level 0.
        if ((building ? building->build_lv() : 0) < lv) missing.push_back({id, double(lv)});
    }
    return missing;
}

std::vector<Missing> checkNeedRes(const Cost& cost) {
    std::vector<Missing> missing;
    for (const auto* amounts : {&cost.need_res, &cost.need_item})
        for (const auto& [code, amount] : *amounts)
            if (gUser->getItem(code) < amount) missing.push_back({code, amount});
    return missing;
}

double getNeedDiamond(const Cost& cost, double times) {
    // Time has no stock to subtract, so all of it is priced, under the code "T".
    double price = priceOf("T", cost.need_time * times);
    for (const auto* amounts : {&cost.need_res, &cost.need_item})
        for (const auto& [code, amount] : *amounts)
            price += priceOf(code, amount * times - gUser->getItem(code));
    return std::max(1.0, price);
}

void openLackResView(const std::string& code, std::optional<double> amount) {
    const ResourcePacks* packs = packsOfResource(code);
    if (!packs) return;
    // Pack and amount are copied into the callback, as it may run after this function has
    // returned.
    const auto open = [type = packs->pack, needed = amount.value_or(gUser->getItem(code))] {
        _GSN(SHOW_USE_ITEM_LIST_VIEW{
            .show_type = SHOW_USE_ITEM_LIST_VIEW::UnderResource, .item_type = type, .need_num = needed});
    };
    // Without an answer, or with false, the list opens right here; on true it is left to the one
    // who got the callback.
    if (!ask(LeaveBattle{open}).value_or(false)) open();
}
