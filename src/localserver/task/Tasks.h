#pragma once

#include "localserver/Actions.h"

#include <string>

namespace localserver {

namespace taskState {
inline constexpr int offered = 1, accepted = 2, complete = 3, rewarded = 4;
}

/// The main, branch and growth tasks of the player who asks. They lie under "more"/"tasks" of his account:
///
///     "main": "MQ_210"            the present main task; "" after the last one
///     "states": {"BQ_30": 1}      of main and branch tasks; a main task without an entry is offered
///     "growth": {"city": "GD_141"} the open task of each growth chain; "" after its last one
///
/// No key ever leaves, since a kept game would get it back from the start data.
class Tasks {
public:
    explicit Tasks(Caller& caller);

    std::string mainTask() const { return record_["main"].text(); }
    /// Offers this main task in the place of the present one.
    void setMainTask(const std::string& id);
    /// Of a main or branch task: a `taskState`, or 0 for one that the player has never had.
    int stateOf(const std::string& id) const;
    /// The row of a main, branch or growth task.
    Data row(const std::string& id) const;

    /// Each answers with the task's record, and refuses a task that isn't ready for it.
    Answer accept(const std::string& id);
    Answer handIn(const std::string& id);

    /// Completes an offered or accepted main or branch task, whatever it asks. False for any other.
    bool fulfil(const std::string& id);
    /// As the client knows a main or branch task: `fn` is its state, `params` its progress.
    Data recordOf(const std::string& id) const;

    /// The section "task_data". It has no branch tasks: `tellBranches` sends them once, at the gate.
    Data forLogin();
    void tellBranches();
    /// Judges the accepted tasks anew, and returns by id the records that have changed.
    Data takeChanges();

private:
    std::int64_t reached(const std::string& id) const;
    /// True when progress or state have changed.
    bool judge(const std::string& id);
    Answer answerWith(const std::string& id, Data info) const;
    Answer claimGrowth(const std::string& id);
    Data pay(const Data& row, const Data& items);
    Data offerBranchesAfter(const std::string& id);

    Caller& caller_;
    Data record_, states_;
    Data progress_;  ///< by id, as the client was last told
    Data before_;    ///< by id, the deeds that had been done when the task was accepted
};

}  // namespace localserver
