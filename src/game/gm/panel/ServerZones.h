#pragma once

#include "game/gm/GmRecords.h"

#include <map>
#include <vector>

/// Servers stand in zones of ten by their ids: 1 to 10 are zone 1.
constexpr int zoneOf(int back_id) { return (back_id + 9) / 10; }

/// The servers of each zone, in ascending order.
std::map<int, std::vector<ServerInfo::Server>> zonesOf(const std::vector<ServerInfo::Server>& servers);

/// Of a row of zones, the one that has to be first in view so that the given one is seen. Both count from 1.
int firstZoneInView(int place, int zones);
inline constexpr int zonesInView = 5;
