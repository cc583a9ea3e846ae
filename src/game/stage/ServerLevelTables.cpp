/*
 * Reads from two config tables the level that unlocks the bonus display and the experience bonus
 * for a level gap.
 */
#include "game/stage/ServerLevelTables.h"

#include "core/tables/ConfigTable.h"

#include <map>

namespace {

struct LevelGapRow {
    int lv_lower_limit = 0, lv_upper_limit = 0;  ///< both included
    std::map<std::string, double> bonus_effect;
};

}  // namespace

template <>
Fields<LevelGapRow> fieldsOf() {
    return {
        {"lv_lower_limit", &LevelGapRow::lv_lower_limit, required},
        {"lv_upper_limit", &LevelGapRow::lv_upper_limit, required},
        {"bonus_effect", &LevelGapRow::bonus_effect},
    };
}

static const ConfigTable<int> rules{"server_lv_rule"};
static const ConfigTable<LevelGapRow> gaps{"server_lv_bonus"};

int server_lv_rule::getUnlockLv() { return rules["unlock_player_lv"]; }

double server_lv_bonus::getLordLvBonusDataByLv(int gap) {
    // The first row that covers the gap decides. With limits 5 and 9 a gap of 9 still belongs to
    // the row and 10 does not. A covering row without the bonus gives 0 and ends the search.
    for (const auto& [position, row] : gaps) {
        if (gap < row.lv_lower_limit || gap > row.lv_upper_limit) continue;
        const auto bonus = row.bonus_effect.find("lord_lv_bonus");
        return bonus == row.bonus_effect.end() ? 0 : bonus->second;
    }
    return 0;
}
