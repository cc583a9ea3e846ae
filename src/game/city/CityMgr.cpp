#include "game/city/CityMgr.h"

#include "game/activity/ActivityMessages.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityAnswers.h"
#include "game/city/CityMessages.h"
#include "game/city/Costs.h"
#include "game/city/FirstOffers.h"
#include "game/core/Login.h"
#include "game/core/LoginData.h"
#include "game/core/NotificationCenter.h"
#include "game/core/PlotEvents.h"
#include "game/core/Questions.h"
#include "game/guide/GuideMessages.h"
#include "game/guild/GuildMessages.h"
#include "game/hud/HudMessages.h"
#include "game/lord/LordMessages.h"
#include "game/net/HManagerCommand.h"
#include "game/net/ProxyManager.h"
#include "game/task/TaskMessages.h"

namespace {

const ModuleRow<CityMgr> row{3, "cityMgr", "app.city.CityMgr", AtLogin::Yes};

}  // namespace

void CityMgr::init() {
    queues.ended.connect(scope(), [this](const Building& building) { onWorkEnded(building); });

    answerAboutCity(*this);
    gQuestions->obey<TakeMainCity>(scope(), [this](const TakeMainCity& city) {
        takeCity(city.city_info, city.time);
        isRecordFresh_ = city.afterBattle;
        if (!city.afterBattle && std::exchange(isAwaited_, false)) enterCity(false);
    });
    gQuestions->obey<ForgetMainCity>(scope(), [this](const auto&) { isRecordFresh_ = false; });
}

void CityMgr::onLogin(const LoginData& login, Done done) {
    takeCity(login.sections["maincity"], login.serverTime);
    isRecordFresh_ = true;
    done();
}

void CityMgr::enter() {
    isEntryTold_ = false;
    initData();
}

void CityMgr::initData(bool noEnterEvent) {
    if (gNetwork->getToken().empty()) return;
    if (isRecordFresh_) {
        isRecordFresh_ = noEnterEvent;
        return enterCity(noEnterEvent);
    }
    isAwaited_ = true;
    _GPHP<HManagerProxy>()->combieGetMainCity();
}

void CityMgr::takeCity(const Data& city, double time) {
    moveNeed_ = static_cast<int>(city["move_need"].whole());
    buildings.takeCity(city["building_list"]);
    queues.takeQueues(city["queue"], time);
    _GSN(UPDATE_MAINUI_RIGHT_BAR{});
}

/// What the scene shows is there; the rest of the game hears of the city a moment later.
void CityMgr::enterCity(bool noEnterEvent) {
    inited_ = true;
    if (!noEnterEvent && !std::exchange(isGrowthChecked_, true)) tell(CheckGrowthTask{});
    gSceneMgr->performWithDelay([this, noEnterEvent] { tellEntered(noEnterEvent); }, 0.1f);
    _GSN(SHOW_QUICK_LEAD_TASK{});
    _GSN(UPDATE_QUEUE_VIEW{EnumQueue::build});
    _GSN(UPDATE_QUEUE_VIEW{EnumQueue::hospital});
    tell(PushNotice{PN_ID::BUILD_FREE});
    tell(PushNotice{PN_ID::SOLDIER_RECRUIT});
    tell(ReportReturnToCity{});
}

void CityMgr::tellEntered(bool noEnterEvent) {
    if (!noEnterEvent && !std::exchange(isEntryTold_, true))
        gEvent->dispatchTaskEvent(EnterCity{.isFirst = !std::exchange(hasEntered_, true)});
    offerAtFirstEntry(getCastleLv());
}

void CityMgr::onWorkEnded(const Building& building) {
    const auto& [slot, id, lv] = std::tuple(building.build_idu, building.build_id, building.build_lv());
    if (lv > 1) {
        gEvent->dispatchTaskEvent(BUILDING_LVUP{slot, id, lv});
        _GSN(CHECK_QUICK_LEAD_TASK_GUIDE{});
        _GSN(UPDATE_MAINUI_RIGHT_BAR{});
    } else {
        gEvent->dispatchTaskEvent(BUILDING_BUILD{slot, id, lv});
        gEvent->dispatchTaskEvent(BuildComplete{.slot = slot, .build_id = id});
    }
    tell(ForgetHelpForBuilding{slot});
    if (id == "B1") tell(UpdateServerStartEvents{});
}

BuildingNum CityMgr::getBuildingNums() const {
    BuildingNum left;
    for (const auto& [slot, building] : buildings.getBuildings())
        left.delBuildingNum(getCastleLv(), building->build_id);
    return left;
}

bool CityMgr::canUpgrade(const Building& building) const {
    const BuildingRow& next = building::getConfigById_Lv(building.build_id, building.build_lv() + 1);
    if (next.build_id.empty() || building.isWorkedOn() || queues.areAllBusy()) return false;
    const bool isLordHighEnough =
        building.build_id != "B1" || ask(LordLevel{}).value_or(next.lord_lv) >= next.lord_lv;
    return isLordHighEnough && checkBuildings(next).empty();
}

double CityMgr::getStoreLimit(const std::string& code) const {
    const Building* warehouse = buildings.getBuildingByBuildId("B20");
    std::string name = "limit_" + code;
    name.back() = static_cast<char>(std::tolower(static_cast<unsigned char>(name.back())));
    return building::getEffect("B20", warehouse ? warehouse->build_lv() : 0)[name].number();
}

int CityMgr::getHospitalTotalSoldierNum() const {
    int total = 0;
    for (const Building* hospital : buildings.getAllBuildingsByBuildId("B17"))
        total +=
            static_cast<int>(building::getEffectShow("B17", hospital->build_lv())["contain_ws_num"].whole());
    return total;
}
