/*
 * Sorts servers into zones by `back_id` and works out how far a row of zones has to scroll.
 */
#include "game/gm/panel/ServerZones.h"

#include <algorithm>

std::map<int, std::vector<ServerInfo::Server>> zonesOf(const std::vector<ServerInfo::Server>& servers) {
    std::map<int, std::vector<ServerInfo::Server>> zones;
    for (const ServerInfo::Server& server : servers) zones[zoneOf(server.back_id)].push_back(server);
    for (auto& [zone, members] : zones) std::ranges::sort(members, {}, &ServerInfo::Server::back_id);
    return zones;
}

// With 7 zones, place 7 gives 3, so that zones 3 to 7 are seen. With fewer zones than fit, the
// result stays at 1.
int firstZoneInView(int place, int zones) { return std::max(1, std::min(place, zones - zonesInView + 1)); }
