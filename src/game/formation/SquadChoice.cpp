/*
 * Edits the row and the soldiers of one placed hero at a time. A marked row sits in `pendingRow_`
 * until `pickSoldier` or `apply` hands it to the draft; both empty it in the same step, so it is
 * written once. `switchTo` has to apply before it changes `hero_`, or the row would go to the next
 * hero.
 */
#include "game/formation/SquadChoice.h"

#include "game/army/SoldierTable.h"
#include "game/hero/HeroTable.h"

#include <algorithm>
#include <utility>

SquadChoice::SquadChoice(std::shared_ptr<FormationDraft> draft, const std::optional<std::string>& first)
    : draft_(std::move(draft)),
      hero_(first && draft_->placeOf(*first) ? *first : draft_->order().begin()->second) {
    recommend();
}

std::vector<std::string> SquadChoice::soldiers() const {
    std::vector<std::string> ids;
    for (const auto& [id, stock] : draft_->supply().barracks) ids.push_back(id);
    // An empty `soldier_id` sorts last because false comes before true. Grade is negated to put
    // the higher one first: grade 3, type 2 gives (false, -3, 2) and precedes grade 2, type 1 with
    // (false, -2, 1). Equal keys keep the order of the barracks' ids.
    std::ranges::stable_sort(ids, {}, [](const std::string& id) {
        const SoldierRow& row = soldier::getConfigById_Lv(id);
        return std::tuple(row.soldier_id.empty(), -row.grade, row.type);
    });
    return ids;
}

bool SquadChoice::offersProduction() const {
    return draft_->kind().isPrewarFormation() && hero().soldier_num < formation::SOLDIER_MAX_NUM;
}

void SquadChoice::switchTo(const std::string& hero) {
    if (hero == hero_ || !draft_->placeOf(hero)) return;
    apply();
    hero_ = hero;
    recommend();
}

void SquadChoice::pickSoldier(const std::string& soldier) {
    if (hero().soldier_id != soldier) draft_->choose(hero_, soldier, std::exchange(pendingRow_, {}));
}

void SquadChoice::apply() {
    if (pendingRow_) draft_->choose(hero_, {}, std::exchange(pendingRow_, {}));
}

/// A hero without soldiers gets the first kind that he can lead and of which some stand by.
void SquadChoice::recommend() {
    if (hero().soldier_id) return;
    for (const std::string& soldier : hero::getSoldierTypesById(hero_).ids)
        if (draft_->supply().canUse(soldier) > 0) return pickSoldier(soldier);
}
