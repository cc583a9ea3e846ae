/*
 * Holds the choice of soldiers, heroes and lord for one target and turns it into a request to the
 * server. choose() cuts soldiers to what is at home and to soldierLimit(), which depends on the
 * heroes, so heroes are settled before soldiers. A target with a time_id means hiding: no heroes,
 * no limit but the number at home, and a different request at the end.
 */
#include "game/world/orders/ArmyDraft.h"

#include "core/tables/CommonEnums.h"
#include "game/cityfunctions/sanctuary/HSanctuaryCommand.h"
#include "game/hero/HHerosCommand.h"
#include "game/lord/HLordCommand.h"
#include "game/world/HWorldCommand.h"
#include "game/world/SWorldCommand.h"
#include "game/world/WorldMgr.h"
#include "game/world/orders/OrdersToMarches.h"
#include "net/ProxyManager.h"
#include "ui/prompts/Prompts.h"

#include <algorithm>
#include <numeric>
#include <ranges>

ArmyDraft::ArmyDraft(SHOW_ACTIONVIEW target) : target_(std::move(target)) { countSoldiers(); }

bool ArmyDraft::countSoldiers() {
    std::vector<Kind> now;
    for (const auto& usable : gWorldMgr->getQuickMarchData(false, false).soldiers) {
        const auto known = std::ranges::find(soldiers_, usable.id, &Kind::id);
        // Keeps the player's choice as far as possible: 50 chosen with 30 left become 30, and a
        // new kind starts at 0.
        const int chosen = known == soldiers_.end() ? 0 : std::min(known->chosen, usable.num);
        now.push_back({usable.id, usable.num, chosen, usable.weight});
    }
    // Choices and weights don't count as a change. The comparison has to come before the move,
    // which overwrites the old list.
    const auto count = [](const Kind& kind) { return std::pair(kind.id, kind.usable); };
    const bool isNew = !std::ranges::equal(soldiers_, now, {}, count, count);
    soldiers_ = std::move(now);
    return isNew;
}

int ArmyDraft::heroLimit() const {
    return isHiding() || !WorldMgr::checkHeroCanMarch(target_.marchType) ? 0 : gWorldMgr->getHeroLimit();
}

bool ArmyDraft::canTakeLord() const {
    return _GPHC<HLordCommand>()->getLordState() == LordState::LORD_STATE_NORMAL;
}

int ArmyDraft::soldierLimit() const {
    const auto usable = soldiers_ | std::views::transform(&Kind::usable);
    if (isHiding()) return std::accumulate(usable.begin(), usable.end(), 0);
    // With a limit of 1000, 200 more from heroes and a canHelpNum of 500, 500 may go; without
    // canHelpNum, 1200.
    const int most = int(gWorldMgr->getSoldierLimit()) + WorldMgr::getHeroPlusToSoldierLimit(heros_);
    return std::min(most, target_.canHelpNum.value_or(most));
}

int ArmyDraft::soldierCount() const {
    const auto chosen = soldiers_ | std::views::transform(&Kind::chosen);
    return std::accumulate(chosen.begin(), chosen.end(), 0);
}

int ArmyDraft::load() const {
    int load = 0;
    for (const Kind& kind : soldiers_) load += kind.chosen * kind.weight;
    return load;
}

int ArmyDraft::stock() const {
    if (target_.marchType != March_Type::MARCH_TP_COLLECT) return 0;
    const auto cell = _GPSC<SWorldCommand>()->cellAt(target_.meshId);
    return cell ? int(cell->info.num) : 0;
}

std::map<std::string, int> ArmyDraft::chosen() const {
    std::map<std::string, int> counts;
    for (const Kind& kind : soldiers_)
        if (kind.chosen > 0) counts[kind.id] = kind.chosen;
    return counts;
}

int ArmyDraft::marchTime() const {
    return WorldMgr::getMarchTime(_GPHC<HWorldCommand>()->getSelfMeshId(), target_.meshId, target_.marchType,
                                  chosen());
}

void ArmyDraft::choose(const std::string& id, int count) {
    const auto kind = std::ranges::find(soldiers_, id, &Kind::id);
    if (kind == soldiers_.end()) return;
    // Freed first, so that room() counts the kind's own soldiers as available: with a limit of
    // 100, 70 of other kinds and 20 of this one, a wish for 50 gives 30.
    kind->chosen = 0;
    kind->chosen = std::clamp(count, 0, std::min(kind->usable, room()));
}

void ArmyDraft::chooseHeros(std::vector<std::string> heros) {
    heros_ = std::move(heros);
    if (heros_.size() > std::size_t(heroLimit())) heros_.resize(heroLimit());
    keepWithinLimit();
}

/// The weakest stay at home when a hero with room for them does.
void ArmyDraft::keepWithinLimit() {
    // The best come first in the list, so it is walked backwards. With 30 too many, a last kind of
    // 20 drops to 0 and the next gives up 10, as the excess is counted anew for each kind.
    for (Kind& kind : std::views::reverse(soldiers_))
        kind.chosen -= std::clamp(soldierCount() - soldierLimit(), 0, kind.chosen);
}

void ArmyDraft::chooseQuickly() {
    heros_ = gWorldMgr->getQuickMarchData(heroLimit() > 0, hasLord_).heros;
    // All choices go back to 0 first, otherwise weaker kinds chosen earlier would take room from
    // the best, which are filled first.
    for (Kind& kind : soldiers_) kind.chosen = 0;
    for (const Kind& kind : soldiers_) choose(kind.id, kind.usable);
}

void ArmyDraft::chooseAgain(const Data& formation) {
    const auto& atHome = _GPHC<HHerosCommand>()->heroInCity();
    std::vector<std::string> heros;
    for (const Data& hero : formation["hero"].values())
        if (atHome.contains(hero.text())) heros.push_back(hero.text());
    // Heroes go before soldiers, as their bonus decides how many choose() lets through.
    chooseHeros(std::move(heros));
    takeLord(formation["lord"].whole() != 0);
    formation["soldier"].each(
        [this](std::string_view id, const Data& count) { choose(std::string(id), int(count.whole())); });
}

FormationDataStruct ArmyDraft::formation() const {
    FormationDataStruct army{.lord = hasLord_ ? int(LordState::LORD_STATE_MARCH) : 0};
    for (const std::string& hero : heros_) army.hero.push_back({hero, "1"});
    for (const auto& [id, count] : chosen()) army.soldier.push_back({id, std::to_string(count)});
    return army;
}

void ArmyDraft::send(const Scoped<>& left) const {
    // An army needs soldiers, except that the lord may hide alone.
    if (soldierCount() == 0 && !(isHiding() && hasLord_)) return showMsg("march_choose_soldiers");
    if (!isHiding())
        return requestMarch({.tp = target_.marchType,
                             .k = target_.kingdom,
                             .target = target_.meshId,
                             .formation = formation(),
                             .massId = target_.massId,
                             .lastTime = target_.lastTime},
                            left);
    _GPHP<HSanctuaryProxy>()->requestShelterSoldiers(
        int(text::toWhole(target_.time_id).value_or(0)),
        {hasLord_ ? int(LordState::LORD_STATE_SHELTER) : 0, chosen()});
    // Hiding calls `left` right after the request is made; a march hands it to requestMarch()
    // instead.
    left();
}
