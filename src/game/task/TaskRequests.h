#pragma once

#include "base/Data.h"
#include "base/Scope.h"
#include "base/Scoped.h"
#include "net/http/AnswerTime.h"

#include <cstdint>
#include <optional>
#include <set>
#include <string>

class TaskMgr;

/// Accepts tasks and hands them in. While a request for a task is under way, a second one is dropped, and its
/// callback is not called.
class TaskRequests {
public:
    explicit TaskRequests(TaskMgr& tasks) : tasks_(tasks) {}

    /// Hears whether the server has agreed.
    using Answered = Scoped<bool>;

    /// For an offered main or branch task. A refusal is shown.
    void acceptTaskRequest(const std::string& id, Answered answered = {}, bool showLoading = false);
    /// For a complete task of any kind: grants and shows its reward, and opens the next one. A refusal shows
    /// nothing.
    void getTaskRewardRequest(const std::string& id, Answered answered = {}, bool showLoading = false);
    bool isAsking(const std::string& id) const { return underWay_.contains(id); }
    /// When the server took the last task that was handed in, if any was.
    std::optional<AnswerTime> lastHandIn() const { return lastHandIn_; }

private:
    void onAccepted(const std::string& id, const Data& info);
    void onHandedIn(const std::string& id, const Data& info);

    TaskMgr& tasks_;
    std::set<std::string> underWay_;
    std::optional<AnswerTime> lastHandIn_;
    Scope scope_;
};

/// What came with the reward of a task.
struct TaskGrant {
    std::optional<std::int64_t> sword;
    std::optional<std::int64_t> exp;  ///< the lord's, when boosts have changed what the row tells
    Data equip_list;                  ///< the lord's new pieces: {id} by their own ids
    bool hasMoney = false;            ///< the answer has set the currencies already
    bool isHandedIn = false;          ///< then the answer has the data of a new server's events too
    bool deferred = false;            ///< the battle's verdict has brought a main task's experience already
};
/// Books the reward of a task's row on the client, and shows it.
void grantTaskReward(const std::string& id, const TaskGrant& grant);

/// Keeps the number on the device, and lets the updater fetch the packages that wait for it.
void noteCurrentTask(const std::string& id);
