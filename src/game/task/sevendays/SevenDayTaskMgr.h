#pragma once

#include "base/Signal.h"
#include "core/player/User.h"
#include "game/task/sevendays/SevenDayRecord.h"

#include <array>
#include <functional>

struct TaskCheck;

/// The two events of a newcomer's first weeks: it keeps their records, sends claims and purchases and books
/// what they bring. Game events advance the tasks until the server's next view replaces the record.
class SevenDayTaskMgr : public ModuleBase {
public:
    void init() override;
    void onLogin(const LoginData& login, Done done) override;
    /// Reads from the login's basic info which events exist, and puts their dots out.
    void takeLoginTimes(const Data& info);

    /// Any flag but 2 means the first event.
    const SevenDayRecord& record(int flag) const { return records_[flag == 2]; }

    /// Asks for the event's view. `done` follows the answer, whatever it says.
    void requestView(int flag, std::function<void()> done = {}, bool mask = false);
    void claim(const SevenDayTaskRow& task);
    void openBox(int flag, int index);
    void buy(const SevenDayOfferRow& offer);

    Signal<> changed;
    Signal<const SevenDayTaskRow&> claimed;  ///< `changed` follows
    Signal<> ticked;                         ///< every second, while an event runs

private:
    SevenDayRecord& edit(int flag) { return records_[flag == 2]; }
    void beginDay();
    void startTimer(int flag);
    void doCheckTaskMatch(const TaskCheck& check);
    /// Brings the dots of the main screen and the open screens up to date.
    void checkState();

    std::array<SevenDayRecord, 2> records_{{{.flag = 1}, {.flag = 2}}};
    bool isSecondViewDue_ = false;
};

inline constexpr Module<SevenDayTaskMgr> gSevenDayTaskMgr;
