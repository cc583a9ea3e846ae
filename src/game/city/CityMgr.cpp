#include "game/city/CityMgr.h"

#include "base/Log.h"
#include "core/ServerClock.h"
#include "core/Timer.h"
#include "core/messages/PlotEvents.h"
#include "core/messages/PushNoticeMessages.h"
#include "core/messages/Questions.h"
#include "core/player/LoginData.h"
#include "game/activity/ActivityMessages.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityAnswers.h"
#include "game/city/CityMessages.h"
#include "game/city/Costs.h"
#include "game/city/FirstOffers.h"
#include "game/general/HManagerCommand.h"
#include "game/gifts/FloatTipMessages.h"
#include "game/guide/GuideMessages.h"
#include "game/guild/GuildMessages.h"
#include "game/hud/HudMessages.h"
#include "game/login/Login.h"
#include "game/lord/UserLordMgr.h"
#include "game/task/TaskMessages.h"
#include "net/ProxyManager.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>
#include <cctype>
#include <optional>
#include <set>

namespace {

const ModuleRow<CityMgr> row{3, "cityMgr", "app.city.CityMgr", AtLogin::Yes};

constexpr int instituteLvWithNews = 15;
constexpr const char* boostsTimer = "PRODUCTION_BOOSTS_TIMER";

/// The same record without anything else.
struct MainCityRecord {
    static constexpr auto action = "UserAction.getMainCity";
    using Answer = Data;
};

}  // namespace

void CityMgr::init() {
    queues.ended.connect(scope(), [this](const Building& building) { onWorkEnded(building); });
    const auto tellChange = [this](const auto&) { changed(); };
    buildings.added.connect(scope(), tellChange);
    buildings.moved.connect(scope(), tellChange);
    buildings.removed.connect(scope(), tellChange);

    answerAboutCity(*this);
    const auto answered = [this] {
        const bool inCity = gSceneMgr->hasScene() && gSceneMgr->getScene().getSceneId() == SceneId::CityScene;
        if (std::exchange(isAwaited_, false) && inCity) enterCity(false);
    };
    gQuestions->obey<TakeMainCity>(scope(), [this, answered](const TakeMainCity& city) {
        takeCity(city.city_info, city.time);
        isRecordFresh_ = city.afterBattle;
        if (!city.afterBattle) answered();
    });
    gQuestions->obey<KeepMainCity>(scope(), [answered](const auto&) { answered(); });
    gQuestions->obey<ForgetMainCity>(scope(), [this](const auto&) { isRecordFresh_ = inited_ = false; });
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
    markAskedHelp();
    changed();
    renewed();
    awaitBoostsEnd();
    _GSN(UPDATE_MAINUI_RIGHT_BAR{});
}

/// The record of a producer has room for one boost, and when that ends others may go on.
void CityMgr::awaitBoostsEnd() {
    std::optional<double> first;
    for (const auto& [slot, building] : buildings.getBuildings())
        if (const double end = building->effect["buff"]["end_time"].number(); end > getServerTime())
            first = std::min(end, first.value_or(end));
    gTimer->stop(boostsTimer);
    if (!first) return;
    gTimer->start(boostsTimer, {.count = *first - getServerTime() + 1, .endsAtZero = true}, scope(),
                  [](const Timer::Tick& tick) {
                      if (tick.counts <= 0) _GPHP<HManagerProxy>()->combieGetMainCity();
                  });
}

/// The guild helps once with each work.
void CityMgr::markAskedHelp() {
    const std::string self = gUser->getModuleData("lordInfo")["uidk"].text();
    std::set<std::int64_t> asked;
    for (const Data& help : gUser->getModuleData("guildInfo")["assistInfo"]["help_list"][self].values())
        asked.insert(help["idu"].whole());
    for (const auto& [slot, building] : buildings.getBuildings())
        building->can_get_help = !asked.contains(slot);
}

void CityMgr::getMainCity() {
    requests.send(MainCityRecord{}, [this](const Reply<MainCityRecord>& reply) {
        if (!reply.answer) return log::warn("CANNOT RECEIVE DATA");
        takeCity(reply.answer, reply.time);
        enterCity(false);
    });
}

/// What the scene shows is there; the rest of the game hears of the city a moment later.
void CityMgr::enterCity(bool noEnterEvent) {
    inited_ = true;
    built();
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
    changed();
    if (lv > 1) {
        gEvent->dispatchTaskEvent(BUILDING_LVUP{slot, id, lv});
        if (isInGuild()) tell(RequestGuildHelpList{});
        _GSN(CHECK_QUICK_LEAD_TASK_GUIDE{});
        _GSN(UPDATE_MAINUI_RIGHT_BAR{});
    } else {
        gEvent->dispatchTaskEvent(BUILDING_BUILD{slot, id, lv});
        gEvent->dispatchTaskEvent(BuildComplete{.slot = slot, .build_id = id});
        tell(BuildingComplete{{id, slot}});
    }
    tell(ForgetHelpForBuilding{slot});
    if (id == building::castle) tell(UpdateNewServerActivity{});
    if (id == building::institute && lv == instituteLvWithNews)
        tell(ShowFloatMsgTip{.isLabel = true, .text1 = "Interface_Unlock_tips1"});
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
        building.build_id != building::castle || gLordMgr->getLordLv() >= next.lord_lv;
    return isLordHighEnough && checkBuildings(next).empty();
}

Data CityMgr::getEffect(const std::string& build_id) const {
    const Building* building = buildings.getBuildingByBuildId(build_id);
    const Data row = building::getEffect(build_id, building ? building->build_lv() : 0);
    Data effect = row ? row.clone() : Data::map();
    if (building)
        for (const auto& [name, value] : extras_[build_id].entries()) effect.set(name, value);
    return effect;
}

void CityMgr::setBuildingExtra(const std::string& build_id, const std::string& name, const Data& value) {
    if (!extras_.has(build_id)) extras_.set(build_id, Data::map());
    extras_[build_id].set(name, value);
}

double CityMgr::getStoreLimit(const std::string& code) const {
    const auto turned = [&](int (*turn)(int)) {
        std::string letters = code;
        for (char& letter : letters) letter = static_cast<char>(turn(static_cast<unsigned char>(letter)));
        return letters;
    };
    const Data effect = getEffect(building::warehouse);
    return effect["limit_" + turned(std::tolower)].number() + effect["extra"][turned(std::toupper)].number();
}

CityMgr::Production CityMgr::getResouceSpeed() const {
    Production made;
    for (const auto& [slot, building] : buildings.getBuildings()) {
        const Data effect = building::getEffect(building->build_id, building->build_lv());
        if (!effect["p_target"]) continue;
        made.product[effect["p_target"].text()] += effect["p_speed"].number() * 3600;
        made.limit_product[effect["p_target"].text()] += effect["h_limit"].number();
    }
    return made;
}

int CityMgr::getHospitalTotalSoldierNum() const {
    int total = 0;
    for (const Building* hospital : buildings.getAllBuildingsByBuildId(building::hospital))
        total += static_cast<int>(
            building::getEffectShow(building::hospital, hospital->build_lv())["contain_ws_num"].whole());
    return total;
}
