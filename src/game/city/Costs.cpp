#include "game/city/Costs.h"

#include "core/tables/ConfigTable.h"
#include "game/city/CityMgr.h"
#include "game/items/lists/ItemListMessages.h"
#include "game/items/lists/ItemOffers.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>
#include <cmath>
#include <map>

namespace {

/// What a diamond buys of something, in tiers: "limit_num1" is the largest shortfall of the first one and
/// "num1" its rate.
const ConfigTable<std::map<std::string, double>> prices{"f_res_buy"};

/// All of it at the rate of the tier that is wide enough, else of the last one.
double priceOf(const std::string& code, double shortfall) {
    const auto& tiers = prices[code];
    double price = 0;
    if (shortfall <= 0) return price;
    for (int tier = 1; tiers.contains(text::of("num", tier)); ++tier) {
        price = std::ceil(shortfall / tiers.at(text::of("num", tier)));
        if (shortfall <= tiers.at(text::of("limit_num", tier))) break;
    }
    return price;
}

}  // namespace

std::vector<Missing> checkBuildings(const Cost& cost) {
    std::vector<Missing> missing;
    for (const auto& [id, lv] : cost.need_build) {
        const Building* building = gCityMgr->buildings.getBuildingByBuildId(id);
        if ((building ? building->build_lv() : 0) < lv) missing.push_back({id, double(lv)});
    }
    return missing;
}

std::vector<Missing> checkNeedRes(const Cost& cost) {
    std::vector<Missing> missing;
    for (const auto* amounts : {&cost.need_res, &cost.need_item})
        for (const auto& [code, amount] : *amounts)
            if (gUser->getOwnedNum(code) < amount) missing.push_back({code, amount});
    return missing;
}

double getNeedDiamond(const Cost& cost, double times) {
    double price = priceOf("T", cost.need_time * times);
    for (const auto* amounts : {&cost.need_res, &cost.need_item})
        for (const auto& [code, amount] : *amounts)
            price += priceOf(code, amount * times - gUser->getOwnedNum(code));
    return std::max(1.0, price);
}

void openLackResView(const std::string& code, std::optional<double> amount) {
    if (const ResourcePacks* packs = packsOfResource(code))
        _GSN(SHOW_USE_ITEM_LIST_VIEW{.show_type = SHOW_USE_ITEM_LIST_VIEW::UnderResource,
                                     .item_type = packs->pack,
                                     .need_num = amount.value_or(gUser->getItem(code))});
}
