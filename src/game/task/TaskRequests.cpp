/*
 * Sends the requests that accept a task or hand it in, and books the answers on the client. An id
 * enters underWay_ before its request goes out and leaves it in the reply handler, which keeps a
 * second request for the same task away meanwhile. An accepted task hands its record to TaskMgr. A
 * hand-in updates the record, grants the reward, opens the next task and only then announces
 * TaskRewarded. The reward is booked from the table row, while TaskGrant tells what the answer or
 * a battle has already brought.
 */
#include "game/task/TaskRequests.h"

#include "base/Guard.h"
#include "base/Log.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "core/messages/SoundMessages.h"
#include "core/player/FunctionUnlock.h"
#include "core/tables/ItemTable.h"
#include "engine/Engine.h"
#include "engine/device/LocalStore.h"
#include "game/gifts/NewServerMessages.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/UserLordMgr.h"
#include "game/platform/PlatformMessages.h"
#include "game/task/TaskEventMessages.h"
#include "game/task/TaskMgr.h"
#include "game/task/TaskTables.h"
#include "game/task/panel/TaskWays.h"
#include "game/update/Updater.h"
#include "net/http/GameNetwork.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/NotificationCenter.h"

namespace {

/// The growth task after which the main row of the quick panel is drawn anew.
constexpr const char* growthTaskBeforeMain = "GD_60";

struct AcceptTaskAction {
    static constexpr auto action = "TaskAction.acceptTask";
    std::string id;
    Data fields() const { return Data::map({{"id", id}, {"type", getTaskAtt(id)}}); }
    using Answer = Data;
};

struct GetTaskReward {
    static constexpr auto action = "TaskAction.getTaskReward";
    std::string id;
    bool raisesLord = false;
    Data fields() const {
        // get_c is 1 when the experience of the task's row is enough to raise the lord a level,
        // and empty data otherwise.
        return Data::map({{"id", id}, {"type", getTaskAtt(id)}, {"get_c", raisesLord ? Data(1) : Data()}});
    }
    using Answer = Data;
};

/// The task that raises the castle to its third level opens its buttons as soon as it is accepted, unless
/// the castle has grown already.
void leadToCastle(const std::string& id) {
    gEvent->dispatchTaskEvent(REFRESH_GROW_TASK{});
    // Looked up after the dispatch, since a pointer to a task is good only until the lists change.
    // A task that isn't found counts as not complete, so the player is still led to the castle.
    const Task* task = gTaskMgr->find(id);
    if (!UserLordMgr::isInCity() || (task && task->isComplete())) return;
    taskWay::toLowBuilding(id, taskWay::AtBuilding::Buttons);
    _GSN(REMOVE_MAIN_TASK_GUIDE_ARROW{});
}

// Adds plain items by their count. Equipment is not added here: each piece has an id of its own,
// which only the answer knows, and grantTaskReward books it from equip_list. For such a code this
// merely checks that at least one listed piece carries it, and logs a warning if none does.
void addToBag(const std::string& code, double count, const Data& equip_list) {
    if (items[code].type != ITEM_TYPE::EQ) return gItemMgr->addItem(code, count);
    bool isTold = false;
    for (const auto& [idu, piece] : equip_list.entries()) isTold |= piece["id"].text() == code;
    if (!isTold) log::warn("the reward ", code, " of a task has come without its piece");
}

}  // namespace

void TaskRequests::acceptTaskRequest(const std::string& id, Answered answered, bool showLoading) {
    if (!underWay_.insert(id).second) return;
    const auto take = [this, id, answered = std::move(answered)](const Reply<AcceptTaskAction>& reply) {
        // First of all: a listener may at once hand in a task that is complete from the start.
        underWay_.erase(id);
        // A reply without a message ends here: nothing is booked or shown, and the callback is not
        // called.
        if (reply.msg.empty()) return;
        if (reply)
            onAccepted(id, reply.answer);
        else
            showMsg(Words::key(reply.msg));
        answered(bool(reply));
    };
    // Only the handler takes the id out of underWay_, so it has to hear failures too; otherwise
    // the task would stay blocked for further requests.
    gNetwork->request(scope_, AcceptTaskAction{id}, take, {.mask = showLoading, .hearsFailure = true});
}

void TaskRequests::getTaskRewardRequest(const std::string& id, Answered answered, bool showLoading) {
    if (!underWay_.insert(id).second) return;
    const auto take = [this, id, answered = std::move(answered)](const Reply<GetTaskReward>& reply) {
        if (reply)
            guarded("the reward of " + id, [&] { onHandedIn(id, reply.answer); });
        else
            log::warn("error getTaskReward ", id, " ", reply.msg);
        // Last of all: screens that are drawn while the reward is booked must not ask again.
        underWay_.erase(id);
        if (!reply.msg.empty()) answered(bool(reply));
    };
    const bool raisesLord = gLordMgr->experience.checkLordCanLevelUpByExp(taskRowOf(id).lord_exp) > 0;
    gNetwork->request(scope_, GetTaskReward{id, raisesLord}, take,
                      {.mask = showLoading, .hearsFailure = true});
}

void TaskRequests::onAccepted(const std::string& id, const Data& info) {
    // The record goes in first, because leadToCastle looks the task up and does nothing when it is
    // already complete.
    tasks_.setStateByInfo(info["task_id"].text(id), info);
    if (getTaskAtt(id) == TaskKind::Main && taskNumber(id) == GuideLine::castleTask) leadToCastle(id);
    noteCurrentTask(id);
}

void TaskRequests::onHandedIn(const std::string& id, const Data& info) {
    lastHandIn_ = gNetwork->counts.answerTime();
    if (const Data events = info["newServerActView"]) tell(SetNewServerViewData{events});
    if (const Data card = info["ViewAccumulateReward"]) tell(SetMonthCardData{card});

    const TaskKind kind = getTaskAtt(id);
    // Growth tasks are left out, as setStateByInfo takes records of main and branch tasks only.
    if (kind != TaskKind::Grow) tasks_.setStateByInfo(info["task_id"].text(id), info);
    grantTaskReward(id, {.sword = info["sword"].asWhole(),
                         .exp = info["exp"].asWhole(),
                         .equip_list = info["equip_list"],
                         .hasMoney = info.has("money"),
                         .isHandedIn = true});
    // Comes before the announcements below, so that their listeners find the lists already moved
    // on. The id is still in underWay_ at this point, so isAsking(id) is true for them.
    tasks_.openNextTask(id);
    if (kind == TaskKind::Grow) gEvent->dispatchTaskEvent(GET_GROW_TASK_REWARD{});
    if (id == growthTaskBeforeMain) gEvent->dispatchTaskEvent(CHANGE_MAIN_TASK_ID{});
    tell(TaskRewarded{id});
    _GSN(PLAY_LVUP_MUSIC{});
}

void grantTaskReward(const std::string& id, const TaskGrant& grant) {
    const TaskKind kind = getTaskAtt(id);
    const TaskRow& row = taskRowOf(id);
    const bool isMain = kind == TaskKind::Main, isGrowth = kind == TaskKind::Grow;
    // The row decides whether there is experience at all, the answer how much. With a lord_exp of
    // 100 and an answered 120, 120 is added; without an answered number, 100; with a lord_exp of
    // 0, nothing.
    if (row.lord_exp > 0 && !(isMain && grant.deferred))
        gLordMgr->experience.addLordExp({.exp = grant.exp.value_or(row.lord_exp),
                                         .sword = grant.sword,
                                         .showLvUp = true,
                                         .taskId = isMain ? id : "",
                                         .noNewServerActivityMgr = grant.isHandedIn});

    for (const auto& [idu, piece] : grant.equip_list.entries())
        gLordMgr->equipment.setLordEquipInBag(idu, LordEquip::BagChange::Gained, piece["id"].text());
    Data shown = Data::map();
    for (const auto& [code, count] : row.res) {
        // Currencies are added here for growth tasks only, and only when the answer has not set
        // them already, or they would be counted twice. They are shown in every case.
        if (isGrowth && !grant.hasMoney) gItemMgr->addMoney(code, count);
        shown.set(code, count);
    }
    for (const auto& [code, count] : row.reward) {
        addToBag(code, count, grant.equip_list);
        shown.set(code, count);
    }
    tell(ShowTaskComplete{kind, shown,
                          isMain && grant.isHandedIn ? functions::getUnlockItemByTaskId(id) : ""});
}

void noteCurrentTask(const std::string& id) {
    const int number = taskNumber(id);
    // An id without a number leaves the stored one as it was.
    if (number == 0) return;
    engine().machine().store.set("CurrentTaskId", number);
    if (!gUpdater) return;
    const auto needTaskId = gUpdater->g_GobalVerInfo().needTaskId;
    // The task has to lie beyond the needed one: with a needTaskId of 50, number 50 starts no
    // check and 51 does.
    if (needTaskId && *needTaskId < number) gUpdater->checkNeedPreDownload();
}
