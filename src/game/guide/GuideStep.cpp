/*
 * Takes one step from listening through its action to its end. A trigger, a check or a direct call
 * starts the action, and the step stays in `Doing` until one of the ending methods is called.
 * Those hand it to the graph, which starts the children, and then let go of `sender_`, the `Done`
 * of the event that set it off.
 */
#include "game/guide/GuideStep.h"

#include "base/Guard.h"
#include "base/Log.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "core/messages/Questions.h"
#include "game/guide/GuideGraph.h"
#include "game/stage/BattleScreenMessages.h"

namespace {

// A step with this mark doesn't listen; it ends as soon as it is checked and so passes control to
// its children.
constexpr std::string_view passesOn = "PC";

Weak<ViewNode> viewOf(const PlotEvent& event) {
    if (event.name() == typeName<EnterView>()) return event.as<EnterView>().view;
    if (event.name() == typeName<ExitView>()) return event.as<ExitView>().view;
    return {};
}

}  // namespace

GuideStep::GuideStep(GuideGraph& graph, std::string id, const GuideStepRow& row)
    : graph_(graph), id_(std::move(id)), row_(row) {}

void GuideStep::listen() {
    if (row_.unique == passesOn) return;
    for (const GuideTrigger& trigger : row_.triggers) {
        if (trigger.battleWait) {
            // The job may be called after the step has stopped listening, so it tests the watch
            // before it touches `this`.
            const auto job = [this, listening = listening_.watch()](Done done) {
                if (listening) doAction(std::move(done));
            };
            if (!tell(BattleWaitTime{*trigger.battleWait, job})) fail("BattleMainView");
            continue;
        }
        gEvent->addTaskListener(listening_, trigger.event,
                                [this, &trigger](const PlotEvent& event, Done done) {
                                    if (!trigger.matches(event)) return;
                                    // Listening goes on during the action. A second matching event
                                    // must not change the view under it, and `doAction` refuses
                                    // that event.
                                    if (!isDoing()) view_ = viewOf(event);
                                    doAction(std::move(done));
                                });
    }
}

void GuideStep::checkUnique() {
    if (state_ != State::Listening) return;  // a sibling has run or removed it
    if (row_.unique == passesOn) return endAtOnce();
    switch (row_.check ? row_.check() : GuideCheckResult::DoNothing) {
        case GuideCheckResult::DoNothing:
            return;
        case GuideCheckResult::DoAction:
            return doAction();
        case GuideCheckResult::CloseMe:
            return endAtOnce();
        // Unlike `CloseMe`, this sends no `GuideStepComplete`.
        case GuideCheckResult::RemoveMe:
            return over();
    }
}

// --- The action

void GuideStep::doAction(Done done) {
    if (state_ != State::Listening) return log::error("guide step ", id_, " has started already");
    // Set before the action runs, so that an event which the action causes can't start it again.
    state_ = State::Doing;
    sender_ = std::move(done);
    log::info("guide step ", id_, " starts");
    graph_.onStepStart(*this);
    if (!row_.action) return endAtOnce();
    guarded("guide step " + id_, [this] { row_.action(*this); });
}

void GuideStep::directDoAction(Scoped<bool> ended) {
    listening_.end();
    // If the action runs already, its own callback stays and `doAction` logs the error.
    if (state_ == State::Listening) ended_ = std::move(ended);
    doAction();
}

void GuideStep::fail(std::string_view lack) {
    log::error("guide step ", id_, " lacks ", lack);
    // The step doesn't end here, so its children don't start, but the waiting event is let go.
    sender_ = {};
}

// --- The end

void GuideStep::remove() {
    state_ = State::Gone;
    listening_.end();
    scope_.end();
}

void GuideStep::over(Children children) {
    log::info("guide step ", id_, " is over");
    // The step is `Gone` before the graph starts children, so a nested attempt to end it returns
    // early.
    remove();
    graph_.onStepOver(*this, children);
}

void GuideStep::onOver() const { gEvent->dispatchTaskEvent(GuideStepComplete{id_}); }

void GuideStep::endAtOnce(Children children) {
    if (state_ == State::Gone) return;
    over(children);
    // Here the end is announced before the callback and the sender; `finish` announces it after
    // both.
    onOver();
    ended_(true);
    sender_ = {};
}

void GuideStep::finish(const Ending& ending) {
    if (state_ == State::Gone) return;
    over(ending.children);
    if (ending.beforeDone) ending.beforeDone();
    ended_(false);
    sender_ = {};
    if (ending.afterDone) ending.afterDone();
    onOver();
}

void GuideStep::cutShort() {
    // Undoes the action while its scope still exists. Neither `ended_` nor `onOver` is called;
    // `gotoStep` makes the one announcement.
    if (undo_) undo_();
    over();
    sender_ = {};
}
