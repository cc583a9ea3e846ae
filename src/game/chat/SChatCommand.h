#pragma once

#include "game/chat/ChatRecords.h"
#include "net/gate/ProxyBase.h"
#include "net/gate/SCommandBase.h"

#include <map>
#include <memory>
#include <string>
#include <variant>
#include <vector>

/// What the system tells, among the messages of players.
struct ChatNoticeEntry {
    double time = 0;  ///< milliseconds on the server's clock
    std::string content;
};
using ChatEntry = std::variant<std::shared_ptr<const ChatDataStruct>, ChatNoticeEntry>;

/// The chat of the world and of the guild, as the gate brings it.
class SChatCommand : public SCommandBase {
public:
    enum Channel { World = 1, Guild = 2 };

    SChatCommand();

    /// What the screens show, the oldest first.
    const std::vector<ChatEntry>& worldMsg() const { return world_.shown; }
    const std::vector<ChatEntry>& guildMsg() const { return guild_.shown; }
    void addNotice(Channel channel, ChatNoticeEntry notice);

    /// The channel that the player looked at last.
    int getSelectChanle() const { return selectChanle_; }
    void setSelectChanle(int channel) { selectChanle_ = channel; }

    /// Nothing is shown any more, and nothing unread.
    void resetData();
    /// Hides somebody's messages, or shows them again where they stood.
    void shieldData(const std::string& uid);
    void unShieldData(const std::string& uid);

    void setTranslateContent(const MsgTranslateDataStruct& translation);
    /// Nothing for a message that nobody has translated.
    const MsgTranslateDataStruct* getTranslation(const std::string& msgId) const;

private:
    using Message = std::shared_ptr<const ChatDataStruct>;
    struct List {
        std::vector<ChatEntry> shown;
        std::vector<Message> all;  ///< since the login
    };

    void onReceive(const std::vector<ChatDataStruct>& messages);

    List world_, guild_;
    std::map<std::string, MsgTranslateDataStruct> translateMsg_;
    int selectChanle_ = World;
};

class SChatProxy : public ProxyBase<SChatCommand> {
public:
    using ProxyBase::ProxyBase;
    /// `json` holds whatever the message brings besides its text.
    void sendChatMsg(int channel, const std::string& content, const std::string& json = {}) const;
};
