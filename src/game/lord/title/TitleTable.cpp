/*
 * Names the columns of the "lord_title" table; sort and type are required, as LordTitles orders
 * and splits its lists by them.
 */
#include "game/lord/title/TitleTable.h"

template <>
Fields<TitleRow> fieldsOf() {
    return {
        {"icon", &TitleRow::icon},           {"kind", &TitleRow::kind},           {"show", &TitleRow::show},
        {"sort", &TitleRow::sort, required}, {"type", &TitleRow::type, required}, {"time", &TitleRow::time},
        {"params", &TitleRow::params},
    };
}
const ConfigTable<TitleRow> lordTitles{"lord_title"};
