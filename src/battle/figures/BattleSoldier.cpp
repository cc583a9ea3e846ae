/*
 * Sets up a soldier from his table row, his hero's bonus and the record's property, and names his
 * kind. The bonus has to come before the property, or it would be added on top of the record's
 * final values.
 */
#include "battle/figures/BattleSoldier.h"

#include "battle/fight/Fight.h"
#include "battle/tables/BattleTables.h"
#include "battle/teams/BattleTeam.h"

namespace battle {

BattleSoldier::BattleSoldier(BattleTeam& team, std::string id, const SoldierInfo& row)
    : BattleHuman(team, std::move(id), row.property, false), grade_(row.grade) {}

void BattleSoldier::addAttribute(const SoldierBonus& bonus) {
    attributes_.atk_p += bonus.physicalAttack;
    attributes_.atk_m += bonus.physicalDefence;
    attributes_.def_p += bonus.magicAttack;
    attributes_.def_m += bonus.magicDefence;
    attributes_.hp += bonus.hp;
}

void BattleSoldier::setProperty(const Property& property) {
    if (!property.isGiven()) return;
    property.applyTo(attributes_);
    // Comes after applyTo, because the property may change `lv`.
    attributes_.atk_params = team.fight.tables.soldierAtkParams(grade_, attributes_.lv);
}

int BattleSoldier::getType() const {
    // The result indexes the names in getHumanType, so that array needs an entry for every type up
    // to `Features::types`.
    return attributes_.type >= 1 && attributes_.type <= Features::types ? int(attributes_.type) : 0;
}

std::string_view BattleSoldier::getHumanType() const {
    constexpr std::string_view names[] = {"", "footman", "bowman", "cavalryman", "magicman", "pikeman"};
    return names[getType()];
}

}  // namespace battle
