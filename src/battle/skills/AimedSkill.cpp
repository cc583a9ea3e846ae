/*
 * Chooses the teams that a skill will hit. skillFindTaget runs the skill's two effects through
 * pick, one on the caster's own army and one on the opposing army, and stores both results with
 * the caster and the skill. playingTime then measures the script towards the first team found. The
 * armies are handed over as the field's own lists, so a rule that sorts one changes the order that
 * later picks see.
 */
#include "battle/skills/AimedSkill.h"

#include "battle/fight/Fight.h"
#include "battle/tables/Animations.h"
#include "battle/tables/Skills.h"
#include "battle/teams/BattleTeam.h"

namespace battle {
namespace {

template <class Test>
Targets allThat(const Teams& candidates, Test test) {
    Targets targets;
    for (TeamBase* team : candidates)
        if (test(*team)) targets.push_back(team);
    return targets;
}

constexpr auto anyTeam = [](const TeamBase&) { return true; };

Targets only(TeamBase* team) {
    Targets targets;
    if (team) targets.push_back(team);
    return targets;
}

/// The first of those whose score is the highest, if that is above `floor`.
template <class List, class Score>
Targets best(const List& candidates, double floor, Score scoreOf) {
    // The comparison is strict, so the first of equals wins and a NaN score is never chosen.
    TeamBase* chosen = nullptr;
    for (TeamBase* team : candidates) {
        if (const double score = scoreOf(*team); score > floor) {
            floor = score;
            chosen = team;
        }
    }
    return only(chosen);
}

Targets drawn(const Teams& candidates, int count, Random& random) {
    Targets left = allThat(candidates, anyTeam), targets;
    for (; count > 0 && !left.empty(); --count) {
        // A position is drawn even when one team is left, so each target uses up one random
        // number. A drawn team leaves the list and cannot come twice; a count of 3 with two teams
        // yields two.
        const std::size_t position = random.upTo(int(left.size())) - 1;
        targets.push_back(left[position]);
        left.removeAt(position);
    }
    return targets;
}

/// Sorts the side itself. By insertion, since that is stable, allocates nothing and bears a rate that is NaN.
Targets weakest(Teams& side, int count) {
    for (std::size_t next = 1; next < side.size(); ++next)
        for (std::size_t i = next; i > 0 && side[i]->getHpRate() < side[i - 1]->getHpRate(); --i)
            std::swap(side[i], side[i - 1]);
    // Relies on allThat testing each team once and in order: the count runs down, and the first
    // `count` of the sorted side pass.
    return allThat(side, [&](const TeamBase&) { return count-- > 0; });
}

Targets pick(BattleTeam& caster, const std::optional<SkillEffect>& effect, Teams& side) {
    if (!effect) return {};
    const auto isOnRow = [&](const TeamBase& team) { return team.point.y == caster.point.y; };
    const auto columnsAhead = [&](const TeamBase& team) {
        // Positive in front of the caster, negative behind: with a step of -1, a team at x 3 is 4
        // columns ahead of a caster at 7.
        return (team.point.x - caster.point.x) * caster.facingStep();
    };

    // Self alone leaves the switch, for the caster at the end. The other rules return from their
    // case, perhaps with no target.
    switch (effect->target.rule) {
        case TargetRule::Self:
            break;
        case TargetRule::All:
            return allThat(side, anyTeam);
        case TargetRule::Random:
            return drawn(side, effect->target.count, caster.fight.random);
        case TargetRule::String:
            return allThat(side, isOnRow);
        case TargetRule::Front:
            return allThat(side, [&](const TeamBase& team) {
                return isOnRow(team) && team.getDirection() != caster.getDirection();
            });
        case TargetRule::Near: {
            constexpr double farthest = 1000;
            const Targets ahead =
                allThat(side, [&](const TeamBase& team) { return isOnRow(team) && columnsAhead(team) >= 0; });
            // The distance is negated because best looks for the highest score: of teams 2 and 5
            // columns ahead, -2 beats -5. A team in the caster's own column counts as distance 0.
            return best(ahead, -farthest, [&](const TeamBase& team) { return -columnsAhead(team); });
        }
        case TargetRule::Far:
            // The floor of 0 rules out teams behind the caster or in his own column.
            return best(allThat(side, isOnRow), 0, columnsAhead);
        case TargetRule::Strong:
            return best(side, 0, [](const TeamBase& team) { return team.getHpRate(); });
        case TargetRule::Weak:
            return weakest(side, effect->target.count);
    }
    return only(&caster);
}

}  // namespace

double AimedSkill::playingTime(int startStep) const {
    // One of the two lists must hold a team before this is called.
    const TeamBase* first = enemies.empty() ? own[0] : enemies[0];
    return skill->script->playingTime(startStep, caster->getWorldPos(), first->getWorldPos());
}

AimedSkill skillFindTaget(BattleTeam& caster, const SkillInfo& skill, AimedSkill::Use use) {
    Field& field = caster.fight.field;
    AimedSkill aimed{.caster = &caster, .skill = &skill, .use = use};
    // The own side is picked first. Random rules draw from the fight's shared generator, so
    // swapping these two lines would change the targets.
    aimed.own = pick(caster, skill.effect_self, field.army(caster.enemy));
    aimed.enemies = pick(caster, skill.effect_enemy, field.army(!caster.enemy));
    return aimed;
}

}  // namespace battle
