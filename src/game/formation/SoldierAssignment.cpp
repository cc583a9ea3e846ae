/*
 * Chooses soldier types for heroes and sets the size of their squads. `giveDefaultSoldiers` judges
 * each hero alone against the whole stock, while `assignSoldiers` serves the placed heroes one
 * after another from a stock that can shrink.
 */
#include "game/formation/SoldierAssignment.h"

#include "game/army/SoldierTable.h"
#include "game/hero/HeroTable.h"

#include <algorithm>

int SoldierSupply::canUse(const std::string& soldier) const {
    const auto found = barracks.find(soldier);
    return found != barracks.end() ? std::max(0, found->second.currentCanUseNum()) : 0;
}

namespace {

/// The highest grade of the type; of equal grades the lower soldier number.
std::optional<std::string> bestOfType(int type, const SoldierSupply& supply) {
    const auto rank = [](const std::string& id) {
        return std::pair(soldier::getConfigById_Lv(id).grade, -hero::numberOf(id));
    };
    std::optional<std::string> best;
    // The stock is not looked at, so the best type may have no soldiers left. Of two types with
    // equal grade, number 3 beats number 4, since the negated numbers are compared.
    for (const auto& [id, stock] : supply.barracks)
        if (int(soldier::getConfigById_Lv(id).type) == type && (!best || rank(id) > rank(*best))) best = id;
    return best;
}

std::optional<std::string> firstInStock(const std::string& heroId, const SoldierSupply& supply) {
    for (const std::string& id : hero::getSoldierTypesById(heroId).ids)
        if (supply.canUse(id) > 0) return id;
    return {};
}

/// Takes one squad out of the supply, and gives its size.
int drawSquad(const std::optional<std::string>& soldier, SoldierSupply& supply, const FormationKind& kind) {
    // Must come before the check of `function`, because the expedition's row leaves that at
    // `PRESET`. A stock of 20 gives squads of 12, 8 and then 0.
    if (kind.isExpeditionFormation()) {
        const int count = std::clamp(supply.expedition, 0, formation::SOLDIER_MAX_NUM);
        supply.expedition -= count;
        return count;
    }
    if (kind.function != FMT_FUNC_TYPE::PREWAR) return formation::SOLDIER_MAX_NUM;
    const int count = soldier ? std::min(formation::SOLDIER_MAX_NUM, supply.canUse(*soldier)) : 0;
    // A count above 0 implies that the soldier is set and has an entry, so `at` cannot throw.
    if (count > 0) supply.barracks.at(*soldier).sum -= count;
    return count;
}

}  // namespace

void formation::giveDefaultSoldiers(HeroRecords& records, const SoldierSupply& supply) {
    for (auto& [id, hero] : records) {
        if (hero.soldier_id) continue;
        const HeroRow* row = heroes.find(id);
        const int type =
            row && !row->soldier_type.empty() ? row->soldier_type.front() : int(SoldierType::Infantry);
        hero.soldier_id = bestOfType(type, supply);
        // Nothing is drawn here, so two heroes of one type may both count the same soldiers.
        if (hero.soldier_id) hero.soldier_num = std::min(SOLDIER_MAX_NUM, supply.canUse(*hero.soldier_id));
    }
}

// Works on its own copy of the supply, so each call starts from the full stock. The map runs by
// place, which gives the lower places first choice.
void formation::assignSoldiers(HeroRecords& records, const FormationOrder& order, SoldierSupply supply,
                               const FormationKind& kind) {
    // Arena heroes keep the soldiers their records already have.
    if (kind.isArenaFormation()) return;
    for (const auto& [place, id] : order) {
        const auto found = records.find(id);
        if (found == records.end()) continue;
        HeroRecord& hero = found->second;
        // Before a battle this sees what earlier places have left, so a type they used up is
        // passed over. If no type is in stock, the hero stays without one.
        if (!hero.soldier_id) hero.soldier_id = firstInStock(id, supply);
        hero.soldier_num = drawSquad(hero.soldier_id, supply, kind);
    }
}
