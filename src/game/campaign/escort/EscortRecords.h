#pragma once

#include <cstdint>
#include <map>
#include <string>

/// The player's escorts and robberies.
struct EscortViewInfo {
    enum State { UnderWay = 1, Arrived = 2 };

    std::string host;  ///< with `port` the server of the escort map
    int port = 0;
    int escort_num = 0, rob_num = 0;
    int rob_next_time = 0;  ///< seconds until he may rob again
    int fn = 0;             ///< a `State`; any other value is none
    int last_time = 0;      ///< seconds until the running escort arrives
};

/// An online player who can be invited.
struct EscortCompanion {
    std::string uid_w;
    int img = 0, head = 0, lv = 0;
    std::int64_t sword = 0;
};

/// What the player chooses from before an escort.
struct EscortBoxInfo {
    int escort_gold = 0, escort_num = 0, last_time = 0;
    int box_id = 0;  ///< the kind of box that he would escort
    std::map<std::string, EscortCompanion> online_user;
};
