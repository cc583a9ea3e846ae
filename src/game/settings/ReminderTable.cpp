/*
 * Maps the columns of the table "remind_tips" to the fields of ReminderRow; `time` alone isn't
 * marked as required.
 */
#include "game/settings/ReminderTable.h"

template <>
Fields<ReminderRow> fieldsOf() {
    return {
        {"id", &ReminderRow::id, required},
        {"key", &ReminderRow::key, required},
        {"time", &ReminderRow::time},
        {"type", &ReminderRow::type, required},
        {"type_key", &ReminderRow::type_key, required},
    };
}
const ConfigTable<ReminderRow> reminders{"remind_tips"};
