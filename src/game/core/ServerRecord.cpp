/*
 * Frames the reason for a refused record with fixed markers, so that `isMeantBy` can recognise the
 * error in a line of text, even behind a prefix.
 */
#include "game/core/ServerRecord.h"

#include "base/Text.h"

namespace {

constexpr std::string_view begin = "ERRORDataBaseBegin| ", end = " |ERRORDataBaseEnd";

}  // namespace

DataError::DataError(const Reading& reading)
    : std::runtime_error(text::of(begin, "DataIsNil : ", reading.refusal(), end)) {}

bool DataError::isMeantBy(std::string_view line) { return line.find(begin) != std::string_view::npos; }
