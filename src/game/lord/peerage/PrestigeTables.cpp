#include "game/lord/peerage/PrestigeTables.h"

#include <algorithm>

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

int prestige::levelOf(double total) {
    int reached = 1;
    for (const auto& [level, row] : prestigeTitles)
        if (row.prestige_need <= total) reached = std::max(reached, int(text::toWhole(level).value_or(0)));
    return reached;
}
