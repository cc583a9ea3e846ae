/*
 * Answers questions about training: which barracks train a soldier, whether and when it is
 * unlocked, how many the player can afford and what is in training. It keeps no state: rows come
 * from the soldier table, limits and lists from the building table, resources from the user, and
 * barracks and orders from `HBarracksCommand`. Most questions about a single soldier first find
 * its barracks through `getBarrackIdBySoldierId`, which reads `trainedIn` from type to building.
 */
#include "game/army/SoldierMgr.h"

#include "base/Log.h"
#include "core/Timer.h"
#include "game/army/SoldierTable.h"
#include "game/army/barracks/HBarracksCommand.h"
#include "game/city/BuildingTable.h"
#include "net/ProxyManager.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace {

constexpr int highestBarracksLv = 30;

// Each type stands here once, so a type leads to one building, while "B7" leads to two types. The
// search by type takes the first match, so a second entry for a type would have no effect there.
constexpr std::pair<std::string_view, SoldierType> trainedIn[] = {
    {"B7", SoldierType::Infantry}, {"B7", SoldierType::Marines}, {"B8", SoldierType::Archer},
    {"B9", SoldierType::Cavalry},  {"B10", SoldierType::Master},
};

const HBarracksCommand& command() { return *_GPHC<HBarracksCommand>(); }

std::vector<Data> listedBy(const BarrackDataStruct& barracks) {
    return building::getEffect(barracks.build_id, barracks.build_lv)["soldier_id"].values();
}

// The scarcest resource decides: 1000 and 300 owned against needs of 50 and 40 allow 20 and 7, so
// 7. Owning some but too little for one soldier gives 0, whereas owning none of a needed resource
// gives 1 at once, whatever the others allow. A row that needs nothing also gives 1.
double affordable(const Data& need_res) {
    std::optional<double> count;
    for (const auto& [code, need] : need_res.entries()) {
        // Besides saving work, this keeps the division below from dividing by 0.
        if (need.number() <= 0) continue;
        const double owned = gUser->getItem(code);
        if (owned <= 0) return 1;
        const double paid = std::floor(owned / need.number());
        count = std::min(count.value_or(paid), paid);
    }
    return count.value_or(1);
}

}  // namespace

// --- Who is trained where

std::vector<SoldierType> SoldierMgr::getSoldierTypeByBuildingType(std::string_view build_id) const {
    std::vector<SoldierType> types;
    for (const auto& [barracks, type] : trainedIn)
        if (barracks == build_id) types.push_back(type);
    if (types.empty()) log::error("the building ", build_id, " trains no soldiers");
    return types;
}

std::optional<std::string> SoldierMgr::getBarrackIdBySoldierId(std::string_view soldier_id) const {
    const SoldierRow& row = soldier::getConfigById_Lv(soldier_id);
    if (row.sort != SoldierBigType::UserSoldier) {
        log::error(soldier_id, " is no soldier that barracks train");
        return {};
    }
    for (const auto& [barracks, type] : trainedIn)
        if (type == row.type) return std::string(barracks);
    return {};
}

// The rows come in all levels, so the filter on level 1 leaves one for each kind. Sorting by grade
// first mixes the types of a building that trains two.
std::vector<const SoldierRow*> SoldierMgr::getSoldiersOfBarracks(std::string_view build_id) const {
    std::vector<const SoldierRow*> rows;
    for (const SoldierType type : getSoldierTypeByBuildingType(build_id))
        for (const SoldierRow* row : soldier::getSoldiersByType(type))
            if (row->lv == 1) rows.push_back(row);
    std::ranges::stable_sort(rows, {},
                             [](const SoldierRow* row) { return std::pair(row->grade, row->type); });
    return rows;
}

// A soldier without barracks has an empty `build_id`, which equals no building's id, so the answer
// is false. Where several buildings share the id, one that lists the soldier is enough.
bool SoldierMgr::checkSoldierTypeIsUnlock(std::string_view soldier_id) const {
    const auto build_id = getBarrackIdBySoldierId(soldier_id);
    for (const auto& [idu, barracks] : command().getBarracksData())
        if (barracks.build_id == build_id)
            for (const Data& listed : listedBy(barracks))
                if (listed.text() == soldier_id) return true;
    return false;
}

int SoldierMgr::getSoldierUnlockNeedBuildLv(std::string_view soldier_id) const {
    const auto build_id = getBarrackIdBySoldierId(soldier_id);
    if (!build_id) return highestBarracksLv;
    return building::getSoldierUnlockLv(*build_id, soldier_id).value_or(highestBarracksLv);
}

// Only the first standing building with this id is looked at, at its present level.
std::optional<std::string> SoldierMgr::getMaxQualitySoldier(std::string_view build_id) const {
    const auto& standing = command().getBarracksData();
    const auto first =
        std::ranges::find_if(standing, [&](const auto& entry) { return entry.second.build_id == build_id; });
    const auto listed = first == standing.end() ? std::vector<Data>{} : listedBy(first->second);
    if (listed.empty()) {
        log::error("no barracks ", build_id, " list a soldier");
        return {};
    }
    // The grade is negated so that the smallest pair is the best: of grade 3 type 2, grade 3 type
    // 4 and grade 2 type 1, the pair (-3, 2) wins.
    const auto rank = [](const Data& id) {
        const SoldierRow& row = soldier::getConfigById_Lv(id.text());
        return std::pair(-row.grade, row.type);
    };
    return std::ranges::min_element(listed, {}, rank)->text();
}

// --- How many

int SoldierMgr::getMaxCanTrainSoldierById(std::string_view soldier_id, std::string_view build_id,
                                          int build_lv) const {
    // The limit starts at the largest int, so even without a barracks the result fits the cast. A
    // level that names no limit leaves it there too.
    double most = std::numeric_limits<int>::max();
    if (!build_id.empty())
        most = building::getEffect(build_id, build_lv)["every_soldier_limit"].asNumber().value_or(most);
    return static_cast<int>(std::min(affordable(soldier::getConfigById_Lv(soldier_id).need_res), most));
}

int SoldierMgr::getMaxTrainSoldierById(std::string_view build_id, int build_lv) const {
    return static_cast<int>(building::getEffect(build_id, build_lv)["every_soldier_limit"].whole());
}

bool SoldierMgr::checkCanTrainSoldier(std::string_view soldier_id, int count) const {
    for (const auto& [code, need] : soldier::getConfigById_Lv(soldier_id).need_res.entries())
        if (gUser->getItem(code) < need.number() * count) return false;
    return true;
}

// --- What is being trained

std::optional<std::string> SoldierMgr::getTrainTimerIdByIdu(const std::string& idu) const {
    const std::string timer = command().getTimerID(idu);
    return gTimer->getCountDown(timer) > 0 ? std::optional(timer) : std::nullopt;
}

// The queue is keyed by soldier, so each order is traced back to its barracks and the first match
// wins. The pointer leads into the command's own data and must not be kept once the queue may have
// changed.
const SoldierTrainQueueDataStruct* SoldierMgr::getTrainInfoById(std::string_view build_id) const {
    for (const auto& [id, training] : command().getData().soldierTrainQueue)
        if (getBarrackIdBySoldierId(id) == build_id) return &training;
    return nullptr;
}
