/*
 * Answers whether a talent is open and what opening it costs, by comparing the table's
 * requirements with the levels held by the command.
 */
#include "game/lord/talent/LordTalentMgr.h"

#include "game/lord/talent/HLordTalentCommand.h"
#include "game/lord/talent/TalentTable.h"
#include "net/ProxyManager.h"

#include <algorithm>

namespace LordTalentMgr {

namespace {

const auto& owned() { return _GPHC<HLordTalentCommand>()->alreadyHaveTalent(); }

}  // namespace

int getTalentLvById(const std::string& id) {
    const auto found = owned().find(id);
    return found == owned().end() ? 0 : found->second.talentLv;
}

bool checkCanUnlock(const std::string& id, int lv) {
    const auto& needed = talents::getConfigByIdLv(id, lv).need_tech;
    // The empty case needs its own test, as any_of is false for an empty map. A requirement of
    // level 0 still asks for an entry in the map.
    return needed.empty() || std::ranges::any_of(needed, [](const auto& need) {
               return owned().contains(need.first) && getTalentLvById(need.first) >= need.second;
           });
}

bool checkCanAutoUnlock(const std::string& id, int lv) {
    return std::ranges::all_of(talents::getConfigByIdLv(id, lv).need_tech,
                               [](const auto& need) { return checkCanUnlock(need.first, need.second); });
}

int getAutoUnlockNeedPoint(const std::string& id) {
    int points = 0;
    for (const auto& [needed, lv] : talents::getConfigByIdLv(id, 1).need_tech)
        points += std::max(0, lv - getTalentLvById(needed));
    return points;
}

}  // namespace LordTalentMgr
