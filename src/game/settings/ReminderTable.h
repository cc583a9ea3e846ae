#pragma once

#include "core/tables/ConfigTable.h"

#include <string>

/// Notices that the phone shows while the game isn't running.
struct ReminderRow {
    int id = 0;
    std::string key;
    int time = 0;  ///< seconds later than asked for
    int type = 0;
    std::string type_key;
};
extern const ConfigTable<ReminderRow> reminders;
