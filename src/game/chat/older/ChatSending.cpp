// What the player writes in the older chat.

#include "base/Log.h"
#include "core/Edition.h"
#include "core/Timer.h"
#include "core/language/LangManager.h"
#include "game/chat/older/ChatMgr.h"
#include "game/guild/GuildMessages.h"
#include "game/lord/UserLordMgr.h"
#include "net/http/GameNetwork.h"
#include "net/http/GrantedRequest.h"
#include "ui/prompts/Prompts.h"

namespace {

constexpr const char* CHAT_SEND_LIMIT_EVENT = "CHAT_SEND_LIMIT_EVENT";

struct SendChatContent {
    static constexpr auto action = "ChatAction.sendContent";
    int channel = 0;
    std::string text;
    Data fields() const { return Data::map({{"type", channel}, {"content", text}}); }
    using Answer = Data;
};

struct SendSystemMessage {
    static constexpr auto action = "ChatAction.sendSystemMessage";
    std::int64_t type = 0, id = 0;
    Data fields() const { return Data::map({{"type", type}, {"id", id}}); }
    using Answer = Data;
};

/// "@testSysNotice 7 9" has the server tell a notice of that type and id.
std::optional<SendSystemMessage> readTestNotice(const std::string& text) {
    constexpr std::string_view command = "@testSysNotice";
    // The command may stand anywhere in the text. From "@testSysNotice 7 9" the rest is trimmed to
    // "7 9" and split into type 7 and id 9. With fewer than two words, or a word that is no
    // number, send() treats the text as an ordinary line.
    const std::size_t place = text.find(command);
    if (!gEdition->hasDeveloperTools || place == text.npos) return {};
    const auto words = text::split(text::trimmed(text.substr(place + command.size())), ' ');
    if (words.size() < 2) return {};
    const auto type = text::toWhole(words[0]), id = text::toWhole(words[1]);
    return type && id ? std::optional(SendSystemMessage{*type, *id}) : std::nullopt;
}

}  // namespace

void ChatMgr::send(int channel, const std::string& text, Scoped<> sent) {
    // Blank text and a running wait are dropped silently; the later checks tell the player why.
    if (text::trimmed(text).empty() || sendLimitSecond() > 0) return;
    if (gLordMgr->getLordLv() < CAHT_SEND_LIMIT_LV) return showMsg(_T("chat_tips3", CAHT_SEND_LIMIT_LV));
    if (channel == CHAT_CHANNEL_TYPE::GUILD && !isInGuild()) return showMsg("chat_tips4");
    // Comes after the checks above, so the level and guild rules hold here too, but it neither
    // clears the draft nor starts the wait.
    if (const auto notice = readTestNotice(text))
        return gNetwork->request(scope(), *notice,
                                 [](const auto& reply) { log::info("sendSystemMessage: ", reply.msg); });
    requestGranted(scope(), SendChatContent{channel, text}, [this, sent](const auto& answer) {
        // Over the socket the line comes back as everybody's do.
        if (connectType_ == CHAT_CONNECT_TYPE::HTTP) updateChatMsgData(Data::list({answer}));
        // Done only in the answer, so the draft is still there while the request is under way.
        draft_msg.clear();
        startSendLimit();
        sent();
    });
}

// A fraction is cut off, so with less than one second left sending is free again.
int ChatMgr::sendLimitSecond() const { return int(gTimer->getCountDown(CHAT_SEND_LIMIT_EVENT)); }

void ChatMgr::startSendLimit() {
    gTimer->start(CHAT_SEND_LIMIT_EVENT, {.count = CHAT_SEND_LIMIT_SECOND, .endsAtZero = true}, scope(),
                  [this](const auto&) { sendLimitChanged(); });
    // Raised at once too, so that screens needn't wait for the first tick to show the limit.
    sendLimitChanged();
}
