#include "game/research/HTechnologyCommand.h"

#include "core/ServerClock.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "core/messages/SoundMessages.h"
#include "game/buffs/BuffMessages.h"
#include "game/city/CityShowMessages.h"
#include "game/hud/HudMessages.h"
#include "game/research/TechnologyTable.h"
#include "net/CityBuildingStep.h"
#include "net/CommandRows.h"
#include "ui/screens/NotificationCenter.h"

namespace {

const HttpRow<HTechnologyCommand, HTechnologyProxy> row{7};

const CityBuildingStep<HTechnologyCommand> institute{"B19"};
const LoginStep research{LoginOrder::Buildings, "research", [](const Data& info) {
                             auto& command = *_GPHC<HTechnologyCommand>();
                             command.takeResearch(info["maincity"]["building_list"][command.getIdu()]);
                         }};
const LoginStep technologies{LoginOrder::Technology, "technologies", [](const Data& info) {
                                 const Data view = info["techView"];
                                 if (!view["tech"]) return;
                                 _GPHC<HTechnologyCommand>()->onRecvAllTechnologyData(
                                     readServerRecord<Get_All_Technology::Answer>(view).tech);
                             }};

int typeOf(const StudyTechnology& study) {
    return study.tech_type ? study.tech_type : technologies::getTechType(study.tech_id);
}

}  // namespace

HTechnologyCommand::HTechnologyCommand() {
    gQuestions->obey<HurryInstitute>(scope(), [this](const HurryInstitute& order) {
        if (!getIdu().empty() && getIdu() == order.build_idu) hurryResearch(order.end_time);
    });
}

void HTechnologyCommand::takeResearch(const Data& building) {
    const Data end = building["end_time"];
    const std::string tech = building["tech_id"].text();
    if (!tech.empty() && end) data_.technologyQueue = {{tech, {tech, end.number()}}};
}

void HTechnologyCommand::onRecvAllTechnologyData(const std::map<std::string, int>& tech) {
    data_.alreadyHaveTechnology.clear();
    for (const auto& [id, lv] : tech) data_.alreadyHaveTechnology[id] = {id, lv};
    _GSN(UPDATE_TECHNOLOGY_DATA{});
    _GSN(UPDATE_RESEARCHINSTITUTEVIEW{});
    gEvent->dispatchTaskEvent(TECHOLOGY_LVUP{});
}

void HTechnologyCommand::hurryResearch(double end_time) {
    tell(HurryResearch{end_time});
    for (auto& [id, research] : data_.technologyQueue) research.endTime = end_time;
    if (end_time <= getServerTime()) data_.technologyQueue.clear();
    _GSN(UPDATE_TECHNOLOGY_DATA{});
    _GSN(UPDATE_TECHNOLOGYVIEW{});
    _GSN(UPDATE_RESEARCHINSTITUTEVIEW{});
    _GSN(UPDATE_QUEUE_VIEW{EnumQueue::tech});
}

void HTechnologyCommand::handleMsg(const Reply<Get_All_Technology>& reply) {
    onRecvAllTechnologyData(reply.answer.tech);
}

void HTechnologyCommand::handleMsg(const Reply<Study_Technology>& reply) {
    const std::string& id = reply.asked.tech_id;
    const double end = reply.answer.end_time;
    tell(ShowResearch{id, reply.asked.tech_lv - 1, end});
    data_.technologyQueue = {{id, {id, end}}};
    tell(SetCommonBuffs{reply.answer.update_buff});
    _GSN(UPDATE_QUEUE_VIEW{EnumQueue::tech});
    _GPHP<HTechnologyProxy>()->requestAllTechnologyData();
}

void HTechnologyCommand::handleMsg(const Reply<Study_Technology_At_Once>& reply) {
    const std::string& id = reply.asked.tech_id;
    tell(EndResearch{id});
    if (data_.technologyQueue.contains(id)) {
        data_.technologyQueue.clear();  // its new level comes with the list
    } else {
        AllTechnologyDataStruct& known = data_.alreadyHaveTechnology[id];
        known = {id, known.lv + 1};
    }
    tell(SetCommonBuffs{reply.answer.update_buff});
    _GSN(PLAY_LVUP_MUSIC{});
    _GPHP<HTechnologyProxy>()->requestAllTechnologyData();
    _GSN(UPDATE_TECHNOLOGYVIEW{id});
    _GSN(UPDATE_QUEUE_VIEW{EnumQueue::tech});
}

HTechnologyProxy::HTechnologyProxy(HTechnologyCommand& command) : HttpProxyBase(command) {
    gQuestions->obey<RequestStudyTechnology>(command.scope(), [this](const RequestStudyTechnology& study) {
        requestStudyTechnology(getCommand().getIdu(), study);
    });
    gQuestions->obey<RequestImmediatelyStudyTechnology>(
        command.scope(), [this](const RequestImmediatelyStudyTechnology& study) {
            requestImmediatelyStudyTechnology(getCommand().getIdu(), study);
        });
}

void HTechnologyProxy::requestAllTechnologyData() const { sendMsg(Get_All_Technology{}); }
void HTechnologyProxy::requestStudyTechnology(const std::string& build_idu,
                                              const StudyTechnology& study) const {
    sendMsg(Study_Technology{build_idu, study.tech_id, typeOf(study), study.tech_lv});
}
void HTechnologyProxy::requestImmediatelyStudyTechnology(const std::string& build_idu,
                                                         const StudyTechnology& study) const {
    sendMsg(Study_Technology_At_Once{build_idu, study.tech_id, typeOf(study)});
}
