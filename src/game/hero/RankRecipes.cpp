/*
 * Works out whether a rank item can be composed from the bag, either through all levels of its
 * recipe or from ready-made direct parts, without changing the bag.
 */
#include "game/hero/RankRecipes.h"

#include "game/hero/MilitaryTables.h"
#include "game/items/UserItemMgr.h"

#include <algorithm>

namespace {

std::int64_t inBag(std::string_view item) { return std::int64_t(gItemMgr->getItemById(item)); }

void walk(std::string_view item, std::int64_t times, hero::Composition& total) {
    const RankItemRow& row = hero_mr::getConfigById(item);
    if (row.need_item.empty()) {
        total.isPossible = false;
        return;
    }
    total.gold += row.need_gold * times;
    for (const auto& [part, count] : row.need_item) {
        // Needing 6 with 4 in the bag uses 4 and composes the other 2. A part without a recipe
        // clears isPossible, but its siblings are still walked, so the totals are then partial.
        const std::int64_t need = count * times, held = std::min(inBag(part), need);
        if (held > 0) total.used.emplace_back(part, held);
        if (held < need) walk(part, need - held, total);
    }
}

}  // namespace

hero::Composition hero::setComposeItem(std::string_view item, std::int64_t times) {
    Composition total{.isPossible = true};
    walk(item, times, total);
    return total;
}

bool hero::bolComposeItem2(std::string_view item, std::int64_t times) {
    const auto& parts = hero_mr::getConfigById(item).need_item;
    // all_of is true for an empty list, hence the test before it.
    return !parts.empty() && std::ranges::all_of(parts, [times](const auto& part) {
        return inBag(part.first) >= part.second * times;
    });
}
