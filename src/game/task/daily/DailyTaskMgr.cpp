/*
 * Keeps the lord's daily tasks, score and opened boxes up to date between answers of the server.
 * setDailyTaskView takes over a full record; after that, count() adds progress from the checks of
 * gTaskCheckMgr, and granted claims change the states on the spot. These paths end in tellChange,
 * which has the badge checked and fires changed. Until the first record has come, tasks_ is empty
 * and end_time_ unset, so checks have no effect and no box can be claimed.
 */
#include "game/task/daily/DailyTaskMgr.h"

#include "core/ServerClock.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "core/messages/SoundMessages.h"
#include "core/player/NewDay.h"
#include "core/player/SessionStart.h"
#include "game/lord/LordMessages.h"
#include "game/lord/UserLordMgr.h"
#include "game/redtips/RedTipChecks.h"
#include "game/redtips/RedTips.h"
#include "game/task/ScoreRewards.h"
#include "game/task/TaskCheckMgr.h"
#include "game/task/TaskMessages.h"
#include "game/task/daily/DailyTaskTables.h"
#include "net/http/GrantedRequest.h"

#include <algorithm>

namespace {

struct DailyRecord {
    int score = 0;
    // Cast to DailyState as they are, so the numbers of that enum must agree with the server's.
    std::map<std::string, int> single_task;  ///< states
    std::map<std::string, int> index_arr;    ///< counts
    std::map<int, Data> box;                 ///< its keys are the opened boxes
    double end_time = 0;
};

struct ViewDailyTasks {
    static constexpr auto action = "DailyTaskAction.TaskView";
    using Answer = Data;
};

struct ClaimDailyTask {
    static constexpr auto action = "DailyTaskAction.getDailyTaskReward";
    std::string id;
    Data fields() const { return Data::map({{"index", id}}); }
    struct Answer {
        // Both values are optional: without exp the claim uses the row's lord_exp, and a missing
        // sword is passed on as missing.
        std::optional<std::int64_t> sword;
        std::optional<std::int64_t> exp;  ///< the lord's, when boosts have changed what the row tells
    };
    static Answer read(const Data& info) { return {info["sword"].asWhole(), info["exp"].asWhole()}; }
};

struct OpenDailyBox {
    static constexpr auto action = "DailyTaskAction.openBox";
    int index = 0;
    Data fields() const { return Data::map({{"index", index}}); }
    struct Answer {};
};

const ModuleRow<DailyTaskMgr> row{20, "DailyTaskMgr", "app.Mgr.DailyTaskMgr"};

// Lets other code give orders and ask questions through messages, without access to this manager.
void answerOthers(const Scope& session) {
    gQuestions->obey<SetDailyTaskView>(
        session, [](const auto& order) { gDailyTaskMgr->setDailyTaskView(order.info); });
    gQuestions->answer<HasDailyTaskReward>(
        session, [](const auto&) { return gDailyTaskMgr->bolGetDailyTaskReward(); });
    gQuestions->answer<CanOpenDailyBox>(session, [](const auto& asked) {
        // An index that is not a number is asked about as box 0.
        return gDailyTaskMgr->boxState(int(text::toWhole(asked.index).value_or(0))) == GiftState::Claimable;
    });
}
const SessionStart start("daily tasks", {answerOthers});

// Gives each box of the table a badge of its own under taskDaily; one that exists already is left
// as it is.
const RedTipKeys keys{"daily boxes", [](RedTips& tips) {
                          for (const auto& [index, box] : task_daily_reward)
                              tips.welfare.dailyBoxes.try_emplace(index, tips.welfare.taskDaily);
                      }};

}  // namespace

template <>
Fields<DailyRecord> fieldsOf() {
    return {{"score", &DailyRecord::score},
            {"single_task", &DailyRecord::single_task},
            {"index_arr", &DailyRecord::index_arr},
            {"box", &DailyRecord::box},
            {"end_time", &DailyRecord::end_time}};
}

void DailyTaskMgr::init() {
    gTaskCheckMgr->checked.connect(scope(), [this](const TaskCheck& check) { count(check); });
    // At the level that opens them, the login has earned the first box already.
    gEvent->addTaskListener<LORD_LVUP>(scope(), [](const auto&) { checkWelfareDailyTask(); });
    gEvent->addTaskListener<NewDay>(scope(), [this](const auto&) {
        // Without a record there is nothing to reset, and a record whose end still lies ahead
        // keeps its progress.
        if (!end_time_ || *end_time_ > getServerTime()) return;
        for (auto& [id, progress] : tasks_) progress = {};
        openedBoxes_.clear();
        score_ = 0;
        // Who is there has logged in on the new day.
        count({.type = int(DailyType::Login), .isDaily = true});
        // count() tells of a change only if some task matches the login, so the reset itself is
        // told here.
        tellChange();
    });
}

void DailyTaskMgr::tellChange() {
    checkWelfareDailyTask();
    changed();
}

// --- The server's record

void DailyTaskMgr::getDailyTaskView() {
    requestGranted(scope(), ViewDailyTasks{}, [this](const auto& answer) { setDailyTaskView(answer); });
}

void DailyTaskMgr::setDailyTaskView(const Data& info) {
    // Empty data leaves the present state untouched.
    if (!info) return;
    DailyRecord record = readServerRecord<DailyRecord>(info);
    score_ = record.score;
    end_time_ = record.end_time;
    openedBoxes_.clear();
    for (const auto& [index, value] : record.box) openedBoxes_.insert(index);
    // Goes through the table and not the record: a task that the record lacks gets count 0 and
    // state 0, and an id that the table lacks is ignored.
    for (const auto& [id, task] : task_daily) {
        Progress progress{record.index_arr[id], static_cast<DailyState>(record.single_task[id])};
        // A task recorded as open with its count already reached becomes claimable here, just as
        // it does when count() completes it.
        if (progress.state == DailyState::Open && progress.count >= task.num)
            progress.state = DailyState::Finished;
        tasks_[id] = progress;
    }
    received();
    tellChange();
}

// --- Progress between two records

void DailyTaskMgr::count(const TaskCheck& check) {
    // One check can advance several tasks, namely each row whose active type equals the check's.
    if (!check.isDaily) return;
    for (const auto& [id, task] : task_daily)
        if (int(task.activeType()) == check.type) setDailyTaskDataByTaskId(id, check.num);
}

void DailyTaskMgr::setDailyTaskDataByTaskId(const std::string& id, int add) {
    const auto found = tasks_.find(id);
    // Happens before the first record; the task is not created here, so the record remains the
    // starting point.
    if (found == tasks_.end()) return;
    Progress& progress = found->second;
    const int need = task_daily[id].num;
    // Never goes past the need: 4 of 5 with 3 more gives 5, not 7.
    progress.count = std::min(progress.count + add, need);
    // The test of the state makes this happen once. Later checks leave a finished or claimed task
    // in its state.
    if (progress.count == need && progress.state == DailyState::Open) {
        progress.state = DailyState::Finished;
        // Summed afresh from the counts, so claimed tasks still contribute and none does so twice.
        // The present task is included, because progress refers to its entry in tasks_. Reached
        // tasks worth 10 and 20 give 30.
        score_ = 0;
        for (const auto& [other, task] : task_daily)
            if (progressOf(other).count >= task.num) score_ += task.score;
    }
    tellChange();
}

// --- Claims

void DailyTaskMgr::getDailyTaskReward(const std::string& id) {
    requestGranted(scope(), ClaimDailyTask{id}, [this, id](const auto& answer) {
        const DailyTaskRow& task = task_daily[id];
        tasks_[id].state = DailyState::Claimed;
        // A row without lord_exp gives the lord no experience, whatever the answer holds.
        if (task.lord_exp > 0)
            gLordMgr->experience.addLordExp(
                {.exp = answer.exp.value_or(task.lord_exp), .sword = answer.sword, .showLvUp = true});
        queueScoreReward(task.reward);
        claimed();
        tellChange();
        _GSN(PLAY_LVUP_MUSIC{});
    });
}

void DailyTaskMgr::getDailyTaskBox(int index) {
    requestGranted(scope(), OpenDailyBox{index}, [this, index] {
        // Opening a box costs no score; the noted index alone turns its state to Taken.
        openedBoxes_.insert(index);
        queueScoreReward(task_daily_reward[index].reward);
        tellChange();
        _GSN(PLAY_LVUP_MUSIC{});
    });
}

// --- What screens and badges read

DailyTaskMgr::Progress DailyTaskMgr::progressOf(const std::string& id) const {
    const auto found = tasks_.find(id);
    // A lookup by find, so asking about an unknown task does not add it to tasks_.
    return found == tasks_.end() ? Progress{} : found->second;
}

GiftState DailyTaskMgr::boxState(int index) const {
    // Asked first, because the score still reaches a box after it has been opened.
    if (openedBoxes_.contains(index)) return GiftState::Taken;
    // With a score of 40, a box at 30 is claimable and one at 50 is not reached. Before the first
    // record even a box at 0 counts as not reached.
    return end_time_ && task_daily_reward[index].score <= score_ ? GiftState::Claimable
                                                                 : GiftState::NotReached;
}

bool DailyTaskMgr::bolGetDailyTaskReward() const {
    // The score alone does not tell which boxes are already open, so boxState has the last word on
    // each.
    for (const int index : getRewardByScore(score_))
        if (boxState(index) == GiftState::Claimable) return true;
    return std::ranges::any_of(tasks_,
                               [](const auto& task) { return task.second.state == DailyState::Finished; });
}

std::vector<std::string> DailyTaskMgr::getListedTasks() const {
    std::vector<std::string> ids = getDailyTaskIds();
    // Only the list leaves these types out: they stay in tasks_ and still count for the score and
    // the badge.
    std::erase_if(ids, [this](const std::string& id) {
        const auto type = static_cast<DailyType>(task_daily[id].type);
        return !tasks_.contains(id) || type == DailyType::Altar || type == DailyType::Unlisted;
    });
    // The numeric order of DailyState decides who stands first, so reordering that enum would
    // reorder the screen. Tasks in the same state keep the order of getDailyTaskIds().
    std::ranges::stable_sort(ids, {}, [this](const std::string& id) { return progressOf(id).state; });
    return ids;
}
