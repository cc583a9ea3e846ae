#pragma once

#include "game/chat/ChatMessages.h"

#include <string>
#include <vector>

/// What a notice says, and what a tap on it leads to in the chat.
struct NoticeText {
    std::string plain, markup;
    LineLink link;
};

/// The text of a key may hold a marker that nobody sees: "event:KINGDOM_POS,{2},{3},{4}" for a place on the
/// world map, "event:SHOW_RALLY,{2}" for a rally. What the arguments say never counts as one.
NoticeText readNoticeText(const std::string& key, const std::vector<std::string>& arguments);
