/*
 * Keeps the battle's delayed work in four countdown lists: general actions, casts in their
 * lead-in, running buffs and released skills. Other code adds entries, and `update` counts each
 * list down and hands what is due to the job, skill or buff that it names. Entries with an owner
 * can be dropped early, which discards a cast but ends a buff properly.
 */
#include "battle/fight/BattleTimer.h"

#include "battle/skills/Release.h"
#include "battle/tables/Buffs.h"
#include "battle/teams/BattleTeam.h"

#include <cmath>

namespace battle {
namespace {

constexpr auto any = [](const auto&) { return true; };

void run(const DelayedAction& action) {
    std::visit([](const auto& job) { job.run(); }, action);
}

void end(const RunningBuff& running) { running.team->buffs.end(*running.buff, running.heroOnly); }

}  // namespace

void BattleTimer::addFunction(const LogicBase& owner, double delay, const DelayedAction& action) {
    if (delay <= 0) run(action);
    funcs.add(&owner, delay, action);
}

void BattleTimer::addShakeSkillFunc(const AimedSkill& skill, double leadIn) {
    shakeSkillFuncs.add(skill.caster, leadIn, skill);
}

void BattleTimer::breakShakeSkill(const LogicBase& caster) {
    // The empty callback lets the cast vanish without releasing anything.
    shakeSkillFuncs.drop(caster, any, [](const AimedSkill&) {});
}

void BattleTimer::addSkillFunc(const AimedSkill& skill, double delay) {
    // Without an owner, the entry isn't tied to any team's departure.
    skillFuncs.add(nullptr, delay, skill);
}

void BattleTimer::addBuffFunc(const RunningBuff& running) {
    // A buff of 5 s with an interval of 2 s gets ceil(2.5) = 3 runs: two ticks, then its end after
    // 6 s. Without an interval it gets a single run, its end.
    const double duration = running.buff->d_time, interval = running.buff->interval.value_or(duration);
    buffFuncs.add(running.team, interval, running, std::ceil(duration / interval));
}

void BattleTimer::removeHarmfulBuffs(const LogicBase& team) {
    const auto isHarmful = [](const RunningBuff& running) { return running.buff->isHarmful; };
    buffFuncs.drop(team, isHarmful, end);
}

void BattleTimer::removeAllBuff(const LogicBase& team) { buffFuncs.drop(team, any, end); }

void BattleTimer::update(double dt) {
    funcs.update(dt, [](const DelayedAction& action, bool) { run(action); });
    shakeSkillFuncs.update(dt, [](const AimedSkill& skill, bool) { release_skill(skill); });
    buffFuncs.update(dt, [](const RunningBuff& running, bool isLast) {
        if (isLast) return end(running);
        running.team->buffs.tick(*running.buff, running.heroOnly);
    });
    skillFuncs.update(dt, [](const AimedSkill& skill, bool) { land(skill); });
}

}  // namespace battle
