// The guild's boss comes when its leaders call it. Against diamonds the members strike harder and fight again
// sooner.

#include "localserver/guild/BossState.h"
#include "localserver/lord/Lord.h"
#include "localserver/state/Goods.h"

namespace localserver {

namespace {

// For each boss and member, since the count starts anew with the next boss.
constexpr std::int64_t mostInspirations = 4;
constexpr double inspirationPrice = 20;

// Bought summons add to the free ones: with 1 free and 2 bought, a third call still passes and a
// fourth doesn't. renewMembership() sets both counts back to 0 on a new day.
bool hasSummon(Caller& caller, const Data& guild) {
    return guild["summoned"].whole() < bossRule(caller, "free_time").whole() + guild["purchased"].whole();
}
bool hasScore(Caller& caller, const Data& guild) {
    return guild["group_score"].number() >= bossRule(caller, "need_score").number();
}

/// A president of the start data calls the next boss, as long as the guild has summons, once somebody looks
/// for it.
void callBoss(Caller& caller, BossState& boss) {
    const Data guild = boss.guilds().own();
    // A player who leads the guild decides himself, and so does a leader who isn't of the start
    // data. In both cases nothing is called.
    if (boss.guilds().status() == grade::leader || !isFixed(caller, guild["cuid"].text())) return;
    if (!boss.isHere() && hasSummon(caller, guild) && hasScore(caller, guild)) boss.summon(1);
}

const Action view("GroupAction.groupBossView", [](Caller& caller, const Data&) -> Answer {
    // Comes first because a new day brings score and free summons, which callBoss() may need just
    // below.
    renewMembership(caller);
    BossState boss(caller);
    if (!boss.guilds().own()) return notAllowed();
    // Lands the strikes that are due, and closes an expired boss before callBoss() looks for an
    // empty place.
    boss.catchUp();
    callBoss(caller, boss);
    return Data::map(
        {{"group_score", boss.guilds().own()["group_score"].number()}, {"group_boss", boss.told()}});
});

const Action summon("GroupAction.summonGroupBoss", [](Caller& caller, const Data& fields) -> Answer {
    BossState boss(caller);
    const Data guild = boss.guilds().own();
    const std::int64_t level = fields["level"].whole();
    // Only deputies and higher may call, and only levels from 1 up to the highest that the guild
    // has opened.
    if (boss.guilds().status() < grade::deputy || level < 1 || level > boss.highestLevel())
        return notAllowed();
    if (boss.isHere()) return Answer::refusal("union_boss_isHere");
    if (!hasSummon(caller, guild)) return Answer::refusal("union_boss_noSummon");
    if (!hasScore(caller, guild)) return Answer::refusal("msg_code_235");
    boss.summon(level);
    // Pushes the new boss to the caller and notes it as told, so the chore doesn't repeat it.
    boss.tellHealth();
    return boss.told();
});

/// Any member may pay for one more, and for the score that it takes.
const Action addSummon("GroupAction.addSummonBoss", [](Caller& caller, const Data&) -> Answer {
    BossState boss(caller);
    Data guild = boss.guilds().own();
    const std::int64_t bought = guild["purchased"].whole();
    // The limit counts the purchases of the whole guild, not those of this member.
    if (!guild || bought >= bossRule(caller, "purchase_num").whole()) return notAllowed();
    Goods goods(caller);
    if (!goods.pay(Data::map({{"D", bossRule(caller, "price")}}))) return tooPoor();
    guild.set("purchased", bought + 1);
    // Exactly what summon() will take off again, so a bought summon never fails for want of score.
    guild.set("group_score", guild["group_score"].number() + bossRule(caller, "need_score").number());
    // Under a president of the start data the bought summon may be used at once, if no boss is
    // here.
    callBoss(caller, boss);
    boss.tellHealth();
    return goods.answer(Data::map({{"summon_time", boss.told()["summon_time"]}}));
});

const Action inspire("GroupAction.groupBossInspire", [](Caller& caller, const Data&) -> Answer {
    const BossState boss(caller);
    // Read before the purse changes. Against a new boss this is 0 even if the purse still holds a
    // 4 from the last one.
    const std::int64_t bought = boss.inspirations();
    if (!boss.isHere() || bought >= mostInspirations) return notAllowed();
    Goods goods(caller);
    if (!goods.pay(Data::map({{"D", inspirationPrice}}))) return tooPoor();
    // Ties the count to this boss; inspirations() ignores it as soon as the guild's boss has
    // another `end`.
    boss.guilds().purse().set("against", boss.guilds().own()["boss"]["end"]);
    boss.guilds().purse().set("inspired", bought + 1);
    return goods.answer(Data::map({{"inspire_num", bought + 1}}));
});

/// The dearest wait that is shorter than the one left sets the price.
const Action revive("GroupAction.clearUpReviveTime", [](Caller& caller, const Data&) -> Answer {
    Data purse = Guilds(caller).purse();
    const double left = purse["revive"].number() - caller.now;
    if (left <= 0) return notAllowed();
    Data price;
    // The first fitting row wins, so the result hangs on the order of the table. With rows for
    // 600, 300 and 0 seconds in that order and 400 left, the row for 300 sets the price.
    for (const Data& step : bossRule(caller, "revive_price").values())
        if (!price && step["remain_time"].number() < left) price = step["D"];
    Goods goods(caller);
    if (!goods.pay(Data::map({{"D", price}}))) return tooPoor();
    purse.set("revive", 0);
    return goods.answer();
});

}  // namespace

}  // namespace localserver
