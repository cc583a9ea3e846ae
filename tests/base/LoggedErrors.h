#pragma once

#include "base/Log.h"
#include "base/Scope.h"

#include <string>
#include <utility>
#include <vector>

/// The errors, or warnings too, that went to the log since it was made, or since they were last taken.
class LoggedErrors {
public:
    explicit LoggedErrors(log::Level least = log::Level::Error) {
        log::onError(
            scope_, [this](const log::Line& line) { texts_.push_back(line.text); }, least);
    }

    std::vector<std::string> take() {
        log::deliver();
        return std::exchange(texts_, {});
    }

private:
    Scope scope_;
    std::vector<std::string> texts_;
};
