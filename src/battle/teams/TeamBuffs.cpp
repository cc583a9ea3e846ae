/*
 * Applies a team's buffs and takes them back. Start and end run through the same handleBuff(),
 * where the sign of `call` moves counters and bonuses up or down. The counters let buffs overlap:
 * a hold lasts until the last buff that causes it has ended. Other code asks these counters before
 * it moves, hurts or refills the team.
 */
#include "battle/teams/TeamBuffs.h"

#include "battle/fight/Fight.h"
#include "battle/tables/BattleTables.h"
#include "battle/teams/BattleTeam.h"
#include "battle/teams/Hurt.h"
#include "battle/teams/Refill.h"

#include <algorithm>

namespace battle {
namespace {

/// Teams take only states whose `pp_lv` lies below this.
constexpr int mStateLevel = 10;

}  // namespace

TeamBuffs::TeamBuffs(BattleTeam& team) : team_(team), buffStack_(team.fight.tables.buffKinds()) {}

bool TeamBuffs::checkAddBuff(const BuffInfo& buff) const {
    if (buff.isHarmful && counters_.inbuff > 0) return false;
    // The level matters only for buffs that carry a state: at 9 one is taken, at 10 refused.
    if (buff.state != BuffState::None && buff.pp_lv >= mStateLevel) return false;
    return getBuffStack(buff) < buff.stack_limit;
}

void TeamBuffs::addBuff(const BuffInfo& buff, bool heroOnly) {
    if (!checkAddBuff(buff)) return;
    team_.tell(event::BuffAdded{&buff, heroOnly});
    team_.fight.timer.addBuffFunc({&team_, &buff, heroOnly});
    ++buffStack_[buff.kind];
    handleBuff(buff, Call::Start, heroOnly);
}

void TeamBuffs::end(const BuffInfo& buff, bool heroOnly) {
    // Lowered before the event, whose last value says whether the last of this kind is gone: from
    // 2 it is false, from 1 true.
    --buffStack_[buff.kind];
    handleBuff(buff, Call::End, heroOnly);
    team_.tell(event::BuffEnded{&buff, heroOnly, getBuffStack(buff) == 0});
}

// Stops at 0, so an end without a matching start can't leave a debt that would swallow the next
// start.
void TeamBuffs::count(int& counter, Call call) { counter = std::max(0, counter + int(call)); }

void TeamBuffs::handleBuff(const BuffInfo& buff, Call call, bool heroOnly) {
    BattleTimer& timer = team_.fight.timer;
    const bool isEnd = call == Call::End;

    if (!buff.move) count(counters_.noMoving, call);
    if (buff.break_act && !isEnd) timer.breakShakeSkill(team_);
    if (!buff.skill) handleSilence(buff, call);
    if (!buff.attack) count(counters_.noAttacking, call);
    if (buff.inbuff) {
        count(counters_.inbuff, call);
        if (!isEnd) timer.removeHarmfulBuffs(team_);
    }
    if (buff.non_ph) {
        count(counters_.nonPh, call);
        for (BattleHuman* figure : team_.slots.getAllAlive()) figure->setNonPh(*buff.non_ph);
    }
    if (buff.non_mh) {
        count(counters_.nonMh, call);
        for (BattleHuman* figure : team_.slots.getAllAlive()) figure->setNonMh(*buff.non_mh);
    }
    if (buff.state != BuffState::None) handleState(buff.state, call, heroOnly);
    // Has to follow the counting of `noMoving` and `noAction` above, since the ranks don't close
    // while either is over 0.
    if (isEnd && (!buff.move || buff.attacked_react)) checkAbleCover(team_);
    for (const BuffEffect& effect : buff.effect) handleEffect(effect, call, heroOnly);
}

void TeamBuffs::handleSilence(const BuffInfo& buff, Call call) {
    count(counters_.noskill, call);
    team_.tell(event::SilenceChanged{isSilenced(), buff.d_time});
    if (isSilenced())
        team_.fight.timer.breakShakeSkill(team_);
    else
        checkAbleCover(team_);
}

void TeamBuffs::handleState(BuffState state, Call call, bool heroOnly) {
    if (state == BuffState::Stone || state == BuffState::Ice) {
        // Stone and Ice share this counter, so a figure under both is released when the second
        // ends. It counts for the whole team even if `heroOnly`, and so keeps the soldiers from
        // closing ranks too.
        count(counters_.noAction, call);
        for (BattleHuman* figure : team_.slots.getAlive(heroOnly))
            figure->setNoAction(counters_.noAction > 0);
        if (counters_.noAction == 0) team_.change(TEAM_STATES::STAND);
    }
    if (state == BuffState::Sleep || state == BuffState::Coma) team_.change(TEAM_STATES::STAND);
    count(counters_.buffState[int(state)], call);
}

void TeamBuffs::handleEffect(const BuffEffect& effect, Call call, bool heroOnly) {
    switch (effect.kind) {
        case BuffEffect::Kind::Hp:
            // Hit points and anger are given once and not taken back at the end.
            if (call != Call::End) updateHp(team_, effect.value, heroOnly);
            break;
        case BuffEffect::Kind::Anger:
            if (call != Call::End) team_.addAnger(effect.value, false);
            break;
        case BuffEffect::Kind::Shield:  // grows at the end too, and outlasts its buff
            if (const BattleHero* hero = team_.slots.hero())
                team_.absorbHurtNum += hero->attributes().atk_m * effect.value;
            break;
        case BuffEffect::Kind::Bonus:
            // A bonus of 0.2 is added at the start and subtracted at the end, which balances only
            // if both calls get the same `heroOnly`. Unlike addPlusBuff(), this leaves the
            // figures' hit point limits alone.
            team_.heroBuff.*effect.bonus += effect.value * int(call);
            if (!heroOnly) team_.soldierBuff.*effect.bonus += effect.value * int(call);
            break;
        case BuffEffect::Kind::Unread:
            break;
    }
}

}  // namespace battle
