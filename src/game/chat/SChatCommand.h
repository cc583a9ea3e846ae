#pragma once

#include "game/chat/ChatMessages.h"
#include "game/chat/ChatRecords.h"
#include "net/gate/ProxyBase.h"
#include "net/gate/SCommandBase.h"

#include <map>
#include <memory>
#include <string>
#include <variant>
#include <vector>

/// What a player wrote, or a line of the system.
using ChatEntry =
    std::variant<std::shared_ptr<const ChatDataStruct>, std::shared_ptr<const AddSystemMessage>>;

/// The chat of the world and of the guild, as the gate brings it.
class SChatCommand : public SCommandBase {
public:
    enum Channel { World = 1, Guild = 2 };

    SChatCommand();

    /// What the screens show, the oldest first.
    const std::vector<ChatEntry>& worldMsg() const { return world_.shown; }
    const std::vector<ChatEntry>& guildMsg() const { return guild_.shown; }
    const std::vector<ChatEntry>& messages(int channel) const {
        return channel == Guild ? guildMsg() : worldMsg();
    }

    /// New messages from the gate.
    void onReceive(const std::vector<ChatDataStruct>& messages);

    /// The channel that the player looked at last.
    int getSelectChanle() const { return selectChanle_; }
    void setSelectChanle(int channel) { selectChanle_ = channel; }

    /// Forgets all messages: the gate sends the latest again after each login.
    void resetData();
    /// The player has no guild any more, and so no channel of it.
    void leaveGuild();
    /// Hides somebody's messages, those to come as well, or shows them again where they stood.
    void shieldData(const std::string& uid) { setHidden(uid, true); }
    void unShieldData(const std::string& uid) { setHidden(uid, false); }
    /// Leaves out what blocked players have written.
    void siftMessages();

    void setTranslateContent(const MsgTranslateDataStruct& translation);
    /// Nothing for a message that nobody has translated.
    const MsgTranslateDataStruct* getTranslation(const std::string& msgId) const;

private:
    struct List {
        std::vector<ChatEntry> all, shown;
        double heardUntil = 0;  ///< what is older comes again after a login or reconnection, and is not new
    };

    static double lastTime(const List& list);
    void forgetGuild();
    void setHidden(const std::string& uid, bool hidden);
    bool isHidden(const std::string& uid) const;

    List world_, guild_;
    /// What the player has decided since the login. It counts before the server has agreed.
    std::map<std::string, bool> hidden_;
    std::map<std::string, MsgTranslateDataStruct> translateMsg_;
    int selectChanle_ = World;
};

class SChatProxy : public ProxyBase<SChatCommand> {
public:
    using ProxyBase::ProxyBase;
    /// `json` holds whatever the message brings besides its text.
    void sendChatMsg(int channel, const std::string& content, const std::string& json = {}) const;
};
