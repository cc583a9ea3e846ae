#pragma once

#include "base/Scoped.h"
#include "game/hero/HeroTable.h"

#include <optional>

// What the player could do with his heroes now, for dots, hints and buttons. All of these are false or empty
// for a hero whom he doesn't have, unless they are about summoning.

namespace hero {

// --- Soul stones
/// What it costs to summon the hero.
int getSummonCost(std::string_view id);
/// What his next star costs; 0 beyond the last.
int getNextStarCost(std::string_view id);
/// The bag holds the soul stones to summon him, whether or not he is there already.
bool canGetNewHero(std::string_view id);
bool canLvUpStarByHeroId(std::string_view id);
bool bolMaxStar(std::string_view id);

// --- Ranks
bool getMilitaryLvIsMaxLv(std::string_view id);
/// He wears all five items, and there is a higher rank.
bool checkMitUpAscend(std::string_view id);

// --- Skills
bool bolTeamSklAtv(std::string_view id, std::string_view skill);
/// Unlocked, and not active yet.
bool getLegSklIsAct(std::string_view id, const SlotSkill& skill);
bool canActivationGroupSkillById(std::string_view id);
bool canLvUpHeroSkillByHeroId(std::string_view id);
/// Whether a skill of this upgrade type and level may be raised. If not, the player is told why, or, when it
/// is the cool-down, `offerToClear` is called.
bool judgeSillLvUp(std::string_view id, int type, int level, std::optional<int> secondsLeft,
                   const Scoped<>& offerToClear);

// --- For the guide: a hero who can do what the player has never done with any
std::optional<std::string> checkFirstMitUpAscend();
std::optional<std::string> checkFirstLvUpStar();
std::optional<std::string> checkFirstAtvTeamSkl();
/// The kinds are "lv_up_skl", "lv_up_mit", "lv_up_star" and "lv_up_team_skl".
std::optional<std::string> bolEixtHeroCanDo(std::string_view kind = "lv_up_skl");

// --- For tasks: the player's best
struct Best {
    int value = 0;
    std::vector<std::string> ids;  ///< all heroes of the highest rank; else the one best hero
};
/// Rank 1 when the player has no hero.
Best getMaxLvMitLvHeroId();
Best getMaxStarHero();
Best getMaxSkillLvHero();
inline bool bolHeroMitLvMatch(int rank) { return rank <= getMaxLvMitLvHeroId().value; }
inline bool bolHeroStarMatch(int star) { return star <= getMaxStarHero().value; }
inline bool bolHeroSklLvMatch(int level) { return level <= getMaxSkillLvHero().value; }

}  // namespace hero
