#pragma once

#include "game/guide/GuideStepTable.h"

/// Reads the check that a step runs when it is made. Empty, and told to `reading`, for an unknown name or an
/// unfit parameter.
std::function<GuideCheckResult()> readCheck(const std::string& method, const Data& param, Reading& reading);
