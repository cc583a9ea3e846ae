#pragma once

#include "base/Data.h"
#include "ui/scenes/SceneMessages.h"

#include <functional>
#include <string>

// What the edition's bridge to the phone and its services is told and asked.

/// For the service that the player signed in with: "SelectServer", "LevelUp" …
struct CommitInfoToSDK {
    std::string kind;
    Data info;
};
struct SetInitLocalPaymentInfo {};
/// Empty on devices without push notices.
struct PushSDKToken {
    using Answer = std::string;
};

/// The phone's own notices are meant for this player.
struct SaveUidForPushNotices {
    std::string uid;
};

// --- Statistics
struct ClickLoginButton {};
struct SetAccount {
    std::string uid;
    std::string name;
    int level = 0;
    int world = 0;
};
/// The game has been started.
struct StartUpApp {};
/// How much is fetched: 1 is an update, 2 the full package of resources.
struct DownloadResEvent {
    int kind = 0;
    std::string phase;  ///< "Begin" or "End"
};
struct PurchaseResult {
    std::string product, price, currency;
};
struct PurchaseSuccessCount {
    std::string product, price, currency;
};
/// The lord has risen to this level.
struct SetLevel {
    int lv = 0;
};
/// The server has given the reward of a task.
struct TaskRewarded {
    std::string id;
};
struct ItemUsed {
    std::string item_id;
    int count = 1;
};
/// A step of a new player, by its name in the statistics.
struct SetGuideEvent {
    std::string name;
};
struct SetGuideFinshEvent {};
struct FinishAllGuideStep {};
/// Whatever else is worth counting.
struct TrackEvent {
    std::string name;
};

// --- Services
/// Who has signed in with one. The token proves it; not every service gives one.
struct ServiceAccount {
    std::string id, userToken;
};
/// Lets the player sign in with a service, by its number in the settings. Calls when he has.
struct SignInWithService {
    int service = 0;
    std::function<void(const ServiceAccount&)> done;
};

// --- The installed package
/// The download of what is still missing of the game's files.
struct BigPackageMain {};
