/*
 * Turns lists of codes and counts into a sorted part for the bag and an excluded part;
 * updateObtainItems uses the same split, so gold and lord experience never become bag items.
 */
#include "game/campaign/DropItems.h"

#include "core/tables/ItemTable.h"
#include "game/items/UserItemMgr.h"

#include <algorithm>

DropItems filterDropItems(const Amounts<double>& drops, std::initializer_list<std::string_view> excluded) {
    DropItems split;
    for (const auto& [id, num] : drops) {
        if (std::ranges::find(excluded, id) != excluded.end())
            split.lord.emplace_back(id, num);
        else
            split.item.push_back({id, num, items[id].sort});
    }
    // Stable, so codes with an equal sort keep the order in which the drops list them.
    std::ranges::stable_sort(split.item, {}, &DropItems::Item::sort);
    return split;
}

Amounts<double> readDrops(const Data& counts) {
    Amounts<double> drops;
    counts.each([&](std::string_view code, const Data& count) { drops.emplace_back(code, count.number()); });
    return drops;
}

void updateObtainItems(const Amounts<double>& drops) {
    for (const auto& item : filterDropItems(drops).item) gItemMgr->addItem(item.id, item.num);
}
