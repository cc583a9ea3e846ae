/*
 * Keeps the records of both events in step with the server and tells the rest of the game when
 * they change. The login's times come first and fix which events exist; a view then fills in
 * score, tasks, boxes and purchases and starts the event's timer. Between views, task checks
 * advance the progress locally, and answers to claims, openings and purchases are written straight
 * into the record. A new day resets the day's times and asks for fresh views. Changes end in
 * `changed`, mostly by way of checkState, which sets the dots first.
 */
#include "game/task/sevendays/SevenDayTaskMgr.h"

#include "core/ServerClock.h"
#include "core/Timer.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "core/player/LoginStep.h"
#include "core/player/NewDay.h"
#include "game/redtips/RedTips.h"
#include "game/shop/ShopMessages.h"
#include "game/task/ScoreRewards.h"
#include "game/task/TaskCheckMgr.h"
#include "game/task/sevendays/SevenDayMessages.h"
#include "net/http/GameNetwork.h"
#include "net/http/GrantedRequest.h"
#include "ui/prompts/Prompts.h"
#include "ui/rewards/RewardMessages.h"
#include "ui/screens/NotificationCenter.h"

#include <utility>

namespace {

const ModuleRow<SevenDayTaskMgr> row{26, "sevenDayTaskMgr", "app.Mgr.SevenDayTaskMgr", AtLogin::Yes};

const LoginStep step{LoginOrder::SevenDayTips, "seven days",
                     [](const Data& info) { gSevenDayTaskMgr->takeLoginTimes(info); }};

struct ViewSevenDays {
    static constexpr auto action = "SevenTaskAction.sevenTaskView";
    int flag = 1;
    Data fields() const { return Data::map({{"flag", flag}}); }

    using ByDayAndId = std::map<int, std::map<std::string, Data>>;
    struct Answer {
        int score = 0;
        double reside_time = 0, close_time = 0;
        std::map<int, int> box;    ///< 1: opened
        ByDayAndId task_info;      ///< states
        ByDayAndId tast_get_info;  ///< an entry: claimed
        ByDayAndId snap_info;      ///< purchases
    };
};

// The flag follows from the day: day 7 gives 1, day 8 gives 2. The server gets the day under the
// name "date".
Data fieldsNaming(const SevenDayRow& named) {
    return Data::map({{"id", named.id}, {"date", named.day}, {"flag", sevenDay::flagOf(named.day)}});
}

struct ClaimSevenDayTask {
    static constexpr auto action = "SevenTaskAction.getSevenTask";
    // Only the part that tasks and offers share is copied from the row, which is all that the
    // fields need.
    SevenDayRow task;
    Data fields() const { return fieldsNaming(task); }
    struct Answer {
        int score = 0;
    };
    static Answer read(const Data& info) { return {int(info["score"].whole())}; }
};

struct OpenSevenDayBox {
    static constexpr auto action = "SevenTaskAction.openBox";
    int flag = 1, index = 0;
    Data fields() const { return Data::map({{"flag", flag}, {"index", index}}); }
    struct Answer {};
};

struct BuySevenDayOffer {
    static constexpr auto action = "SevenTaskAction.sevenSnap";
    SevenDayRow offer;
    Data fields() const { return fieldsNaming(offer); }
    struct Answer {};
};

/// Replaces all but the login's times. Entries that the tables lack do no harm: everything goes by rows.
void takeView(SevenDayRecord& record, const ViewSevenDays::Answer& view) {
    // Read once, so that both ends are counted from the same moment.
    const double now = getServerTime();
    // Members not named here start empty, so tasks, boxes and purchases that the view leaves out
    // are gone. The right-hand side still reads the old record, as the assignment comes last;
    // getAtvDay therefore works from the old atDayBegin, which is carried over.
    record = {.flag = record.flag,
              .atDayBegin = record.atDayBegin,
              .resideEnd = view.reside_time > 0 ? now + view.reside_time : 0,
              .closeEnd = view.close_time > 0 ? now + view.close_time : 0,
              .atv_day = record.getAtvDay(),
              .score = view.score};
    for (const auto& [index, state] : view.box)
        if (state == 1) record.openedBoxes.insert(index);
    for (const auto& [day, states] : view.task_info)
        for (const auto& [id, state] : states) record.tasks[{day, id}].state = state.whole();
    // An entry is enough, its value is not read. A task without a state gets its entry here, with
    // state 0.
    for (const auto& [day, claims] : view.tast_get_info)
        for (const auto& [id, claim] : claims) record.tasks[{day, id}].isClaimed = true;
    for (const auto& [day, counts] : view.snap_info)
        for (const auto& [id, count] : counts) record.purchases[{day, id}] = int(count.whole());
}

}  // namespace

template <>
Fields<ViewSevenDays::Answer> fieldsOf() {
    using View = ViewSevenDays::Answer;
    return {{"score", &View::score},           {"reside_time", &View::reside_time},
            {"close_time", &View::close_time}, {"box", &View::box},
            {"task_info", &View::task_info},   {"tast_get_info", &View::tast_get_info},
            {"snap_info", &View::snap_info}};
}

void SevenDayTaskMgr::init() {
    gTaskCheckMgr->checked.connect(scope(), [this](const TaskCheck& check) { doCheckTaskMatch(check); });
    // A payment can move recharge tasks on, and the new state comes with the view. Events that
    // don't exist are not asked for.
    gEvent->addTaskListener<PAYMENT_SUCCESS>(scope(), [this](const PAYMENT_SUCCESS&) {
        for (const SevenDayRecord& event : records_)
            if (event.bolAtvExist()) requestView(event.flag);
    });
    gEvent->addTaskListener<NewDay>(scope(), [this](const NewDay&) { beginDay(); });
    gEvent->addTaskListener<EnterCity>(scope(), [this](const EnterCity&) {
        // Clears the flag as it reads it, so entering the city again sends no further request for
        // the second view.
        if (std::exchange(isSecondViewDue_, false)) requestView(2);
    });
}

void SevenDayTaskMgr::checkState() {
    // Place 0 belongs to flag 1. The dots are set before `changed`, so listeners find them up to
    // date.
    for (std::size_t i = 0; i < records_.size(); ++i) gRedTips->sevenDays[i].set(records_[i].getTotalNum());
    changed();
}

// --- The login and the server's view

void SevenDayTaskMgr::takeLoginTimes(const Data& info) {
    const double now = getServerTime();
    for (SevenDayRecord& event : records_) {
        const Data times = info[text::of("sevenTaskView", event.flag)];
        const double reside = times["reside_time"].number(), close = times["close_time"].number();
        // A fresh record: progress of an earlier login is dropped, and atv_day falls back to 0,
        // which keeps tasks from being claimable until the view has come.
        event = {.flag = event.flag,
                 .atDayBegin = {reside, close},
                 .resideEnd = now + reside,
                 .closeEnd = now + close};
    }
    checkState();
}

/// Opens the day that has begun, and an event that begins with it, as a new login would. The view tells that
/// he is there on that day, too. A second of it has passed: whole days that are left would stand for the day
/// before.
void SevenDayTaskMgr::beginDay() {
    bool isAnotherOpen = false;
    for (SevenDayRecord& event : records_) {
        const bool existed = event.bolAtvExist();
        // With exactly 6 days left, 518400 seconds would still give tab 7 - 6 = 1. One second
        // less, 518399, gives 7 - 5 = 2. An event that has closed gets -1 and so no longer exists.
        event.atDayBegin = {event.resideTime() - 1, event.closeTime() - 1};
        // Needs the new atDayBegin, which getAtvDay reads. Tasks of the new day can thus be
        // claimed before the view arrives.
        event.atv_day = event.getAtvDay();
        // True for an event that opens as well as for one that closes, since either changes which
        // buttons are due.
        isAnotherOpen |= event.bolAtvExist() != existed;
        if (event.bolAtvExist()) requestView(event.flag);
    }
    checkState();
    if (isAnotherOpen) _GSN(UPDATE_MAINUI_BUTTON{});
}

/// The login waits for one view only.
void SevenDayTaskMgr::onLogin(const LoginData&, Done done) {
    // When the first event exists, the second view waits for the city.
    const bool hasFirst = record(1).bolAtvExist();
    isSecondViewDue_ = hasFirst && record(2).bolAtvExist();
    // Asks for event 2 even when neither exists: `done` is called from the answer only, and the
    // login waits for it.
    requestView(hasFirst ? 1 : 2, std::move(done).asFunction());
}

void SevenDayTaskMgr::requestView(int flag, std::function<void()> done, bool mask) {
    const auto take = [this, flag, done = std::move(done)](const Reply<ViewSevenDays>& reply) {
        if (reply) {
            takeView(edit(flag), reply.answer);
            // After takeView, because the timer starts from the ends that it has just written.
            startTimer(flag);
            checkState();
        } else {
            showMsg(Words::key(reply.msg));
        }
        // Runs after a failed answer too, so that an error message does not hold up the login.
        if (done) done();
    };
    gNetwork->request(scope(), ViewSevenDays{flag}, take, {.mask = mask});
}

void SevenDayTaskMgr::startTimer(int flag) {
    const auto tellEnd = [flag] { gEvent->dispatchTaskEvent(SEVEN_DAY_TASK_EVENT_RESIDE_OVER{flag}); };
    const bool isOver = record(flag).resideTime() <= 0;
    // If the time is over already, the end is told at once, and isTold starts as true so that the
    // first tick does not tell it again.
    if (isOver) tellEnd();
    // The flag in the name keeps the timers of the two events apart.
    const std::string name = text::of("SEVEN_DAY_TASK_TIMER_EVENT_RETAIN_", flag);
    gTimer->start(name, {}, scope(), [this, flag, tellEnd, isTold = isOver](const Timer::Tick& tick) mutable {
        // The exchange is reached only when the time is up, and lets the end be told once per
        // timer.
        if (record(flag).resideTime() <= 0 && !std::exchange(isTold, true)) tellEnd();
        ticked();
        // Ticks go on between the end of the tasks and the closing, as rewards can still be
        // claimed then.
        if (isTold && record(flag).closeTime() <= 0) gTimer->stop(tick.name);
    });
}

// --- Progress between two views

void SevenDayTaskMgr::doCheckTaskMatch(const TaskCheck& check) {
    bool hasChanged = false;
    for (SevenDayRecord& event : records_) {
        if (event.bolAtvClose()) continue;
        // Walks the entries that came with the view, not the table: before the first view there is
        // nothing to advance.
        for (auto& [key, task] : event.tasks) {
            const auto& ofDay = payment_sevenday_task[key.first];
            const auto found = ofDay.find(key.second);
            // An entry that the table lacks has no condition to check.
            if (found == ofDay.end()) continue;
            const SevenDayTaskRow& asked = found->second;
            if (!bolCheckTypeMatch(check.type, asked.task_ck_type)) continue;
            // What is claimed or claimable needs no more progress. A task of a later day is not
            // claimable yet and so keeps counting, even past its target.
            if (task.isClaimed || event.checkTaskMatch(asked)) continue;
            const auto state = checkTaskMatchLocal(
                {asked.task_ck_type, asked.progress_bar, asked.condition, asked.pre_condition, task.state},
                check);
            hasChanged |= state.has_value();
            // No value means that the check did not concern the task, and the old state stays.
            task.state = state.value_or(task.state);
        }
    }
    // One update after the loops, however many tasks have moved, and none if nothing did.
    if (hasChanged) checkState();
}

// --- Claims and purchases

void SevenDayTaskMgr::claim(const SevenDayTaskRow& task) {
    // The row is captured as a copy, so the callback doesn't depend on the caller's row still
    // being there when the answer comes.
    requestGranted(scope(), ClaimSevenDayTask{task}, [this, task](const auto& answer) {
        SevenDayRecord& event = edit(sevenDay::flagOf(task.day));
        // The score goes in before checkState, as it may make a box claimable, which counts for
        // the dots.
        event.score = answer.score;
        // Creates the entry if the view sent none for this task.
        event.tasks[event.keyOf(task)].isClaimed = true;
        // The record must be up to date by now: a page that listens rebuilds its list from it and
        // moves this task to the end.
        claimed(task);
        checkState();
        queueScoreReward(task.reward);
    });
}

void SevenDayTaskMgr::openBox(int flag, int index) {
    requestGranted(scope(), OpenSevenDayBox{flag, index}, [=, this] {
        // Comes before checkState, so that the opened box no longer counts for the dots.
        edit(flag).openedBoxes.insert(index);
        checkState();
        queueScoreReward(sevenDay::getBoxList(flag).list.at(index - 1).reward);
    });
}

void SevenDayTaskMgr::buy(const SevenDayOfferRow& offer) {
    requestGranted(scope(), BuySevenDayOffer{offer}, [this, offer] {
        ++edit(sevenDay::flagOf(offer.day)).purchases[SevenDayRecord::keyOf(offer)];
        // Purchases have no part in the dots, so it is enough to redraw the open screens.
        changed();
        queueScoreReward(offer.item);
    });
}
