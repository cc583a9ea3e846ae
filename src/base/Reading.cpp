#include "base/Reading.h"

#include "base/Log.h"
#include "base/Text.h"

bool Reading::problem(std::string_view what) {
    problems_.push_back(text::of(place_, steps_.empty() ? "" : ", ", path(), ": ", what));
    return false;
}

bool Reading::refuse(std::string_view lack) {
    if (refusal_.empty()) refusal_ = lack.empty() ? problems_.back() : lack;
    return false;
}

void Reading::logProblems() const {
    for (const auto& problem : problems_) log::error(problem);
}

void Reading::logUnknownFields() const {
    for (const auto& field : unknownFields_) log::warn(place_, ", ", field, ": unknown field");
}

std::string Reading::path() const {
    std::string path;
    for (const auto step : steps_) text::append(path += path.empty() ? "" : ", ", step);
    return path;
}
