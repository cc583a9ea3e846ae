/*
 * Aims skills at the moment they are cast and arranges their release. Skills of the attack order,
 * and ultimates that a team casts by itself, go to the fight's timer together with their lead-in.
 * An ultimate cast by hand goes into `waitingCasts` instead, until `releaseWaitingCasts` releases
 * the whole list. A passive skill skips both and is released as soon as it is aimed.
 */
#include "battle/skills/Casting.h"

#include "battle/fight/Fight.h"
#include "battle/skills/Release.h"
#include "battle/tables/Animations.h"
#include "battle/tables/Skills.h"
#include "battle/teams/BattleTeam.h"

#include <algorithm>

namespace battle {
namespace {

using Use = AimedSkill::Use;

// Compares the caster's address, not its id, so that teams with one id are told apart.
bool hasWaitingCast(const BattleTeam& team) {
    return std::ranges::find(team.fight.waitingCasts, &team, &AimedSkill::caster) !=
           team.fight.waitingCasts.end();
}

/// The first of the player's teams with that id that passes the test.
template <class Test>
BattleTeam* findTeamById(Fight& fight, std::string_view teamId, Test test) {
    // Members for which `asTeam` gives null are passed over. Among teams with one id, the order of
    // the army decides.
    for (TeamBase* member : fight.field.selfArmy)
        if (BattleTeam* team = member->asTeam(); team && team->teamId == teamId && test(*team)) return team;
    return nullptr;
}

BattleTeam* findTeamById(Fight& fight, std::string_view teamId) {
    return findTeamById(fight, teamId, [](const BattleTeam&) { return true; });
}

void recordSkillTime(BattleTeam& team, bool automatic) {
    team.fight.statistics.replay.push_back({team.teamId, team.fight.frameIndex, automatic});
}

std::vector<TeamNo> numbersOf(const Targets& targets) {
    std::vector<TeamNo> numbers;
    for (const TeamBase* team : targets) numbers.push_back(team->no);
    return numbers;
}

}  // namespace

void useActiveSkill(BattleTeam& team, const HeroSkill& skill) {
    if (!skill.row) return;
    // Nothing checks the targets here, since `release_skill` drops a skill that has none.
    team.fight.timer.addShakeSkillFunc(skillFindTaget(team, *skill.row, Use::AttackOrder), skill.leadIn);
}

void job::PassiveFires::run() const { release_skill(skillFindTaget(*team, *skill, Use::Passive)); }

void enemyUseSkill(BattleTeam& team) {
    const SkillInfo* skill = team.slots.hero()->skill(BattleHero::ultimate).row;
    if (!skill) return;
    const AimedSkill aimed = skillFindTaget(team, *skill, Use::UltimateByItself);
    // Must come before `playingTime`, which needs a target. Without one, neither the event nor the
    // timer hears of the skill.
    if (!aimed.hasTargets()) return;
    team.tell(event::UltimateBegun{skill, aimed.playingTime(1)});
    team.fight.timer.addShakeSkillFunc(aimed, skill->script->leadIn());
}

void teamUseSkill(BattleTeam& team) {
    enemyUseSkill(team);
    team.beginUsingSkill(0);
}

bool isReadyToCast(const BattleTeam& team) {
    // A cast by hand calls `beginUsingSkill` only at its release, so until then the waiting list
    // is what stops a second cast.
    const bool isCharged = team.fight.switches.open ? team.mayUseSkill() : team.checkUseSkill();
    return isCharged && !hasWaitingCast(team);
}

Cast castByHand(Fight& fight, std::string_view teamId) {
    BattleTeam* team = findTeamById(fight, teamId);
    if (!team) return {CastRefusal::UnknownTeam};
    if (!isReadyToCast(*team)) return {CastRefusal::NotReady};
    const BattleHero& hero = *team->slots.hero();
    const SkillInfo* skill = hero.skill(BattleHero::ultimate).row;
    if (!skill || !hero.ultimateForAiming()) return {CastRefusal::NoTarget};

    AimedSkill aimed = skillFindTaget(*team, *hero.ultimateForAiming(), Use::UltimateByHand);
    if (!aimed.hasTargets()) return {CastRefusal::NoTarget};
    // The row used for aiming only picks the targets. The ultimate's own row must be back before
    // the cast is queued and timed, as its script and effects are the ones that play.
    aimed.skill = skill;
    fight.waitingCasts.push_back(aimed);
    recordSkillTime(*team, false);
    return {.team = team->no,
            .skill = skill,
            .enemyTargets = numbersOf(aimed.enemies),
            .ownTargets = numbersOf(aimed.own),
            .leadIn = skill->script->leadIn(),
            .playingTime = aimed.playingTime(1)};
}

CastRefusal castBySwitch(Fight& fight, std::string_view teamId) {
    // Two teams can have one id, and the switch makes both cast.
    BattleTeam* ready = findTeamById(
        fight, teamId, [](const BattleTeam& team) { return team.checkUseSkill() && !hasWaitingCast(team); });
    // The second search has no test, and so tells a team that isn't ready from an unknown id.
    if (!ready) return findTeamById(fight, teamId) ? CastRefusal::NotReady : CastRefusal::UnknownTeam;
    recordSkillTime(*ready, true);
    teamUseSkill(*ready);
    return CastRefusal::None;
}

void releaseWaitingCasts(Fight& fight) {
    // Nothing called in this loop may add a cast, because growing the list could invalidate the
    // loop's iterators.
    for (const AimedSkill& aimed : fight.waitingCasts) {
        release_skill(aimed);
        aimed.caster->beginUsingSkill(aimed.skill->script->leadIn());
    }
    fight.waitingCasts.clear();
}

}  // namespace battle
