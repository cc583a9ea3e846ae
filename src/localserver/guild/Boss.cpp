// A fight against the guild's boss: its health goes down by the damage done, and every fight is paid.

#include "base/Text.h"
#include "localserver/guild/BossState.h"
#include "localserver/stage/Battles.h"
#include "localserver/state/Goods.h"
#include "localserver/task/Deeds.h"

#include <cmath>

namespace localserver {

namespace {

// In seconds, added to the time at which a fight is counted.
constexpr double reviveTime = 180;
constexpr double attackOfLevel = 0.25;  ///< that each level adds to the first one's

/// Multiplies what the camp's heroes strike with.
void strengthen(const Camp& camp, double factor) {
    // The teams' data are shared handles, so this changes the camp itself although it is passed as
    // const. Only the two attack values are touched.
    for (const Data& team : camp.teams.values())
        for (const char* attack : {"atk_p", "atk_m"})
            team["property"].set(attack, team["property"][attack].number() * factor);
}

/// Only what is left of the boss fights.
std::optional<Answer> meetBoss(Caller& caller, const Data&, Match& match) {
    // The order matters: without a guild there is no boss to ask for, and `catchUp` must run
    // before `isHere` and the level are read.
    BossState boss(caller);
    if (!boss.guilds().own()) return notAllowed();
    boss.catchUp();
    if (!boss.isHere()) return Answer::refusal("msg_code_237");
    if (boss.guilds().purse()["revive"].number() > caller.now) return Answer::refusal("union_boss_wait");
    match.enemy = fixedCamp(caller, "boss");
    // Level 1 leaves the attack as it is, and level 5 doubles it: 1 + 0.25 * 4 = 2. The player's
    // own camp grows likewise with the number of inspirations.
    strengthen(match.enemy, 1 + attackOfLevel * double(boss.level() - 1));
    strengthen(match.own, 1 + bossRule(caller, "inspire_rate").number() * double(boss.inspirations()));
    for (const Data& team : match.enemy.teams.values()) {
        team["property"].set("hp", boss.health());
        team["property"].set("hp_max", boss.told()["boss_hp_max"]);
    }
    // An empty result lets the fight go on; an answer would refuse it.
    return {};
}

Data countDamage(Caller& caller, const Fought& fought, Data verdict) {
    BossState boss(caller);
    // Read before the strike, so the reward is that of the level the boss has when the damage
    // comes in.
    const Data row = caller.world.tables.row("union_barrier_reward", text::of("UBR", boss.level()));
    Data won = Data::map();
    const auto win = [&](const std::string& item, std::int64_t count) {
        won.set(item, won[item].whole() + count);
    };
    // Each prize counts as one, and an item named twice adds up. If `strike` returns true, the
    // final kill's items are added to the same sums.
    for (const Data& prize : row["reward"].values()) win(prize["item"].text(), 1);
    if (boss.strike(caller.account->state["uid"].text(), fought.output()))
        for (const auto& [item, count] : row["final_kill_reward"].entries()) win(item, count.whole());
    // Set whatever the outcome: a fight counted at 1000.7 gives 1180, and `meetBoss` refuses the
    // next one until then.
    boss.guilds().purse().set("revive", std::floor(caller.now) + reviveTime);
    boss.tellHealth();
    countDeed(caller, deed::bossFight);
    return award(caller, won, verdict);
}

const BattleEntry boss(BATTLE_TYPE::PVE_BOSS, {meetBoss, countDamage});

const Action ranking("GroupAction.groupBossOutputRank", [](Caller& caller, const Data&) -> Answer {
    const BossState boss(caller);
    if (!boss.guilds().own()) return notAllowed();
    Data info = Data::map();
    int place = 0;
    for (const Data& row : boss.ranking()) {
        // Keys count from 0 but `my_rank` from 1, since `place` has already moved on: the first
        // row has key 0 and rank 1. A player who isn't in the ranking gets no `my_rank`.
        info.set(text::of(place++), row);
        if (row["uid"] == caller.account->state["uid"]) info.set("my_rank", place);
    }
    return info;
});

}  // namespace

}  // namespace localserver
