#pragma once

#include "battle/figures/BattleHuman.h"

namespace battle {

struct SoldierInfo;

/// What a hero gives each of his soldiers.
struct SoldierBonus {
    double physicalAttack = 0, physicalDefence = 0, magicAttack = 0, magicDefence = 0, hp = 0;
};

class BattleSoldier : public BattleHuman {
public:
    BattleSoldier(BattleTeam& team, std::string id, const SoldierInfo& row);

    /// The physical defence lands on `atk_m` and the magic attack on `def_p`, as on the game server.
    void addAttribute(const SoldierBonus& bonus);
    /// Replaces what it names, the hero's bonus included. Only a property gives an attack parameter.
    void setProperty(const Property& property);

    /// From 1 to 5; 0 for any other `type`.
    int getType() const;
    /// "footman" to "pikeman"; empty for any other `type`.
    std::string_view getHumanType() const;
    double getDmgHero() const { return attributes_.dmghero; }

private:
    const int grade_;
};

}  // namespace battle
