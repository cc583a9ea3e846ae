#pragma once

#include "base/Data.h"

#include <string>

// What the edition's bridge to the phone and its services is told and asked.

/// For the service that the player signed in with: "SelectServer", "LevelUp" …
struct CommitInfoToSDK {
    std::string kind;
    Data info;
};
struct SetInitLocalPaymentInfo {};
/// Looks for purchases that were paid and never delivered.
struct QueryInventoryAsync {};
/// Nothing answers on devices without push notices.
struct PushSDKToken {
    using Answer = std::string;
};

// --- Statistics
struct ClickLoginButton {};
struct SetAccount {
    std::string uid;
    std::string name;
    int level = 0;
    int world = 0;
};
