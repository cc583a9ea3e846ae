/*
 * Lists the buildings that fit a slot of one type, and tells whether the castle's or the lord's
 * level still locks an offer. The locks are worked out when asked, so an offer that is kept
 * follows later levels.
 */
#include "game/city/construction/BuildOffers.h"

#include "game/city/BuildingTable.h"
#include "game/city/CityMgr.h"
#include "game/lord/UserLordMgr.h"

#include <algorithm>
#include <tuple>

bool BuildOffer::isCastleLocked() const { return unlock_lv > gCityMgr->getCastleLv(); }

bool BuildOffer::isLordLocked() const { return lord_lv > gLordMgr->getLordLv(); }

std::vector<BuildOffer> offersFor(const std::string& type) {
    const int castleLv = gCityMgr->getCastleLv();
    const BuildingNum nums = gCityMgr->getBuildingNums();
    const std::set<std::string> unlocked = building::getUnlockBuildings(castleLv);
    std::vector<BuildOffer> offers;
    for (const auto& [key, row] : buildingTable) {
        if (row.lv != 1 || row.type != type) continue;
        const std::string& id = row.build_id;
        // A full kind is offered for the castle level that next allows more: with 2 standing and 4
        // allowed there, `build_num` is 2. Without such a level it is left out.
        if (const int left = nums.getBuildingLimitNum(castleLv, id).value_or(0); left > 0)
            offers.push_back(
                {id, left, unlocked.contains(id) ? 1 : building::getUnlocklv(id).value_or(0), row.lord_lv});
        else if (const auto next = nums.getNextCanBuildLv(castleLv, id))
            offers.push_back(
                {id, next->second - gCityMgr->buildings.getBuildingNum(id), next->first, row.lord_lv});
    }
    // The length of an id comes before its letters, so that "B3" stands before "B17".
    std::ranges::sort(offers, {}, [](const BuildOffer& offer) {
        // The number is negated so that the larger one comes first.
        return std::tuple(offer.unlock_lv, -offer.build_num, offer.build_id.size(), offer.build_id);
    });
    return offers;
}
