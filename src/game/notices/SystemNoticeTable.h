#pragma once

#include "core/tables/ConfigTable.h"

#include <string>
#include <vector>

/// How a notice of the server is shown, by the id that it brings.
struct SystemNoticeRow {
    std::vector<int> type;     ///< 1 chat, 2 running line, 3 prompt, 4 message box, 5 list of guild helps
    std::string key;           ///< the key of its text
    std::vector<int> channel;  ///< chat channels: 1 world, 2 guild
};
extern const ConfigTable<SystemNoticeRow> systemNotices;
