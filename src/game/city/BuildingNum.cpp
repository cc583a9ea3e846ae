#include "game/city/BuildingNum.h"

#include "core/tables/ConfigTable.h"

#include <algorithm>

namespace {

using Counts = std::map<std::string, int>;
const ConfigTable<Counts> buildingNums{"building_num"};

std::optional<int> find(const Counts& counts, const std::string& build_id) {
    const auto found = counts.find(build_id);
    return found == counts.end() ? std::nullopt : std::optional(found->second);
}

}  // namespace

int BuildingNum::getFixedLv(int castleLv) {
    return std::clamp(castleLv, 0, static_cast<int>(buildingNums.size()));
}

std::optional<int> BuildingNum::getBuildingLimitNum(int castleLv, const std::string& build_id) const {
    const int lv = getFixedLv(castleLv);
    if (lv == 0) return {};
    const auto left = left_.find(lv);
    return find(left == left_.end() ? buildingNums[lv] : left->second, build_id).value_or(1);
}

std::optional<std::pair<int, int>> BuildingNum::getNextCanBuildLv(int castleLv,
                                                                  const std::string& build_id) const {
    const auto present = find(buildingNums[castleLv], build_id);
    if (!present) return {};
    for (int lv = castleLv + 1; lv <= getFixedLv(lv); ++lv)
        if (const int count = *getBuildingLimitNum(lv, build_id); count > *present) return {{lv, count}};
    return {};
}

void BuildingNum::delBuildingNum(int castleLv, const std::string& build_id) {
    const int lv = getFixedLv(castleLv);
    if (lv == 0) return;
    Counts& counts = left_.try_emplace(lv, buildingNums[lv]).first->second;
    int& count = counts.try_emplace(build_id, 1).first->second;
    count = std::max(0, count - 1);
}
