/*
 * Takes the player from a known gate address to an accepted login, and repairs that state when it
 * is found broken. The login step sets the address and connects; the socket then sends the login
 * through the proxy, and the gate's answer arrives here as a push. Success starts the heartbeat
 * and asks for fresh data, refusal stops it. The flags in the proxy manager decide what may be
 * sent and whether a login is already under way.
 */
#include "net/gate/SLoginCommand.h"

#include "core/SceneId.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "core/player/LoginStep.h"
#include "core/player/PlayerMessages.h"
#include "core/player/User.h"
#include "engine/Engine.h"
#include "engine/device/Phone.h"
#include "net/CommandRows.h"
#include "net/NetMessages.h"
#include "net/gate/HeartBeatMgr.h"
#include "net/gate/SocketProxy.h"
#include "net/http/GameNetwork.h"
#include "net/http/RestartPrompts.h"
#include "ui/prompts/Prompts.h"
#include "ui/scenes/SceneMgr.h"

#include <utility>

namespace {

struct Ack_Login_Successed {
    static constexpr STPCODE code{"Ack_Login_Successed"};
};
struct Ack_Login_Failued {
    static constexpr STPCODE code{"Ack_Login_Failued"};
};

const SocketRow<SLoginCommand, SLoginProxy> row{2};

/// The player's other data are being stored meanwhile: the gate answers a connection in a later frame.
const LoginStep connect{LoginOrder::Gate, "gate", [](const Data& info) {
                            // The address has to come first, because the socket receives it when
                            // it is created and an empty one stops the connection attempt.
                            gSocketProxy->setAddress(info["gate_url"].text(),
                                                     static_cast<int>(info["gate_port"].whole()));
                            gProxyManager->initSocketModule();
                            gProxyManager->connectSocket();
                        }};

}  // namespace

bool checkCanEnterWorld() {
    const bool isOnline = engine().machine().phone.networkKind() != "no";
    const bool isConnected = gSocketProxy->getState() == SocketState::STATUS_ALREADY_CONNECTED;
    if (isOnline && isConnected && gProxyManager->getSocketIsLoginSuccess()) return true;
    showMsg("tcp_msg_10012");
    // The causes are tried from the outside in: no network, no connection, no login. Only the
    // first missing one is dealt with, since the later ones depend on it.
    if (!isOnline) {
        restartGame2("err_code_1");
    } else if (!isConnected) {
        gProxyManager->connectSocket();
    } else {
        _GPSP<SLoginProxy>()->sendLogin();
        gProxyManager->setIsSendLoginRequest(true);
    }
    return false;
}

SLoginCommand::SLoginCommand() {
    on<Ack_Login_Successed>([this](const auto&) { onReceiveLoginSuccessed(); });
    on<Ack_Login_Failued>([this](const auto&) { onReceiveLoginFailued(); });
    gEvent->addTaskListener<SOCKET_BREAK_MSG>(scope(),
                                              [this](const SOCKET_BREAK_MSG&) { loginIsSuccess_ = false; });
}

void SLoginCommand::onReceiveLoginSuccessed() {
    loginIsSuccess_ = true;
    // This must precede the heartbeat and the requests below, as `sendMsg` drops everything but
    // the login until it is set.
    gProxyManager->setSocketIsLoginSuccess(true);
    gHeartBeat->setTimeOut(0);
    // A ping left unanswered on the last connection would otherwise be counted on, and no new one
    // sent.
    gHeartBeat->setIsPing(false);
    gHeartBeat->startHeartBeat();
    // False on the first login, so the counts are requested only from the second one on.
    if (std::exchange(hasBeenThere_, true)) tell(RequestCounts{});
    tell(ResetChat{});
    if (!ask(OwnGuildId{}).value_or("").empty()) tell(RequestMassData{});
    if (gSceneMgr->hasScene() && gSceneMgr->getScene().getSceneId() == SceneId::WorldScene) tell(ReloadMap{});
}

void SLoginCommand::onReceiveLoginFailued() {
    loginIsSuccess_ = false;
    gProxyManager->setSocketIsLoginSuccess(false);
    gProxyManager->setIsSendLoginRequest(false);
    // This also cancels the timer of `awaitLogin`, so a refusal does not lead to a new connection.
    gHeartBeat->stopHeartBeat();
    gHeartBeat->loseOrder();
    showMsg(Finished{"error socket onReceiveLoginFailued"});
}

/// The values go back as the server has sent them.
void SLoginProxy::sendLogin() const {
    const Data actor = gUser->getModuleData("actorInfo");
    sendMsg({"Req_Login"}, Data::map({{"token", gNetwork->getToken()},
                                      {"z", actor["zone"]},
                                      {"k", actor["k"]},
                                      {"a", actor["app_id"]},
                                      {"uidk", gUser->getModuleData("lordInfo")["uidk"]}}));
    // Any answer of the gate cancels this wait; silence for `loginPatience` seconds closes the
    // socket and connects again.
    gHeartBeat->awaitLogin();
}
