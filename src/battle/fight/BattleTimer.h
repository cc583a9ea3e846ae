#pragma once

#include "battle/BattleEnums.h"
#include "battle/fight/TimerList.h"
#include "battle/skills/AimedSkill.h"

#include <variant>

namespace battle {

class BattleHuman;
struct BuffInfo;

/// What can be put off. Each is run by the room that asks for it.
namespace job {

struct HitLands {
    BattleHuman* figure;
    BattleTeam* attacker;  ///< gets the anger for a kill; null for a skill
    double hurt;
    Outcome outcome;
    void run() const;
};
struct ShotLeaves {
    BattleHuman* figure;
    TeamNo targetTeam;
    FigureNo target;
    void run() const;
};
struct WalkEnds {
    BattleHuman* figure;
    int slot;
    void run() const;
};
struct UltimateEnds {
    BattleTeam* team;
    void run() const;
};
struct PassiveFires {
    BattleTeam* team;
    const SkillInfo* skill;
    void run() const;
};
/// Of a wall or a monster.
struct TimeRunsOut {
    TeamBase* team;
    void run() const;
};

}  // namespace job

using DelayedAction = std::variant<job::HitLands, job::ShotLeaves, job::WalkEnds, job::UltimateEnds,
                                   job::PassiveFires, job::TimeRunsOut>;

struct RunningBuff {
    BattleTeam* team;
    const BuffInfo* buff;
    bool heroOnly;
};

/// The battle's only clock for delayed work. Times are counted down by repeated subtraction, so a delay of
/// 0.2 s runs in the seventh frame after.
class BattleTimer {
public:
    /// An action without a delay runs twice: at once, and again in the next update.
    void addFunction(const LogicBase& owner, double delay, const DelayedAction& action);
    /// Releases the skill after its lead-in, unless the cast is broken or its team is gone.
    void addShakeSkillFunc(const AimedSkill& skill, double leadIn);
    void breakShakeSkill(const LogicBase& caster);
    /// Lands a released skill, whatever becomes of its caster.
    void addSkillFunc(const AimedSkill& skill, double delay);
    /// Ticks the buff after each of its intervals; the last tick is its end.
    void addBuffFunc(const RunningBuff& running);
    /// Both end the team's buffs at once.
    void removeHarmfulBuffs(const LogicBase& team);
    void removeAllBuff(const LogicBase& team);

    /// Walks the four lists in the order in which they stand here.
    void update(double dt);

    // Their room is well above what nine teams a side need, so that no frame allocates.
    TimerList<DelayedAction> funcs{1024};
    TimerList<AimedSkill> shakeSkillFuncs{64};
    TimerList<RunningBuff> buffFuncs{512};
    TimerList<AimedSkill> skillFuncs{64};
};

}  // namespace battle
