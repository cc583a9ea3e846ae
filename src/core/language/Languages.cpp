/*
 * Binds the rows of lang_tbl to LangRow; both columns are required.
 */
#include "core/language/Languages.h"

template <>
Fields<LangRow> fieldsOf() {
    return {{"name", &LangRow::name, required}, {"image", &LangRow::image, required}};
}
const ConfigTable<LangRow> LANG_TBL{"lang_tbl"};
