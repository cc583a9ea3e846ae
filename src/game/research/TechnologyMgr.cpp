/*
 * Answers questions about research from the levels and queue of HTechnologyCommand, the technology
 * table, and the player's items and buffs. Whether a technology is upgrading is derived from its
 * seconds left, and the study check shares its prerequisite test with the unlock check.
 */
#include "game/research/TechnologyMgr.h"

#include "core/ServerClock.h"
#include "core/player/User.h"
#include "game/buffs/BuffMgr.h"
#include "game/research/HTechnologyCommand.h"
#include "game/research/TechnologyTable.h"
#include "net/ProxyManager.h"

#include <algorithm>

namespace TechnologyMgr {

namespace {

const HTechnologyCommand& institute() { return *_GPHC<HTechnologyCommand>(); }

bool isReady(const TechnologyRow& row) {
    for (const auto& [id, lv] : row.need_tech)
        if (!checkTechnologyIsGetLv(id, lv)) return false;
    return row.up_need_buildlv <= institute().getLv();
}

}  // namespace

double secondsLeft(const std::string& id) {
    const TechnolohyQueueDataStruct* research = institute().getResearch();
    return research && research->tech_id == id ? std::max(0.0, research->endTime - getServerTime()) : 0;
}

int ownedLevel(const std::string& id) { return institute().levelOf(id); }

int shownLevel(const std::string& id) {
    // With level 5 under research this gives 4, and 5 once the time is up; max keeps the result
    // from going below 0.
    return std::max(0, ownedLevel(id) - (checkTechUpgrading(id) ? 1 : 0));
}

bool checkTechnologyIsGetLv(const std::string& id, int lv) { return ownedLevel(id) >= lv; }

bool checkTechnologyUnLock(const std::string& id, int lv) {
    const TechnologyRow* row = technologies::getConfigByIdLv(id, lv);
    return row && (row->need_tech.empty() || isReady(*row));
}

bool checkTechnologyCanStudy(const std::string& id, int lv) {
    const TechnologyRow* row = technologies::getConfigByIdLv(id, lv);
    if (!row || !isReady(*row)) return false;
    for (const auto& [code, amount] : row->cost().need_res)
        if (gUser->getItem(code) < amount) return false;
    const TechnolohyQueueDataStruct* research = institute().getResearch();
    // A research that is still in the queue after its end has passed doesn't block, since its
    // seconds left are 0.
    return !research || !checkTechUpgrading(research->tech_id);
}

double spedUpTime(double need_time) {
    // A buff of 0.25 turns 1000 seconds into 1000 / 1.25 = 800, not 750.
    return need_time / (1 + gBuffMgr->getCommonBuffById("10_spd_technology"));
}

}  // namespace TechnologyMgr
