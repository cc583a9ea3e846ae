#pragma once

#include "base/Signal.h"
#include "core/player/User.h"
#include "core/tables/GiftState.h"

#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

struct TaskCheck;

/// With the server's numbers, which are also the order of the page's rows.
enum class DailyState { Finished = -1, Open = 0, Claimed = 2 };

/// The tasks of the day and their score boxes. Game events advance the record until the server's next one
/// replaces it. A new day begins with nothing done. Before the first record nothing counts and nothing waits.
class DailyTaskMgr : public ModuleBase {
public:
    struct Progress {
        int count = 0;
        DailyState state = DailyState::Open;
    };

    void init() override;

    /// Asks the server for its record.
    void getDailyTaskView();
    /// Takes a record that has come inside another answer.
    void setDailyTaskView(const Data& record);
    /// Claims a finished task, books its items and experience, and shows them.
    void getDailyTaskReward(const std::string& id);
    /// The same for a score box.
    void getDailyTaskBox(int index);
    /// Adds to a task's count, up to what it needs.
    void setDailyTaskDataByTaskId(const std::string& id, int add);

    int getDailyTaskScore() const { return score_; }
    /// On the server's clock; nothing before the first record.
    std::optional<double> getDailyTaskEndTime() const { return end_time_; }
    Progress progressOf(const std::string& id) const;
    GiftState boxState(int index) const;
    /// Whether a box or a task can be claimed now.
    bool bolGetDailyTaskReward() const;
    /// The tasks that the page lists: finished, open, then claimed ones, each by their numbers.
    std::vector<std::string> getListedTasks() const;

    Signal<> changed;
    Signal<> received;  ///< a record of the server has come; `changed` follows
    Signal<> claimed;   ///< a task was claimed; `changed` follows

private:
    void count(const TaskCheck& check);
    void tellChange();

    std::map<std::string, Progress> tasks_;  ///< every task of the table, from the first record on
    std::set<int> openedBoxes_;
    int score_ = 0;
    std::optional<double> end_time_;
};

inline constexpr Module<DailyTaskMgr> gDailyTaskMgr;
