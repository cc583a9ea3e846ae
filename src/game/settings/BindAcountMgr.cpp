/*
 * Keeps a map from service type to whether the player's account is bound to it, and answers
 * questions from that map. It is filled from the login data or by a request, and a granted bind or
 * unbind changes one entry. Whatever writes the map then fires `changed`, so that views can ask
 * again. Until the first write there is no map, and both queries answer false.
 */
#include "game/settings/BindAcountMgr.h"

#include "core/Channel.h"
#include "game/platform/SignIn.h"
#include "game/settings/SettingsMessages.h"
#include "net/http/GrantedRequest.h"

#include <algorithm>

namespace {

const ModuleRow<BindAcountMgr> row{41, "BindAcountMgr", "app.Mgr.BindAcountMgr"};

struct MbAccountsBindingView {
    static constexpr auto action = "UserAction.MbAccountsBindingView";
    using Answer = Data;
};

template <bool bound>
struct Binding {
    static constexpr bool becomes = bound;
    static constexpr auto action = bound ? "UserAction.MbAccountsBinding" : "UserAction.MbAccountsUnbinding";
    std::string bind_uid, type, pf_access_token;
    Data fields() const {
        return Data::map({{"bind_uid", bind_uid}, {"type", type}, {"pf_access_token", pf_access_token}});
    }
    struct Answer {};
};

bool canBind() {
    return isChannel(ChannelType::PLATFORM_ZintGooglePlay) || isChannel(ChannelType::PLATFORM_Russia);
}

}  // namespace

void BindAcountMgr::setBindInfo(const Data& info) {
    // Info whose "binding_data" is missing is taken for the list itself and wrapped, so that
    // take() sees one shape: {"FB": 1} becomes {"binding_data": {"FB": 1}}.
    if (canBind() && info) take(info["binding_data"] ? info : Data::map({{"binding_data", info}}));
}

void BindAcountMgr::take(const Data& info) {
    // Starts from an empty map, so a service that the new data leaves out counts as unbound. Even
    // an empty list makes isKnown() true.
    bound_.emplace();
    for (const auto& [type, isBound] : info["binding_data"].entries()) (*bound_)[type] = isBound.truth();
    changed();
}

void BindAcountMgr::requestBindInfo() {
    requestGranted(scope(), MbAccountsBindingView{}, [this](const auto& answer) { take(answer); });
}

bool BindAcountMgr::haveBindAccount() const {
    return bound_ && std::ranges::any_of(*bound_, [](const auto& entry) { return entry.second; });
}

bool BindAcountMgr::haveBindThisPlatform(const std::string& type) const {
    return bound_ && bound_->contains(type) && bound_->at(type);
}

template <class Action>
void BindAcountMgr::change(const std::string& uid, const std::string& type, const std::string& token) {
    requestGranted(scope(), Action{uid, type, token}, [this, type] {
        // The grant can come before any list has. The map then begins with this one entry.
        if (!bound_) bound_.emplace();
        (*bound_)[type] = Action::becomes;
        changed();
    });
}

void BindAcountMgr::bindAccount(const std::string& uid, const std::string& type, const std::string& token) {
    change<Binding<true>>(uid, type, token);
}

void BindAcountMgr::unBindAccount(const std::string& uid, const std::string& type, const std::string& token) {
    change<Binding<false>>(uid, type, token);
}

void BindAcountMgr::checkBindAccountPrompt() const {
    // A device without a stored login type counts as a guest.
    const bool isGuest = lastLoginType().value_or(LOGIN_WITH_NONE) == LOGIN_WITH_NONE;
    if (canBind() && isGuest && !haveBindAccount() && gSceneMgr->hasScene())
        gSceneMgr->getScene().openViewSeq(BindAccountPrompt{});
}
