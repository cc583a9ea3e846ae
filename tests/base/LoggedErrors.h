#pragma once

#include "base/Log.h"
#include "base/Scope.h"

#include <string>
#include <utility>
#include <vector>

/// The errors that went to the log since it was made, or since they were last taken.
class LoggedErrors {
public:
    LoggedErrors() {
        log::onError(scope_, [this](const log::Line& line) { texts_.push_back(line.text); });
    }

    std::vector<std::string> take() {
        log::deliver();
        return std::exchange(texts_, {});
    }

private:
    Scope scope_;
    std::vector<std::string> texts_;
};
