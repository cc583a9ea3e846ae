#pragma once

#include "base/Data.h"

/// The player's data as the server sends them at the login.
struct LoginData {
    /// group, task_data, lord, maincity, soldier_list, client_data, techView, vipView, getAllMail, heroView,
    /// bagView, dungeonView, fourteenpayView and ViewAccumulateReward. The rest is the record "actorInfo".
    Data sections;
    double serverTime = 0;
};
