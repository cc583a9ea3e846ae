#pragma once

#include "core/tables/ConfigTable.h"

#include <string>
#include <vector>

/// Items and resources that a timed event may bring, by the event's key.
extern const ConfigTable<std::vector<std::string>> f_activity_reward;
