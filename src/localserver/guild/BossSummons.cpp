// The guild's boss comes when its leaders call it. Its state lies in the guild's "boss", and what a member
// has bought against it in his purse.

#include "base/Text.h"
#include "localserver/guild/Guilds.h"
#include "localserver/state/Goods.h"
#include "localserver/state/StartData.h"

#include <algorithm>
#include <cmath>

namespace localserver {

namespace {

constexpr std::int64_t highestLevel = 10, mostInspirations = 4;
constexpr double inspirationPrice = 20;

Data ruleOf(Caller& caller, const char* name) {
    return caller.world.tables.row("union_barrier_general", name);
}

/// The boss's heroes by their places.
Data formOf(Caller& caller) {
    Data form = Data::map();
    for (const Data& team : shared(caller)["camps"]["boss"]["teams"].values())
        form.set(team["team_pos"].text(), team["id"]);
    return form;
}

Data bossOf(Caller& caller, const Guilds& guilds) {
    const Data guild = guilds.own(), purse = guilds.purse();
    Data boss = guild["boss"] ? guild["boss"].clone() : Data::map({{"now_level", 1}});
    const double end = boss["end"].number();
    const bool isOwn = purse["against"].number() == end;
    boss.set("end", {});
    boss.set("max_level", std::min(highestLevel, guild["god_lv"].whole(1) + 1));
    boss.set("boss_time", std::max(0.0, std::floor(end - caller.now)));
    boss.set("revive_time", std::max(0.0, std::floor(purse["revive"].number() - caller.now)));
    boss.set("inspire_num", isOwn ? purse["inspired"].whole() : 0);
    boss.set("summon_time",
             Data::map({{"summon", guild["summoned"].whole()}, {"purchase", guild["purchased"].whole()}}));
    boss.set("boss_form", formOf(caller));
    return boss;
}
bool isBossHere(const Caller& caller, const Guilds& guilds) {
    return guilds.own()["boss"]["end"].number() > caller.now;
}

const Action view("GroupAction.groupBossView", [](Caller& caller, const Data&) -> Answer {
    const Guilds guilds(caller);
    if (!guilds.own()) return notAllowed();
    return Data::map({{"group_score", guilds.own()["group_score"]}, {"group_boss", bossOf(caller, guilds)}});
});

const Action summon("GroupAction.summonGroupBoss", [](Caller& caller, const Data& fields) -> Answer {
    const Guilds guilds(caller);
    Data guild = guilds.own();
    const std::int64_t level = fields["level"].whole(), summoned = guild["summoned"].whole();
    const double left = guild["group_score"].number() - ruleOf(caller, "need_score").number();
    if (guilds.status() < grade::deputy || isBossHere(caller, guilds) || level < 1 ||
        level > bossOf(caller, guilds)["max_level"].whole() ||
        summoned >= ruleOf(caller, "free_time").whole() + guild["purchased"].whole())
        return notAllowed();
    if (left < 0) return Answer::refusal("union_activity_noScore");
    constexpr std::int64_t healthOfLevel = 200'000;
    guild.set("group_score", left);
    guild.set("summoned", summoned + 1);
    guild.set("boss",
              Data::map({{"boss_id", text::of("UB", level)},
                         {"now_level", level},
                         {"boss_hp", level * healthOfLevel},
                         {"boss_hp_max", level * healthOfLevel},
                         {"end", std::floor(caller.now) + ruleOf(caller, "activity_time").number()}}));
    const Data boss = bossOf(caller, guilds);
    caller.push("GUILD_BOSS", Data::map({{"info", boss.clone()}}));
    return boss;
});

const Action addSummon("GroupAction.addSummonBoss", [](Caller& caller, const Data&) -> Answer {
    const Guilds guilds(caller);
    Data guild = guilds.own();
    const std::int64_t bought = guild["purchased"].whole();
    if (guilds.status() < grade::deputy || bought >= ruleOf(caller, "purchase_num").whole())
        return notAllowed();
    Goods goods(caller);
    if (!goods.pay(Data::map({{"D", ruleOf(caller, "price")}}))) return tooPoor();
    guild.set("purchased", bought + 1);
    return goods.answer(Data::map({{"summon_time", bossOf(caller, guilds)["summon_time"]}}));
});

const Action inspire("GroupAction.groupBossInspire", [](Caller& caller, const Data&) -> Answer {
    const Guilds guilds(caller);
    const std::int64_t bought = bossOf(caller, guilds)["inspire_num"].whole();
    if (!isBossHere(caller, guilds) || bought >= mostInspirations) return notAllowed();
    Goods goods(caller);
    if (!goods.pay(Data::map({{"D", inspirationPrice}}))) return tooPoor();
    guilds.purse().set("against", guilds.own()["boss"]["end"]);
    guilds.purse().set("inspired", bought + 1);
    return goods.answer(Data::map({{"inspire_num", bought + 1}}));
});

/// The dearest wait that is shorter than the one left sets the price.
const Action revive("GroupAction.clearUpReviveTime", [](Caller& caller, const Data&) -> Answer {
    Data purse = Guilds(caller).purse();
    const double left = purse["revive"].number() - caller.now;
    if (left <= 0) return notAllowed();
    Data price;
    for (const Data& step : ruleOf(caller, "revive_price").values())
        if (!price && step["remain_time"].number() < left) price = step["D"];
    Goods goods(caller);
    if (!goods.pay(Data::map({{"D", price}}))) return tooPoor();
    purse.set("revive", 0);
    return goods.answer();
});

}  // namespace

}  // namespace localserver
