#include "game/city/Costs.h"

#include "game/city/CityMgr.h"
#include "game/core/ConfigTable.h"
#include "game/core/Questions.h"
#include "game/items/ItemsMessages.h"

#include <algorithm>
#include <cmath>
#include <map>

namespace {

/// What a diamond buys of something, in tiers: "limit_num1" is the largest shortfall of the first one and
/// "num1" its rate.
const ConfigTable<std::map<std::string, double>> prices{"f_res_buy"};

double owned(const std::string& code) {
    const Data score = gUser->getUserInfo()["score"];
    return score.has(code) ? score[code].number() : ask(ItemCount{code}).value_or(0);
}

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
            if (owned(code) < amount) missing.push_back({code, amount});
    return missing;
}

double getNeedDiamond(const Cost& cost, double times) {
    double price = priceOf("T", cost.need_time * times);
    for (const auto* amounts : {&cost.need_res, &cost.need_item})
        for (const auto& [code, amount] : *amounts) price += priceOf(code, amount * times - owned(code));
    return std::max(1.0, price);
}
