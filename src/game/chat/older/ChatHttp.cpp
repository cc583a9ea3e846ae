/*
 * Polls the game server for chat lines, once at connect() and then each time a named countdown
 * runs out, and hands the answers to the chat manager, where the history drops repeats. Timer and
 * requests are tied to `scope_`.
 */
#include "game/chat/older/ChatHttp.h"

#include "core/Timer.h"
#include "core/messages/Questions.h"
#include "core/player/PlayerMessages.h"
#include "core/player/User.h"
#include "game/chat/older/ChatMgr.h"
#include "net/http/GrantedRequest.h"

namespace {

constexpr const char* CHAT_HEART_BEAT_EVENT_NAME = "CHAT_HEART_BEAT_EVENT_NAME";

struct ViewChatContent {
    static constexpr auto action = "ChatAction.viewContent";
    Data fields() const {
        const std::string gid = ask(OwnGuildId{}).value_or("");
        // Without a guild the field is the number 0, not an empty text.
        return Data::map({{"gid", gid.empty() ? Data(0) : Data(gid)},
                          {"appsid", gUser->getModuleData("actorInfo")["app_id"]}});
    }
    using Answer = Data;
};

}  // namespace

void ChatHttp::connect() {
    constexpr int DEF_HEART_BEAT_RATE = 15;
    poll();
    gTimer->start(CHAT_HEART_BEAT_EVENT_NAME, {.count = DEF_HEART_BEAT_RATE}, scope_,
                  [this](const Timer::Tick& tick) {
                      // Ticks above zero do nothing. At zero it polls, and the count has to be set
                      // back to 15 for the next round.
                      if (tick.counts > 0) return;
                      poll();
                      gTimer->setCountDown(CHAT_HEART_BEAT_EVENT_NAME, DEF_HEART_BEAT_RATE);
                  });
}

/// It comes by itself, in any scene, and holds up no tap.
void ChatHttp::poll() {
    const auto take = [](const Data& lines) { gChatMgr->handleMsgData(lines); };
    requestGranted(scope_, ViewChatContent{}, take, {.mask = false});
}
