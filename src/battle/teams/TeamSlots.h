#pragma once

#include "battle/field/Shape.h"
#include "battle/fight/ShortList.h"
#include "battle/figures/BattleHero.h"

namespace battle {

using Figures = ShortList<BattleHuman*, teamSlots>;
using Soldiers = ShortList<BattleSoldier*, teamSlots>;

/// A team's living figures and the fifteen slots in which they stand.
///
/// Only death clears a slot. A figure that has moved on is still named by its old slot until another takes
/// that, and strikes aimed there hit it.
class TeamSlots {
public:
    /// Null once he is dead.
    BattleHero* hero() const { return hero_; }
    /// In the order in which they were made.
    const Soldiers& soldiers() const { return soldiers_; }
    BattleSoldier* firstSoldier() const { return soldiers_.empty() ? nullptr : soldiers_[0]; }
    /// The soldiers, then the hero.
    Figures getAllAlive() const;
    /// All, or the hero alone if he lives.
    Figures getAlive(bool heroOnly) const;
    bool checkAllDead() const { return !hero_ && soldiers_.empty(); }
    /// Some soldier is walking into a gap.
    bool checkCovering() const;
    Shape::Ranks occupiedRanks() const;

    /// Whom the slot names, or null.
    BattleHuman* at(int slot) const { return pos_[slot - 1]; }
    const std::array<BattleHuman*, teamSlots>& getFormation() const { return pos_; }

    void add(BattleSoldier& soldier, int slot);
    void add(BattleHero& hero, int slot);
    void remove(const BattleHuman& figure);
    /// `reserve` is for a figure that has yet to walk there: nobody is told.
    void reserve(BattleHuman& figure, int slot);
    void setIndex(BattleHuman& figure, int slot);
    void swapRanks(int rank, int otherRank);
    /// Turns and walks can leave a soldier in no slot at all. When few are left, or no slot names anybody,
    /// each is named by his own again, so that strikes can find him.
    void repair();

private:
    BattleHero* hero_ = nullptr;
    Soldiers soldiers_;
    std::array<BattleHuman*, teamSlots> pos_{};
};

}  // namespace battle
