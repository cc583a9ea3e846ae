/*
 * Reads the rank rows and the recipes of rank items. Rank rows have open-ended attribute names, so
 * their reader sorts the keys itself instead of relying on a fixed field list alone. Recipes are
 * searched for loops, and items in a loop are served as having no recipe, which lets recursive
 * walks over recipes end.
 */
#include "game/hero/MilitaryTables.h"

#include "base/Log.h"
#include "core/tables/TableIndex.h"
#include "ui/icons/MilitaryRank.h"

#include <set>

std::string HeroMilitaryRow::itemOf(int slot) const {
    return slot >= 1 && slot <= hero::militarySlots ? pos[slot - 1] : "";
}

template <>
Fields<HeroMilitaryRow> fieldsOf() {
    return {{"heroid", &HeroMilitaryRow::heroid, required},
            {"rank", &HeroMilitaryRow::rank, required},
            {"name", &HeroMilitaryRow::name},
            {"army_limit", &HeroMilitaryRow::army_limit}};
}

bool readValue(HeroMilitaryRow& row, const Data& data, Reading& reading) {
    constexpr std::string_view whole = "_all";
    Data named = Data::map();
    data.each([&](std::string_view name, const Data& value) {
        const Reading::Step step(reading, name);
        // The order of these tests matters: fixed fields first, then slots, and whatever is left
        // is an attribute. "hp_all" loses four characters and goes to all["hp"], plain "hp" goes
        // to own["hp"].
        if (fieldTableOf<HeroMilitaryRow>().has(name)) return named.set(name, value);
        if (name.starts_with("pos_")) return;
        const bool isWhole = name.ends_with(whole);
        const std::string attribute(name.substr(0, name.size() - (isWhole ? whole.size() : 0)));
        readValue((isWhole ? row.all : row.own).byName[attribute], value, reading);
    });
    for (int slot = 1; slot <= hero::militarySlots; ++slot)
        row.pos[slot - 1] = data[text::of("pos_", slot)].text();
    return readFields(named, reading, row);
}

const ConfigTable<HeroMilitaryRow> heroMilitaries{"hero_military"};

const HeroMilitaryRow& hero_military::getConfigById_LV(std::string_view id, int rank) {
    return heroMilitaries[text::of(id, "_", rank)];
}

int hero_military::getHeroMilitaryMaxLv() { return int(militaryQualities.size()); }

template <>
Fields<RankItemRow> fieldsOf() {
    return {{"need_gold", &RankItemRow::need_gold},
            {"need_lv", &RankItemRow::need_lv},
            {"strength", &RankItemRow::strength},
            {"need_item", &RankItemRow::need_item}};
}

namespace {

using ItemIds = std::set<std::string, std::less<>>;

const ConfigTable<RankItemRow> rankItems{"hero_mr"};

void collectParts(std::string_view item, ItemIds& parts) {
    // Descends only into parts not met before, which ends the walk even in a loop. The starting
    // item isn't put in, so finding it later proves a loop. It reads rankItems directly, since
    // hero_mr::getConfigById depends on the index that this search builds.
    for (const auto& [part, count] : rankItems[item].need_item)
        if (parts.insert(part).second) collectParts(part, parts);
}

/// A walk through such a recipe would never end.
ItemIds findCircularRecipes() {
    ItemIds circular;
    // Only members of a loop are marked. If A needs B, and B and C need each other, then B and C
    // are marked, and a walk from A still stops at B.
    for (const auto& [item, row] : rankItems) {
        ItemIds parts;
        collectParts(item, parts);
        if (!parts.contains(item)) continue;
        log::error("hero_mr, row ", item, ": the recipe contains itself");
        circular.insert(item);
    }
    return circular;
}
const TableIndex<ItemIds> circularRecipes{"hero_mr", findCircularRecipes};

}  // namespace

const RankItemRow& hero_mr::getConfigById(std::string_view item) {
    return rankItems[circularRecipes->contains(item) ? std::string_view() : item];
}
