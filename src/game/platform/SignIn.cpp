#include "game/platform/SignIn.h"

#include "base/Clock.h"
#include "base/Digest.h"
#include "base/Random.h"
#include "base/Text.h"
#include "core/LocalData.h"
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
    const std::string id = md5(engine().machine().phone.deviceId()).substr(8, 16);
    const std::string chosen = engine().machine().store.text(guestAccountKey).value_or("");
    gLoginMgr->registerAccount(
        {.uid = chosen.empty() ? id : chosen, .name = newLordName(), .password = id, .isGuest = true});
}

void signInWith(const Scope& owner, LoginType type, SignInOptions options) {
    gLocal->set(isQQSpace, 0);
    if (options.mask) gLoading->showLoading(true);
    gPlatform->login(owner, type, [type, options](const SdkAccount& account) {
        // While the service's page was up, the phone may have brought another account.
        gPlatform->whenLoginIsFree([type, options, account] {
            if (options.remembers) setLastLoginType(type, true);
            enterWith(type, account);
        });
    });
}

void setLastLoginType(LoginType type, bool saves) {
    gSystemSetting->set(setting::lastLoginType, std::optional<int>(type));
    if (saves) gSystemSetting->saveSetting();
}

std::string newLordName() {
    constexpr int most = 10'000'000;
    Random random(static_cast<std::uint64_t>(engine().clock().now() * 1000));
    return text::of("lord", random.between(0, most));
}
