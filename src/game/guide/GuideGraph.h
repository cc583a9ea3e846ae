#pragma once

#include "game/guide/GuideProgress.h"
#include "game/guide/GuideStep.h"

#include <map>
#include <memory>

/// The steps of the tutorial as a graph, and those of them that run: loaded, and listening or doing. It knows
/// neither scene nor server; `GuideMgr` joins it to the game. Steps start in the order of their numbers.
class GuideGraph {
public:
    using Rows = std::map<std::string, GuideStepRow, std::less<>>;

    virtual ~GuideGraph();

    /// Builds the graph anew and starts the steps at which the player stands. A row with a missing parent or
    /// an id of another form is logged and left out.
    void start(Rows rows, bool guideTaskOver);

    /// An unknown step is an error.
    bool isStepOver(std::string_view id, bool guideTaskOver = false) const;
    /// Null for a step that doesn't run.
    GuideStep* getStep(std::string_view id) const;
    /// In the order in which they were loaded.
    std::vector<GuideStep*> runningSteps() const;

    /// It is an error if the step is unknown, running or over.
    void loadStep(std::string_view id);
    /// Ends running steps, which start their children, until the target runs or none is left.
    void gotoStep(std::string_view target, const std::function<void()>& onDone = {});
    /// Neither may remove a step that is doing: that is an error, and nothing is removed.
    void removeStep(std::string_view id);
    void removeAllSteps();
    /// From now on no step starts a child.
    void removeDepends() { depend_.clear(); }

    virtual GuideProgress progress() const = 0;

protected:
    /// A step's action is about to run.
    virtual void onStepStart(const GuideStep&) {}
    /// A step has ended; its children start after the first call and before the second.
    virtual void record(const GuideStep&) {}
    virtual void afterStep(const GuideStep&) {}
    /// Frees the steps that have ended or were removed. Not to be called from within a step.
    void releaseGoneSteps() { gone_.clear(); }

private:
    friend class GuideStep;

    void onStepOver(GuideStep& step, GuideStep::Children children);
    GuideStep& create(const std::string& id);
    void drop(GuideStep& step);
    const GuideStepRow* rowOf(std::string_view id) const;

    Rows rows_;
    std::map<std::string, std::vector<std::string>> depend_;  ///< the children of each step
    std::vector<std::unique_ptr<GuideStep>> running_, gone_;
};
