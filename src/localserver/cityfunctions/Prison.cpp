#include "localserver/state/Goods.h"

namespace localserver {

namespace {

Data prisoners(const Caller& caller) { return more(caller, "prison"); }
Data lord(const Caller& caller) { return caller.account->state["lord"]; }

const Action view("Prison_View_Data", [](Caller& caller, const Data&) -> Answer {
    return Data::map({{"jailList", Data::list(prisoners(caller).clone().values())}});
});

/// Does something with a prisoner, who may leave by it.
Answer with(Caller& caller, const Data& fields, const char* field, bool leaves) {
    const std::string uid = fields["uid"].text();
    Data prisoner = prisoners(caller)[uid];
    if (!prisoner) return notAllowed();
    if (field) prisoner.set(field, fields["num"]);
    if (leaves) prisoners(caller).set(uid, {});
    return Data::map();
}
const Action release("Prison_Release_Lord",
                     [](Caller& caller, const Data& fields) { return with(caller, fields, nullptr, true); });
const Action ransom("Prison_Set_Ransom",
                    [](Caller& caller, const Data& fields) { return with(caller, fields, "ransom", false); });
const Action execute("Prison_Executed",
                     [](Caller& caller, const Data& fields) { return with(caller, fields, nullptr, true); });

/// On the head of whoever holds the player's own lord.
const Action reward("Prison_Set_Reward", [](Caller& caller, const Data& fields) -> Answer {
    Data jail = lord(caller)["jail"];
    if (!jail.size()) return notAllowed();
    jail.set("reward", fields["num"]);
    return Data::map();
});

Answer free(Caller& caller, const Data& cost) {
    Goods goods(caller);
    if (!goods.pay(cost)) return tooPoor();
    lord(caller).set("jail", {});
    lord(caller).set("lordState", 1);
    return goods.answer();
}
const Action payRansom("Prison_Deliver_Ransom", [](Caller& caller, const Data&) {
    return free(caller, Data::map({{"G", lord(caller)["jail"]["ransom"].number()}}));
});
const Action revive("Prison_Resurrection", [](Caller& caller, const Data& fields) {
    return free(caller, fields["free"].whole() == 1 ? Data::map() : Data::map({{"REBIRTH", 1}}));
});

/// The lord dies before his captor can kill him.
const Action poison("Prison_Eat_Poison", [](Caller& caller, const Data&) -> Answer {
    Goods goods(caller);
    if (!goods.pay(Data::map({{"POISON", 1}}))) return tooPoor();
    lord(caller).set("lordState", 4);
    return goods.answer();
});

const Action altar("Prison_Altar", [](Caller& caller, const Data&) -> Answer {
    const Data period = more(caller, "altar");
    return Data::map({{"startTime", period["startTime"]}, {"endTime", period["endTime"]}});
});

}  // namespace

}  // namespace localserver
