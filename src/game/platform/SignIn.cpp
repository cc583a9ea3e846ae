#include "game/platform/SignIn.h"

#include "base/Clock.h"
#include "base/Digest.h"
#include "base/Random.h"
#include "base/Text.h"
#include "core/LocalData.h"
#include "core/MyApp.h"
#include "core/SystemSetting.h"
#include "engine/Engine.h"
#include "engine/device/LocalStore.h"
#include "engine/device/Phone.h"
#include "game/login/GuestAccount.h"
#include "game/login/LoginMgr.h"
#include "net/http/GameNetwork.h"
#include "ui/prompts/QVLoading.h"

namespace {

void enterWith(LoginType type, const SdkAccount& account) {
    LoginMgr::Form form{
        .uid = account.id, .name = account.displayName, .password = account.id, .token = account.userToken};
    if (type == LOGIN_WITH_FACEBOOK) {
        if (form.token.empty()) form.token = account.id;
        gLoginMgr->registerChangeSDKAccount(form);
    } else if (type == LOGIN_WITH_VK) {
        gLoginMgr->registerVKAccount(form);
    } else {
        gLoginMgr->registerAccount(form);
    }
}

}  // namespace

void loginAsGuest() {
    setLastLoginType(LOGIN_WITH_NONE);
    const std::string id = md5(engine().machine().phone.deviceId()).substr(8, 16);
    const std::string chosen = engine().machine().store.text(guestAccountKey).value_or("");
    gLoginMgr->registerAccount(
        {.uid = chosen.empty() ? id : chosen, .name = newLordName(), .password = id, .isGuest = true});
}

void signInWith(const Scope& owner, LoginType type, bool mask) {
    gLocal->set(isQQSpace, 0);
    if (mask) gLoading->showLoading(true);
    gPlatform->login(owner, type, [type](const SdkAccount& account) {
        // While the service's page was up, the phone may have brought another account.
        gPlatform->whenLoginIsFree([type, account] {
            setLastLoginType(type);
            enterWith(type, account);
        });
    });
}

std::optional<LoginType> lastLoginType() {
    const auto type = gSystemSetting->get(setting::lastLoginType);
    return type ? std::optional(LoginType(*type)) : std::nullopt;
}

void setLastLoginType(LoginType type) {
    gSystemSetting->set(setting::lastLoginType, std::optional<int>(type));
    gSystemSetting->saveSetting();
}

void changeAccount(LoginType type) {
    gPlatform->logout();
    gSystemSetting->set(setting::needLoginThirdAccount, true);
    setLastLoginType(type);
    gApp->restart();
}

std::optional<LoginType> takeChosenService() {
    if (!gSystemSetting->get(setting::needLoginThirdAccount)) return {};
    gSystemSetting->set(setting::needLoginThirdAccount, false);
    gSystemSetting->saveSetting();
    return lastLoginType();
}

std::string newLordName() {
    constexpr int most = 10'000'000;
    Random random(static_cast<std::uint64_t>(engine().clock().now() * 1000));
    return text::of("lord", random.between(0, most));
}
