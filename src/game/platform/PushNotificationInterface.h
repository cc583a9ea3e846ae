#pragma once

#include "base/Scope.h"
#include "core/Services.h"

#include <string>

/// The phone's remote push service, as far as the edition has one: `PushNotification_<channel>`.
class PushNotificationInterface {
public:
    PushNotificationInterface();

    /// Empty when there is none.
    std::string getPushSDKToken() const;
    void saveUidToLocalFile(const std::string& uid) const;
    void subscribeToTopic(const std::string& topicName) const;
    void unSubscribeToTopic(const std::string& topicName) const;

    /// Answers what `PlatformMessages.h` asks, for the login that begins.
    void enterSession();

    struct Edition;

private:
    const Edition& edition_;
    Scope scope_;
};

inline constexpr Service<PushNotificationInterface> gPushNotificationInterface;
