/*
 * Maps the columns of the notice table to its rows; type and key are required, while channel may
 * be left out.
 */
#include "game/notices/SystemNoticeTable.h"

template <>
Fields<SystemNoticeRow> fieldsOf() {
    return {
        {"type", &SystemNoticeRow::type, required},
        {"key", &SystemNoticeRow::key, required},
        {"channel", &SystemNoticeRow::channel},
    };
}
const ConfigTable<SystemNoticeRow> systemNotices{"brannock_system_notice"};
