/*
 * Turns login data into the fields that the server receives, and its answer back into a record.
 * The Own and VK ways share one list of fields and part only where they differ, while a partner's
 * fields are passed on with the client's details added. Several values that may be absent go in as
 * empty Data, so that zero or an empty text is not taken for a real value.
 */
#include "game/login/LoginRequests.h"

#include "base/Record.h"
#include "core/Channel.h"
#include "core/Edition.h"
#include "core/LocalData.h"
#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "core/player/User.h"
#include "engine/Engine.h"
#include "engine/device/Phone.h"
#include "engine/device/Window.h"
#include "game/platform/PlatformMessages.h"
#include "net/http/GameNetwork.h"

namespace {

Data textOrNothing(const std::string& text) { return text.empty() ? Data() : Data(text); }
// Only a missing number becomes empty; a 0 that was set goes through as 0.
Data numberOrNothing(std::optional<int> number) { return number ? Data(*number) : Data(); }

/// What the server wants to know of every client.
void addClient(Data& fields, int device) {
    const Machine& machine = engine().machine();
    fields.set("config_version", gUser->getCfgVersion());
    fields.set("protocol_version", gEdition->PROTOCOL_VERSION);
    fields.set("lang", gLanguage->getNowLang());
    fields.set("device_lang", machine.phone.language());
    fields.set("mb_resolution", text::of(machine.window.width(), "x", machine.window.height()));
    fields.set("device", device);
}

void addPushToken(Data& fields) {
    const std::string token = ask(PushSDKToken{}).value_or("");
    if (token.empty()) return;
    const bool isIos = engine().machine().phone.system() == "ios";
    fields.set(isIos ? "ios_device_token" : "android_device_token", token);
    // addClient sets `device` too, so it must run before this function. On iOS a token turns a
    // `device` of 2 into 3; without a token the given number stays.
    if (isIos) fields.set("device", 3);
}

}  // namespace

Data LoginRequest::fields() const {
    Data fields = Data::map({{"uid", account.uid},
                             {"name", account.name},
                             {"pf_access_token", textOrNothing(account.pf_access_token)},
                             {"mb_version", gEdition->PKG_VERSION},
                             {"world", account.world ? Data(account.world) : Data()}});
    addClient(fields, account.device);
    if (isChannel(ChannelType::PLATFORM_ZintGooglePlay)) fields.set("testserver", 1);

    // The QQ form applies to the Own way alone. There the password goes out as `mb_device_code`,
    // and `pw` and `qvreg` are left out.
    const bool isQQ = way == Way::Own && gLocal->get(isQQSpace) == 1;
    if (way == Way::Own) {
        addPushToken(fields);
        fields.set("channel", gEdition->GAME_CHANNEL);
        fields.set("reg", numberOrNothing(account.reg));
        if (engine().machine().phone.system() == "android")
            fields.set("deviceName", engine().machine().phone.deviceName());
    }
    if (isQQ) {
        fields.set("mb_device_code", account.pw);
        fields.set("uid_code", account.uid_code);
    } else {
        fields.set("pw", account.pw);
        fields.set("qvreg", way == Way::Own ? numberOrNothing(account.qvreg) : Data());
    }
    // An account that signs in through a binding keeps the fields of its way and gets these on
    // top.
    if (way == Way::VK || account.loginByBindSDKAccount) {
        fields.set("session", gEdition->loginSession);
        fields.set("fid", account.uid);
    }
    if (way == Way::VK) {
        fields.set("need", 11);
        fields.set("access_token", account.pf_access_token);
        fields.set("user_id", account.uid);
    }
    return fields;
}

Data PartnerLoginRequest::fields() const {
    // A copy, so `given` stays as it came. The client's details are written afterwards and replace
    // partner fields of the same name.
    Data fields = given.clone();
    addClient(fields, engine().machine().phone.system() == "ios" ? 3 : 2);
    addPushToken(fields);
    return fields;
}

Data BasicInfoRequest::fields() const { return Data::map({{"lord", textOrNothing(lord)}}); }

template <>
Fields<LoginRequest::Answer> fieldsOf() {
    using Answer = LoginRequest::Answer;
    // Ties the names in the answer to the members; a new member needs its own line here to be
    // filled.
    return {
        {"access_token", &Answer::access_token},
        {"up_reward_type", &Answer::up_reward_type},
        {"host", &Answer::host},
        {"ab", &Answer::ab},
        {"uid_w", &Answer::uid_w},
        {"appsid", &Answer::appsid},
        {"have_lord", &Answer::have_lord},
    };
}

LoginRequest::Answer LoginRequest::read(const Data& info) {
    // An unreadable answer becomes a default one, and Login::send takes a missing access token for
    // a failure.
    return readRecord<Answer>(info, "login").value_or(Answer{});
}
