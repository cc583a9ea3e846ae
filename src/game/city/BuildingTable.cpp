#include "game/city/BuildingTable.h"

#include <algorithm>
#include <cctype>

template <>
Fields<BuildingRow> fieldsOf() {
    return {
        {"build_id", &BuildingRow::build_id, required},
        {"lv", &BuildingRow::lv, required},
        {"type", &BuildingRow::type, required},
        {"site", &BuildingRow::site},
        {"lord_lv", &BuildingRow::lord_lv},
        {"open_mb", &BuildingRow::open_mb},
        {"upgrade", &BuildingRow::upgrade},
        {"removable", &BuildingRow::removable},
        {"strength", &BuildingRow::strength},
        {"power_num", &BuildingRow::power_num},
        {"need_time", &BuildingRow::need_time},
        {"need_res", &BuildingRow::need_res},
        {"need_item", &BuildingRow::need_item},
        {"need_build", &BuildingRow::need_build},
        {"effect", &BuildingRow::effect},
        {"effect_show", &BuildingRow::effect_show},
        {"extra_effect", &BuildingRow::extra_effect},
    };
}

const ConfigTable<BuildingRow> buildingTable{"building"};

namespace building {

namespace {

constexpr int mostLevels = 120;

/// The first level for which the answer is true.
template <class IsIt>
std::optional<int> findLevel(std::string_view build_id, IsIt isIt) {
    for (int lv = 1; lv <= mostLevels; ++lv)
        if (isIt(getConfigById_Lv(build_id, lv))) return lv;
    return {};
}

bool lists(const BuildingRow& row, const char* name, std::string_view wanted) {
    for (const Data& entry : row.effect[name].values())
        if (entry.text() == wanted) return true;
    return false;
}

}  // namespace

const BuildingRow& getConfigById_Lv(std::string_view build_id, int lv) {
    return buildingTable[text::of(build_id, '_', lv)];
}

Data getEffect(std::string_view build_id, int lv) { return getConfigById_Lv(build_id, lv).effect; }
Data getEffectShow(std::string_view build_id, int lv) { return getConfigById_Lv(build_id, lv).effect_show; }
const std::string& getType(std::string_view build_id) { return getConfigById_Lv(build_id, 1).type; }

int getBuildingMaxLvById(std::string_view build_id) {
    int highest = 1;
    for (int lv = 2; lv <= mostLevels; ++lv)
        if (!getConfigById_Lv(build_id, lv).build_id.empty()) highest = lv;
    return highest;
}

std::optional<double> getResLimiteNumByType(std::string_view code) {
    if (code.size() != 1 || std::string_view("GWSIR").find(code) == std::string_view::npos) return {};
    const char letter = static_cast<char>(std::tolower(code[0]));
    return getEffect(warehouse, 0)[text::of("store_limit_", letter)].asNumber();
}

std::set<std::string> getUnlockBuildings(int castleLv) {
    std::set<std::string> unlocked;
    for (int lv = 1; lv <= std::min(castleLv, mostLevels); ++lv)
        for (const Data& id : getEffect(castle, lv)["unlock_build"].values()) unlocked.insert(id.text());
    return unlocked;
}

std::optional<int> getUnlocklv(std::string_view build_id) {
    return findLevel(castle, [&](const BuildingRow& row) { return lists(row, "unlock_build", build_id); });
}

std::optional<int> getSoldierUnlockLv(std::string_view build_id, std::string_view soldier_id) {
    return findLevel(build_id, [&](const BuildingRow& row) { return lists(row, "soldier_id", soldier_id); });
}

std::set<std::string> getCanTrainedSoldier(std::string_view build_id) {
    std::set<std::string> soldiers;
    for (int lv = 1; lv <= mostLevels; ++lv)
        for (const Data& id : getEffect(build_id, lv)["soldier_id"].values()) soldiers.insert(id.text());
    return soldiers;
}

std::set<std::string> getCanUnlockSoldier(std::string_view build_id, int lv) {
    std::set<std::string> added;
    for (const Data& id : getEffect(build_id, lv)["soldier_id"].values())
        if (getSoldierUnlockLv(build_id, id.text()) == lv) added.insert(id.text());
    return added;
}

std::map<std::string, std::set<int>> getCanunlockBuildWithLv() {
    std::map<std::string, std::set<int>> needed;
    for (const auto& [key, row] : buildingTable)
        for (const auto& [id, lv] : row.need_build) needed[id].insert(lv);
    return needed;
}

}  // namespace building
