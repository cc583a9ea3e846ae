#pragma once

#include "battle/BattleRecord.h"
#include "battle/figures/BattleSoldier.h"

namespace battle {

struct HeroInfo;
struct MonsterOrder;

/// One of a hero's four skills, looked up when he is set up.
struct HeroSkill {
    bool exists = false;             ///< his row names one
    const SkillInfo* row = nullptr;  ///< at his level of it; null where the table lacks that
    double leadIn = 0;               ///< seconds
};

/// The head of a team: a figure with anger, skills and an order in which it uses them.
class BattleHero : public BattleHuman {
public:
    /// Skills are numbered as in the hero's row; 1 and 2 are those of the attack order.
    static constexpr int normalAttack = 0, ultimate = 3, passive = 4;

    BattleHero(BattleTeam& team, const HeroInfo& row);

    // --- Set-up

    /// From the base statistics of his row. Only a hero whom players can own gives any.
    SoldierBonus getBuffAttribute() const;
    void setProperty(const Property& property);
    void setCoff(const MonsterOrder& factors);
    /// Those that the entry's `property` names, else those of his row. Without levels all are at level 1.
    void setHeroSkills(const TeamRecord& entry);
    void addInitialAnger();

    // --- Skills

    /// By its number, from 1 to 4.
    const HeroSkill& skill(int number) const { return skills_[number - 1]; }
    /// Null unless the record gives him a level of it.
    const SkillInfo* passiveSkill() const { return hasPassive_ ? skill(passive).row : nullptr; }
    /// A cast by hand picks its targets by the ultimate's first level.
    const SkillInfo* ultimateForAiming() const { return ultimateForAiming_; }
    /// What comes next: `normalAttack` or the number of a skill.
    int getAtkOrder() const { return atkOrder_.empty() ? normalAttack : atkOrder_[atkIndex_]; }
    std::size_t atkIndex() const { return atkIndex_; }
    /// Also moves the attack order on.
    void refreshAttackInterval() override;

    // --- Anger

    double getAnger() const { return attributes_.anger; }
    /// Stops at `fullAnger`, and has no lower bound.
    void addAnger(double amount);
    void setAnger(double anger);

    Bonuses lordProperty;

private:
    const HeroInfo& row_;
    std::array<HeroSkill, 4> skills_;
    const SkillInfo* ultimateForAiming_ = nullptr;
    bool hasPassive_ = false;
    std::vector<int> atkOrder_;
    std::size_t atkIndex_ = 0;
    std::size_t loopStart_ = 0;  ///< where the order goes on after its end
};

}  // namespace battle
