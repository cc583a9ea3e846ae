// The two events of a newcomer's first weeks, counted from the start of his first day. The client books
// items.

#include "base/Text.h"
#include "localserver/Chores.h"
#include "localserver/login/LoginPart.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"
#include "localserver/task/Deeds.h"
#include "localserver/task/Measures.h"

#include <algorithm>
#include <cmath>
#include <map>

namespace localserver {

namespace {

constexpr int activeDays = 7, claimDays = 2;
constexpr const char *taskTable = "payment_sevenday_task", *offerTable = "payment_sevenday_buy";

// These tables go by the `task_ck_type` of a row.

struct Measured {
    Measure measure;
    const char* id = "";
};
const std::map<std::int64_t, Measured> measures = {
    {8, {Measure::HeroRank}},        {10, {Measure::HeroStar}},     {12, {Measure::LordLevel}},
    {17, {Measure::EquipStrength}},  {18, {Measure::EquipQuality}}, {20, {Measure::HeroSkill}},
    {48, {Measure::Building, "B1"}}, {49, {Measure::LordSword}},
};

struct Counted {
    deed::Name deed;
    const char* subject = "";
    bool onOwnDay = false;  ///< otherwise on all days of the event, also before the row's
};
const std::map<std::int64_t, Counted> deeds = {
    {1, {deed::stageBattle}},
    {4, {deed::harvest}},
    {6, {deed::soldiers}},
    {27, {.deed = deed::login, .onOwnDay = true}},
    {28, {deed::draw}},
    {30, {deed::bossFight}},
    {34, {.deed = deed::diamondsBought, .onOwnDay = true}},
    {39, {deed::topDraw}},
    {51, {deed::difficultyWin, "1"}},
    {52, {deed::difficultyWin, "2"}},
};

constexpr std::int64_t clearsStage = 35;

/// The day of `state/Day.h` that is the player's first.
std::int64_t firstDayOf(const Caller& caller) { return dayOf(caller.account->state["reg_time"].number()); }
/// Today, counted from 1.
std::int64_t playerDayOf(const Caller& caller) { return dayOf(caller.now) - firstDayOf(caller) + 1; }

/// The seconds until the tasks of the first or second event end, and until it closes.
Data timesOf(const Caller& caller, int flag) {
    const auto secondsUntilEndOf = [&](int day) {
        const double end = double(startOfDay(firstDayOf(caller) + day));
        return std::max<std::int64_t>(0, std::int64_t(std::ceil(end - caller.now)));
    };
    return Data::map({{"reside_time", secondsUntilEndOf(flag * activeDays)},
                      {"close_time", secondsUntilEndOf(flag * activeDays + claimDays)}});
}
const LoginPart part([](Caller& caller, Data info) {
    for (const int flag : {1, 2}) info.set(text::of("sevenTaskView", flag), timesOf(caller, flag));
});

/// One of the two events. Its days are the player's days 1 to 7, or 8 to 14.
class Event {
public:
    Event(Caller& caller, std::int64_t flag)
        : caller_(caller),
          flag_(flag == 2 ? 2 : 1),
          last_(flag_ * activeDays),
          first_(last_ - activeDays + 1),
          today_(playerDayOf(caller)),
          record_(mapAt(mapAt(mapAt(caller.account->state, "more"), "sevenDays"), text::of("event", flag_))) {
    }

    /// Notes how far each task has come. After the last day the states stay as they were.
    void judge() {
        if (today_ < first_ || today_ > last_) return;
        for (const Data& task : allTasks())
            if (!isMet(task))
                ofDay("states", task).set(task["id"].text(), std::min(standing(task), goalOf(task)));
    }

    Data view() {
        judge();
        for (const Data& task : allTasks()) ofDay("states", task).set(task["id"].text(), stateOf(task));
        Data info = timesOf(caller_, flag_);
        info.set("flag", flag_);
        info.set("score", score());
        info.set("box", record_["boxes"].clone());
        info.set("task_info", record_["states"].clone());
        info.set("tast_get_info", record_["claims"].clone());
        info.set("snap_info", record_["purchases"].clone());
        return info;
    }

    Answer claim(const Data& fields) {
        judge();
        const Data task = openRow(taskTable, fields);
        if (!task || !isMet(task) || isClaimed(task)) return notAllowed();
        ofDay("claims", task).set(task["id"].text(), 1);
        return give(task["reward"], Data::map({{"score", score()}}));
    }

    Answer openBox(const std::string& index) {
        const Data box = caller_.world.tables.row("payment_sevenday_total", text::of(flag_))[index];
        Data opened = mapAt(record_, "boxes");
        if (!isOpen() || !box.has("reward") || opened.has(index)) return notAllowed();
        if (score() < box["point"].whole()) return Answer::refusal("msg_code_809");
        opened.set(index, 1);
        return give(box["reward"]);
    }

    Answer buy(const Data& fields) {
        const Data offer = openRow(offerTable, fields);
        if (!offer) return notAllowed();
        const std::string id = offer["id"].text();
        Data bought = ofDay("purchases", offer);
        if (bought[id].whole() >= offer["limit"].whole()) return notAllowed();
        Goods goods(caller_);
        if (!goods.pay(Data::map({{"D", offer["cousume_diamond"]}}))) return tooPoor();
        bought.set(id, bought[id].whole() + 1);
        goods.addAll(offer["item"]);
        return goods.answerWithMoney();
    }

private:
    bool isOpen() const { return today_ >= first_ && today_ <= last_ + claimDays; }

    /// The row that a request names, if its day has come and the event has not closed.
    Data openRow(const char* table, const Data& fields) const {
        const std::int64_t day = fields["date"].whole();
        if (!isOpen() || day < first_ || day > std::min(today_, last_)) return {};
        return caller_.world.tables.row(table, text::of(day))[fields["id"].text()];
    }

    std::vector<Data> allTasks() const {
        std::vector<Data> tasks;
        for (std::int64_t day = first_; day <= last_; ++day)
            for (const Data& task : caller_.world.tables.row(taskTable, text::of(day)).values())
                tasks.push_back(task);
        return tasks;
    }

    /// The entries of a row's day in one part of the record, by their ids.
    Data ofDay(const char* part, const Data& row) { return mapAt(mapAt(record_, part), row["day"].text()); }
    Data entryOf(const char* part, const Data& row) const {
        return record_[part][row["day"].text()][row["id"].text()];
    }

    std::int64_t stateOf(const Data& task) const { return entryOf("states", task).whole(); }
    bool isClaimed(const Data& task) const { return bool(entryOf("claims", task)); }
    static std::int64_t goalOf(const Data& task) {
        return task["progress_bar"].truth() ? task["condition"].whole() : 1;
    }
    bool isMet(const Data& task) const { return stateOf(task) >= goalOf(task); }

    std::int64_t standing(const Data& task) const {
        const std::int64_t type = task["task_ck_type"].whole();
        if (type == clearsStage)
            return Levels(caller_, Measure::StageStars, task["condition"].text()).highest() > 0;
        if (const auto found = measures.find(type); found != measures.end())
            return Levels(caller_, found->second.measure, found->second.id).highest();
        const auto found = deeds.find(type);
        if (found == deeds.end()) return 0;

        const auto& [deed, subject, onOwnDay] = found->second;
        const std::int64_t dayBefore = firstDayOf(caller_) - 1;
        std::int64_t count = 0;
        for (std::int64_t day = first_; day <= today_; ++day)
            if (!onOwnDay || day == task["day"].whole())
                count += deedsOn(caller_, dayBefore + day, deed, subject);
        return count;
    }

    std::int64_t score() const {
        std::int64_t sum = 0;
        for (const Data& task : allTasks())
            if (isClaimed(task)) sum += task["point"].whole();
        return sum;
    }

    Answer give(const Data& reward, Data info = Data::map()) const {
        Goods goods(caller_);
        goods.addAll(reward);
        return goods.answerWithMoney(std::move(info));
    }

    Caller& caller_;
    const int flag_;
    const std::int64_t last_, first_, today_;
    Data record_;
};

const Action view("SevenTaskAction.sevenTaskView", [](Caller& caller, const Data& fields) -> Answer {
    return Event(caller, fields["flag"].whole()).view();
});

const Action claim("SevenTaskAction.getSevenTask", [](Caller& caller, const Data& fields) {
    return Event(caller, fields["flag"].whole()).claim(fields);
});

const Action openBox("SevenTaskAction.openBox", [](Caller& caller, const Data& fields) {
    return Event(caller, fields["flag"].whole()).openBox(fields["index"].text());
});

const Action buy("SevenTaskAction.sevenSnap", [](Caller& caller, const Data& fields) {
    return Event(caller, fields["flag"].whole()).buy(fields);
});

/// What is earned in time must count even when nobody looks at it until the event has ended.
void judgeEvents(Caller& caller) {
    if (!caller.account->state.has("lord")) return;
    for (const int flag : {1, 2}) Event(caller, flag).judge();
}

const Sequel afterActions([](Caller& caller, Answer&) { judgeEvents(caller); });

/// An upgrade ends without an action, and on an event's last day none may follow in time.
const Chore asWorksEnd([](Caller& caller) {
    if (playerDayOf(caller) % activeDays == 0) judgeEvents(caller);
});

}  // namespace

}  // namespace localserver
