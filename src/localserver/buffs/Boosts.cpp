// Boosts, what the castle tells, and what a player gets whose city was taken.

#include "localserver/city/City.h"
#include "localserver/state/Goods.h"

#include <cmath>

namespace localserver {

namespace {

Data running(const Caller& caller) { return more(caller, "boosts"); }

const Action boosts("MainCity_Increase", [](Caller& caller, const Data&) -> Answer {
    const Data shelter = caller.account->state["shelter_data"];
    return Data::map({{"buff_info", running(caller).clone()},
                      {"soldierCave", shelter.size() ? Data::map({{"time_id", shelter["time_id"]},
                                                                  {"end_time", shelter["end_time"]}})
                                                     : Data(0)}});
});

const Action use("MainCity_UseBuff", [](Caller& caller, const Data& fields) -> Answer {
    constexpr double hours = 8 * 3600;
    const std::string item = fields["buffId"].text();
    Goods goods(caller);
    if (!goods.pay(Data::map({{item, 1}}))) return tooPoor();
    running(caller).set(item, Data::map({{"startTime", std::floor(caller.now)},
                                         {"endTime", std::floor(caller.now) + hours}}));
    return goods.answer(Data::map({{"buff_info", running(caller).clone()}}));
});

const Action compensation("Break_City_Compensate_Item_List", [](Caller& caller, const Data&) -> Answer {
    return Data::map({{"item_list", more(caller, "compensation").clone()}});
});

const Action take("Get_Break_City_Compensate", [](Caller& caller, const Data&) -> Answer {
    Data& state = caller.account->state;
    if (state["compensate_reward_fn"].whole() != 1) return notAllowed();
    Goods goods(caller);
    goods.addAll(more(caller, "compensation"));
    state.set("compensate_reward_fn", 2);
    return goods.answer();
});

}  // namespace

}  // namespace localserver
