#pragma once

#include "base/Scoped.h"
#include "core/messages/Done.h"
#include "game/guide/GuideStepTable.h"

class GuideGraph;
class ViewNode;

/// A loaded row of the step table. It listens for its triggers, runs its action at the first match, and ends
/// when that is done: its children start, then it sends `GuideStepComplete`. The sender of the trigger waits
/// for that end. A step that has ended lives until the frame does.
class GuideStep {
public:
    enum class Children { Start, SkipAll };

    GuideStep(GuideGraph& graph, std::string id, const GuideStepRow& row);

    const std::string& id() const { return id_; }
    const GuideStepRow& row() const { return row_; }
    GuideGraph& graph() const { return graph_; }
    bool isDoing() const { return state_ == State::Doing; }
    /// For all that its action waits for. It ends with the step.
    const Scope& scope() const { return scope_; }
    /// The view whose entering or leaving has triggered the action, if one has.
    const Weak<ViewNode>& view() const { return view_; }

    // --- For the graph
    void listen();
    /// Ends the step or runs its action if the row's `unique` or its check says so.
    void checkUnique();
    /// Drops the step without ending it: no child starts, and no event is sent.
    void remove();
    /// Ends the step in any state, and takes away what its action shows. Sends no event.
    void cutShort();
    void onOver() const;

    // --- For actions
    /// Runs the action for another step. `ended` hears whether it has ended at once.
    void directDoAction(Scoped<bool> ended = {});
    void endAtOnce(Children children = Children::Start);
    struct Ending {
        Children children = Children::Start;
        std::function<void()> beforeDone;  ///< the children listen, and the trigger's sender still waits
        std::function<void()> afterDone;   ///< the last thing before `GuideStepComplete`
    };
    /// The end of an action that took time.
    void finish(const Ending& ending);
    void finish() { finish({}); }
    /// What `cutShort` has to undo.
    void whenCutShort(std::function<void()> undo) { undo_ = std::move(undo); }
    /// Logs what the action lacks. The step stays doing until the next login, but holds nobody.
    void fail(std::string_view lack);

private:
    enum class State { Listening, Doing, Gone };

    void doAction(Done done = {});
    void over(Children children = Children::Start);

    GuideGraph& graph_;
    const std::string id_;
    const GuideStepRow row_;
    State state_ = State::Listening;
    Weak<ViewNode> view_;
    Done sender_;
    Scoped<bool> ended_;
    std::function<void()> undo_;
    Scope listening_, scope_;
};
