/*
 * Keeps the messages of world and guild, decides which of them are shown and counts the unread
 * ones. Each channel has two lists sharing the same entries: `all` holds everything received, and
 * `shown` is what remains without hidden authors, so that unblocking somebody can bring his lines
 * back. New messages enter both lists through `onReceive`, and a change of who is hidden rebuilds
 * `shown` through `siftMessages`. The time up to which a channel was read is stored on the device,
 * so that messages sent again aren't counted as new.
 */
#include "game/chat/SChatCommand.h"

#include "base/Text.h"
#include "core/LocalData.h"
#include "core/messages/Questions.h"
#include "game/chat/HBlackListCommand.h"
#include "game/chat/older/ChatMgr.h"
#include "game/guild/GuildMessages.h"
#include "game/lord/UserLordMgr.h"
#include "game/redtips/RedTips.h"
#include "net/CommandRows.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>
#include <iterator>
#include <utility>

namespace {

const SocketRow<SChatCommand, SChatProxy> row{4};

struct Ack_Chat_Recv {
    static constexpr STPCODE code{"Ack_Chat_Recv"};
    static constexpr auto needs = PushBody::None;
    std::vector<ChatDataStruct> chatData;
};

/// When the last line was written that the player has read on this device.
std::string readKey(int channel) { return text::of("CHAT_READ_", channel, "_", gLordMgr->getLordUid()); }

}  // namespace

template <>
Fields<Ack_Chat_Recv> fieldsOf() {
    return {{"chatData", &Ack_Chat_Recv::chatData}};
}

SChatCommand::SChatCommand() {
    if (isInGuild()) selectChanle_ = Guild;
    on<Ack_Chat_Recv>([this](const Ack_Chat_Recv& push) { onReceive(push.chatData); });
    const auto noteRead = [this](int channel, RedTip& unread) {
        unread.bind(scope(), [this, channel](int count) {
            const double last = lastTime(channel == Guild ? guild_ : world_);
            // A count of 0 means that the channel has been read. The stored time only moves
            // forward, so an emptied list can't set it back.
            if (count == 0 && last > gLocal->getData(readKey(channel)).number())
                gLocal->writeData(readKey(channel), last);
        });
    };
    noteRead(World, gRedTips->worldChatNums);
    noteRead(Guild, gRedTips->guildChatNums);
    gQuestions->obey<ResetChat>(scope(), [this](const auto&) { resetData(); });
    gQuestions->obey<AddSystemMessage>(scope(), [this](const AddSystemMessage& line) {
        List& list = line.channel == Guild ? guild_ : world_;
        // System lines have no author to hide, so they go into both lists, and they don't raise
        // the unread count. Any channel but the guild's ends up in the world's list.
        list.all.emplace_back(std::make_shared<const AddSystemMessage>(line));
        list.shown.push_back(list.all.back());
    });
    gQuestions->obey<TakeTranslation>(scope(), [this](const TakeTranslation& translation) {
        setTranslateContent({translation.msgId, translation.content, translation.source});
    });
}

void SChatCommand::onReceive(const std::vector<ChatDataStruct>& messages) {
    int guildNew = 0, worldNew = 0;
    // Takes over what was read on this device before counting. With 5000 stored, messages of 4000
    // and 6000 raise the count by one.
    for (const auto& [list, channel] : {std::pair(&world_, World), std::pair(&guild_, Guild)})
        list->heardUntil = std::max(list->heardUntil, gLocal->getData(readKey(channel)).number());
    for (const ChatDataStruct& message : messages) {
        const bool isGuild = message.channel == Guild;
        List& list = isGuild ? guild_ : world_;
        // Kept even if the author is hidden, since `siftMessages` can only bring back what is in
        // `all`.
        list.all.emplace_back(std::make_shared<const ChatDataStruct>(message));
        if (isHidden(message.uid)) continue;
        list.shown.push_back(list.all.back());
        if (message.time > list.heardUntil) ++(isGuild ? guildNew : worldNew);
    }
    gRedTips->guildChatNums.set(gRedTips->guildChatNums.get() + guildNew);
    gRedTips->worldChatNums.set(gRedTips->worldChatNums.get() + worldNew);
    _GSN(ADD_CHATBOX_MESSAGE{});
}

// Starts from `heardUntil`, so a list without messages keeps its mark instead of falling to 0.
// System lines are passed over.
double SChatCommand::lastTime(const List& list) {
    double last = list.heardUntil;
    for (const ChatEntry& entry : list.all)
        if (const auto* message = std::get_if<std::shared_ptr<const ChatDataStruct>>(&entry))
            last = std::max(last, (*message)->time);
    return last;
}

/// The strip below the main screen is only redrawn: shown anew, it would lie over an open dialog.
void SChatCommand::resetData() {
    // The mark outlives the messages: what the gate sends again after a login is not later than it
    // and so isn't counted.
    for (List* list : {&world_, &guild_}) *list = {.heardUntil = lastTime(*list)};
    _GSN(REMOVE_CHATBOX_VIEW{});
    _GSN(ADD_CHATBOX_MESSAGE{});
}

void SChatCommand::leaveGuild() {
    forgetGuild();
    gChatMgr->history.forget(CHAT_CHANNEL_TYPE::GUILD);
}

void SChatCommand::forgetGuild() {
    // Emptied before the count is set to 0. The other way round, the binding from the constructor
    // would find the old messages and store them as read.
    guild_ = {};
    gRedTips->guildChatNums.set(0);
    _GSN(REMOVE_CHATBOX_VIEW{});
    _GSN(ADD_CHATBOX_MESSAGE{});
}

// The player's own decision wins in both directions: somebody just unblocked is shown even while
// the server's list still contains him.
bool SChatCommand::isHidden(const std::string& uid) const {
    const auto decided = hidden_.find(uid);
    return decided != hidden_.end() ? decided->second : _GPHC<HBlackListCommand>()->blackList().contains(uid);
}

void SChatCommand::setHidden(const std::string& uid, bool hidden) {
    hidden_[uid] = hidden;
    siftMessages();
}

void SChatCommand::siftMessages() {
    const auto isShown = [this](const ChatEntry& entry) {
        const auto* message = std::get_if<std::shared_ptr<const ChatDataStruct>>(&entry);
        return !message || !isHidden((*message)->uid);
    };
    const auto sift = [&](List& list, RedTip& unread) {
        const auto before = int(list.shown.size());
        list.shown.clear();
        std::ranges::copy_if(list.all, std::back_inserter(list.shown), isShown);
        // The unread count moves with the number of shown lines. With 3 unread, going from 10
        // lines to 8 leaves 1; with 1 unread it stops at 0.
        unread.set(std::max(0, unread.get() + int(list.shown.size()) - before));
    };
    sift(guild_, gRedTips->guildChatNums);
    sift(world_, gRedTips->worldChatNums);
}

void SChatCommand::setTranslateContent(const MsgTranslateDataStruct& translation) {
    if (translation.msgId.empty() || translation.content.empty()) return;
    // Stored before the message goes out, so that a listener can already fetch it with
    // `getTranslation`. A later translation of the same message replaces the earlier one.
    translateMsg_[translation.msgId] = translation;
    _GSN(MSG_TRANSLATE{translation.msgId, translation.content});
}

const MsgTranslateDataStruct* SChatCommand::getTranslation(const std::string& msgId) const {
    const auto found = translateMsg_.find(msgId);
    // The pointer stays valid while other translations are added, because a `std::map` doesn't
    // move its entries.
    return found == translateMsg_.end() ? nullptr : &found->second;
}

void SChatProxy::sendChatMsg(int channel, const std::string& content, const std::string& json) const {
    sendMsg({"Req_Chat_Send"}, Data::map({{"tp", channel}, {"content", content}, {"json", json}}));
}
