#pragma once

#include "core/tables/ConfigTable.h"

#include <map>
#include <string>
#include <vector>

/// The statistics events for a new player's first steps: for one type, the parameters by event id.
std::map<std::string, std::vector<Data>> getFunnelEvents(const std::string& type);
