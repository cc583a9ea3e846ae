// The notice at the login, and the first steps of new players.

#include "base/Json.h"
#include "localserver/city/City.h"
#include "localserver/state/Goods.h"
#include "localserver/state/StartData.h"
#include "localserver/task/Deeds.h"

namespace localserver {

namespace {

const Action notice(
    "RequestNotice", [](Caller& caller, const Data&) -> Answer { return shared(caller)["notice"].clone(); },
    Login::NotNeeded);

/// For who can't reach the world map now: it counts as a march to a field.
const Action collect("Guide_AutoCollectRes", [](Caller& caller, const Data&) -> Answer {
    countDeed(caller, deed::gathering);
    Goods goods(caller);
    goods.addAll(Data::map({{"R", 200}, {"W", 200}}));
    return goods.answer();
});

const Action statistics("SetGuideStatistics", [](Caller& caller, const Data& fields) -> Answer {
    caller.account->state["more"].set("guideStep", readJson(fields["data_json"].text()).data["stepId"]);
    return Data::map();
});

const Action reward("GetGuideReward", [](Caller& caller, const Data&) -> Answer {
    Data given = caller.account->state["more"];
    if (given["guideReward"]) return notAllowed();
    given.set("guideReward", 1);
    Goods goods(caller);
    goods.add("D", 50);
    return goods.answer();
});

}  // namespace

}  // namespace localserver
