#pragma once

#include "engine/text/Markup.h"
#include "game/chat/older/OlderChatRecords.h"

#include <string>
#include <vector>

/// A line of the older chat as it is read.
struct FormattedNotice {
    std::string title;             ///< who speaks
    std::vector<RichRun> content;  ///< its last run may be a link, see `LINK_TAG`

    std::string plain() const;  ///< the content without its looks
};

/// Writes a notice from the template of its type. What players have written stays as it is.
FormattedNotice formatChatRecord(const ChatRecord& record);

/// A name as the older chat writes it.
std::string inBrackets(const std::string& text);
