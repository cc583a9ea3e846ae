#include "game/army/SoldierMgr.h"

#include "game/army/SoldierTable.h"
#include "game/city/BuildingTable.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <optional>

namespace {

double affordable(const Data& need_res) {
    std::optional<double> count;
    for (const auto& [code, need] : need_res.entries()) {
        if (need.number() <= 0) continue;
        const double owned = gUser->getItem(code);
        if (owned <= 0) return 1;
        const double paid = std::floor(owned / need.number());
        count = std::min(count.value_or(paid), paid);
    }
    return count.value_or(1);
}

}  // namespace

int SoldierMgr::getMaxCanTrainSoldierById(std::string_view soldier_id, std::string_view build_id,
                                          int build_lv) const {
    double most = std::numeric_limits<int>::max();
    if (!build_id.empty())
        most = building::getEffect(build_id, build_lv)["every_soldier_limit"].asNumber().value_or(most);
    return static_cast<int>(std::min(affordable(soldier::getConfigById_Lv(soldier_id).need_res), most));
}
