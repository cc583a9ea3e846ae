#pragma once

#include "base/Registry.h"
#include "game/guide/GuideParameters.h"
#include "game/guide/GuideStep.h"

struct GuideActionKind {
    using Run = std::function<void(GuideStep& step)>;
    /// Binds the action to a row's parameter. Empty when that doesn't fit.
    std::function<Run(const Data& param, Reading& reading)> read;
};
/// What the steps of the tutorial can do, by the names in their rows.
using GuideActions = Registry<GuideActionKind>;

/// Registers an action, in a file of `actions/`. The function's own parameters give the form of the row's
/// `actionParam` (see `readParameters`). It ends its step by `endAtOnce`, or later by `finish`.
///
///     void showArrow(GuideStep& step, int side, std::string hero) { …; step.endAtOnce(); }
///     const GuideAction actions[] = {{"showArrow", showArrow}};
struct GuideAction : GuideActions::Entry {
    template <class... Parameters>
    GuideAction(const std::string& name, void (*run)(GuideStep&, Parameters...))
        : Entry(name, {[run](const Data& param, Reading& reading) -> GuideActionKind::Run {
                    const auto parameters = readParameters<std::decay_t<Parameters>...>(param, reading);
                    if (!parameters) return {};
                    return [=](GuideStep& step) {
                        std::apply([&](const auto&... each) { run(step, each...); }, *parameters);
                    };
                }}) {}
};
