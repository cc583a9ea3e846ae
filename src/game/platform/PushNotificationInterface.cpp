#include "game/platform/PushNotificationInterface.h"

#include "base/Data.h"
#include "engine/Engine.h"
#include "engine/Phone.h"
#include "game/core/Questions.h"
#include "game/platform/NativeCalls.h"
#include "game/platform/Platform.h"
#include "game/platform/PlatformMessages.h"

#include <algorithm>

struct PushNotificationInterface::Edition {
    const char* channel;
    PhoneCall token;
    bool takesMaps;  ///< as iOS does; Android takes plain texts
};

namespace {

using Edition = PushNotificationInterface::Edition;

const Edition editions[] = {
    {ChannelType::PLATFORM_IOS, {"pluginFirebaseOC", "getPushSDKToken", {}, ""}, true},
    {ChannelType::PLATFORM_ZintGooglePlay, {"pluginFMC", "getToken", {}, "()Ljava/lang/String;"}, false},
};

}  // namespace

PushNotificationInterface::PushNotificationInterface() {
    const auto* found = std::find_if(std::begin(editions), std::end(editions), [](const Edition& edition) {
        return gPlatform->isChannel(edition.channel);
    });
    edition_ = found == std::end(editions) ? nullptr : found;
}

void PushNotificationInterface::enterSession() {
    gQuestions->answer<PushSDKToken>(scope_, [this](const auto&) { return getPushSDKToken(); });
    gQuestions->obey<SaveUidForPushNotices>(scope_,
                                         [this](const auto& player) { saveUidToLocalFile(player.uid); });
}

std::string PushNotificationInterface::getPushSDKToken() const {
    return edition_ ? engine().machine().phone.call(edition_->token).value_or(Data()).text() : "";
}

void PushNotificationInterface::saveUidToLocalFile(const std::string& uid) const {
    tellPhone("saveUidToLocal", "uid", uid);
}
void PushNotificationInterface::subscribeToTopic(const std::string& topicName) const {
    tellPhone("subscribeToTopic", "topicName", topicName);
}
void PushNotificationInterface::unSubscribeToTopic(const std::string& topicName) const {
    tellPhone("unSubscribeToTopic", "topicName", topicName);
}

void PushNotificationInterface::tellPhone(const char* method, const char* field,
                                          const std::string& text) const {
    if (!edition_) return;
    edition_->takesMaps ? callIos(edition_->token.object, method, Data::map({{field, text}}))
                        : callAndroid(edition_->token.object, method, {text});
}
