#include "game/chat/SChatCommand.h"

#include "core/messages/Questions.h"
#include "game/chat/ChatMessages.h"
#include "game/chat/HBlackListCommand.h"
#include "game/guild/GuildMessages.h"
#include "game/redtips/RedTips.h"
#include "net/CommandRows.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>

namespace {

const SocketRow<SChatCommand, SChatProxy> row{4};

struct Ack_Chat_Recv {
    static constexpr STPCODE code{"Ack_Chat_Recv"};
    static constexpr auto needs = PushBody::None;
    std::vector<ChatDataStruct> chatData;
};

/// The message, when the entry is one.
template <class Message>
const Message* messageOf(const ChatEntry& entry) {
    return std::get_if<Message>(&entry);
}

}  // namespace

template <>
Fields<Ack_Chat_Recv> fieldsOf() {
    return {{"chatData", &Ack_Chat_Recv::chatData}};
}

SChatCommand::SChatCommand() {
    const std::string guild = ask(OwnGuildId{}).value_or("");
    if (!guild.empty() && guild != "0") selectChanle_ = Guild;
    on<Ack_Chat_Recv>([this](const Ack_Chat_Recv& push) { onReceive(push.chatData); });
    gQuestions->obey<ResetChat>(scope(), [this](const auto&) { resetData(); });
    gQuestions->obey<AddSystemMessage>(scope(), [this](const AddSystemMessage& line) {
        addNotice(static_cast<Channel>(line.channel), {line.time, line.content});
    });
    gQuestions->obey<TakeTranslation>(scope(), [this](const TakeTranslation& translation) {
        setTranslateContent({translation.msgId, translation.content, translation.source});
    });
}

void SChatCommand::onReceive(const std::vector<ChatDataStruct>& messages) {
    int guildNew = 0, worldNew = 0;
    for (const ChatDataStruct& record : messages) {
        const bool isGuild = record.channel == Guild;
        const auto message = std::make_shared<const ChatDataStruct>(record);
        List& list = isGuild ? guild_ : world_;
        list.shown.push_back(message);
        list.all.push_back(message);
        ++(isGuild ? guildNew : worldNew);
    }
    gRedTips->guildChatNums.set(gRedTips->guildChatNums.get() + guildNew);
    gRedTips->worldChatNums.set(gRedTips->worldChatNums.get() + worldNew);
    for (const auto& [uid, player] : _GPHC<HBlackListCommand>()->blackList()) shieldData(player.uidk);
    _GSN(ADD_CHATBOX_MESSAGE{});
}

void SChatCommand::addNotice(Channel channel, ChatNoticeEntry notice) {
    (channel == Guild ? guild_ : world_).shown.emplace_back(std::move(notice));
}

void SChatCommand::resetData() {
    _GSN(REMOVE_CHATBOX_VIEW{});
    _GSN(REMOVE_CHATBLOCK_VIEW{});
    _GSN(SHOW_CHATBLOCK_VIEW{});
    world_.shown.clear();
    guild_.shown.clear();
    gRedTips->guildChatNums.set(0);
    gRedTips->worldChatNums.set(0);
    _GSN(ADD_CHATBOX_MESSAGE{});
}

void SChatCommand::shieldData(const std::string& uid) {
    const auto hide = [&](List& list, RedTip& unread) {
        const auto hidden = std::erase_if(list.shown, [&](const ChatEntry& entry) {
            const auto* message = messageOf<Message>(entry);
            return message && (*message)->uid == uid;
        });
        unread.set(std::max(0, unread.get() - static_cast<int>(hidden)));
    };
    hide(guild_, gRedTips->guildChatNums);
    hide(world_, gRedTips->worldChatNums);
}

void SChatCommand::unShieldData(const std::string& uid) {
    const auto show = [&](List& list, RedTip& unread) {
        int shown = 0;
        for (std::size_t place = 0; place < list.all.size(); ++place) {
            const Message& message = list.all[place];
            if (message->uid != uid) continue;
            const bool isThere = std::any_of(list.shown.begin(), list.shown.end(), [&](const auto& entry) {
                const auto* other = messageOf<Message>(entry);
                return other && *other == message;
            });
            if (isThere) continue;
            list.shown.insert(list.shown.begin() + std::ptrdiff_t(std::min(place, list.shown.size())),
                              message);
            ++shown;
        }
        unread.set(unread.get() + shown);
    };
    show(guild_, gRedTips->guildChatNums);
    show(world_, gRedTips->worldChatNums);
}

void SChatCommand::setTranslateContent(const MsgTranslateDataStruct& translation) {
    if (translation.msgId.empty() || translation.content.empty()) return;
    translateMsg_[translation.msgId] = translation;
    _GSN(MSG_TRANSLATE{translation.msgId, translation.content});
}

const MsgTranslateDataStruct* SChatCommand::getTranslation(const std::string& msgId) const {
    const auto found = translateMsg_.find(msgId);
    return found == translateMsg_.end() ? nullptr : &found->second;
}

void SChatProxy::sendChatMsg(int channel, const std::string& content, const std::string& json) const {
    sendMsg({"Req_Chat_Send"}, Data::map({{"tp", channel}, {"content", content}, {"json", json}}));
}
