// The tasks of the day. Each counts the deed that its `params` name. The client books items and experience.

#include "localserver/task/DailyTasks.h"

#include "localserver/lord/Lord.h"
#include "localserver/state/Records.h"
#include "localserver/task/Deeds.h"

#include <algorithm>

namespace localserver {

namespace {

// The states of a task as "single_task" tells them to the client.
constexpr int openState = 0, finishedState = -1, claimedState = 2;

/// What was paid today: tasks by their ids under "tasks", boxes by their indexes under "boxes".
Data paidToday(const Caller& caller, const char* what) {
    // The map that is returned is the account's own, so what `claim` and `openBox` set in it stays
    // there.
    Data record = mapAt(mapAt(caller.account->state, "more"), "daily");
    if (isNewDay(caller, record)) {
        // Both parts go at once, whichever was asked for, since they share one record and its
        // check of the day.
        record.set("tasks", {});
        record.set("boxes", {});
    }
    return mapAt(record, what);
}

// Only the first entry of `params` counts. The cap keeps a deed done 7 times at 5 when `num` is 5;
// without `params` the count is 0.
std::int64_t countOfTask(const Caller& caller, const Data& task) {
    const auto deeds = task["params"].entries();
    return deeds.empty() ? 0 : std::min(deedsToday(caller, deeds.front().first), task["num"].whole());
}

bool isFinished(const Caller& caller, const Data& task) {
    // Equality is enough, because the count never exceeds `num`.
    return countOfTask(caller, task) == task["num"].whole();
}

// A finished task gives its points even before its reward is claimed.
std::int64_t scoreOf(const Caller& caller) {
    std::int64_t score = 0;
    for (const Data& task : caller.world.tables.rows("task_daily").values())
        if (isFinished(caller, task)) score += task["score"].whole();
    return score;
}

const Action view("DailyTaskAction.TaskView",
                  [](Caller& caller, const Data&) -> Answer { return dailyTasksOf(caller); });

const Action claim("DailyTaskAction.getDailyTaskReward", [](Caller& caller, const Data& fields) -> Answer {
    const std::string id = fields["index"].text();
    const Data task = caller.world.tables.row("task_daily", id);
    Data paid = paidToday(caller, "tasks");
    // An id without a row is refused here, before anything is noted or given.
    if (!task || paid.has(id) || !isFinished(caller, task)) return notAllowed();
    paid.set(id, 1);
    Lord lord(caller);
    lord.goods.addAll(task["reward"]);
    // As an argument, `learn` has run before `answer` begins.
    return lord.answer(Data::map({{"exp", lord.learn(task["lord_exp"].whole())}}));
});

const Action openBox("DailyTaskAction.openBox", [](Caller& caller, const Data& fields) -> Answer {
    const std::string index = fields["index"].text();
    const Data box = caller.world.tables.row("task_daily_reward", index);
    Data paid = paidToday(caller, "boxes");
    // Boxes don't use up the score: with 60 points, each box that asks for 60 or less can be
    // opened once.
    if (!box || paid.has(index) || scoreOf(caller) < box["score"].whole()) return notAllowed();
    paid.set(index, 1);
    Goods goods(caller);
    goods.addAll(box["reward"]);
    return goods.answerWithMoney();
});

}  // namespace

Data dailyTasksOf(const Caller& caller) {
    const Data paid = paidToday(caller, "tasks");
    Data states = Data::map(), counts = Data::map();
    for (const auto& [id, task] : caller.world.tables.rows("task_daily").entries()) {
        counts.set(id, countOfTask(caller, task));
        // Claimed comes first, because a claimed task is still a finished one.
        states.set(id, paid.has(id) ? claimedState : isFinished(caller, task) ? finishedState : openState);
    }
    // The boxes are cloned, so that the answer doesn't share the account's record.
    return Data::map({{"score", scoreOf(caller)},
                      {"single_task", states},
                      {"index_arr", counts},
                      {"box", paidToday(caller, "boxes").clone()},
                      {"end_time", nextMidnight(caller.now)}});
}

}  // namespace localserver
