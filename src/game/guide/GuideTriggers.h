#pragma once

#include "game/guide/GuideStepTable.h"

/// Reads one trigger of a step. False, and told to `reading`, for an unknown name or an unfit parameter.
bool readTrigger(GuideTrigger& trigger, const std::string& event, const Data& param, Reading& reading);
