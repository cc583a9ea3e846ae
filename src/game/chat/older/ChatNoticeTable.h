#pragma once

#include "core/tables/ConfigTable.h"

#include <optional>
#include <string>

/// What the chat says when a player has done something.
struct ChatNoticeRow {
    int condition = 0;  ///< the level or number that was reached
    std::string content;
    std::string prefix;  ///< who says it
    int priority = 0;
    int report_num = 1;
    int roll = 0;  ///< 1: runs over the screen, too
    bool read_formula = false;
};
struct ChatNotice : ChatNoticeRow {
    int id = 1;
};
/// Finds a chat notice by type and id. Without an id it returns the type's lowest.
ChatNotice getChatNotice(int type = 3, std::optional<int> id = {});
