#pragma once

#include "base/Data.h"
#include "base/Scope.h"
#include "core/LorwickConfig.h"
#include "core/tables/CommonEnums.h"
#include "ui/rewards/RewardMessages.h"

#include <string>

// --- The main screen of city and world
struct SHOW_MAINUIVIEW {};
struct REMOVE_MAINUIVIEW {};
struct UPDATE_MAINUI_RIGHT_BAR {};  ///< the warehouse holds more or less
struct LORD_SWORD_CHANGE {};        ///< the lord's power may be another one
/// The button of a function. An empty handle when the player has none now; nobody answers while the screen is
/// hidden.
struct MainUIButton {
    std::string id;
    using Answer = Weak<Node>;
};
/// A notch in the screen pushes the side bars in.
struct UPDATE_MAINUI_LEFT_POS {
    float offset = 0;  ///< points; above 0 for a notch on the left, below 0 for one on the right
};

// --- The panel beside it that leads through the tasks
struct SHOW_QUICK_LEAD_TASK {};
struct SHOW_TASKQUICKGUILDVIEW {
    bool out = false;  ///< true slides the panel out, otherwise it goes the other way than before
};
struct REMOVE_TASKQUICKGUILDVIEW {};
struct CHECK_QUICK_LEAD_TASK_GUIDE {};

// --- The queues below it
struct UPDATE_QUEUE_VIEW {
    EnumQueue queueType{};  ///< none: every kind
};
struct REMOVE_QUEUE_CELL {
    EnumQueue queueType{};
    std::string soldier_id;  ///< of a training
    std::string massId;      ///< of a rally; none: all rallies
};
