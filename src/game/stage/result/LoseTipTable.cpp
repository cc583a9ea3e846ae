/*
 * Turns the configured tips into the list shown after a defeat. getTips copies the rows, has
 * checkFunUnlock judge whether each kept one is open to the player, and then sorts.
 */
#include "game/stage/result/LoseTipTable.h"

#include "core/player/FunctionUnlock.h"
#include "game/city/CityMgr.h"

#include <algorithm>
#include <cctype>

template <>
Fields<LoseTipRow> fieldsOf() {
    return {
        {"sort", &LoseTipRow::sort, required},
        {"type", &LoseTipRow::type},
        {"condition", &LoseTipRow::condition},
        {"name", &LoseTipRow::name, required},
        {"describe", &LoseTipRow::describe},
        {"icon", &LoseTipRow::icon},
        {"openmodulename", &LoseTipRow::openmodulename},
        {"buttonid", &LoseTipRow::buttonid},
    };
}

static const ConfigTable<LoseTipRow> loseTips{"barrier_lose_tips"};

std::vector<LoseTip> barrier_lose_tips::getTips() {
    std::vector<LoseTip> tips;
    for (const auto& [key, row] : loseTips) {
        if (row.condition == "MOUNT" || row.condition == "FASHION") continue;
        tips.push_back({row, key, checkFunUnlock(row)});
        // Changes the copy in `tips`, not the table's row. The cast is needed because std::tolower
        // is undefined for negative char values.
        for (char& letter : tips.back().icon) letter = char(std::tolower(static_cast<unsigned char>(letter)));
    }
    // False sorts before true, so an unlocked tip with `sort` 5 precedes a locked one with 1.
    std::ranges::sort(tips, {}, [](const LoseTip& tip) { return std::pair(!tip.b_unlock, tip.sort); });
    return tips;
}

// A type other than these two counts as locked.
bool barrier_lose_tips::checkFunUnlock(const LoseTipRow& tip) {
    constexpr int byFunction = 1, byBuilding = 2;
    if (tip.type == byFunction) return functions::boolUnlock(tip.condition, true);
    return tip.type == byBuilding && gCityMgr->buildings.hasBuilding(tip.condition);
}
