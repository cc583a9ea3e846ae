// What a player can do for his own lord while he is held or dead. `Lord` moves the prison record on.

#include "localserver/items/Items.h"
#include "localserver/lord/Lord.h"
#include "localserver/world/Troops.h"

#include <cmath>

namespace localserver {

namespace {

/// Nothing unless he is in prison and has drunk no poison.
Data jailOfLiving(const Lord& lord) {
    const Data jail = lord.record["jail"];
    const bool isHeld = lord.record["lordState"].whole() == lordState::prison;
    return isHeld && jail["status"].whole() != jailState::poison ? jail : Data();
}

Answer setFree(Caller& caller, const Lord& lord) {
    bringLordHome(caller);
    return lord.goods.answer();
}

const Action payRansom("Prison_Deliver_Ransom", [](Caller& caller, const Data&) -> Answer {
    Lord lord(caller);
    const double ransom = jailOfLiving(lord)["ransom"].number();
    if (ransom <= 0) return notAllowed();
    return lord.goods.pay(Data::map({{"G", ransom}})) ? setFree(caller, lord) : tooPoor();
});

/// It is free once he has been dead for his time.
const Action revive("Prison_Resurrection", [](Caller& caller, const Data& fields) -> Answer {
    Lord lord(caller);
    if (lord.record["lordState"].whole() != lordState::dead) return notAllowed();
    if (fields["free"].whole() == 1)
        return lord.record["jail"]["eTime"].number() <= caller.now ? setFree(caller, lord) : notAllowed();
    return lord.goods.pay(Data::map({{"REBIRTH", 1}})) ? setFree(caller, lord)
                                                       : Answer::refusal("prison_noFeather");
});

/// The lord dies before his captor can kill him.
const Action poison("Prison_Eat_Poison", [](Caller& caller, const Data&) -> Answer {
    Lord lord(caller);
    if (!jailOfLiving(lord)) return notAllowed();
    if (const auto refusal = spend(caller, lord.goods, "POISON", 1, Lacking::Bought)) return *refusal;
    lord.beginJailState(jailState::poison, std::floor(caller.now));
    return lord.goods.answer();
});

/// For whoever beats the captor. Its gold is gone; raising it costs the difference.
const Action reward("Prison_Set_Reward", [](Caller& caller, const Data& fields) -> Answer {
    constexpr std::int64_t least = 10'000;
    Lord lord(caller);
    Data jail = lord.record["jail"];
    const std::int64_t amount = countOf(fields["num"]);
    const std::int64_t before = jail["reward"].whole();
    if (!jail.size() || amount < least || amount <= before) return notAllowed();
    if (!lord.goods.pay(Data::map({{"G", amount - before}}))) return tooPoor();
    jail.set("reward", amount);
    return lord.goods.answer();
});

}  // namespace

}  // namespace localserver
