/*
 * Runs the chat over a socket: each connection sends a login, whose answer brings the first lines
 * and sets up the listeners for pushed lines, notices and heartbeats. What arrives goes to the
 * chat manager, which also gets the measured answer time. The listeners live in `session_` and are
 * replaced at each login, while `scope_` holds what lasts as long as the object. Failed attempts
 * are counted, and too many make the manager give up the socket.
 */
#include "game/chat/older/ChatSocket.h"

#include "base/Clock.h"
#include "core/Edition.h"
#include "core/Timer.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "core/messages/Questions.h"
#include "core/player/PlayerMessages.h"
#include "core/player/User.h"
#include "engine/Engine.h"
#include "game/chat/older/ChatMgr.h"
#include "game/chat/older/ChatServer.h"
#include "game/lord/UserLordMgr.h"

namespace {

constexpr int DEF_SOCKET_PORT = 9501, DEF_HEART_BEAT_RATE = 5, RECONNECT_LIMIT_COUNT = 3;
constexpr const char* HEART_BEAT_TIMER_EVENT_NAME = "HEART_BEAT_TIMER";

std::uint32_t millisecondsNow() { return formatMillTime(engine().clock().steady()); }

/// Who speaks, with the message's code.
Data messageOf(const char* code) {
    const Data actor = gUser->getModuleData("actorInfo");
    const std::string gid = ask(OwnGuildId{}).value_or("");
    return Data::map({{"stp", gProtocolNames->valueOf(SOCKET_STP{code})},
                      {"a", actor["app_id"]},
                      {"z", actor["zone"]},
                      {"u", gLordMgr->getLordUid()},
                      {"w", actor["w"]},
                      {"gid", gid.empty() ? Data(0) : Data(gid)}});
}

}  // namespace

ChatServerAddress chatServer() {
    const Data actor = gUser->getModuleData("actorInfo");
    // Port 9501 counts when the login names none.
    return {actor["chat_url"].text(gEdition->chatServer),
            static_cast<int>(actor["chat_port"].whole(DEF_SOCKET_PORT))};
}

ChatSocket::ChatSocket() {
    socket_.connected.connect(scope_, [this] { login(); });
    socket_.failed.connect(scope_, [this] { countFailure(); });
    socket_.closed.connect(scope_, [this] { failures_ = 0; });
    const ChatServerAddress server = chatServer();
    socket_.init(server.host, server.port);
}

void ChatSocket::login() {
    failures_ = 0;
    // Ends the listeners of an earlier login, or after a reconnect each push would be handled
    // twice.
    session_.end();
    socket_.addEventListener(session_, SOCKET_STP{"CHAT_LOGIN"},
                             [this](const Data& answer) { takeLogin(answer); });
    Data login = messageOf("CHAT_LOGIN");
    login.set("l", gLanguage->getNowLang());
    login.set("is_translate", int(gChatMgr->getTranslateState()));
    socket_.sendMsg(login);
}

void ChatSocket::takeLogin(const Data& answer) {
    session_.end();
    socket_.addEventListener(session_, SOCKET_STP{"CHAT_MSG"},
                             [](const Data& line) { gChatMgr->updateChatMsgData(Data::list({line})); });
    socket_.addEventListener(session_, SOCKET_STP{"CHAT_SYS_MSG"}, [](const Data& push) {
        gChatMgr->updateSystemMsgData(push["contents"]["system"]);
    });
    socket_.addEventListener(session_, SOCKET_STP{"CHAT_HEART_BEAT"}, [this](const Data& beat) {
        isAwaitingBeat_ = false;
        const auto sent = static_cast<std::uint32_t>(beat["t"].whole());
        // Unsigned subtraction stays right when the 32-bit count wraps: sent at 4294967290 and
        // answered at 10 gives 16 milliseconds.
        gChatMgr->setPing(static_cast<int>(millisecondsNow() - sent));
    });
    startHeartBeat();
    gChatMgr->handleMsgData(answer["contents"]);
    if (const auto translate = answer["translate"].asWhole())
        gChatMgr->setTranslateState(TRANSLATE_STATE(*translate));
}

/// It goes on while the connection is lost: its beats stay unanswered, and that shows.
void ChatSocket::startHeartBeat() {
    gTimer->start(HEART_BEAT_TIMER_EVENT_NAME, {.count = DEF_HEART_BEAT_RATE + 1}, scope_,
                  [this](const Timer::Tick& tick) {
                      // Counts from 6 and acts at 1, so 5 counts lie between two beats.
                      if (tick.counts > 1) return;
                      beat();
                      gTimer->setCountDown(HEART_BEAT_TIMER_EVENT_NAME, DEF_HEART_BEAT_RATE + 1);
                  });
}

void ChatSocket::beat() {
    constexpr int unanswered = 9999;
    // The flag still being set means that the last beat got no answer in a whole round, so the
    // ping shows 9999 until one comes.
    if (isAwaitingBeat_) gChatMgr->setPing(unanswered);
    isAwaitingBeat_ = true;
    Data message = messageOf("CHAT_HEART_BEAT");
    message.set("t", millisecondsNow());
    socket_.sendMsg(message);
}

void ChatSocket::countFailure() {
    // Three failures in a row are borne, and the fourth gives up; login() and a closed connection
    // set the count back to zero.
    if (++failures_ > RECONNECT_LIMIT_COUNT) gChatMgr->onSocketFail();
}
