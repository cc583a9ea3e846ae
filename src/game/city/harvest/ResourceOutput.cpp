/*
 * Adds up what the city makes of one resource. It goes through the buildings, keeps those whose
 * level produces the given code, and records for each the table rate and the extras beside a
 * running sum; the VIP and research bonuses are looked up separately and stay out of that sum.
 */
#include "game/city/harvest/ResourceOutput.h"

#include "game/city/BuildingMessages.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMgr.h"
#include "game/city/harvest/Producer.h"

#include <algorithm>
#include <cmath>

namespace {

// A rate of 0.2778 a second gives 1000.08 and is shown as 1000.
double perHour(double perSecond) { return std::round(perSecond * 3600); }

}  // namespace

ResourceOutput resourceOutput(const std::string& code, const ResThroughput& bonuses) {
    const auto bonus = [&](const auto& rates) { return rates.contains(code) ? perHour(rates.at(code)) : 0; };
    ResourceOutput output{.vip = bonus(bonuses.vip_buff), .research = bonus(bonuses.tech_add)};
    for (const auto& [slot, building] : gCityMgr->buildings.getBuildings()) {
        const Data effect = building::getEffect(building->build_id, building->build_lv());
        if (effect["p_target"].text() != code) continue;
        // This Producer is a temporary that is never begun: extra_speed reads just the building's
        // effects and the clock, not the produced amount.
        const double num = perHour(effect["p_speed"].number()),
                     extra = perHour(Producer(*building).extra_speed());
        output.producers.push_back({slot, building->build_id, building->build_lv(), num, extra});
        // The sum is made of rounded parts, so it matches the figures listed for the producers.
        output.base += num + extra;
    }
    // Stable, so producers of equal level keep the order in which the city lists them.
    std::ranges::stable_sort(output.producers, std::greater(), &ResourceOutput::Share::lv);
    return output;
}
