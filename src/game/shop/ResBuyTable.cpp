#include "game/shop/ResBuyTable.h"

#include "base/Text.h"
#include "core/tables/ConfigTable.h"

#include <map>

/// "limit_num1" is the largest amount of the first tier and "num1" its rate.
static const ConfigTable<std::map<std::string, double>> prices{"f_res_buy"};

double diamondRate(const std::string& code, double amount) {
    const auto& tiers = prices[code];
    double rate = 0;
    for (int tier = 1; tiers.contains(text::of("num", tier)); ++tier) {
        rate = tiers.at(text::of("num", tier));
        if (amount <= tiers.at(text::of("limit_num", tier))) break;
    }
    return rate;
}
