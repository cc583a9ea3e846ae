#pragma once

#include "base/Data.h"

/// What the server tells of the player when the game begins.
struct LoginData {
    /// group, task_data, lord, maincity, soldier_list, client_data, techView, vipView, getAllMail, heroView,
    /// bagView, dungeonView, fourteenpayView and ViewAccumulateReward. The rest is the record "actorInfo".
    Data sections;
    double serverTime = 0;
};
