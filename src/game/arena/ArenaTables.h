#pragma once

#include "core/tables/ConfigTable.h"
#include "core/tables/Cost.h"

#include <optional>
#include <string>
#include <utility>
#include <vector>

// The tables of both arenas, which `tools/tables/arena.py` writes.

namespace arena_refresh_rule {

/// The band of ranks, 1 to 5, that names a robot opponent: "Arena_NPC_" and the band. 5 for a rank outside
/// all bands, and without a rank.
int getSectionByRank(std::optional<int> rank);

}  // namespace arena_refresh_rule

/// Diamonds for one more attempt. The ranges count purchases, from 1 on.
struct AttemptPriceRow {
    int min = 0, max = 0;  ///< both included
    int price = 0;
};
extern const ConfigTable<AttemptPriceRow> arena_buy, cross_arena_buy;
/// Of the next attempt, after so many have been bought; the first row's price beyond the last one.
std::optional<int> getPriceByNum(const ConfigTable<AttemptPriceRow>& prices, int bought);

/// What the ranks of a band win, the best band first.
struct ArenaRewardRow {
    int start_rank = 0, end_rank = 0;  ///< both included
    Amounts<double> reward, res;       ///< items, and resources

    bool holds(int rank) const { return start_rank <= rank && rank <= end_rank; }
};
/// In the first one rank 500 lies in two bands.
extern const ConfigTable<ArenaRewardRow> arena_ranking_reward, cross_arena_ranking_reward;

// --- The bands by their positions in the list. No screen asks for them.
/// The first position from a rank on, 99999 beyond the last one, and the last position up to it, 0 before the
/// first.
std::pair<int, int> getConfigByRank(const ConfigTable<ArenaRewardRow>& rewards, int rank);
struct RankedReward {
    ArenaRewardRow items;
    int rank = 0;           ///< the position
    std::string rankRange;  ///< "5", or "5_9" where positions are missing before it
};
std::vector<RankedReward> convertData(const ConfigTable<ArenaRewardRow>& rewards);

/// A good of the arenas' shops.
struct ArenaGoodRow {
    enum Type { Daily = 1, Once = 2 };

    std::string item;
    int num = 1;             ///< units for a purchase
    int need_score = 0;      ///< its price
    std::string score_item;  ///< the item that pays it
    int limit_num = 0;       ///< purchases allowed
    int type = Daily;
    std::optional<int> need_rank;  ///< the worst one that may buy it
};
/// By pages, from "1" on.
extern const ConfigTable<std::vector<ArenaGoodRow>> arena_store, cross_arena_store;
