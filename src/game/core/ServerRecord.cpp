#include "game/core/ServerRecord.h"

#include "base/Text.h"

DataError::DataError(const Reading& reading)
    : std::runtime_error(
          text::of("ERRORDataBaseBegin| DataIsNil : ", reading.refusal(), " |ERRORDataBaseEnd")) {}
