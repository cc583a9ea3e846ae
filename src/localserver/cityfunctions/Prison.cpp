#include "localserver/state/Goods.h"

namespace localserver {

namespace {

Data prisoners(const Caller& caller) { return more(caller, "prison"); }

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

const Action altar("Prison_Altar", [](Caller& caller, const Data&) -> Answer {
    const Data period = more(caller, "altar");
    return Data::map({{"startTime", period["startTime"]}, {"endTime", period["endTime"]}});
});

}  // namespace

}  // namespace localserver
