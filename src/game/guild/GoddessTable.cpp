/*
 * Ties the columns of the `union_goddess` table to the fields of `GoddessRow`; the first two are
 * required.
 */
#include "game/guild/GoddessTable.h"

template <>
Fields<GoddessRow> fieldsOf() {
    return {{"help_num", &GoddessRow::help_num, required},
            {"time_reduce", &GoddessRow::time_reduce, required},
            {"exp_need", &GoddessRow::exp_need},
            {"need_diamond", &GoddessRow::need_diamond},
            {"exp_add", &GoddessRow::exp_add}};
}

const ConfigTable<GoddessRow> goddess{"union_goddess"};
