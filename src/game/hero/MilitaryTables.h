#pragma once

#include "core/tables/ConfigTable.h"
#include "core/tables/Cost.h"
#include "game/hero/HeroEnums.h"
#include "game/hero/HeroTable.h"

#include <cstdint>

// The heroes' military ranks and the items that they take. The colours of ranks: `ui/icons/MilitaryRank.h`.

struct HeroMilitaryRow {
    std::string heroid;
    int rank = 0;
    std::string name;  ///< a text key
    int army_limit = 0;
    std::array<std::string, hero::militarySlots> pos;  ///< the items of the slots; "pos_1" comes first
    HeroValues own;                                    ///< what this one rank adds
    HeroValues all;  ///< the hero's whole bonus at this rank: the file's "hp_all" is `all["hp"]`

    /// The item of a slot from 1 to 5; empty for any other.
    std::string itemOf(int slot) const;
};
bool readValue(HeroMilitaryRow& row, const Data& data, Reading& reading);
/// Rows "H1_2": the hero and the rank.
extern const ConfigTable<HeroMilitaryRow> heroMilitaries;

namespace hero_military {

/// An empty row when there is none.
const HeroMilitaryRow& getConfigById_LV(std::string_view id, int rank);
int getHeroMilitaryMaxLv();

}  // namespace hero_military

/// A rank item.
struct RankItemRow {
    std::int64_t need_gold = 0;  ///< to compose one
    int need_lv = 0;
    int strength = 0;
    Amounts<std::int64_t> need_item;  ///< the recipe; empty when it can't be composed
};

namespace hero_mr {

/// An empty row for a material, and for an item whose recipe leads back to itself.
const RankItemRow& getConfigById(std::string_view item);

}  // namespace hero_mr
