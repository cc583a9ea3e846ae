/*
 * Lists the player's soldiers by strength from the data that `HBarracksCommand` holds. `wounded`
 * and `standingByType` both use `strongestFirst` and differ only in the member that counts the
 * soldiers.
 */
#include "game/army/SoldierStock.h"

#include "base/Log.h"
#include "game/army/SoldierTable.h"
#include "game/army/barracks/HBarracksCommand.h"
#include "net/ProxyManager.h"

#include <algorithm>
#include <functional>

namespace {

const std::map<std::string, SoldierDataStruct>& owned() {
    return _GPHC<HBarracksCommand>()->getData().soldierData;
}

/// The later a barracks unlocks a kind, the stronger it is.
SoldierCounts strongestFirst(const std::function<int(const SoldierDataStruct&)>& countOf) {
    // A kind unlocked at level 25 comes before one of level 10, and equal levels go by type. Empty
    // counts are skipped before the row is looked up, so a kind without a row is logged only if it
    // has soldiers to list. The rows are pointed to, not copied.
    SoldierCounts counts;
    for (const auto& [id, soldier] : owned()) {
        const int num = countOf(soldier);
        if (num <= 0) continue;
        if (const SoldierRow* row = soldiers.find(id + "_1"))
            counts.push_back({row, num});
        else
            log::warn("the soldier ", id, " has no row");
    }
    std::ranges::stable_sort(counts, {}, [](const SoldierCount& count) {
        return std::pair(-count.row->up_need_buildlv, count.row->type);
    });
    return counts;
}

}  // namespace

// Returns a copy, so later changes to the stock don't reach it.
SoldierDataStruct stock::of(const std::string& soldier_id) {
    const auto found = owned().find(soldier_id);
    return found == owned().end() ? SoldierDataStruct{.soldierId = soldier_id} : found->second;
}

SoldierCounts stock::wounded() { return strongestFirst(&SoldierDataStruct::hurt); }

std::vector<SoldierCounts> stock::standingByType() {
    // The map puts the columns in order of type, and appending keeps the strongest first within
    // each.
    std::map<SoldierType, SoldierCounts> byType;
    for (const SoldierCount& count : strongestFirst(&SoldierDataStruct::currentCanUseNum))
        byType[count.row->type].push_back(count);
    std::vector<SoldierCounts> columns;
    for (auto& [type, column] : byType) columns.push_back(std::move(column));
    return columns;
}

int stock::totalOf(const SoldierCounts& counts) {
    int total = 0;
    for (const SoldierCount& count : counts) total += count.num;
    return total;
}
