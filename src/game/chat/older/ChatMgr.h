#pragma once

#include "base/Scoped.h"
#include "base/Undo.h"
#include "core/player/User.h"
#include "game/chat/older/ChatHistory.h"
#include "game/chat/older/ChatTransport.h"
#include "ui/scenes/MgrBase.h"

#include <memory>
#include <optional>
#include <string>

enum class CHAT_CONNECT_TYPE { HTTP = 1, SOCKET = 2 };
enum class TRANSLATE_STATE { OPEN = 1, CLOSE = 2 };

/// The older chat, which has a connection, lines and notices of its own. None of them exist until one of its
/// screens opens.
class ChatMgr : public MgrBase {
public:
    void init() override;

    // --- The connection
    /// The login tells in how many seconds the arena settles its ranking, and the chat may open hours later.
    void noteArenaTime(double left);
    /// Connects at the first call; later ones do nothing.
    void open();
    void switchConnect(int type);
    CHAT_CONNECT_TYPE connectType() const { return connectType_; }
    /// The chat server can't be reached: from now on the game server is asked.
    void onSocketFail();
    /// The field `value` has the milliseconds that the chat server takes to answer.
    const Data& getPingData() const { return ping_; }
    void setPing(int milliseconds) { ping_.set("value", milliseconds); }

    // --- What it shows
    ChatHistory history;
    NoticeQueue notices;
    Signal<> noticesCame;
    /// The channels by their numbers as the server sent them, for screens that bind to them.
    const Data& channels() const { return channels_; }

    // --- What the server sends
    void handleMsgData(const Data& contents);
    void updateChatMsgData(const Data& lines) { history.add(readChatRecords(lines)); }
    void updateSystemMsgData(const Data& notices);

    // --- What the player does
    static constexpr int CAHT_SEND_LIMIT_LV = 5, CHAT_SEND_LIMIT_SECOND = 3;
    /// Says why it can't be sent, or sends it. `sent` follows when the server has taken it.
    void send(int channel, const std::string& text, Scoped<> sent = {});
    /// Seconds until the player may send again.
    int sendLimitSecond() const;
    Signal<> sendLimitChanged;
    std::string draft_msg;

    int channelIndex() const { return channelIndex_; }
    void chooseChannel(int channel);
    Signal<> channelChosen;

    /// The chat server translates, when the player wants that.
    TRANSLATE_STATE getTranslateState() const;
    /// `undo` is held until the answer.
    void setTranslateState(TRANSLATE_STATE state, const std::optional<Undo>& undo = {});

private:
    void doConnect();
    void runArenaOpenTimer();
    void runKingBoxMsg();
    void startSendLimit();

    CHAT_CONNECT_TYPE connectType_ = CHAT_CONNECT_TYPE::SOCKET;
    std::unique_ptr<ChatTransport> transport_;
    Data ping_ = Data::map({{"value", 0}});
    Data channels_ = Data::map();
    int channelIndex_ = CHAT_CHANNEL_TYPE::WORLD;
    double arenaSettles_ = 0;  ///< on the server's clock
    bool hasToldKingBox_ = false;
};

inline constexpr Module<ChatMgr> gChatMgr;
