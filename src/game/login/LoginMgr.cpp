/*
 * Builds the LoginAccount for each way of signing in, passes it to gLogin and keeps it for getUID.
 * The ways that start from a form first replace the whole account through take and then set what
 * is special to them, so that order must stay. It also remembers what developers typed last, with
 * the password among the phone's secrets.
 */
#include "game/login/LoginMgr.h"

#include "core/Edition.h"
#include "core/LocalData.h"
#include "engine/Engine.h"
#include "engine/device/LocalStore.h"
#include "engine/device/Phone.h"
#include "game/login/Login.h"

namespace {

constexpr const char* accountKey = "loginUserAccount";
constexpr const char* passwordKey = "lgoinPassword";
constexpr const char* serverKey = "ip";

/// Earlier versions kept the password where everybody can read it.
void moveOldPassword() {
    const auto& machine = engine().machine();
    const std::string password = gLocal->getData(passwordKey).text();
    if (password.empty()) return;
    // Kept as a secret before the old copy is overwritten, so the password is not lost in between.
    machine.phone.keepSecret(passwordKey, password);
    machine.store.set(passwordKey, "");
}

}  // namespace

void LoginMgr::login(const std::string& uid, const std::string& password) {
    account_ = {.uid = uid, .pw = password, .pf_access_token = gEdition->platformToken};
    gLogin->login(account_);
}

void LoginMgr::take(const Form& form) {
    // A new account each time, so that `reg` or the binding mark of an earlier try does not carry
    // over.
    account_ = {.uid = form.uid,
                .name = form.name,
                .pw = form.password,
                .pf_access_token = form.token,
                .uid_code = form.uidCode,
                .world = form.world};
    isGuest_ = form.isGuest;
}

void LoginMgr::registerAccount(const Form& form) {
    take(form);
    account_.reg = 1;
    if (form.token.empty()) account_.pf_access_token = gEdition->platformToken;
    gLogin->login(account_);
}

void LoginMgr::registerChangeSDKAccount(const Form& form) {
    take(form);
    // Without a value here the request carries none for `qvreg`.
    account_.qvreg = {};
    account_.loginByBindSDKAccount = true;
    gLogin->login(account_);
}

void LoginMgr::registerVKAccount(const Form& form) {
    take(form);
    account_.qvreg = {};
    gLogin->loginByVK(account_);
}

void LoginMgr::setDefaultData(const Remembered& data) const {
    moveOldPassword();  // or it would take the new one's place later
    gLocal->writeData(accountKey, data.account);
    gLocal->writeData(serverKey, data.server);
    engine().machine().phone.keepSecret(passwordKey, data.password);
}

LoginMgr::Remembered LoginMgr::getDefaultData() const {
    // Brings an old password over first, or the lookup below would miss it and fall back to
    // debugPassword.
    moveOldPassword();
    return {.account = gLocal->getData(accountKey).text(),
            .password = engine().machine().phone.secret(passwordKey).value_or(gEdition->debugPassword),
            .server = gLocal->getData(serverKey).text()};
}
