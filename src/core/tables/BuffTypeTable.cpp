/*
 * Ties the columns of the buff table to the fields of `BuffTypeRow` and defines the table
 * `buffTypes`; only `name_key` is marked as required.
 */
#include "core/tables/BuffTypeTable.h"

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
