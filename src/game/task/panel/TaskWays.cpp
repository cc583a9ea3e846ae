/*
 * Sends the player to the place where a task is done, by opening a view, changing the scene or
 * leading to a building. The destination comes from the first need of a main or branch task, or
 * from the key and level of a growth condition. Most ways to a building end in `leadTo`, which
 * asks for a standing one first and falls back to a free place.
 */
#include "game/task/panel/TaskWays.h"

#include "core/messages/Questions.h"
#include "game/campaign/CampaignMessages.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMessages.h"
#include "game/city/CityMgr.h"
#include "game/hero/HeroMessages.h"
#include "game/hero/HeroMgr.h"
#include "game/lord/LordMessages.h"
#include "game/lord/UserLordMgr.h"
#include "game/task/TaskMgr.h"
#include "game/task/TaskTables.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <algorithm>

namespace taskWay {

namespace {

// Later needs are ignored. A task without needs gives an empty name and 0.
std::pair<std::string, int> firstNeedOf(const std::string& id) {
    const auto needs = taskRowOf(id).getNeeds();
    return needs.empty() ? std::pair<std::string, int>{} : needs.front();
}

void leadTo(const std::string& build_id, int belowLv, AtBuilding arrival) {
    const LeadToBuilding way{
        .build_id = build_id, .belowLv = belowLv, .selects = arrival == AtBuilding::Buttons};
    // No answer counts as a refusal, so both end at the free place.
    if (!ask(way).value_or(false)) tell(LeadToFreePlace{build_id});
}

void leadToBarracksOf(const std::string& soldier, AtBuilding arrival) {
    // The first barracks in the table's order that unlock the soldier win. If none do, nothing
    // happens.
    for (const char* barracks : building::barracks)
        if (building::getSoldierUnlockLv(barracks, soldier))
            return leadTo(barracks, LeadToBuilding{}.belowLv, arrival);
}

/// To the one that is nearest to the level.
void leadToAnyBelow(int level, AtBuilding arrival) {
    // The goal is capped at what each building can reach, so one at its maximum is passed over.
    // With a goal of 10 and buildings at 4 and 8, the one at 8 is taken; among equals the first
    // one met stays.
    const Building* best = nullptr;
    for (const auto& [slot, building] : gCityMgr->buildings.getBuildings())
        if (building->build_lv() < std::min(level, building::getBuildingMaxLvById(building->build_id)) &&
            (!best || building->build_lv() > best->build_lv()))
            best = building.get();
    if (best) leadTo(best->build_id, level, arrival);
}

}  // namespace

/// As long as the stage is closed, the map shows the way there: the one to fight now.
void toStage(const std::string& id) {
    DungeonMap map{.bAutoOpen = !gTaskMgr->guideLine.isGuideTaskOver()};
    if (const auto stage = StageId::read(firstNeedOf(id).first)) {
        // The mode is set for a locked stage too, but the stage is named only after a clear yes.
        map.type = stage->mode;
        if (ask(IsStageUnlocked{*stage}).value_or(false)) map.stageId = stage->text();
    }
    gSceneMgr->getScene().openViewEx(map);
}

void throughPortal(const std::string& id) {
    // The step runs from a callback, so it holds a copy of the id and not the caller's reference.
    gSceneMgr->goToTransferDungeon([id] { tell(RunToTransferMatrix{.taskId = id}); });
}

void toArena(const std::string&) { gSceneMgr->goToArenaNPC(true); }

void toLowBuilding(const std::string& id, AtBuilding arrival) {
    const auto [build_id, level] = firstNeedOf(id);
    leadTo(build_id, level, arrival);
}

void toBarracks(const std::string& id) { leadToBarracksOf(firstNeedOf(id).first, AtBuilding::Buttons); }

bool isSoldier(const std::string& key) {
    constexpr int lastSoldier = 20;
    const std::size_t at = key.find('S');
    // "S7" gives 7 and passes. Text that is no whole number is turned into 21 and fails like
    // "S21".
    return at != std::string::npos &&
           text::toWhole(key.substr(at + 1)).value_or(lastSoldier + 1) <= lastSoldier;
}

void toGrowthBuilding(const GrowthCondition& condition, AtBuilding arrival) {
    const std::string& key = condition.key;
    // The special keys come first, because a key that is left over is taken for a building's id.
    // For such a key, level 1 asked once opens the selection, while level 5, or level 1 asked
    // three times, goes through `leadTo`.
    if (isSoldier(key))
        leadToBarracksOf(key, arrival);
    else if (key == "build")
        leadToAnyBelow(condition.level, arrival);
    else if (key == "technology")
        tell(OpenBuildSelectView{.building = building::institute, .arrowOnly = true});
    else if (condition.level == 1 && condition.getParamsTimes() == 1)
        tell(OpenBuildSelectView{.building = key, .arrowOnly = true, .castleLv = gCityMgr->getCastleLv()});
    else
        leadTo(key, condition.level, arrival);
}

void toHeroes(const std::string&) { gHeroMgr->createHeroBroseView(); }

void toLord(const std::string&) { gLordMgr->createLordView(LordMain{}); }

void toEquipment(const std::string&) { gLordMgr->createLordView(LordMain{.withEquipment = true}); }

}  // namespace taskWay
