/*
 * Works out what the lord's level gives to a hero or to the five soldier types, anew at each call.
 * A hero gets each attribute by his own coefficient, while soldiers get shares of the sum of all
 * four.
 */
#include "game/lord/LordAttributes.h"

#include "game/hero/HeroTable.h"
#include "game/lord/LordInfo.h"
#include "game/lord/LordTables.h"

#include <cmath>

namespace {

/// The hero's stats, and the lord's attribute from which each comes.
constexpr std::pair<const char*, double LordBonus::*> heroStats[] = {
    {"atk_p", &LordBonus::t_attack}, {"def_p", &LordBonus::t_def},    {"def_m", &LordBonus::t_def},
    {"hp", &LordBonus::t_hp},        {"atk_m", &LordBonus::t_wisdom},
};

LordBonus presentAttributes() {
    return lordAttribute::getDataByLv(static_cast<int>(lordInfo()["lv"].whole()));
}

}  // namespace

LordAtt::Answer lordAttChangeToHeroAtt(const LordBonus& attributes, std::string_view heroId) {
    LordAtt::Answer stats;
    // A coefficient of 0.15 on an attribute of 130 makes 19.5 and is kept as 19. Defence counts
    // twice, once for each kind.
    for (const auto& [stat, attribute] : heroStats)
        stats[stat] = std::floor(hero::getHeroCoe(heroId, text::of("a_", stat)) * attributes.*attribute);
    return stats;
}

LordAtt::Answer getLordAtt(std::string_view heroId) {
    return lordAttChangeToHeroAtt(presentAttributes(), heroId);
}

std::array<SoldierBonus, 5> getLordToSoldierAttr() {
    const LordBonus lord = presentAttributes();
    const double total = lord.t_attack + lord.t_def + lord.t_hp + lord.t_wisdom;
    std::array<SoldierBonus, 5> bonuses;
    int type = 1;
    // The types begin at 1, so the bonus at index 0 is that of type 1.
    for (SoldierBonus& bonus : bonuses) {
        const LordSoldierRow& row = lordSoldierShares[type++];
        const double share = total * row.attribute_coff;
        // The values go in by position and must keep the order of the fields in `SoldierBonus`.
        bonus = {share * row.atk_p, share * row.atk_m, share * row.def_m, share * row.hp, share * row.def_p};
    }
    return bonuses;
}
