#pragma once

#include "engine/nodes/Action.h"

#include <memory>
#include <optional>

class Activity;

class Action::Step {
public:
    virtual ~Step() = default;
    /// How long it takes: infinity for what never ends.
    virtual double seconds() const = 0;
    virtual std::unique_ptr<Progress> start(Node& node) const = 0;
};

class Action::Progress {
public:
    virtual ~Progress() = default;
    /// Answers the time left over once it has come to its end, and nothing until then. A callback inside may
    /// stop the run, pause its node or take it away; then no further step begins.
    virtual std::optional<double> pass(const Activity& run, double seconds) = 0;
};
