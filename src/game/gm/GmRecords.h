#pragma once

#include <string>
#include <vector>

/// The servers on which the player can play.
struct ServerInfo {
    struct Server {
        int back_id = 0;       ///< by which the login names it
        std::string front_id;  ///< by which players know it
        int lv = 0;            ///< of the player's lord there
    };
    std::vector<Server> user_server;  ///< where he has a city, the present one first
    std::vector<Server> server;       ///< all, the newest first
};
