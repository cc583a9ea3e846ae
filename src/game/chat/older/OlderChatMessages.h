#pragma once

#include "game/chat/older/OlderChatRecords.h"

#include <string>

/// What a link at the end of a notice offers.
namespace LINK_TAG {
inline constexpr const char *GOTO = "link_goto", *JOIN = "link_join", *HELP = "link_help",
                            *I_TRY = "link_try";
}

/// An event of `gEvent`: the player has tapped a link of this notice.
struct CHAT_EVENT_ON_LINK_CLICKED {
    std::string link_tag;
    ChatRecordPtr msg_data;
};

/// The strip over which the notices of the older chat run.
struct NoticeMarquee {
    std::string first;  ///< a text to run before them
};
/// Says that the chat has lost its server and goes on by asking now and then.
struct ChatNetError {};
/// The bar with the newest line.
struct ChatMiniBar {};
