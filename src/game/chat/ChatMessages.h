#pragma once

#include "base/Data.h"
#include "net/NetMessages.h"

#include <set>
#include <string>

// --- The newest messages, below the main screen
struct SHOW_CHATBLOCK_VIEW {};
struct REMOVE_CHATBLOCK_VIEW {};

struct SHOW_BLACKLISTVIEW {};
struct UPDATE_BLACKLISTVIEW {};
struct SHOW_RANKVIEW {};
struct Chat {};
struct RankList {};

// --- The chat's window, and what opens from it
struct ADD_CHATBOX_MESSAGE {};  ///< other messages than before
/// A line that nobody has written.
struct AddSystemMessage {
    int channel = 1;  ///< 1 world, 2 guild
    double time = 0;  ///< milliseconds on the server's clock
    std::string content;
};
struct REMOVE_CHATBOX_VIEW {};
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
