#pragma once

#include "battle/BattleEvents.h"
#include "battle/fight/LogicBase.h"
#include "battle/tables/Attributes.h"

#include <string>

namespace battle {

class BattleHero;
class BattleTeam;
class TeamBase;

/// One figure of a team, hero or soldier. Its team finds its targets, moves it and takes it out.
class BattleHuman : public LogicBase {
public:
    /// Seconds from the start of a strike to its hit, or to the start of its flight.
    static constexpr double atkActDelay = 0.5;

    bool isHero() const { return isHero_; }
    /// Null for a soldier.
    const BattleHero* asHero() const;
    void tell(const BattleEvent::What& what) const;

    // --- Attributes

    const Attributes& attributes() const { return attributes_; }
    /// Of its own attack type.
    double getAtk() const;
    double getAtkByType(AttackType type) const;
    double getDefByType(AttackType type) const;
    double getAtkDis() const { return attributes_.ran_h; }
    bool isLongRange() const;
    /// Pixels a second.
    double getTraSpd() const { return attributes_.tra == Trajectory::Arrow ? G_ARROW_SPEED : G_MAGIC_SPEED; }

    // --- Striking

    /// The cooling runs only while the team attacks.
    void update(double seconds) { attack_interval_ += seconds; }
    /// It has cooled down and is not walking. A `slowness` of 0.5 makes the cooling half as long again.
    bool canStrike(double slowness) const {
        return attack_interval_ >= attributes_.spd_a * (1 + slowness) && !covering;
    }
    virtual void refreshAttackInterval() { attack_interval_ = 0; }
    double attackInterval() const { return attack_interval_; }
    /// The figure's own part of a strike, which is all for show. `target` is null on a wall.
    void attack(const TeamBase& targetTeam, const BattleHuman* target);

    /// Figures have a state for the stage's sake only. A frozen one keeps its own.
    void change(TEAM_STATES state) const;
    void setNoAction(bool noAction);

    /// Marks of the last immunity buff, which outlast it. Hits go by the team's counters instead.
    void setNonPh(double mark) { nonPh_ = mark; }
    void setNonMh(double mark) { nonMh_ = mark; }
    bool checkNonPh() const { return nonPh_ == 1; }
    bool checkNonMh() const { return nonMh_ == 1; }

    // --- Hit points

    double getHp() const { return attributes_.hp; }
    double getMaxHp() const { return maxHp_; }
    bool checkDead() const { return attributes_.hp <= 0; }
    /// Both take a negative amount as 0.
    void dropBlood(double amount, Outcome outcome = Outcome::Plain);
    void addBlood(double amount);
    /// A value above 10 heals that much. Any other is a share of the maximum, so that −50 kills.
    void updateHp(double value);
    /// The hit points with this added, of which a value below 10 is a share.
    double hpWith(double value) const;
    /// The maximum stays, and may be exceeded.
    void addHpLimit(double value) { attributes_.hp = hpWith(value); }
    /// Once, when the record's values are in.
    void setMaxHp();

    const std::string id;
    BattleTeam& team;
    int index = 0;          ///< its slot
    bool covering = false;  ///< it is walking into a gap

protected:
    BattleHuman(BattleTeam& team, std::string id, const Attributes& attributes, bool isHero);

    Attributes attributes_;
    double maxHp_ = 0;

private:
    const bool isHero_;
    double attack_interval_ = 10;  ///< seconds of cooling; enough for a new figure to strike at once
    bool noAction_ = false;
    double nonPh_ = 0, nonMh_ = 0;
};

}  // namespace battle
