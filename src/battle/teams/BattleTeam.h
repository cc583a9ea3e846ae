#pragma once

#include "battle/teams/TeamBase.h"
#include "battle/teams/TeamBuffs.h"
#include "battle/teams/TeamSlots.h"

namespace battle {

struct TeamStatistics;

/// A hero with a block of soldiers; either may be missing. The field decides where a team goes and whom it
/// fights. How it strikes, is hurt and closes its ranks stands in Attack.h, Hurt.h and Refill.h.
class BattleTeam : public TeamBase {
public:
    /// Makes the figures and gives them the entry's values, bonuses and skills. `heroSlot` is 0 for none.
    BattleTeam(Fight& fight, TeamKind kind, bool enemy, const TeamRecord& entry, int heroSlot);

    // --- Questions

    /// The range of the first soldier, else of the hero.
    double getAtkDis() const;
    double getHeroAtkDis() const { return slots.hero() ? slots.hero()->getAtkDis() : 0; }
    /// Columns of its range that a figure loses by standing behind the front rank; 0 for null.
    int getAttackDisToFirstByHuman(const BattleHuman* figure) const;
    /// The hero's: the soldiers don't count.
    double getHp() const { return slots.hero() ? slots.hero()->getHp() : 0; }
    /// The hero's hit points over the maximum of all living figures.
    double getHpRate() const override;
    /// The hero's `atk_p` and `atk_m`; 0 without him.
    std::pair<double, double> getBasicProperty() const;
    /// A slot's offset from the team's middle: columns towards its back, and places.
    Cell getDeltaPosByIndex(int slot) const {
        return {(rankOf(slot) - middleRank) * SOLDIER_WIDTH * -facingStep(), placeOf(slot) - middlePlace};
    }
    const Bonuses& bonusesOf(const BattleHuman& figure) const {
        return figure.isHero() ? heroBuff : soldierBuff;
    }
    /// Null for a team that the statistics don't count.
    TeamStatistics* statistics();
    /// Adds damage that the team has dealt to its statistics.
    void countOutput(double damage, bool bySoldier);

    // --- State and movement

    /// The figures follow unless the team was attacking.
    void change(TEAM_STATES state);
    /// Not attacking, casting or held.
    bool checkMove() const { return !isAttacking() && !isUsingSkill_ && buffs.counters().noMoving == 0; }
    bool checkMoving() const { return moveLeftTime_ > 0; }
    double moveLeftTime() const { return moveLeftTime_; }
    void setPosition(Cell pos) override;
    /// Once in every state step.
    void update(double seconds);
    RowChange changeRow() const { return changeRow_; }
    void setChangeRow(RowChange change);

    /// −1 while it faces the lower columns, else +1.
    int facingStep() const { return facesBack() ? -1 : +1; }
    /// Turns about if a step of this sign leads backwards.
    void face(int step);
    /// The figures that were in front stay in front. The team stands afterwards, even if it faced that way.
    void turn(TEAM_DIRECTION direction);
    /// Works the shape out again after `structChange`, unless the team is about to be removed.
    const Shape& getStruct() override;

    // --- Bonuses, hurt, anger and the ultimate

    void addPlusBuff(const Bonuses& bonuses, bool heroOnly);
    void teamHurt(Damage damage, TargetKind kind) override;
    double getAnger() const { return slots.hero() ? slots.hero()->getAnger() : 0; }
    /// An invincible team gains none that is `received`: from being hit and from kills. A team that the
    /// computer leads casts its ultimate the moment it is ready.
    void addAnger(double amount, bool received);
    /// It has a living hero with an ultimate and is not silenced.
    bool mayUseSkill() const;
    /// And his anger is full.
    bool checkUseSkill() const { return mayUseSkill() && getAnger() >= fullAnger; }
    /// Empties the anger, and keeps the hero busy for what is left of his skill's duration. All anger gained
    /// until then is lost.
    void beginUsingSkill(double secondsPassed);
    void setUseSkill(bool isUsing);
    bool isUsingSkill() const { return isUsingSkill_; }

    const std::string heroId;  ///< stays when the hero dies
    const std::string teamId;
    const int teamPos;
    const TeamRecord* record = nullptr;  ///< null for a monster
    int soldierType = 1;

    TeamSlots slots;
    bool structChange = true;  ///< the shape must be worked out again
    int destination = 0;       ///< the y of the row that it is changing to

    Bonuses heroBuff, soldierBuff;
    double healthToCome = 0;  ///< which the passive skill will add
    Features soldier_feature;
    TeamBuffs buffs;
    double absorbHurtNum = 0;  ///< the shield
    bool autoSkill = false;    ///< a team of the player's that casts its ultimate by itself

private:
    void makeSoldiers(const SoldierRecord& soldiers, int heroSlot);
    void makeHero(int heroSlot);
    void setProperty(const TeamRecord& entry);

    double spd_m_ = 0;  ///< state steps that one cell takes
    double moveLeftTime_ = 0;
    RowChange changeRow_ = RowChange::None;
    bool isUsingSkill_ = false;
    double skillDuration_ = 0;
};

}  // namespace battle
