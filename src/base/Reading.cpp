/*
 * Collects what was wrong in one reading, each note with the place where it was found. The steps
 * are written out at once, as they are gone when the caller leaves the field. Problems and
 * left-out entries are logged as errors, unknown fields as warnings.
 */
#include "base/Reading.h"

#include "base/Log.h"
#include "base/Text.h"

bool Reading::problem(std::string_view what) {
    problems_.push_back(describe(what));
    return false;
}

bool Reading::leaveOut(std::string_view why) {
    leftOut_.push_back(describe(why));
    refusal_.clear();  // what the entry lacked is no lack of the whole
    return false;
}

// The first lack wins until leaveOut() clears it. An empty `lack` needs a problem noted before,
// since back() on an empty list is undefined.
bool Reading::refuse(std::string_view lack) {
    if (refusal_.empty()) refusal_ = lack.empty() ? problems_.back() : lack;
    return false;
}

void Reading::logProblems() const {
    for (const auto& problem : problems_) log::error(problem);
    for (const auto& entry : leftOut_) log::error(entry);
}

void Reading::logUnknownFields() const {
    for (const auto& field : unknownFields_) log::warn(place_, ", ", field, ": unknown field");
}

std::string Reading::path() const {
    std::string path;
    for (const auto step : steps_) text::append(path += path.empty() ? "" : ", ", step);
    return path;
}

std::string Reading::describe(std::string_view what) const {
    return text::of(place_, steps_.empty() ? "" : ", ", path(), ": ", what);
}
