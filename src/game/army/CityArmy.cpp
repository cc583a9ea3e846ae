/*
 * Answers questions about soldiers by joining three sources: the stock and training queue held by
 * the barracks command, the city's buildings, and the soldier and building tables. Nothing from
 * these is cached, so each answer follows the current records. The lists build on one another:
 * getSoldierInfoByBuild describes one barracks, getCanTrainSoldier joins those that stand,
 * getUnlockedSoldier filters that, and getAllSoldier adds the rest. Only the additions are kept
 * here, once requestAddition has been answered.
 */
#include "game/army/CityArmy.h"

#include "game/army/SoldierTable.h"
#include "game/army/barracks/HBarracksCommand.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMgr.h"
#include "net/ProxyManager.h"

#include <algorithm>
#include <cmath>

namespace {

const std::map<std::string, SoldierDataStruct>& owned() {
    return _GPHC<HBarracksCommand>()->getData().soldierData;
}

const std::map<std::string, SoldierTrainQueueDataStruct>& trained() {
    return _GPHC<HBarracksCommand>()->getData().soldierTrainQueue;
}

// A castle level below 1 is read as 1, so the limits always come from a real level.
Data castleEffect() { return building::getEffect(building::castle, std::max(1, gCityMgr->getCastleLv())); }

struct SoldierAddition {
    static constexpr auto action = "UserAction.getSoldierAddition";
    using Answer = Data;
};

}  // namespace

CityArmy::Trainables CityArmy::getSoldierInfoByBuild(const std::string& build_id) const {
    // This is null while the building doesn't stand; its kinds are still listed, but none as
    // unlocked.
    const Building* building = gCityMgr->buildings.getBuildingByBuildId(build_id);
    Trainables trainables;
    for (const std::string& id : building::getCanTrainedSoldier(build_id)) {
        Trainable soldier{.soldier_id = id, .build_id = build_id};
        // A kind that isn't in the stock keeps the defaults, level 1 and a count of 0.
        if (const auto found = owned().find(id); found != owned().end()) {
            soldier.lv = found->second.lv;
            soldier.curnum = found->second.currentCanUseNum();
        }
        // Without an unlock level in the table 0 is taken, so a standing building is enough.
        soldier.unlock_lv = building::getSoldierUnlockLv(build_id, id).value_or(0);
        soldier.unlock = building && building->build_lv() >= soldier.unlock_lv;

        // What an upgrade takes is written in the row of the level it leads to: for soldiers of
        // level 3 the row of level 4 is read. The building named there may be another than
        // build_id.
        const SoldierRow& next = soldier::getConfigById_Lv(id, soldier.lv + 1);
        const Building* needed = gCityMgr->buildings.getBuildingByBuildId(next.up_need_build);
        soldier.up_need_buildlv = next.up_need_buildlv;
        soldier.canUpgrade = needed && needed->build_lv() >= next.up_need_buildlv;
        trainables.emplace(id, std::move(soldier));
    }
    return trainables;
}

// If two standing barracks train the same kind, the later one in building::barracks replaces the
// earlier.
CityArmy::Trainables CityArmy::getCanTrainSoldier() const {
    Trainables all;
    for (const char* id : building::barracks)
        if (gCityMgr->buildings.hasBuilding(id))
            for (auto& [soldier, info] : getSoldierInfoByBuild(id)) all.insert_or_assign(soldier, info);
    return all;
}

CityArmy::Trainables CityArmy::getUnlockedSoldier() const {
    Trainables unlocked = getCanTrainSoldier();
    std::erase_if(unlocked, [](const auto& soldier) { return !soldier.second.unlock; });
    return unlocked;
}

CityArmy::Trainables CityArmy::getAllSoldier() const {
    Trainables all = getUnlockedSoldier();
    // merge leaves entries that are already there, so an unlocked kind is not overwritten by a
    // locked view of it from another barracks.
    for (const char* id : building::barracks) all.merge(getSoldierInfoByBuild(id));
    return all;
}

int CityArmy::getSoldiersTotalNum() const {
    int total = 0;
    for (const auto& [id, soldier] : owned()) total += soldier.sum;
    return total;
}

int CityArmy::getSoldiersNumByType(SoldierType type) const {
    int total = 0;
    for (const auto& [id, soldier] : owned())
        if (soldier::getConfigById_Lv(id).type == type) total += soldier.sum;
    return total;
}

int CityArmy::getPeopleLimitNum() const {
    // The share is added to 1: a limit of 1000 with 0.25 from research gives 1250, and any
    // fraction is cut off.
    return static_cast<int>(castleEffect()["soldier_limit"].number() * (1 + research.people));
}

// The whole limit applies to each type separately. The result can be negative, as 1200 soldiers
// under a limit of 1000 give -200. The training queue isn't read here; getTrainingNumByType counts
// that.
int CityArmy::getLeftTrainNumByType(SoldierType type) const {
    return getPeopleLimitNum() - getSoldiersNumByType(type);
}

int CityArmy::getLeftTrainNumById(std::string_view soldier_id) const {
    return getLeftTrainNumByType(soldier::getConfigById_Lv(soldier_id).type);
}

int CityArmy::getTrainingNum() const {
    int total = 0;
    for (const auto& [id, training] : trained()) total += training.num;
    return total;
}

int CityArmy::getTrainingNumByType(SoldierType type) const {
    int total = 0;
    for (const auto& [id, training] : trained())
        if (soldier::getConfigById_Lv(id).type == type) total += training.num;
    return total;
}

std::vector<const SoldierRow*> CityArmy::getCanUnlockSoldierLv(std::string_view build_id, int lv) {
    std::vector<const SoldierRow*> rows;
    for (const auto& [key, row] : soldiers)
        if (row.up_need_build == build_id && row.up_need_buildlv == lv) rows.push_back(&row);
    return rows;
}

int CityArmy::getArrayLimit() const { return static_cast<int>(castleEffect()["array_limit"].whole()); }

bool CityArmy::bolSoldierLvMatch(std::string_view gradeAndLv) const {
    // "3_2" gives grade 3 from the first part and level 2 from the last. One kind must meet both,
    // so grade 3 at level 1 beside grade 2 at level 5 is no match.
    const auto parts = text::split(gradeAndLv, '_');
    const auto grade = text::toWhole(parts.front()), lv = text::toWhole(parts.back());
    return std::any_of(owned().begin(), owned().end(), [&](const auto& soldier) {
        return soldier::getConfigById_Lv(soldier.first).grade == grade && soldier.second.lv >= lv;
    });
}

bool CityArmy::bolSoldierLvMatchBySId(const std::string& soldier_id, int lv) const {
    const auto found = owned().find(soldier_id);
    return found != owned().end() && found->second.lv >= lv;
}

void CityArmy::requestAddition() {
    // The answer replaces all earlier additions at once, and getAddition keeps reading the old
    // ones until then.
    gCityMgr->requests.send(SoldierAddition{},
                            [this](const Reply<SoldierAddition>& reply) { additions_ = reply.answer; });
}
