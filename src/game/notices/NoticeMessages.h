#pragma once

#include "base/Data.h"

#include <string>

/// What the server wants to tell at the login.
struct LoginNotice {
    std::string content;
};

// --- The strip over which broadcasts run
struct SHOW_SYSTEM_NOTICE_BROADCAST_VIEW {
    std::string content;  ///< markup
};
struct REMOVE_SYSTEM_NOTICE_BROADCAST_VIEW {};
/// True while no broadcast runs. Nobody answers in a scene without the strip.
struct IsBroadcastStripFree {
    using Answer = bool;
};
