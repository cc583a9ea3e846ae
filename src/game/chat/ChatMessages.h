#pragma once

#include "base/Data.h"
#include "game/world/WorldMessages.h"
#include "net/NetMessages.h"

#include <optional>
#include <set>
#include <string>
#include <variant>

// --- The newest messages, below the main screen
struct SHOW_CHATBLOCK_VIEW {};
struct REMOVE_CHATBLOCK_VIEW {};

struct Chat {};
struct RankList {};

// --- Rankings
struct SHOW_RANKVIEW {};
struct REMOVE_RANKVIEW {};
/// Chooses a ranking in the open screen: the tab, and in it the position. Both count from 1.
struct UPDATE_RANKVIEW {
    int index = 1;
    int type = 1;
};

// --- Whom the player doesn't want to hear
struct SHOW_BLACKLISTVIEW {};
struct REMOVE_BLACKLISTVIEW {};
struct UPDATE_BLACKLISTVIEW {};

// --- The chat's window, and what opens from it
struct ADD_CHATBOX_MESSAGE {};  ///< other messages than before
/// A tap on the line opens a rally of the guild.
struct RallyLink {
    std::string massId;
};
/// What a tap on a line of the system leads to, if anywhere.
using LineLink = std::variant<std::monostate, MapPlace, RallyLink>;
/// A line that nobody has written.
struct AddSystemMessage {
    int channel = 1;  ///< 1 world, 2 guild
    double time = 0;  ///< milliseconds on the server's clock
    std::string markup;
    LineLink link;
};
struct SHOW_CHATBOX_VIEW {
    std::optional<int> page;  ///< the channel to show, instead of the last one
    std::string msg;          ///< a text for the player to send
};
struct REMOVE_CHATBOX_VIEW {};
/// The window has closed and showed this channel.
struct CHANGE_CHAT_CHANNEL {
    int channel = 1;
};
/// Offers what can be done about a line and the lord who wrote it.
struct SHOW_CHATCHOOSEBOX_VIEW {
    std::string userId;  ///< his name
    std::string uid;
    std::optional<MapPlace> position;  ///< the first that the line names
};
struct REMOVE_CHATCHOOSEBOX_VIEW {};
struct REMOVE_INTERACT_VIEW {};
struct MSG_TRANSLATE {
    std::string msgId;
    std::string content;
};

// --- Orders to the chat of the gate
struct TakeTranslation {
    std::string msgId;
    std::string content;
    std::string source;  ///< the text that was translated
};

/// The players whom this one has blocked, as the server lists them.
struct TakeBlackList {
    Data list;
};
/// Their uidks.
struct BlockedPlayers {
    using Answer = std::set<std::string>;
};
