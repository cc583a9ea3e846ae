/*
 * Takes notices from the gate and shows each in the ways its table row names. receive() reads a
 * push, pushNewNotice() puts it into one queue per kind, and showNotice() works the queues off
 * once the city or the world map is there. Broadcasts run singly: the front one stays queued until
 * nextBroadCast() removes it.
 */
#include "game/notices/SystemNoticeMgr.h"

#include "base/Log.h"
#include "base/Text.h"
#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "core/player/SessionStart.h"
#include "game/chat/ChatMessages.h"
#include "game/guild/GuildMessages.h"
#include "game/lord/LordMessages.h"
#include "game/notices/NoticeMessages.h"
#include "net/gate/GatePush.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/prompts/Prompts.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"

namespace {

const ModuleRow<SystemNoticeMgr> row{44, "SystemNoticeMgr", "app.Mgr.SystemNoticeMgr"};
// Asks for the module when a session starts, so that it listens for pushes before any screen needs
// it.
const SessionStart start("SystemNoticeMgr", {[](const Scope&) { gUser->getModule<SystemNoticeMgr>(); }});

constexpr int worldChat = 1, guildChat = 2;

struct Ack_System_Message {
    static constexpr STPCODE code{"Ack_System_Message"};
    Data notice;
    static Ack_System_Message read(const Data& body) { return {body}; }
};

bool canShow() {
    if (!gSceneMgr->hasScene()) return false;
    const SceneId scene = gSceneMgr->getScene().getSceneId();
    return scene == SceneId::CityScene || scene == SceneId::WorldScene;
}

}  // namespace

void SystemNoticeMgr::init() {
    onPush<Ack_System_Message>(scope(), [this](const auto& push) { receive(push.notice); });
}

void SystemNoticeMgr::receive(const Data& push) {
    if (push.isSame(lastMsg_)) return;
    // Remembered before it is read, so a push that throws in readSystemNotice() isn't tried again
    // when it is handed over a second time.
    lastMsg_ = push;
    pushNewNotice(readSystemNotice(push));
}

void SystemNoticeMgr::pushNewNotice(const SystemNoticeDataStruct& record) {
    const SystemNoticeRow* row = systemNotices.find(text::of(record.tpId));
    if (!row) return log::warn("a notice that no table knows: ", record.tpId);
    const Notice notice{row, record.data, readNoticeText(row->key, record.data)};
    // A row with the types 1 and 3 puts the notice into both the chat and the prompt queue.
    // Numbers outside 1 to 5 are passed over, as they have no queue; slot 0 stays empty.
    for (const int kind : row->type)
        if (kind >= Chat && kind <= GuildHelp) noticeList_[kind].push_back(notice);
    showNotice();
}

void SystemNoticeMgr::showNotice() {
    // Nothing is cleared here, so the notices wait for the next call.
    if (!canShow()) return;
    showChat();
    showBroadCast();
    for (const Notice& notice : noticeList_[Prompt]) showMsg(Finished{notice.text.plain});
    for (const Notice& notice : noticeList_[Box]) createMsgBox({.text = Finished{notice.text.plain}});
    // However many such notices wait, the list is requested once.
    if (!noticeList_[GuildHelp].empty()) tell(RequestGuildHelpList{});
    // Broadcast is left out, since clearing it would lose those that still wait for the strip.
    for (const Kind kind : {Chat, Prompt, Box, GuildHelp}) noticeList_[kind].clear();
}

void SystemNoticeMgr::showChat() const {
    constexpr const char* memberJoined = "system_notice28";
    for (const auto& [row, para, text] : noticeList_[Chat]) {
        for (const int channel : row->channel) {
            if (channel != worldChat && channel != guildChat) continue;
            tell(AddSystemMessage{channel, getServerTime() * 1000, text.markup, text.link});
            // The first argument is compared with the lord's own name. On a match it is the player
            // who has joined, so the player's own guild information is requested.
            const bool isOwn = !para.empty() && para[0] == ask(LordName{}).value_or("");
            if (channel == guildChat && row->key == memberJoined && isOwn) tell(RequestSelfInfo{});
        }
    }
    _GSN(ADD_CHATBOX_MESSAGE{});
}

void SystemNoticeMgr::showBroadCast() const {
    // No answer counts as a strip that isn't free, and the notice stays in its queue.
    if (noticeList_[Broadcast].empty() || !ask(IsBroadcastStripFree{}).value_or(false)) return;
    _GSN(SHOW_SYSTEM_NOTICE_BROADCAST_VIEW{noticeList_[Broadcast].front().text.markup});
}

void SystemNoticeMgr::nextBroadCast() {
    // The finished one goes first, or it would run again. The strip must already answer that it is
    // free, else the next one waits for another call.
    if (!noticeList_[Broadcast].empty()) noticeList_[Broadcast].pop_front();
    showBroadCast();
}
