/*
 * Sends a partner's login token to the game server and gives the answer to whoever asked. The
 * callback travels with the request and comes back in reply.asked, so nothing has to be stored in
 * between.
 */
#include "game/platform/HSDKCommand.h"

#include "base/Guard.h"
#include "engine/Engine.h"
#include "engine/device/Phone.h"
#include "game/platform/Platform.h"
#include "net/CommandRows.h"

namespace {

const HttpRow<HSDKCommand, HSDKProxy> row{26};

}  // namespace

void HSDKCommand::handleMsg(const Reply<SDK_Login_Pasko>& reply) {
    if (!reply.hasInfo || !reply.asked.onLoginFinish) return;
    guarded(reply.action, [&] {
        // The token is added to a clone, which leaves the reply as it came.
        Data info = reply.answer.clone();
        info.set("token", reply.asked.token);
        reply.asked.onLoginFinish(info);
        // The platform learns the uid after the callback has run, and just if the answer has one.
        if (info["uid"]) gPlatform->setUidPasko(info["uid"].text());
    });
}

/// As if the shop itself had refused: the player reads it, and the login view stops waiting.
void HSDKCommand::handleRefusal(const Reply<SDK_Login_Pasko>&) {
    engine().machine().phone.raise("M_HandleLoginError", R"({"LoginType": "Pasko", "msg": "error 1"})");
}

void HSDKProxy::requestSDKLoginPasko(const std::string& token,
                                     std::function<void(const Data& info)> onLoginFinish) const {
    sendMsg(SDK_Login_Pasko{token, std::move(onLoginFinish)});
}
