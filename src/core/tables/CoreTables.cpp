/*
 * Defines config tables that several features read, each `fieldsOf` tying column names to the
 * fields of one row type. Chat notices and funnel events stay private to this file and are reached
 * through the two functions at its end, which return copies of what they find.
 */
#include "core/tables/CoreTables.h"

#include "base/Log.h"

template <>
Fields<BuffTypeRow> fieldsOf() {
    return {
        {"name_key", &BuffTypeRow::name_key, required},
        {"type_key", &BuffTypeRow::type_key},
        {"type", &BuffTypeRow::type},
        {"type_show", &BuffTypeRow::type_show},
        {"sort", &BuffTypeRow::sort},
        {"surface_open", &BuffTypeRow::surface_open},
        {"percentage", &BuffTypeRow::percentage},
        {"lord_power_open", &BuffTypeRow::lord_power_open},
    };
}
const ConfigTable<BuffTypeRow> buffTypes{"brannock_buff_type"};

const ConfigTable<double> worldRules{"brannock_rule"};

template <>
Fields<SystemNoticeRow> fieldsOf() {
    return {
        {"type", &SystemNoticeRow::type, required},
        {"key", &SystemNoticeRow::key, required},
        {"channel", &SystemNoticeRow::channel},
    };
}
const ConfigTable<SystemNoticeRow> systemNotices{"brannock_system_notice"};

template <>
Fields<ChatNoticeRow> fieldsOf() {
    return {
        {"condition", &ChatNoticeRow::condition, required}, {"content", &ChatNoticeRow::content, required},
        {"prefix", &ChatNoticeRow::prefix, required},       {"priority", &ChatNoticeRow::priority},
        {"report_num", &ChatNoticeRow::report_num},         {"roll", &ChatNoticeRow::roll},
        {"read_formula", &ChatNoticeRow::read_formula},
    };
}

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

namespace {

const ConfigTable<std::map<int, ChatNoticeRow>> chatNotices{"f_system_notice"};

struct FunnelEventRow {
    std::string type;
    std::vector<Data> parms;
};

}  // namespace

// This stands between two unnamed namespaces because a specialization can't be declared inside
// one, and it has to come before the table that uses it.
template <>
Fields<FunnelEventRow> fieldsOf() {
    return {{"type", &FunnelEventRow::type, required}, {"parms", &FunnelEventRow::parms}};
}

namespace {

const ConfigTable<FunnelEventRow> funnelEvents{"event"};

}  // namespace

// The map is sorted by id, so its first entry is the lowest. With ids 4 and 7, no id gives notice
// 4, while id 5 gives a blank row that still carries 5. A type without rows gives a blank row with
// id 1.
ChatNotice getChatNotice(int type, std::optional<int> id) {
    const auto& rows = chatNotices[type];
    if (!id) id = rows.empty() ? 1 : rows.begin()->first;
    const auto row = rows.find(*id);
    return {row == rows.end() ? ChatNoticeRow{} : row->second, *id};
}

// Goes through the whole table on each call. The result is sorted by id as text, so "10" comes
// before "2"; an unknown type is logged and gives an empty map.
std::map<std::string, std::vector<Data>> getFunnelEvents(const std::string& type) {
    std::map<std::string, std::vector<Data>> found;
    for (const auto& [id, row] : funnelEvents)
        if (row.type == type) found.emplace(id, row.parms);
    if (found.empty()) log::info("event:getConfigByType nil ", type);
    return found;
}
