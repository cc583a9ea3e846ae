/*
 * Binds the columns of the two prestige tables to their row structs, and finds the level that a
 * gain in prestige has reached.
 */
#include "game/lord/peerage/PrestigeTables.h"

template <>
Fields<PrestigeTitleRow> fieldsOf() {
    return {{"prestige_need", &PrestigeTitleRow::prestige_need, required},
            {"single_prestige", &PrestigeTitleRow::single_prestige, required}};
}
const ConfigTable<PrestigeTitleRow> prestigeTitles{"lord_prestige_title"};

template <>
Fields<PrestigeGoodRow> fieldsOf() {
    using Row = PrestigeGoodRow;
    return {{"item", &Row::item, required},
            {"num", &Row::num, required},
            {"price", &Row::price, required},
            {"god_type", &Row::god_type, required},
            {"prestige_title_lv", &Row::prestige_title_lv},
            {"limit", &Row::limit},
            {"discount", &Row::discount}};
}
const ConfigTable<PrestigeGoodRow> prestigeGoods{"lord_prestige_store"};

std::optional<int> prestige::reachedBetween(double before, double after) {
    int level = 0;
    // Levels are tried from 1 until one has no row, so their numbers must run without a gap. With
    // needs of 0, 100 and 300, going from 50 to 350 gives 2, and going from 100 to 299 gives
    // nothing.
    while (const PrestigeTitleRow* row = prestigeTitles.find(text::of(++level)))
        if (row->prestige_need > before && row->prestige_need <= after) return level;
    return {};
}
