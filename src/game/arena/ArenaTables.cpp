/*
 * Declares how the rows of the arena tables are read, and answers questions about ranks and prices
 * from them. The normal and the cross-server arena have separate tables of the same row types, so
 * the functions for prices and rewards take the table as an argument. Several of them go through a
 * table in its own order and rely on that order for their result.
 */
#include "game/arena/ArenaTables.h"

#include <algorithm>

namespace {

// Private to this file: others get a band only through `getSectionByRank`.
struct RankBandRow {
    int lower_ranking = 0, higher_ranking = 0;  ///< both included
    int lower_section = 0, higher_section = 0;  ///< for the server
};

}  // namespace

template <>
Fields<RankBandRow> fieldsOf() {
    return {
        {"lower_ranking", &RankBandRow::lower_ranking, required},
        {"higher_ranking", &RankBandRow::higher_ranking, required},
        {"lower_section", &RankBandRow::lower_section},
        {"higher_section", &RankBandRow::higher_section},
    };
}

template <>
Fields<AttemptPriceRow> fieldsOf() {
    using Row = AttemptPriceRow;
    return {{"min", &Row::min}, {"max", &Row::max, required}, {"price", &Row::price, required}};
}

template <>
Fields<ArenaRewardRow> fieldsOf() {
    using Row = ArenaRewardRow;
    return {{"start_rank", &Row::start_rank, required},
            {"end_rank", &Row::end_rank, required},
            {"reward", &Row::reward},
            {"res", &Row::res}};
}

template <>
Fields<ArenaGoodRow> fieldsOf() {
    using Row = ArenaGoodRow;
    return {{"item", &Row::item, required},
            {"num", &Row::num},
            {"need_score", &Row::need_score, required},
            {"score_item", &Row::score_item},
            {"limit_num", &Row::limit_num},
            {"type", &Row::type},
            {"need_rank", &Row::need_rank}};
}

static const ConfigTable<RankBandRow> rankBands{"arena_refresh_rule"};
const ConfigTable<AttemptPriceRow> arena_buy{"arena_buy"}, cross_arena_buy{"cross_arena_buy"};
const ConfigTable<ArenaRewardRow> arena_ranking_reward{"arena_ranking_reward"},
    cross_arena_ranking_reward{"cross_arena_ranking_reward"};
const ConfigTable<std::vector<ArenaGoodRow>> arena_store{"arena_store"},
    cross_arena_store{"cross_arena_store"};

int arena_refresh_rule::getSectionByRank(std::optional<int> rank) {
    constexpr int lastBand = 5;
    // Only bands 1 to 4 are looked up, and the first that fits wins. Band 5 is the fallback, so
    // its row is never compared. Without a rank the loop doesn't start.
    for (int band = 1; rank && band < lastBand; ++band)
        if (rankBands[band].lower_ranking <= *rank && *rank <= rankBands[band].higher_ranking) return band;
    return lastBand;
}

std::optional<int> getPriceByNum(const ConfigTable<AttemptPriceRow>& prices, int bought) {
    for (const auto& [position, row] : prices)
        if (bought < row.max) return row.price;
    // Nothing is returned only if the table lacks row "1" too.
    const AttemptPriceRow* first = prices.find("1");
    return first ? std::optional(first->price) : std::nullopt;
}

std::pair<int, int> getConfigByRank(const ConfigTable<ArenaRewardRow>& rewards, int rank) {
    // Both start values stay when no position lies on that side. With positions 1, 2 and 5, rank 3
    // gives {5, 2}, rank 2 gives {2, 2} and rank 9 gives {99999, 5}.
    std::pair next{99999, 0};
    for (const auto& [key, row] : rewards) {
        const int position = int(text::toWhole(key).value_or(0));
        if (position >= rank) next.first = std::min(next.first, position);
        if (position <= rank) next.second = std::max(next.second, position);
    }
    return next;
}

std::vector<RankedReward> convertData(const ConfigTable<ArenaRewardRow>& rewards) {
    std::vector<RankedReward> list;
    for (const auto& [key, row] : rewards) {
        const int position = int(text::toWhole(key).value_or(0));
        // A range begins right after the position before it: 4 followed by 9 gives "5_9", while 4
        // followed by 5 gives just "5". This needs the rows in rising order of their keys.
        const int first = list.empty() ? position : list.back().rank + 1;
        list.push_back(
            {row, position, first < position ? text::of(first, "_", position) : text::of(position)});
    }
    return list;
}
