// The actions that steer the graph of steps.

#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "game/city/CityMgr.h"
#include "game/guide/GuideAction.h"
#include "game/guide/GuideGraph.h"
#include "game/task/TaskMgr.h"
#include "net/gate/SLoginCommand.h"

namespace {

using Children = GuideStep::Children;
using StepId = std::string;

// A step that is already loaded is kept with its state, instead of being loaded a second time.
void loadUnlessRunning(GuideGraph& graph, const StepId& id) {
    if (!graph.getStep(id)) graph.loadStep(id);
}

// The steps named here go without starting children or sending events, while this one ends
// normally.
void removeStep(GuideStep& step, const std::vector<StepId>& ids) {
    for (const StepId& id : ids) step.graph().removeStep(id);
    step.endAtOnce();
}

/// Loads the first step in place of the others.
void resetStep(GuideStep& step, const Several<StepId>& ids) {
    // Counts from 1, since the front is the step to load: G5, G6, G7 removes G6 and G7 and then
    // loads G5. Unlike goToStep, the load doesn't ask whether G5 is running.
    for (std::size_t index = 1; index < ids.all.size(); ++index) step.graph().removeStep(ids.all[index]);
    step.graph().loadStep(ids.all.front());
    step.endAtOnce();
}

// Only sends the event; nothing here ends the step itself.
void forceGuideStepFinish(GuideStep&) { gEvent->dispatchTaskEvent(ForceGuideOver{}); }

/// The target waits for its own trigger.
void goToStep(GuideStep& step, const Several<StepId>& ids) {
    loadUnlessRunning(step.graph(), ids.all.front());
    step.endAtOnce();
}

// --- Branches, which run the action of another step in place of their own

void endWith(GuideStep& step, const StepId& id, Children children = Children::Start) {
    // The chosen step must be loaded already; this function doesn't load it.
    GuideStep* chosen = step.graph().getStep(id);
    if (!chosen) return step.fail("the running step " + id);
    // This step ends when the chosen action does, in the same call or later. The callback is bound
    // to this step's scope, so nothing is finished twice if this step has gone in the meantime.
    chosen->directDoAction({step.scope(), [&step, children](bool atOnce) {
                                atOnce ? step.endAtOnce(children) : step.finish({.children = children});
                            }});
}

void checkRecord(GuideStep& step, const std::string& recordId, const std::optional<StepId>& reached,
                 const std::optional<StepId>& otherwise) {
    const auto stored = recordNumber(step.graph().progress().stored);
    // Equal counts as reached: a stored 12 passes recordId_12 and recordId_10 but not recordId_13.
    // Without a stored number the other branch is taken, and a branch that the row leaves out
    // simply ends the step.
    const auto& chosen = stored && stored >= recordNumber(recordId) ? reached : otherwise;
    chosen ? endWith(step, *chosen) : step.endAtOnce();
}

void checkBuildComplete(GuideStep& step, const std::string& build_id, const StepId& built,
                        const StepId& otherwise) {
    // Neither branch is loaded here, so both steps should be running when the row names them.
    endWith(step, gCityMgr->buildings.hasBuilding(build_id) ? built : otherwise);
}

void checkTaskState(GuideStep& step, const std::string& id, const StepId& offered, const StepId& otherwise,
                    const StepId& complete) {
    // Tasks of another kind are not looked up and fail the step just like an unknown id.
    const Task* task = getTaskAtt(id) == TaskKind::Main ? gTaskMgr->find(id) : nullptr;
    if (!task) return step.fail("the main task " + id);
    const StepId& chosen = task->state == TaskState::Complete ? complete
                           : task->state == TaskState::Get    ? offered
                                                              : otherwise;
    loadUnlessRunning(step.graph(), chosen);
    // Skips the children of this step, so that the tutorial goes on from the chosen one alone.
    endWith(step, chosen, Children::SkipAll);
}

/// Holds nobody: the chosen step runs after this one has ended.
void checkSocket(GuideStep& step, const StepId& connected, const StepId& otherwise) {
    const StepId& chosen = checkCanEnterWorld() ? connected : otherwise;
    loadUnlessRunning(step.graph(), chosen);
    step.endAtOnce();
    // Looked up only now, because ending this step may have changed the graph. The chosen step may
    // have been triggered by that very end, and isDoing keeps its action from running twice. The
    // ended step can still be used here, as it lives until the frame is over.
    if (GuideStep* next = step.graph().getStep(chosen); next && !next->isDoing()) next->directDoAction();
}

const GuideAction actions[] = {
    {"removeStep", removeStep},
    {"resetStep", resetStep},
    {"forceGuideStepFinish", forceGuideStepFinish},
    {"goToStep", goToStep},
    {"checkRecord", checkRecord},
    {"checkBuildComplete", checkBuildComplete},
    {"checkTaskState", checkTaskState},
    {"checkSocket", checkSocket},
};

}  // namespace
