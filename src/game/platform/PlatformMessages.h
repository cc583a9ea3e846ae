#pragma once

#include "base/Data.h"

#include <functional>
#include <string>

// What the edition's bridge to the phone and its services is told and asked.

/// For the service that the player signed in with: "SelectServer", "LevelUp" …
struct CommitInfoToSDK {
    std::string kind;
    Data info;
};
/// Signs in without asking the player, as far as the service can; then the login goes on.
struct FastLogin {
    std::function<void()> then;
};
/// The service's own way out of the game, which asks the player itself.
struct ExitGameBySDK {};
struct SetInitLocalPaymentInfo {};
/// Looks for purchases that were paid and never delivered.
struct QueryInventoryAsync {};
/// Nothing answers on devices without push notices.
struct PushSDKToken {
    using Answer = std::string;
};

/// The phone's own notices are meant for this player.
struct SaveUidForPushNotices {
    std::string uid;
};
/// To which other services the account is bound.
struct SetBindInfo {
    Data info;
};

// --- A partner's shop that has a login of its own
struct SetUidPasko {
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

// --- The device
/// How far a notch reaches into the screen, in points: above 0 on the left, below 0 on the right.
struct NotchOffset {
    using Answer = float;
};

// --- The installed package
/// A part of the game's files hasn't been fetched yet.
struct IsNeedDownloadPackage {
    using Answer = bool;
};
struct IsNeedDownloadCamelotPackage {
    using Answer = bool;
};
/// Fetches it.
struct BigPackageMain {};
/// A shop examines this edition: offers stay away.
struct IsStoreReview {
    using Answer = bool;
};
/// Asks a guest to secure the account, unless he has said no for good.
struct CheckBindAccountPrompt {};
