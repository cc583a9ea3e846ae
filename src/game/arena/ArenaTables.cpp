#include "game/arena/ArenaTables.h"

#include "core/tables/ConfigTable.h"

namespace {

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

static const ConfigTable<RankBandRow> rankBands{"arena_refresh_rule"};

int arena_refresh_rule::getSectionByRank(std::optional<int> rank) {
    constexpr int lastBand = 5;
    for (int band = 1; rank && band < lastBand; ++band)
        if (rankBands[band].lower_ranking <= *rank && *rank <= rankBands[band].higher_ranking) return band;
    return lastBand;
}
