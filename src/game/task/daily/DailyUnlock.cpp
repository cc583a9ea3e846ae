/*
 * Decides whether a daily task can be done yet, which lord level its locked row names and at which
 * buildings it is done. The three answers rest on one constant table from task type to needs, so a
 * new type has to be entered there or it stays locked. The stable is the exception: its lock goes
 * by the lord's level, and its table entry only supplies the building.
 */
#include "game/task/daily/DailyUnlock.h"

#include "core/player/FunctionUnlock.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMgr.h"
#include "game/lord/UserLordMgr.h"

#include <algorithm>
#include <map>

namespace {

/// What a type of task needs: a function, or one of some buildings, or nothing.
struct Needs {
    // Comes before the buildings: when it is set, isTaskUnlock does not look at them.
    const char* function = nullptr;
    // Must go with a function, since getDailyUnlockLv asks for the level of that function.
    bool namesLevel = false;
    std::vector<std::string> buildings;
};

/// Types that are not listed never unlock.
const std::map<DailyType, Needs> needsByType = {
    {DailyType::Stage, {}},
    {DailyType::Harvest, {.buildings = {"B6", "B3", "B4", "B5", "B11"}}},
    {DailyType::Train, {.buildings = {std::begin(building::barracks), std::end(building::barracks)}}},
    {DailyType::Territory, {.function = "ISRES", .namesLevel = true}},
    {DailyType::Strengthen, {.function = "INTENSIFY"}},
    {DailyType::Altar, {.buildings = {building::altar}}},
    {DailyType::Tower, {.function = "DUNGEON", .namesLevel = true}},
    {DailyType::Arena, {.function = "CROSS_ARENA", .namesLevel = true}},
    {DailyType::GuildHelp, {.function = "UNION", .namesLevel = true}},
    {DailyType::GuildTech, {.function = "UNION", .namesLevel = true}},
    {DailyType::Login, {}},
    {DailyType::Draw, {}},
    {DailyType::OnlineReward, {.function = "LODIN"}},
    {DailyType::GuildBoss, {.function = "UNION", .namesLevel = true}},
    {DailyType::Stable, {.buildings = {"B12"}}},
    {DailyType::Gather, {}},
};

const Needs* needsOf(DailyType type) {
    const auto found = needsByType.find(type);
    return found == needsByType.end() ? nullptr : &found->second;
}

/// The stable's task goes by the level that allows a stable, whether one stands or not.
int stableLv() { return buildingTable["B12_1"].lord_lv; }

}  // namespace

bool isTaskUnlock(const DailyTaskRow& task) {
    // Asked before the table, where the stable's entry would demand that one already stands.
    if (task.activeType() == DailyType::Stable) return gLordMgr->getLordLv() >= stableLv();
    const Needs* needs = needsOf(task.activeType());
    if (!needs) return false;
    if (needs->function) return functions::boolUnlock(needs->function, true);
    // One building of the listed kinds is enough, and an empty list asks for nothing, as for Stage
    // and Login.
    return needs->buildings.empty() || std::ranges::any_of(needs->buildings, [](const std::string& kind) {
               return gCityMgr->buildings.hasBuilding(kind);
           });
}

std::optional<int> getDailyUnlockLv(const DailyTaskRow& task) {
    if (task.activeType() == DailyType::Stable) return stableLv();
    const Needs* needs = needsOf(task.activeType());
    if (!needs || !needs->namesLevel) return {};
    return functions::getLordLvByItemType(needs->function);
}

std::vector<std::string> getDailyBuildings(DailyType type) {
    const Needs* needs = needsOf(type);
    return needs ? needs->buildings : std::vector<std::string>{};
}
