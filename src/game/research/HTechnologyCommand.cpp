/*
 * Keeps the researched levels and the one running research in step with the server. Full lists
 * replace the levels, while city records and study replies go through beginResearch, which counts
 * the new level at once and starts a timer. That timer, a newer record or an immediate finish
 * leads to endResearch, which empties the queue, stops the timer and tells the screens. Both study
 * replies then ask for the full list, which corrects levels counted here.
 */
#include "game/research/HTechnologyCommand.h"

#include "core/ServerClock.h"
#include "core/Timer.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "core/messages/SoundMessages.h"
#include "core/player/LoginStep.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMgr.h"
#include "game/general/JobTimer.h"
#include "game/guild/GuildMessages.h"
#include "game/hud/HudMessages.h"
#include "game/research/TechnologyTable.h"
#include "net/CommandRows.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>
#include <cmath>

namespace {

const HttpRow<HTechnologyCommand, HTechnologyProxy> row{7};

const LoginStep technologies{LoginOrder::Technology, "technologies", [](const Data& info) {
                                 const Data view = info["techView"];
                                 if (!view["tech"]) return;
                                 _GPHC<HTechnologyCommand>()->onRecvAllTechnologyData(
                                     readServerRecord<Get_All_Technology::Answer>(view).tech);
                             }};

void refreshScreens() {
    _GSN(UPDATE_TECHNOLOGY_DATA{});
    _GSN(UPDATE_TECHNOLOGYVIEW{});
    _GSN(UPDATE_RESEARCHINSTITUTEVIEW{});
    _GSN(UPDATE_QUEUE_VIEW{EnumQueue::tech});
}

/// The guild helps with the next research again.
void allowHelp() {
    Building* institute = gCityMgr->buildings.getBuildingByBuildId(building::institute);
    if (!institute || institute->isWorkedOn()) return;
    institute->can_get_help = true;
    tell(ForgetHelpForBuilding{institute->build_idu});
}

int typeOf(const StudyTechnology& study) {
    return study.tech_type ? study.tech_type : technologies::getTechType(study.tech_id);
}

}  // namespace

HTechnologyCommand::HTechnologyCommand() : BuildingCommand(building::institute) {
    gCityMgr->renewed.connect(scope(), [this] { takeResearch(); });
    gQuestions->answer<RunningResearch>(scope(), [this](const auto&) {
        const TechnolohyQueueDataStruct* research = getResearch();
        return research ? research->tech_id : "";
    });
    gQuestions->obey<HurryInstitute>(scope(), [this](const HurryInstitute& order) {
        // The first test keeps an empty id in the order from matching an institute whose own id is
        // still empty.
        if (!getIdu().empty() && getIdu() == order.build_idu) hurryResearch(order.end_time);
    });
}

const TechnolohyQueueDataStruct* HTechnologyCommand::getResearch() const {
    return data_.technologyQueue.empty() ? nullptr : &data_.technologyQueue.begin()->second;
}

int HTechnologyCommand::levelOf(const std::string& tech_id) const {
    const auto known = data_.alreadyHaveTechnology.find(tech_id);
    return known == data_.alreadyHaveTechnology.end() ? 0 : known->second.lv;
}

void HTechnologyCommand::reach(const TechnolohyQueueDataStruct& research) {
    if (research.tech_lv > levelOf(research.tech_id))
        data_.alreadyHaveTechnology[research.tech_id] = {research.tech_id, research.tech_lv};
}

// Compares the record with the known research: if that one is over or replaced, it is ended first.
// Then the record's research is begun or, if its time is up, only its level is counted. Without an
// institute, told keeps an empty id and level 0, which reach ignores.
void HTechnologyCommand::takeResearch() {
    TechnolohyQueueDataStruct told;
    if (const Building* institute = gCityMgr->buildings.getBuildingByBuildId(building::institute))
        told = {institute->tech_id, institute->end_time, institute->tech_lv, std::floor(getServerTime())};
    const bool runs = !told.tech_id.empty() && told.endTime > getServerTime();
    // A research is never given up, so one that the record no longer shows is done.
    if (const auto* known = getResearch(); known && !(runs && known->tech_id == told.tech_id)) endResearch();
    if (!runs) return reach(told);
    // Level 0 in the record stands for the level under research, which levelOf already includes:
    // with 3 known it becomes 3, and with nothing known 1.
    if (told.tech_lv == 0) told.tech_lv = std::max(1, levelOf(told.tech_id));
    beginResearch(told);
}

void HTechnologyCommand::beginResearch(const TechnolohyQueueDataStruct& research) {
    // Ends another research before the queue is overwritten, since endResearch finds the timer to
    // stop by the id in the queue.
    if (const auto* known = getResearch(); known && known->tech_id != research.tech_id) endResearch();
    data_.technologyQueue = {{research.tech_id, research}};
    reach(research);
    // Checked after the level is counted, so a research whose end has already passed still keeps
    // its level, and no timer is started for it.
    if (research.endTime <= getServerTime()) return endResearch();
    const TechnologyRow* row = technologies::getConfigByIdLv(research.tech_id, research.tech_lv);
    startJobTimer({getTimerID(research.tech_id), research.endTime, row ? row->need_time : 0}, scope(),
                  [this] { endResearch(); });
    changed();
}

void HTechnologyCommand::endResearch() {
    // The exchange empties the queue before anyone is told, so listeners that call getResearch get
    // null. Levels aren't touched here, since reach counted them at the start.
    for (const auto& [id, research] : std::exchange(data_.technologyQueue, {})) gTimer->stop(getTimerID(id));
    allowHelp();
    changed();
    gEvent->dispatchTaskEvent(TECHOLOGY_LVUP{});
    refreshScreens();
}

void HTechnologyCommand::onRecvAllTechnologyData(const std::map<std::string, int>& tech) {
    // Compared before the clear below, because levelOf reads the map that is being replaced.
    // Unlike reach, the list can also lower a level.
    const bool isNews =
        std::ranges::any_of(tech, [this](const auto& told) { return levelOf(told.first) != told.second; });
    data_.alreadyHaveTechnology.clear();
    for (const auto& [id, lv] : tech) data_.alreadyHaveTechnology[id] = {id, lv};
    // A finish whose answer comes after the research's own end has been counted as a further level.
    if (isNews) _GSN(UPDATE_TECHNOLOGYVIEW{});
    _GSN(UPDATE_TECHNOLOGY_DATA{});
    _GSN(UPDATE_RESEARCHINSTITUTEVIEW{});
    gEvent->dispatchTaskEvent(TECHOLOGY_LVUP{});
}

void HTechnologyCommand::hurryResearch(double end_time) {
    for (auto& [id, research] : data_.technologyQueue) {
        // Both ends have to move: TechnologyMgr::secondsLeft reads the one in the queue, while the
        // timer is what calls endResearch.
        research.endTime = end_time;
        hurryJobTimer(getTimerID(id), end_time);
    }
    refreshScreens();
}

void HTechnologyCommand::handleMsg(const Reply<Get_All_Technology>& reply) {
    onRecvAllTechnologyData(reply.answer.tech);
}

void HTechnologyCommand::handleMsg(const Reply<Study_Technology>& reply) {
    beginResearch({reply.asked.tech_id, reply.answer.end_time, reply.asked.tech_lv, reply.time});
    _GSN(UPDATE_QUEUE_VIEW{EnumQueue::tech});
    _GPHP<HTechnologyProxy>()->requestAllTechnologyData();
}

void HTechnologyCommand::handleMsg(const Reply<Study_Technology_At_Once>& reply) {
    const std::string& id = reply.asked.tech_id;
    // A running research of this id was counted at its start, so it only ends and 5 stays 5.
    // Otherwise the level is worked out here, 4 + 1 = 5, as the answer carries none.
    data_.technologyQueue.contains(id) ? endResearch() : reach({.tech_id = id, .tech_lv = levelOf(id) + 1});
    _GSN(PLAY_LVUP_MUSIC{});
    _GPHP<HTechnologyProxy>()->requestAllTechnologyData();
    _GSN(UPDATE_TECHNOLOGYVIEW{id});
    _GSN(UPDATE_QUEUE_VIEW{EnumQueue::tech});
}

void HTechnologyProxy::requestAllTechnologyData() const { sendMsg(Get_All_Technology{}); }
void HTechnologyProxy::requestStudyTechnology(const StudyTechnology& study) const {
    sendMsg(Study_Technology{getCommand().getIdu(), study.tech_id, typeOf(study), study.tech_lv});
}
void HTechnologyProxy::requestImmediatelyStudyTechnology(const StudyTechnology& study) const {
    sendMsg(Study_Technology_At_Once{getCommand().getIdu(), study.tech_id, typeOf(study)});
}
