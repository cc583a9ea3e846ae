#include "game/campaign/DropItems.h"

#include "core/tables/ItemTable.h"

#include <algorithm>

DropItems filterDropItems(const Amounts<double>& drops, std::initializer_list<std::string_view> excluded) {
    DropItems split;
    for (const auto& [id, num] : drops) {
        if (std::ranges::find(excluded, id) != excluded.end())
            split.lord.emplace_back(id, num);
        else
            split.item.push_back({id, num, items[id].sort});
    }
    std::ranges::stable_sort(split.item, {}, &DropItems::Item::sort);
    return split;
}
