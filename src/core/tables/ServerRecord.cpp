#include "core/tables/ServerRecord.h"

#include "base/Log.h"
#include "base/Text.h"

namespace {

constexpr std::string_view begin = "ERRORDataBaseBegin| ", end = " |ERRORDataBaseEnd";

/// What was wrong with the required field. One that has a text of its own is always "nil".
const char* kindOf(const Reading& reading) {
    if (!reading.refusal().starts_with(reading.place() + ", ")) return "DataIsNil";
    return reading.refusal().ends_with(": missing") ? "DataAndDefaultDataNil" : "DataCheckByCustomFunction";
}

/// What is no record at all lacks no field.
const std::string& lackOf(const Reading& reading) {
    return reading.refusal().empty() && !reading.isClean() ? reading.problems().back() : reading.refusal();
}

}  // namespace

DataError::DataError(const Reading& reading)
    : std::runtime_error(text::of(begin, kindOf(reading), " : ", lackOf(reading), end)) {}

void DataError::log() const { log::error(what()); }

bool DataError::isMeantBy(std::string_view line) { return line.find(begin) != std::string_view::npos; }
