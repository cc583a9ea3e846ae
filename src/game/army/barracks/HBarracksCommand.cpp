/*
 * Keeps the soldier counts, the barracks by slot and the trainings by kind of soldier, and answers
 * other code's questions from them. Server replies, the login data and the city's signals change
 * this state, and `changed` tells listeners to look again. A training is a queue entry plus a
 * named timer: the timer runs out by itself, but the entry stays until a finish reply, a new city
 * record or the loss of its barracks removes it. The proxy sends the requests and holds back a
 * second finish request for a slot while one is pending.
 */
#include "game/army/barracks/HBarracksCommand.h"

#include "core/ServerClock.h"
#include "core/Timer.h"
#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "core/messages/PushNoticeMessages.h"
#include "core/messages/Questions.h"
#include "core/player/LoginStep.h"
#include "game/army/CityArmy.h"
#include "game/army/SoldierTable.h"
#include "game/army/barracks/BarracksMessages.h"
#include "game/army/hospital/HospitalCure.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMgr.h"
#include "game/general/JobTimer.h"
#include "game/hud/HudMessages.h"
#include "game/task/TaskMessages.h"
#include "net/CommandRows.h"
#include "net/ProxyManager.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>
#include <cmath>

namespace {

const HttpRow<HBarracksCommand, HBarracksProxy> row{3};
const LoginStep step{LoginOrder::Buildings, "barracks", [](const Data& info) {
                         _GPHC<HBarracksCommand>()->onReceiveSoldierData(info["soldier_list"]);
                     }};

int slotOf(const std::string& idu) { return static_cast<int>(text::toWhole(idu).value_or(0)); }

std::vector<const Building*> standingBarracks() {
    std::vector<const Building*> all;
    for (const char* build_id : building::barracks)
        for (const Building* one : gCityMgr->buildings.getAllBuildingsByBuildId(build_id)) all.push_back(one);
    return all;
}

}  // namespace

HBarracksCommand::HBarracksCommand() {
    gCityMgr->changed.connect(scope(), [this] { followBarracks(); });
    gCityMgr->renewed.connect(scope(), [this] { takeTrainings(); });
    gQuestions->answer<UsableSoldiers>(scope(), [this](const UsableSoldiers& asked) {
        const auto found = data_.soldierData.find(asked.soldier_id);
        return found == data_.soldierData.end() ? 0 : found->second.currentCanUseNum();
    });
    gQuestions->answer<TrainingSoldiers>(scope(), [this](const auto&) {
        TrainingSoldiers::Answer running;
        // A training whose time is over stays in the queue until it is collected, so those with
        // nothing left are skipped here.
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

// Matches trainings to barracks by unique_id, because the slot changes when a building is moved.
// If the barracks with unique_id 7 go from slot 12 to 15, the training's buildingIdu turns from
// "12" to "15" and its timer, named after the 7, runs on.
void HBarracksCommand::followBarracks() {
    std::vector<BarrackDataStruct> standing;
    for (const Building* one : standingBarracks())
        standing.push_back({text::of(one->build_idu), one->build_id, one->build_lv(), one->unique_id});
    for (auto next = data_.soldierTrainQueue.begin(); next != data_.soldierTrainQueue.end();) {
        std::string& idu = next->second.buildingIdu;
        // The old barracksData still leads from the old slot to the unique_id, here and in
        // getTimerID(), so it must not be replaced before this loop ends.
        const auto now =
            std::ranges::find(standing, data_.barracksData[idu].unique_id, &BarrackDataStruct::unique_id);
        if (now == standing.end()) {
            gTimer->stop(getTimerID(idu));
            next = data_.soldierTrainQueue.erase(next);
        } else {
            idu = now->idu;
            ++next;
        }
    }
    data_.barracksData.clear();
    for (const BarrackDataStruct& barracks : standing) data_.barracksData[barracks.idu] = barracks;
}

void HBarracksCommand::takeTrainings() {
    // Emptied before the new record is read, so a training that the record no longer has goes away
    // together with its timer.
    for (const auto& [id, training] : std::exchange(data_.soldierTrainQueue, {}))
        gTimer->stop(getTimerID(training.buildingIdu));
    for (const Building* one : standingBarracks()) {
        if (!one->train.size()) continue;
        auto training = readServerEntry<SoldierTrainQueueDataStruct>(one->train);
        if (!training) continue;
        training->buildingIdu = text::of(one->build_idu);
        beginTraining(*training);
    }
    changed();
}

// The queue is keyed by kind, so a second training of the same kind takes the place of the first.
// The entry is stored before the timer starts, as the timer's callback sends listeners to read it.
void HBarracksCommand::beginTraining(const SoldierTrainQueueDataStruct& training) {
    data_.soldierTrainQueue[training.soldier_id] = training;
    startJobTimer({getTimerID(training.buildingIdu), training.endTime, training.totalTime}, scope(),
                  [this] { changed(); });
}

// Searches by value, since the queue is keyed by soldier and not by slot. The pointer leads into
// the map and is dead once that entry is erased.
const SoldierTrainQueueDataStruct* HBarracksCommand::getTrainInfo(const std::string& idu) const {
    for (const auto& [id, training] : data_.soldierTrainQueue)
        if (training.buildingIdu == idu) return &training;
    return nullptr;
}

// Named by unique_id, not by slot, so that a moved building keeps its timer. A slot without known
// barracks gets the id 0.
std::string HBarracksCommand::getTimerID(const std::string& idu) const {
    const auto barracks = data_.barracksData.find(idu);
    return text::of("TRAIN_SOLDIERS", barracks == data_.barracksData.end() ? 0 : barracks->second.unique_id);
}

// Emits `changed` at both ends, so the button that collects hides while the request runs and can
// return if it was refused.
Undo HBarracksCommand::markCollecting(const std::string& idu) {
    collecting_.insert(idu);
    changed();
    return {scope(), [this, idu] {
                collecting_.erase(idu);
                changed();
            }};
}

bool HBarracksCommand::hasHurtSoldier() const {
    return std::ranges::any_of(data_.soldierData,
                               [](const auto& soldier) { return soldier.second.hurt > 0; });
}

void HBarracksCommand::onReceiveSoldierData(const Data& soldier_list) {
    for (auto& [id, soldier] : readServerMap<SoldierDataStruct>(soldier_list))
        data_.soldierData[id] = std::move(soldier);
    changed();
}

void HBarracksCommand::addSoldierNumById(const std::string& id, int num) {
    // A kind seen for the first time gets an empty record here, which is why its id is written as
    // well.
    SoldierDataStruct& soldier = data_.soldierData[id];
    soldier.soldierId = id;
    soldier.sum += num;
    changed();
}

void HBarracksCommand::updateSoldier(const Data& record) {
    const std::string id = record["id"].text();
    SoldierDataStruct& soldier = data_.soldierData[id];
    soldier.soldierId = id;
    soldier.sum = static_cast<int>(record["sum"].whole());
    soldier.hurt = static_cast<int>(record["hurt"].whole());
    soldier.march = static_cast<int>(record["march"].whole());
    soldier.completed();
    changed();
}

// Moves both ends: endTime, from which TrainingSoldiers counts the seconds left, and the timer, by
// which the building tells a running training from a finished one.
void HBarracksCommand::hurryTraining(const std::string& idu, double end_time) {
    for (auto& [id, training] : data_.soldierTrainQueue) {
        if (training.buildingIdu != idu) continue;
        training.endTime = end_time;
        hurryJobTimer(getTimerID(idu), end_time);
        return _GSN(UPDATE_QUEUE_VIEW{EnumQueue::training});
    }
}

void HBarracksCommand::handleMsg(const Reply<Train_Soldier>& reply) {
    if (!reply.hasInfo) return;
    const Train_Soldier& asked = reply.asked;
    // The whole length of the training, counted from the reply's own time: an end at 1300 in a
    // reply from 1000 gives 300. For a quick one the 0 makes the soldiers walk out at once.
    const double seconds = asked.quick == 1 ? 0 : reply.answer.end_time - reply.time;
    if (asked.quick == 1) {
        // Quick soldiers count for the task now and do not enter the queue; a recount brings their
        // number. The others count for the task when they are collected.
        gEvent->dispatchTaskEvent(TRAIN_SOLDIER{asked.num_soldier});
        _GPHP<HBarracksProxy>()->requestSoldierInfo();
    } else {
        beginTraining({asked.soldier_id, reply.answer.end_time, seconds, asked.num_soldier, asked.build_idu});
        changed();
    }
    _GSN(REMOVE_BARRACKSVIEW{});
    tell(BeginTraining{slotOf(asked.build_idu), asked.soldier_id, asked.num_soldier, seconds});
    _GSN(UPDATE_QUEUE_VIEW{EnumQueue::training});
    if (asked.quick == 1) return;
    tell(PushNotice{PN_ID::SOLDIER_RECRUIT});
    gEvent->dispatchTaskEvent(StartTrain{asked.soldier_id});
}

void HBarracksCommand::handleMsg(const Reply<Finish_Training>& reply) {
    const std::string& idu = reply.asked.build_idu;
    if (!reply.hasInfo) return;
    const auto& [id, num] = reply.answer;
    SoldierDataStruct& soldier = data_.soldierData[id];
    soldier.soldierId = id;
    soldier.sum += num;
    // A training that was bought off completes like any other, for whoever waits for that.
    if (gTimer->isRunning(getTimerID(idu))) gEvent->dispatchTaskEvent(TrainComplete{id});
    // Timer and entry both go before `changed`: a building that saw the training without its timer
    // would take it for done and dispatch TrainComplete again. The timer was needed until here to
    // tell a bought-off training from one that ran out.
    gTimer->stop(getTimerID(idu));
    data_.soldierTrainQueue.erase(id);
    changed();
    gEvent->dispatchTaskEvent(TRAIN_SOLDIER{num});
    _GSN(REMOVE_BARRACKSVIEW{});
    tell(EndTraining{slotOf(idu), id});
    _GSN(REMOVE_QUEUE_CELL{EnumQueue::training, id});
    _GSN(LORD_SWORD_CHANGE{});
}

void HBarracksCommand::handleMsg(const Reply<Get_User_Soldier>& reply) {
    // A reply without a list leaves the counts alone; with one, the kinds it lacks keep theirs.
    if (!reply.answer.soldier_list) return;
    for (const auto& [id, soldier] : *reply.answer.soldier_list) data_.soldierData[id] = soldier;
    changed();
    _GSN(UPDATE_SOLDIER_DATA{});
    _GSN(UPDATE_SOLDIERINFOVIEW{});
    _GSN(UPDATE_QUEUE_VIEW{EnumQueue::hospital});
}

HBarracksProxy::HBarracksProxy(HBarracksCommand& command) : HttpProxyBase(command) {
    gQuestions->obey<RequestSoldierInfo>(command.scope(), [this](const auto&) { requestSoldierInfo(); });
}

void HBarracksProxy::requestTrainSoldier(const std::string& build_idu, const std::string& soldier_id,
                                         int num_soldier, bool quick) const {
    sendMsg(Train_Soldier{build_idu, soldier_id, num_soldier, quick ? 1 : 0});
}
void HBarracksProxy::requestTrainSoldierFinsh(const std::string& build_idu, bool atOnce) const {
    if (getCommand().isCollecting(build_idu)) return;
    // The callback owns the mark, so the slot is free again once the callback is destroyed,
    // whatever the answer was. The total is captured at sending, to be compared when the reply
    // comes.
    const auto answered = [this, mark = getCommand().markCollecting(build_idu),
                           total = gCityArmy->getSoldiersTotalNum()](const Reply<Finish_Training>& reply) {
        if (!reply) return getCommand().showRefusal(reply.action, reply.msg);
        // Another total may be the gate's, which has them already.
        const bool isChanged = gCityArmy->getSoldiersTotalNum() != total;
        // Runs after the comparison, because it adds the new soldiers itself. With 500 at sending
        // and 520 on arrival, adding 20 more gives 540, so the counts are then asked for anew.
        getCommand().handleMsg(reply);
        if (isChanged) requestSoldierInfo();
    };
    gNetwork->request(getCommand().scope(), Finish_Training{build_idu, atOnce ? 1 : 0}, answered);
}
void HBarracksProxy::requestSoldierInfo() const { sendMsg(Get_User_Soldier{}); }
void HBarracksProxy::requestFireSoldier(const std::string& soldier_id, int num_soldier,
                                        std::optional<int> type, Fired fired) const {
    const auto answered = [this, fired = std::move(fired)](const Reply<Fire_Soldier>& reply) {
        const auto& [id, num, kind] = reply.asked;
        // Done before the check for success, so any reply with info sets the hospital's end: one
        // from 1000.7 with a curetime_cd of 60 gives 1060.
        if (reply.hasInfo) gHospitalCure->hurry(std::floor(reply.time) + reply.answer.curetime_cd);
        if (reply.msg != "success") return getCommand().showRefusal(reply.action, reply.msg);
        showMsg(_T("barracks_tips2", num, _T("arms_name_" + id)));
        // The counts held before the recount, from which the dismissed are taken off below: 30
        // wounded less 12 leaves 18, and a dismissal larger than the count stops at 0.
        const SoldierDataStruct known = stock::of(id);
        requestSoldierInfo();
        const int had = kind == Fire_Soldier::ofTheWounded ? known.hurt : known.currentCanUseNum();
        if (fired) fired(id, std::max(0, had - num));
    };
    gNetwork->request(getCommand().scope(), Fire_Soldier{soldier_id, num_soldier, type}, answered);
}
void HBarracksProxy::requestBarracksViewData(const std::string& build_idu) const {
    sendMsg(Train_Soldier_View{build_idu});
}
