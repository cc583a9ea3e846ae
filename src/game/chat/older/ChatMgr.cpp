/*
 * Ties the older chat together: it picks and owns the transport, feeds what that brings into the
 * history and the notice queue, and raises two timed notices of the client's own. The login step
 * notes the arena's time for later; open() connects by socket or by HTTP, and a failing socket
 * leads to HTTP through switchConnect(). Changes in the history are mirrored into `channels_` for
 * the screens.
 */
#include "game/chat/older/ChatMgr.h"

#include "base/Log.h"
#include "core/Edition.h"
#include "core/ServerClock.h"
#include "core/Timer.h"
#include "core/player/LoginStep.h"
#include "engine/Engine.h"
#include "game/chat/older/ChatHttp.h"
#include "game/chat/older/ChatServer.h"
#include "game/chat/older/ChatSocket.h"
#include "game/chat/older/OlderChatMessages.h"
#include "game/general/ClientDataMgr.h"

#include <algorithm>

namespace {

const ModuleRow<ChatMgr> row{46, "chatMgr", "app.Mgr.ChatMgr"};

constexpr const char *ARENA_OPEN_TIMER_EVENT = "CHAT_MGR_ARENA_TIMER_EVENT",
                     *KING_BOX_EVENT = "CHAT_EVENT_KING_BOX";

const LoginStep noteArena{LoginOrder::ActorInfo, "older chat", [](const Data& info) {
                              gChatMgr->noteArenaTime(info["ArenaTime"]["last_time"].number());
                          }};

Data actorInfo() { return gUser->getModuleData("actorInfo"); }

double millisecondsNow() { return std::floor(getServerTime() * 1000); }

}  // namespace

void ChatMgr::init() {
    history.changed.connect(scope(), [this](int channel) {
        // Rebuilt whole from the records as they were sent, so a forgotten channel becomes an
        // empty list.
        Data lines = Data::list();
        for (const ChatRecordPtr& line : history.lines(channel)) lines.append(line->sent);
        channels_.set(channel, lines);
    });
}

// --- The connection

void ChatMgr::noteArenaTime(double left) { arenaSettles_ = getServerTime() + left; }

void ChatMgr::open() {
    if (transport_) return;
    // The socket is the default; without a host, or where plain TCP isn't allowed, it is HTTP from
    // the start.
    const bool hasServer = !chatServer().host.empty() && gEdition->allowsPlainTcp;
    if (!hasServer) connectType_ = CHAT_CONNECT_TYPE::HTTP;
    doConnect();
}

void ChatMgr::doConnect() {
    // The old transport goes first; the assignment alone would build the new one while the old
    // still lives.
    transport_.reset();
    if (connectType_ == CHAT_CONNECT_TYPE::SOCKET)
        transport_ = std::make_unique<ChatSocket>();
    else
        transport_ = std::make_unique<ChatHttp>();
    transport_->connect();
    runArenaOpenTimer();
    runKingBoxMsg();
}

void ChatMgr::switchConnect(int type) {
    // The cast takes any number, so the value is checked before the running connection is touched.
    const auto wanted = CHAT_CONNECT_TYPE(type);
    if (wanted != CHAT_CONNECT_TYPE::HTTP && wanted != CHAT_CONNECT_TYPE::SOCKET)
        return log::warn("ChatMgr -switchConnect undefine connect type[", type, "].");
    connectType_ = wanted;
    doConnect();
}

/// The socket that calls this has to live until it has returned.
void ChatMgr::onSocketFail() {
    engine().after(scope(), 0, [this] {
        switchConnect(int(CHAT_CONNECT_TYPE::HTTP));
        // These lines have no priority and go to the history alone, so they don't run over the
        // screen.
        for (const int channel : {CHAT_CHANNEL_TYPE::WORLD, CHAT_CHANNEL_TYPE::GUILD})
            updateChatMsgData(Data::list({Data::map({{"chat_type", channel},
                                                     {"tp", CHAT_MSG_TYPE::SYSTEM_MSG},
                                                     {"type", SYSTEM_MSG_TYPE::NET_ERROR},
                                                     {"mtime", millisecondsNow()}})}));
        openView(ChatNetError{});
    });
}

// --- What the server sends

void ChatMgr::handleMsgData(const Data& contents) {
    // The list decides the channel, whatever the records say; system notices go to the world
    // channel.
    history.add(readChatRecords(contents["world"], CHAT_CHANNEL_TYPE::WORLD));
    history.add(readChatRecords(contents["group"], CHAT_CHANNEL_TYPE::GUILD));
    history.add(readChatRecords(contents["system"], CHAT_CHANNEL_TYPE::WORLD));
    // Over the socket, what has to run over the screen comes by itself.
    if (connectType_ == CHAT_CONNECT_TYPE::HTTP) updateSystemMsgData(contents["system"]);
}

void ChatMgr::updateSystemMsgData(const Data& sent) {
    const auto fresh = notices.add(readChatRecords(sent, CHAT_CHANNEL_TYPE::WORLD));
    if (fresh.empty()) return;
    // Over HTTP the history has these already and drops them by key; pushed ones enter it here.
    history.add(fresh);
    if (getView<NoticeMarquee>())
        noticesCame();
    else
        openView(NoticeMarquee{});
}

// --- Notices that the client raises by itself

/// Some minutes before the arena settles its ranking.
void ChatMgr::runArenaOpenTimer() {
    constexpr double ARENA_OPEN_TIMER = 300;
    constexpr int OPEN = 2;
    // Each new connection comes through here again, so an earlier countdown is stopped first.
    gTimer->stop(ARENA_OPEN_TIMER_EVENT);
    Data arena = actorInfo()["ArenaTime"];
    // With 1000 seconds until the settling, it waits 700.
    const double wait = arenaSettles_ - getServerTime() - ARENA_OPEN_TIMER;
    if (arena["fn"].whole() != OPEN || wait <= 0) return;
    gTimer->start(ARENA_OPEN_TIMER_EVENT, {.count = wait, .endsAtZero = true}, scope(),
                  [this, arena](const Timer::Tick& tick) mutable {
                      arena.set("last_time", tick.counts + ARENA_OPEN_TIMER);
                      if (tick.counts <= 0) updateSystemMsgData(Data::list({arena["msg"]}));
                  });
}

/// Ten minutes before the king strews his gifts, at the first of the day's two times that is near.
void ChatMgr::runKingBoxMsg() {
    gTimer->stop(KING_BOX_EVENT);
    double wait = 0;
    for (const char* window : {"2", "1"}) {
        const Data notice = actorInfo()["king_box_time"][window]["notice"];
        const double now = getServerTime(), end = notice["10"].number();
        // Both bounds are exclusive. With "20" at 1000, "10" at 1600 and now at 1200, it waits 400
        // seconds. If both windows fit, "1" counts, being read last.
        if (notice["20"].number() < now && now < end) wait = end - now;
    }
    if (wait == 0 || hasToldKingBox_) return;
    gTimer->start(KING_BOX_EVENT, {.count = wait, .endsAtZero = true}, scope(),
                  [this](const Timer::Tick& tick) {
                      if (tick.counts > 0) return;
                      // Set only when the notice goes out: a reconnect before that starts the
                      // countdown anew, one after it doesn't.
                      hasToldKingBox_ = true;
                      updateSystemMsgData(Data::list({Data::map({{"tp", CHAT_MSG_TYPE::SYSTEM_MSG},
                                                                 {"type", SYSTEM_MSG_TYPE::START_KING_GIFT},
                                                                 {"priority", 2},
                                                                 {"mtime", millisecondsNow()}})}));
                  });
}

// --- Settings that outlive the screens

void ChatMgr::chooseChannel(int channel) {
    channelIndex_ = channel;
    channelChosen();
}

TRANSLATE_STATE ChatMgr::getTranslateState() const {
    return TRANSLATE_STATE(gClientData->getData("1", "state").whole(int(TRANSLATE_STATE::CLOSE)));
}

void ChatMgr::setTranslateState(TRANSLATE_STATE state, const std::optional<Undo>& undo) {
    // Keeps a login answer that repeats the present state from being stored again.
    if (state == getTranslateState()) return;
    gClientData->setDataEx(Data::map({{"type", 1}, {"fn", state}}), "1", state, "state", undo);
}
