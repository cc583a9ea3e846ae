#pragma once

#include "base/Data.h"
#include "base/Scope.h"
#include "core/LorwickConfig.h"
#include "core/tables/CommonEnums.h"

#include <string>

class Node;

// --- The main screen of city and world
struct SHOW_MAINUIVIEW {};
struct REMOVE_MAINUIVIEW {};
struct UPDATE_MAINUI_BUTTON {};     ///< other buttons than before
struct UPDATE_MAINUI_RIGHT_BAR {};  ///< the warehouse holds more or less
struct LORD_SWORD_CHANGE {};        ///< the lord's power may be another one
/// A notch in the screen pushes the side bars in.
struct UPDATE_MAINUI_LEFT_POS {
    float offset = 0;  ///< points; above 0 for a notch on the left, below 0 for one on the right
};

/// The icon beside the count of a resource.
struct ResourceCounter {
    std::string code;
    using Answer = Weak<Node>;
};

/// Where on the main screen a reward is counted, to which it flies. An empty handle when the player has no
/// such button yet; nobody answers while the screen is hidden.
struct RewardTarget {
    std::string code;
    bool isFashion = false;
    using Answer = Weak<Node>;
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
    EnumQueue queueType{};
};
struct REMOVE_QUEUE_CELL {
    EnumQueue queueType{};
    std::string soldier_id;  ///< of a training
};

/// What the player chooses for this device, his account and his server.
struct Settings {
    std::string page = "sound";  ///< "account", "language" …
};

/// For developers.
struct LanguageTest {};
/// The way to sign in with another account.
struct ChangeAccount {};
/// Asks a guest to bind his account.
struct BindAccountPrompt {};

/// What the server wants to tell at the login.
struct LoginNotice {
    std::string content;
};
/// A `SystemNoticeDataStruct` as the gate sends it.
struct PushNewNotice {
    Data notice;
};

/// Notices of the server that came while no scene could show them.
struct ShowPendingNotices {};
struct SHOW_SYSTEM_NOTICE_BROADCAST_VIEW {
    std::string content;  ///< markup
};
struct REMOVE_SYSTEM_NOTICE_BROADCAST_VIEW {};

// --- Notices that the phone shows while the game isn't running
struct PushNotice {
    PN_ID id{};
    int tag = 0;  ///< of several of a kind, as the build queues
};
struct CancelNotice {
    PN_ID id{};
    int tag = 0;
};
struct CancelAllNotices {};
