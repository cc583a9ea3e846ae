#include "game/army/barracks/HBarracksCommand.h"

#include "core/ServerClock.h"
#include "core/messages/Questions.h"
#include "core/player/LoginStep.h"
#include "game/army/SoldierTable.h"
#include "game/army/barracks/BarracksMessages.h"
#include "game/city/CityShowMessages.h"
#include "game/hud/HudMessages.h"
#include "net/CommandRows.h"
#include "ui/screens/NotificationCenter.h"

#include <array>

namespace {

constexpr std::array<std::string_view, 4> barracks{"B7", "B8", "B9", "B10"};

const HttpRow<HBarracksCommand, HBarracksProxy> row{3};
const LoginStep step{LoginOrder::Buildings, "barracks", [](const Data& info) {
                         auto& command = *_GPHC<HBarracksCommand>();
                         command.takeBuildings(info["maincity"]["building_list"]);
                         command.onReceiveSoldierData(info["soldier_list"]);
                     }};

double trainTime(const std::string& soldier_id) {
    return soldier::getConfigById_Lv(soldier_id, 1).train_time;
}

}  // namespace

HBarracksCommand::HBarracksCommand() {
    gQuestions->answer<TrainTimeOf>(scope(),
                                    [](const TrainTimeOf& asked) { return trainTime(asked.soldier_id); });
    gQuestions->answer<UsableSoldiers>(scope(), [this](const UsableSoldiers& asked) {
        const auto found = data_.soldierData.find(asked.soldier_id);
        return found == data_.soldierData.end() ? 0 : found->second.currentCanUseNum();
    });
    gQuestions->answer<TrainingSoldiers>(scope(), [this](const auto&) {
        TrainingSoldiers::Answer running;
        for (const auto& [id, training] : data_.soldierTrainQueue)
            if (const double left = training.endTime - getServerTime(); left > 0)
                running.push_back({id, left});
        return running;
    });
    gQuestions->obey<HurryBarracks>(
        scope(), [this](const HurryBarracks& order) { hurryTraining(order.build_idu, order.end_time); });
    gQuestions->obey<TakeSoldiers>(
        scope(), [this](const TakeSoldiers& soldiers) { onReceiveSoldierData(soldiers.soldier_list); });
}

void HBarracksCommand::addBarracksData(const std::string& idu, const std::string& build_id, int build_lv) {
    data_.barracksData[idu] = {idu, build_id, build_lv};
}

void HBarracksCommand::setBarrackLv(const std::string& build_id, int lv) {
    for (auto& [idu, building] : data_.barracksData)
        if (building.build_id == build_id) building.build_lv = lv;
}

void HBarracksCommand::takeBuildings(const Data& building_list) {
    building_list.each([&](std::string_view key, const Data& building) {
        const std::string id = building["build_id"].text(), idu(key);
        if (std::find(barracks.begin(), barracks.end(), id) == barracks.end()) return;
        addBarracksData(idu, id, static_cast<int>(building["build_lv"].whole()));
        if (const Data train = building["train"]; train.size()) {
            auto training = readServerRecord<SoldierTrainQueueDataStruct>(train);
            training.buildingIdu = idu;
            data_.soldierTrainQueue[training.soldier_id] = training;
        }
    });
}

void HBarracksCommand::onReceiveSoldierData(const Data& soldier_list) {
    for (auto& [id, soldier] : readServerMap<SoldierDataStruct>(soldier_list))
        data_.soldierData[id] = std::move(soldier);
}

void HBarracksCommand::addSoldierNumById(const std::string& id, int num) {
    SoldierDataStruct& soldier = data_.soldierData[id];
    soldier.soldierId = id;
    soldier.sum += num;
    tell(ApplySoldiers{});
}

void HBarracksCommand::updateSoldier(const Data& record) {
    const std::string id = record["id"].text();
    SoldierDataStruct& soldier = data_.soldierData[id];
    soldier.soldierId = id;
    soldier.sum = static_cast<int>(record["sum"].whole());
    soldier.hurt = static_cast<int>(record["hurt"].whole());
    soldier.march = static_cast<int>(record["march"].whole());
    soldier.completed();
}

void HBarracksCommand::hurryTraining(const std::string& idu, double end_time) {
    for (auto& [id, training] : data_.soldierTrainQueue) {
        if (training.buildingIdu != idu) continue;
        training.endTime = end_time;
        tell(HurryTraining{idu, end_time});
        return _GSN(UPDATE_QUEUE_VIEW{EnumQueue::training});
    }
}

void HBarracksCommand::handleMsg(const Reply<Train_Soldier>& reply) {
    if (!reply.hasInfo) return;
    const Train_Soldier& asked = reply.asked;
    if (asked.quick != 1)
        data_.soldierTrainQueue[asked.soldier_id] = {asked.soldier_id, reply.answer.end_time,
                                                     asked.num_soldier * trainTime(asked.soldier_id),
                                                     asked.num_soldier, asked.build_idu};
    _GSN(SC_REQUEST_SOLDIER_SUCCESS{static_cast<int>(text::toWhole(asked.build_idu).value_or(0)),
                                    asked.soldier_id, asked.num_soldier, asked.quick == 1});
    _GSN(UPDATE_QUEUE_VIEW{EnumQueue::training});
}

void HBarracksCommand::handleMsg(const Reply<Finish_Training>& reply) {
    if (!reply.hasInfo) return;
    const auto& [id, num] = reply.answer;
    SoldierDataStruct& soldier = data_.soldierData[id];
    soldier.soldierId = id;
    soldier.sum += num;
    data_.soldierTrainQueue.erase(id);
    _GSN(SC_TRAIN_SOLDIER_FINSH_SUCCESS{static_cast<int>(text::toWhole(reply.asked.build_idu).value_or(0)),
                                        id});
    _GSN(REMOVE_QUEUE_CELL{EnumQueue::training, id});
    _GSN(LORD_SWORD_CHANGE{});
}

void HBarracksCommand::handleMsg(const Reply<Get_User_Soldier>& reply) {
    if (!reply.answer.soldier_list) return;
    for (const auto& [id, soldier] : *reply.answer.soldier_list) data_.soldierData[id] = soldier;
    _GSN(UPDATE_SOLDIER_DATA{});
    _GSN(UPDATE_SOLDIERINFOVIEW{});
    _GSN(UPDATE_QUEUE_VIEW{EnumQueue::hospital});
    tell(ApplySoldiers{});
}

void HBarracksCommand::handleMsg(const Reply<Fire_Soldier>&) {
    _GPHP<HBarracksProxy>()->requestSoldierInfo();
}

HBarracksProxy::HBarracksProxy(HBarracksCommand& command) : HttpProxyBase(command) {
    gQuestions->obey<RequestSoldierInfo>(command.scope(), [this](const auto&) { requestSoldierInfo(); });
}

void HBarracksProxy::requestTrainSoldier(const std::string& build_idu, const std::string& soldier_id,
                                         int num_soldier, bool quick) const {
    sendMsg(Train_Soldier{build_idu, soldier_id, num_soldier, quick ? 1 : 0});
}
void HBarracksProxy::requestTrainSoldierFinsh(const std::string& build_idu, bool atOnce) const {
    sendMsg(Finish_Training{build_idu, atOnce ? 1 : 0});
}
void HBarracksProxy::requestSoldierInfo() const { sendMsg(Get_User_Soldier{}); }
void HBarracksProxy::requestFireSoldier(const std::string& soldier_id, int num_soldier,
                                        std::optional<int> type) const {
    sendMsg(Fire_Soldier{soldier_id, num_soldier, type});
}
void HBarracksProxy::requestBarracksViewData(const std::string& build_idu) const {
    sendMsg(Train_Soldier_View{build_idu});
}
