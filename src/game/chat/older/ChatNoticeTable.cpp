/*
 * Reads the notice table, whose rows lie by type and then by id, and picks one row.
 */
#include "game/chat/older/ChatNoticeTable.h"

#include <map>

template <>
Fields<ChatNoticeRow> fieldsOf() {
    return {
        {"condition", &ChatNoticeRow::condition, required}, {"content", &ChatNoticeRow::content, required},
        {"prefix", &ChatNoticeRow::prefix, required},       {"priority", &ChatNoticeRow::priority},
        {"report_num", &ChatNoticeRow::report_num},         {"roll", &ChatNoticeRow::roll},
        {"read_formula", &ChatNoticeRow::read_formula},
    };
}

static const ConfigTable<std::map<int, ChatNoticeRow>> chatNotices{"f_system_notice"};

ChatNotice getChatNotice(int type, std::optional<int> id) {
    const auto& rows = chatNotices[type];
    // The map is ordered, so its first key is the lowest id; a type without rows gives 1.
    if (!id) id = rows.empty() ? 1 : rows.begin()->first;
    const auto row = rows.find(*id);
    // An id without a row gives a default row that still carries the id asked for.
    return {row == rows.end() ? ChatNoticeRow{} : row->second, *id};
}
