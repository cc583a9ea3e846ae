#include "game/platform/PushNotificationInterface.h"

#include "base/Data.h"
#include "base/Registry.h"
#include "core/messages/Questions.h"
#include "game/platform/NativeCalls.h"
#include "game/platform/Platform.h"
#include "game/platform/PlatformMessages.h"

struct PushNotificationInterface::Edition {
    std::optional<Data> (*askForToken)();
    /// Hands the plug-in one text; iOS wants it under a name.
    void (*tell)(const char* method, const char* name, const std::string& text);
};

namespace {

using Editions = Registry<PushNotificationInterface::Edition>;

constexpr const char* iosPlugin = "pluginFirebaseOC";
constexpr const char* androidPlugin = "pluginFMC";

const Editions::Entry ios{"PushNotification_IOS",
                          {[] { return callIos(iosPlugin, "getPushSDKToken"); },
                           [](const char* method, const char* name, const std::string& text) {
                               callIos(iosPlugin, method, Data::map({{name, text}}));
                           }}};
const Editions::Entry googlePlay{
    "PushNotification_ZintGooglePlay",
    {[] { return callAndroid(androidPlugin, "getToken", {}, "()Ljava/lang/String;"); },
     [](const char* method, const char*, const std::string& text) {
         callAndroid(androidPlugin, method, {text});
     }}};
const Editions::Entry withoutService{
    "PushNotification",
    {[] { return std::optional<Data>(); }, [](const char*, const char*, const std::string&) {}}};

}  // namespace

PushNotificationInterface::PushNotificationInterface()
    : edition_(*Editions::findOr("PushNotification_" + gPlatform->getRomSetting().channelType,
                                 "PushNotification")) {}

void PushNotificationInterface::enterSession() {
    gQuestions->answer<PushSDKToken>(scope_, [this](const auto&) { return getPushSDKToken(); });
    gQuestions->obey<SaveUidForPushNotices>(scope_,
                                            [this](const auto& player) { saveUidToLocalFile(player.uid); });
}

std::string PushNotificationInterface::getPushSDKToken() const {
    return edition_.askForToken().value_or(Data()).text();
}

void PushNotificationInterface::saveUidToLocalFile(const std::string& uid) const {
    edition_.tell("saveUidToLocal", "uid", uid);
}
void PushNotificationInterface::subscribeToTopic(const std::string& topicName) const {
    edition_.tell("subscribeToTopic", "topicName", topicName);
}
void PushNotificationInterface::unSubscribeToTopic(const std::string& topicName) const {
    edition_.tell("unSubscribeToTopic", "topicName", topicName);
}
