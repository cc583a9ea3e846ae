/*
 * Keeps the table of steps, the children of each and the steps that run. A step that ends comes
 * back through `onStepOver`, which records it, starts its children and drops it. Dropped steps
 * move to `gone_` instead of being destroyed, because their own methods are often still on the
 * call stack; a derived class frees them later.
 */
#include "game/guide/GuideGraph.h"

#include "base/Log.h"

#include <algorithm>

namespace {

bool isFit(const GuideGraph::Rows& rows, const std::string& id, const GuideStepRow& row) {
    const bool hasParent = row.depend.empty() || rows.contains(row.depend);
    if (!hasParent) log::error("guide_mb, row ", id, ", depend: there is no step ", row.depend);
    if (!stepNumber(id)) log::error("guide_mb, row ", id, ": not \"G\" and a number");
    return hasParent && stepNumber(id);
}

/// A row that is left out takes its descendants along.
void leaveOutUnfit(GuideGraph::Rows& rows) {
    // Repeats until a pass removes nothing, as a child may sort before its parent. If G9 lacks its
    // parent and G10 depends on G9, the first pass keeps G10 (it sorts first as text) and removes
    // G9, and the second removes G10.
    while (std::erase_if(rows, [&](const auto& entry) { return !isFit(rows, entry.first, entry.second); })) {
    }
}

bool canRemove(const GuideStep* step) {
    if (step->isDoing()) log::error("guide step ", step->id(), " can't be removed during its action");
    return !step->isDoing();
}

}  // namespace

GuideGraph::~GuideGraph() = default;

void GuideGraph::start(Rows rows, bool guideTaskOver) {
    // `runningSteps` returns a copy, so dropping may change `running_` meanwhile.
    for (GuideStep* step : runningSteps()) drop(*step);
    depend_.clear();
    rows_ = std::move(rows);
    leaveOutUnfit(rows_);

    std::vector<std::string> ids, candidates;
    for (const auto& [id, row] : rows_) ids.push_back(id);
    // The map sorts ids as text, G10 before G9; steps have to start by number.
    std::ranges::sort(ids, {}, [](const std::string& id) { return stepNumber(id); });
    for (const std::string& id : ids) {
        const GuideStepRow& row = rows_.at(id);
        if (!row.depend.empty()) depend_[row.depend].push_back(id);
        // A step starts here if it is a root or its parent is over, and it is not over itself.
        const bool isReached = row.depend.empty() || isStepOver(row.depend, guideTaskOver);
        if (isReached && !row.noInit && !isStepOver(id, guideTaskOver)) candidates.push_back(id);
    }
    // Waits until `depend_` is complete, since `checkUnique` may end a step at once and start its
    // children. One of those can be a later candidate, hence the test.
    for (const std::string& id : candidates)
        if (!getStep(id)) create(id).checkUnique();
}

// --- Looking

const GuideStepRow* GuideGraph::rowOf(std::string_view id) const {
    if (const auto found = rows_.find(id); found != rows_.end()) return &found->second;
    log::error("there is no guide step ", id);
    return nullptr;
}

bool GuideGraph::isStepOver(std::string_view id, bool guideTaskOver) const {
    const GuideStepRow* row = rowOf(id);
    // The number exists, as `start` has left out ids without one.
    return row && progress().isOver(*stepNumber(id), row->record, guideTaskOver);
}

GuideStep* GuideGraph::getStep(std::string_view id) const {
    const auto found = std::ranges::find(running_, id, &GuideStep::id);
    return found == running_.end() ? nullptr : found->get();
}

std::vector<GuideStep*> GuideGraph::runningSteps() const {
    std::vector<GuideStep*> steps;
    for (const auto& step : running_) steps.push_back(step.get());
    return steps;
}

// --- Starting and ending

GuideStep& GuideGraph::create(const std::string& id) {
    GuideStep& step = *running_.emplace_back(std::make_unique<GuideStep>(*this, id, rows_.at(id)));
    step.listen();
    return step;
}

void GuideGraph::drop(GuideStep& step) {
    // `over` has called this already for a step that ends by itself; a second call changes
    // nothing.
    step.remove();
    const auto found = std::ranges::find(running_, &step, &std::unique_ptr<GuideStep>::get);
    gone_.push_back(std::move(*found));
    running_.erase(found);
}

void GuideGraph::loadStep(std::string_view id) {
    if (!rowOf(id)) return;
    if (getStep(id)) return log::error("guide step ", id, " is running already");
    if (isStepOver(id)) return log::error("guide step ", id, " is over already");
    create(std::string(id)).checkUnique();
}

void GuideGraph::onStepOver(GuideStep& step, GuideStep::Children children) {
    record(step);
    std::vector<GuideStep*> started;
    if (children == GuideStep::Children::Start)
        for (const std::string& child : depend_[step.id()])
            if (!getStep(child) && (rows_.at(child).record == step.row().record || !isStepOver(child)))
                started.push_back(&create(child));
    drop(step);
    // Siblings are checked once all of them listen and the parent is gone, so one that acts at
    // once can't outrun the others.
    for (GuideStep* child : started) child->checkUnique();
    afterStep(step);
}

/// Only the last step on the way announces its end, so that no action runs before the target's.
void GuideGraph::gotoStep(std::string_view target, const std::function<void()>& onDone) {
    if (!rows_.contains(target)) return log::warn("there is no guide step ", target, " to go to");
    const GuideStep* last = nullptr;
    // Ends the oldest step first, while new children join at the back. From G1 to G3 in a chain,
    // G1 and G2 are cut short and G2 announces its end.
    while (!getStep(target) && !running_.empty()) {
        GuideStep& step = *running_.front();
        last = &step;
        step.cutShort();
    }
    // `last` has been dropped but still lives in `gone_`. If the target wasn't reached, nothing is
    // announced, yet `onDone` runs.
    if (last && getStep(target)) last->onOver();
    if (onDone) onDone();
}

void GuideGraph::removeStep(std::string_view id) {
    if (GuideStep* step = getStep(id); step && canRemove(step)) drop(*step);
}

void GuideGraph::removeAllSteps() {
    const std::vector<GuideStep*> steps = runningSteps();
    // Tests before the first drop, so that a refusal leaves the steps untouched.
    if (!std::ranges::all_of(steps, canRemove)) return;
    for (GuideStep* step : steps) drop(*step);
}
