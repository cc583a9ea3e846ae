#pragma once

#include "core/player/User.h"
#include "ui/scenes/MgrBase.h"

#include <functional>
#include <string>
#include <vector>

/// The servers on which the player can play.
struct ServerInfo {
    struct Server {
        int back_id = 0;       ///< by which the login names it
        std::string front_id;  ///< by which players know it
        int lv = 0;            ///< of the player's lord there
    };
    std::vector<Server> user_server;  ///< where he has a city
    std::vector<Server> server;       ///< all, the newest first
};

class GmMgr : public MgrBase {
public:
    /// A refusal is shown, and nobody is called then.
    void getServerInfo(std::function<void(const ServerInfo&)> callback = {});
};

inline constexpr Module<GmMgr> gGmMgr;
