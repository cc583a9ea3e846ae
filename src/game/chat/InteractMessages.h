#pragma once

#include <string>

/// Offers what can be done with another player.
struct SHOW_INTERACT_VIEW {
    std::string uid;
    std::string gid;  ///< his guild; empty without one
};
