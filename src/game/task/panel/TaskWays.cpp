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

namespace taskWay {

namespace {

std::pair<std::string, int> firstNeedOf(const std::string& id) {
    const auto needs = taskRowOf(id).getNeeds();
    return needs.empty() ? std::pair<std::string, int>{} : needs.front();
}

bool leadTo(const std::string& build_id, int belowLv, AtBuilding arrival) {
    const LeadToBuilding way{
        .build_id = build_id, .belowLv = belowLv, .selects = arrival == AtBuilding::Buttons};
    return ask(way).value_or(false);
}

}  // namespace

void toStage(const std::string& id) {
    gSceneMgr->getScene().openViewEx(
        DungeonMap{.bAutoOpen = !gTaskMgr->guideLine.isGuideTaskOver(), .stageId = firstNeedOf(id).first});
}

void throughPortal(const std::string& id) {
    gSceneMgr->goToTransferDungeon([id] { tell(RunToTransferMatrix{.taskId = id}); });
}

void toArena(const std::string&) { gSceneMgr->goToArenaNPC(true); }

void toLowBuilding(const std::string& id, AtBuilding arrival) {
    const auto [build_id, level] = firstNeedOf(id);
    leadTo(build_id, level, arrival);
}

bool isSoldier(const std::string& key) {
    constexpr int lastSoldier = 20;
    const std::size_t at = key.find('S');
    return at != std::string::npos &&
           text::toWhole(key.substr(at + 1)).value_or(lastSoldier + 1) <= lastSoldier;
}

void toGrowthBuilding(const GrowthCondition& condition, AtBuilding arrival) {
    const std::string& key = condition.key;
    if (key.empty() || key == "build" || isSoldier(key)) return;
    if (key == "technology")
        tell(OpenBuildSelectView{.building = building::institute, .arrowOnly = true});
    else if (condition.level == 1 && condition.getParamsTimes() == 1)
        tell(OpenBuildSelectView{.building = key, .arrowOnly = true, .castleLv = gCityMgr->getCastleLv()});
    else if (!leadTo(key, condition.level, arrival))
        tell(LeadToFreePlace{.build_id = key});
}

void toHeroes(const std::string&) { gHeroMgr->createHeroBroseView(); }

void toLord(const std::string&) { gLordMgr->createLordView(LordMain{}); }

}  // namespace taskWay
