#pragma once

#include "core/tables/ConfigTable.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

// Tables that several features read.

/// A buff by its id, "<target>_<effect>" as in "10_spd_train".
struct BuffTypeRow {
    std::string name_key;
    std::string type_key;  ///< the text key of its group's title
    int type = 0;
    int type_show = 0;        ///< the group
    int sort = 0;             ///< place in lists
    int surface_open = 0;     ///< 1: listed among the lord's buffs
    int percentage = 0;       ///< 1: shown as a percentage
    int lord_power_open = 0;  ///< 1: the lord's own share is shown, too
};
extern const ConfigTable<BuffTypeRow> buffTypes;

/// Speeds and times of marches: `worldRules["spd_monster"]`.
extern const ConfigTable<double> worldRules;

/// How a notice of the server is shown, by the id that it brings.
struct SystemNoticeRow {
    std::vector<int> type;     ///< 1 chat, 2 running line, 3 prompt, 4 message box, 5 list of guild helps
    std::string key;           ///< the key of its text
    std::vector<int> channel;  ///< chat channels: 1 world, 2 guild
};
extern const ConfigTable<SystemNoticeRow> systemNotices;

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

/// Notices that the phone shows while the game isn't running.
struct ReminderRow {
    int id = 0;
    std::string key;
    int time = 0;  ///< seconds later than asked for
    int type = 0;
    std::string type_key;
};
extern const ConfigTable<ReminderRow> reminders;

/// The statistics events for a new player's first steps: for one type, the parameters by event id.
std::map<std::string, std::vector<Data>> getFunnelEvents(const std::string& type);
