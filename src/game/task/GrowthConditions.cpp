/*
 * Measures growth conditions against what the player has at the moment of the call; nothing is
 * kept between calls. `evaluate()` picks by type either a single level or a list of levels
 * gathered from buildings, heroes, skills or equipment. `ofOne()`, `counted()` and
 * `countedOrBest()` then turn these into whether the condition is met and the number to show.
 * Which of the three is used decides whether a screen shows a level or a count.
 */
#include "game/task/GrowthConditions.h"

#include "core/tables/ItemTable.h"
#include "game/army/CityArmy.h"
#include "game/army/SoldierStock.h"
#include "game/city/CityMgr.h"
#include "game/hero/HeroMgr.h"
#include "game/hero/HeroTable.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/talent/HLordTalentCommand.h"
#include "game/research/TechnologyMgr.h"
#include "game/task/TaskTables.h"
#include "net/ProxyManager.h"

#include <algorithm>

namespace {

using Levels = std::vector<int>;

GoalProgress ofOne(const GrowthCondition& condition, int level) {
    // Level 0 stands for something the player doesn't have and never meets a condition, not even
    // one that asks for level 0. Level 3 against 5 gives unmet with 3 reached.
    return {level > 0 && level >= condition.level, level};
}

GoalProgress counted(const GrowthCondition& condition, const Levels& levels) {
    const int count =
        static_cast<int>(std::ranges::count_if(levels, [&](int lv) { return lv >= condition.level; }));
    // With levels 5, 7 and 9, a condition of two at level 7 counts 2 and is met.
    return {count >= condition.num, count};
}

/// The same, but where one is enough the progress is the best level.
GoalProgress countedOrBest(const GrowthCondition& condition, const Levels& levels) {
    GoalProgress progress = counted(condition, levels);
    // Only the number shown changes, not whether the condition is met: one at level 10 with a best
    // of 7 shows 7, where the count would be 0. An empty list keeps the count of 0.
    if (condition.num == 1 && !levels.empty()) progress.reached = std::ranges::max(levels);
    return progress;
}

GoalProgress ofBuildings(const GrowthCondition& condition) {
    const bool isAny = condition.key == "build";
    Levels levels;
    for (const auto& [slot, building] : gCityMgr->buildings.getBuildings()) {
        // True for a building that is worked on without being upgraded. Such a building is left
        // out, while one under upgrade still counts with its `build_lv()`.
        const bool isGoingUp = building->isWorkedOn() && !building->isUpgrading();
        if (!isGoingUp && (isAny || building->build_id == condition.key))
            levels.push_back(building->build_lv());
    }
    // For the key "build" and for level 1 the number of buildings is shown; a higher level of one
    // named building shows how far the best has come.
    return isAny || condition.level == 1 ? counted(condition, levels) : countedOrBest(condition, levels);
}

GoalProgress ofTechnology(const GrowthCondition& condition) {
    GoalProgress progress = ofOne(condition, TechnologyMgr::shownLevel(condition.key));
    // A running upgrade keeps the condition unmet even if the shown level is enough; the level
    // itself still shows as progress.
    if (TechnologyMgr::checkTechUpgrading(condition.key)) progress.isMet = false;
    return progress;
}

Levels ofHeroes(int HeroRecord::*level) {
    Levels levels;
    for (const auto& [id, hero] : gHeroMgr->store.had()) levels.push_back(hero.*level);
    return levels;
}

/// Only heroes who have enough stars show as progress.
GoalProgress ofStars(const GrowthCondition& condition) {
    Levels stars = ofHeroes(&HeroRecord::star);
    // With heroes of 3 and 4 stars and 5 wanted, the list becomes empty and the progress is 0, not
    // 4. With 5 and 6 stars and one hero wanted it is 6.
    std::erase_if(stars, [&](int star) { return star < condition.level; });
    return countedOrBest(condition, stars);
}

Levels ofSkills() {
    Levels levels;
    // Adds one entry for each skill of each hero, so `num` counts skills: one hero with three
    // skills at the level adds three.
    for (const auto& [id, owned] : gHeroMgr->store.had())
        for (const hero::SlotSkill& skill : hero::getSkillById(id))
            levels.push_back(owned.shownSkillLv(skill.id));
    return levels;
}

// Takes a plain function pointer, so the lambdas passed to it can't capture anything. Pieces in
// the bag count like worn ones.
Levels ofPieces(int (*levelOf)(const EquipPiece&)) {
    Levels levels;
    for (const EquipPlace place : {EquipPlace::Bag, EquipPlace::Worn})
        for (const EquipPiece& piece : gLordMgr->equipment.pieces(place)) levels.push_back(levelOf(piece));
    return levels;
}

/// 0 for a kind that the city has never had.
int soldierLevel(const std::string& id) {
    // The stock is read only after the check; the 0 otherwise makes `ofOne()` answer unmet.
    return gCityArmy->bolSoldierLvMatchBySId(id, 0) ? stock::of(id).lv : 0;
}

int talentLevel(const std::string& id) {
    const auto& talents = _GPHC<HLordTalentCommand>()->alreadyHaveTalent();
    const auto found = talents.find(id);
    return found == talents.end() ? 0 : found->second.talentLv;
}

}  // namespace

GoalProgress evaluate(const GrowthCondition& condition) {
    // An empty key ends here for every type, even for those that don't read the key, such as
    // `LordLevel`.
    if (condition.key.empty()) return {};
    switch (condition.type) {
        case GrowthType::Building:
            return ofBuildings(condition);
        case GrowthType::Technology:
            return ofTechnology(condition);
        case GrowthType::Soldier:
            return ofOne(condition, soldierLevel(condition.key));
        case GrowthType::HeroLevel:
            // Level and rank show how many heroes pass even where one is enough: a best hero of
            // level 12 against 15 shows 0, not 12.
            return counted(condition, ofHeroes(&HeroRecord::lv));
        case GrowthType::HeroRank:
            return counted(condition, ofHeroes(&HeroRecord::military_lv));
        case GrowthType::HeroStar:
            return ofStars(condition);
        case GrowthType::HeroSkill:
            return countedOrBest(condition, ofSkills());
        case GrowthType::LordLevel:
            return ofOne(condition, gLordMgr->getLordLv());
        case GrowthType::EquipStrength:
            return counted(condition, ofPieces([](const EquipPiece& piece) { return piece.streng; }));
        case GrowthType::EquipQuality:
            return counted(condition,
                           ofPieces([](const EquipPiece& piece) { return int(items[piece.id].quality); }));
        case GrowthType::Talent:
            return ofOne(condition, talentLevel(condition.key));
        case GrowthType::None:
            break;
    }
    return {};
}

GoalProgress getGrowthTaskState(std::string_view id) { return evaluate(GrowthCondition::of(id)); }
