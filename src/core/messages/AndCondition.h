#pragma once

#include <concepts>
#include <functional>
#include <vector>

/// A list of checks that must all hold, each with optional callbacks for failing and passing:
///
///     AndCondition canBuild;
///     canBuild.add(hasWood, [] { showMsg("castle_tips1"); });
///     if (canBuild.execute()) build();
class AndCondition {
public:
    void add(std::function<bool()> test, std::function<void()> onFail = {},
             std::function<void()> onPass = {}) {
        checks_.push_back({std::move(test), std::move(onFail), std::move(onPass)});
    }
    void add(std::same_as<bool> auto holds, std::function<void()> onFail = {},
             std::function<void()> onPass = {}) {
        add([holds] { return holds; }, std::move(onFail), std::move(onPass));
    }

    /// Runs every check in the order of adding, also after one has failed.
    bool execute() const {
        bool allHold = true;
        for (const Check& check : checks_) {
            const bool holds = check.test();
            allHold = allHold && holds;
            if (const auto& then = holds ? check.onPass : check.onFail) then();
        }
        return allHold;
    }

private:
    struct Check {
        std::function<bool()> test;
        std::function<void()> onFail, onPass;
    };
    std::vector<Check> checks_;
};
