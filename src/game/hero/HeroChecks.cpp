/*
 * Answers from the present state of the store, the bag and the skill cool-down, and keeps nothing
 * between calls. Checks on one hero are plain functions of an id, so firstWho and firstTime can
 * run them over the sorted heroes to find whom a hint should name. The functions for the player's
 * best go through the same sorted list. judgeSillLvUp differs from the other checks in that it
 * also tells the player the reason for a refusal.
 */
#include "game/hero/HeroChecks.h"

#include "game/hero/HeroMgr.h"
#include "game/hero/MilitaryTables.h"
#include "game/hero/SkillTables.h"
#include "game/items/UserItemMgr.h"
#include "ui/prompts/Prompts.h"

#include <algorithm>

namespace {

constexpr std::string_view skillBook = "MT2";
/// His first promotion doesn't count as the player's.
constexpr std::string_view guideHero = "H21";

// Null for a hero whom the player doesn't have, so callers test it before they read the record.
const HeroRecord* owned(std::string_view id) { return gHeroMgr->store.find(id); }
std::vector<const HeroRecord*> sortedHeroes() { return gHeroMgr->store.getSortHeroData().had; }

int soulStonesFor(std::string_view id, int star) {
    return hero_soulstone::getBuySoulStoneNumByStar(id, star, gHeroMgr->store.getQualityByHeroId(id));
}

using Can = bool (*)(std::string_view id);

// The sort order decides who is named when several heroes qualify.
std::optional<std::string> firstWho(Can can) {
    for (const HeroRecord* hero : sortedHeroes())
        if (can(hero->id)) return hero->id;
    return {};
}

/// Nobody, once any hero has done it.
std::optional<std::string> firstTime(bool (*hasDone)(const HeroRecord*), Can can) {
    return std::ranges::any_of(sortedHeroes(), hasDone) ? std::nullopt : firstWho(can);
}

int highestSkillLv(const HeroRecord& hero) {
    int highest = 0;
    // Compares the levels as shown, not the stored ones. A hero without skills gives 0.
    for (const auto& [skill, level] : hero.skills) highest = std::max(highest, hero.shownSkillLv(skill));
    return highest;
}

/// The first number of a hero's standing is the value.
hero::Best bestBy(std::array<int, 3> (*standing)(const HeroRecord*)) {
    const auto all = sortedHeroes();
    // The maximum of an empty range is undefined, so this must come first.
    if (all.empty()) return {};
    // Standings compare number by number, so later ones only break ties. Among full equals the
    // first in sort order wins.
    const HeroRecord* best = std::ranges::max(all, {}, standing);
    return {standing(best).front(), {best->id}};
}

}  // namespace

namespace hero {

// Takes the star from the hero table and not from a record, so it also works before he is
// summoned.
int getSummonCost(std::string_view id) { return soulStonesFor(id, heroes[id].star); }

int getNextStarCost(std::string_view id) { return owned(id) ? soulStonesFor(id, owned(id)->star + 1) : 0; }

// An unknown id is refused before its cost is looked at.
bool canGetNewHero(std::string_view id) { return heroes.find(id) && getSummonCost(id) <= soulStonesOf(id); }

bool canLvUpStarByHeroId(std::string_view id) {
    // The test for the highest star is needed because the cost beyond it is 0, which any bag would
    // cover.
    return owned(id) && !bolMaxStar(id) && getNextStarCost(id) <= soulStonesOf(id);
}

bool bolMaxStar(std::string_view id) { return owned(id) && owned(id)->star >= owned(id)->max_star; }

bool getMilitaryLvIsMaxLv(std::string_view id) {
    return owned(id) && owned(id)->military_lv >= hero_military::getHeroMilitaryMaxLv();
}

bool checkMitUpAscend(std::string_view id) {
    return owned(id) && HeroRanks::getMilitaryStateByHIdu(*owned(id)) == HeroRanks::Offer::RankUp;
}

bool bolTeamSklAtv(std::string_view id, std::string_view skill) {
    return owned(id) && owned(id)->skill_m.contains(skill);
}

bool getLegSklIsAct(std::string_view id, const SlotSkill& skill) {
    return owned(id) && checkLegSikillIsUnlock(*owned(id), skill.slot) && !bolTeamSklAtv(id, skill.id);
}

bool canActivationGroupSkillById(std::string_view id) {
    if (!owned(id)) return false;
    const auto legion = getGroupSkillById(id);
    const auto [first, last] = getHeroCurrentLegSkillsPos(*owned(id));
    // Positions count from 1, hence the `- 1` below. The window is cut to the list: 8 to 12 with
    // ten skills tries 10, 9 and 8.
    for (int position = std::min(last, int(legion.size())); position >= std::max(first, 1); --position)
        if (getLegSklIsAct(id, legion[position - 1])) return true;
    return false;
}

bool canLvUpHeroSkillByHeroId(std::string_view id) {
    const HeroRecord* hero = owned(id);
    // The cool-down is shared by all heroes, so while it runs none of them passes.
    if (!hero || gHeroMgr->skillCd.getCleanTime()) return false;
    int position = 0;
    for (const SlotSkill& own : getSkillById(id)) {
        // Counted before any `continue`, so that skipped skills keep their place in the numbering.
        ++position;
        const int level = hero->getSkillLv(own.id);
        const SkillRow* row = skill::find(own.id, level);
        if (!row || level >= skill::getLvLimitByType(position)) continue;
        // A skill must stay below the hero's level less the gap: at hero level 20 with a gap of 5,
        // skill level 14 passes and 15 doesn't.
        if (level >= hero->lv - skill::getUpgrade(position, level).lv_gap) continue;
        if (gItemMgr->getItemById(skillBook) > skill::getUpgrade(row->type, level).item_num) return true;
    }
    return false;
}

bool judgeSillLvUp(std::string_view id, int type, int level, std::optional<int> secondsLeft,
                   const Scoped<>& offerToClear) {
    if (!owned(id)) return false;
    const SkillUpgradeRow& upgrade = skill::getUpgrade(type, level);
    // The order matters: the cool-down comes last, so the player isn't offered to clear it for an
    // upgrade that its limit or the hero's level would refuse anyway.
    if (level >= skill::getLvLimitByType(type))
        showMsg("hero_tips4");
    else if (level >= owned(id)->lv - upgrade.lv_gap)
        showMsg("hero_sktips_1");
    else if (secondsLeft > upgrade.time_limit || gHeroMgr->skillCd.getCleanTime())
        offerToClear();
    else
        return true;
    return false;
}

std::optional<std::string> checkFirstMitUpAscend() {
    // The guide's hero is left out on both sides: his rank doesn't end the hint, and he isn't
    // named by it.
    return firstTime([](const HeroRecord* hero) { return hero->id != guideHero && hero->military_lv >= 2; },
                     [](std::string_view id) { return id != guideHero && checkMitUpAscend(id); });
}

std::optional<std::string> checkFirstLvUpStar() {
    // A second star ends the hint however the hero came by it.
    return firstTime([](const HeroRecord* hero) { return hero->star >= 2; }, canLvUpStarByHeroId);
}

std::optional<std::string> checkFirstAtvTeamSkl() {
    return firstTime([](const HeroRecord* hero) { return !hero->skill_m.empty(); },
                     canActivationGroupSkillById);
}

std::optional<std::string> bolEixtHeroCanDo(std::string_view kind) {
    // Unlike the other kinds, this one goes on after the player has done it once. An unknown kind
    // names nobody.
    if (kind == "lv_up_skl") return firstWho(canLvUpHeroSkillByHeroId);
    if (kind == "lv_up_mit") return checkFirstMitUpAscend();
    if (kind == "lv_up_star") return checkFirstLvUpStar();
    if (kind == "lv_up_team_skl") return checkFirstAtvTeamSkl();
    return {};
}

Best getMaxLvMitLvHeroId() {
    Best best{.value = 1};
    for (const HeroRecord* hero : sortedHeroes()) {
        // A higher rank starts a fresh list, and the next line then adds this hero to it. Ranks 2,
        // 3, 3 thus end with the two heroes of rank 3.
        if (hero->military_lv > best.value) best = {.value = hero->military_lv};
        if (hero->military_lv == best.value) best.ids.push_back(hero->id);
    }
    return best;
}

Best getMaxStarHero() {
    return bestBy([](const HeroRecord* hero) {
        return std::array{hero->star, hero->quality, hero->military_lv};
    });
}

Best getMaxSkillLvHero() {
    // The hero's level breaks ties; the 0 only fills the third place of the standing.
    return bestBy([](const HeroRecord* hero) { return std::array{highestSkillLv(*hero), hero->lv, 0}; });
}

}  // namespace hero
