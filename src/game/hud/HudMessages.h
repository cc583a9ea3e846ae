#pragma once

#include "game/core/CommonEnums.h"

// --- The main screen of city and world
struct SHOW_MAINUIVIEW {};
struct REMOVE_MAINUIVIEW {};

// --- What it shows has changed
struct UPDATE_MAINUI_RIGHT_BAR {};  ///< the warehouse
struct LORD_SWORD_CHANGE {};        ///< the lord's power
struct UPDATE_QUEUE_VIEW {
    EnumQueue queueType{};
};

// --- The panel beside it that leads through the tasks
struct SHOW_QUICK_LEAD_TASK {};
struct CHECK_QUICK_LEAD_TASK_GUIDE {};

/// Notices of the server that came while no scene could show them.
struct ShowPendingNotices {};
