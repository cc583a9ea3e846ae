/*
 * Finds where an item stands in the boost table and decides from that whether two items may run
 * together. The pair of group and entry found here is also the key by which the city list matches
 * running boosts to its rows.
 */
#include "game/buffs/IncreaseTable.h"

template <>
Fields<IncreaseRow> fieldsOf() {
    return {
        {"item", &IncreaseRow::item},         {"coexist", &IncreaseRow::coexist},
        {"name_key", &IncreaseRow::name_key}, {"desc_key", &IncreaseRow::desc_key},
        {"pic_key", &IncreaseRow::pic_key},
    };
}

const ConfigTable<IncreaseGroup> increases{"brannock_increase"};
const ConfigTable<double> hidingTimes{"brannock_hide"};

IncreasePlace getIdLvByItem(const std::string& item) {
    for (const auto& [key, group] : increases)
        for (const auto& [entry, rows] : group)
            for (const IncreaseRow& row : rows)
                if (row.item == item) return {static_cast<int>(*text::toWhole(key)), entry};
    return {};
}

bool checkCoexistByItem(const std::string& a, const std::string& b) {
    // Drops the last character and leaves an empty id empty: "X1" and "X2" both become "X", so
    // they exclude each other.
    const auto kind = [](std::string_view item) { return item.substr(0, item.size() - !item.empty()); };
    if (kind(a) == kind(b)) return false;
    const int group = getIdLvByItem(a).group;
    // Items of different groups, or of none, don't hinder each other.
    if (group == 0 || group != getIdLvByItem(b).group) return true;
    const IncreaseGroup& entries = increases[group];
    const auto first = entries.find(1);
    return first == entries.end() || first->second.empty() || first->second.front().coexist != 0;
}
