// Boosts, and what a player gets whose city was taken.

#include "localserver/buffs/Boosts.h"

#include "localserver/city/City.h"
#include "localserver/items/Items.h"

#include <cmath>

namespace localserver {

namespace {

/// By the items that have begun them.
Data running(const Caller& caller) {
    Data boosts = Data::map();
    for (const auto& [item, boost] : more(caller, "boosts").entries())
        if (boost["endTime"].number() > caller.now) boosts.set(item, boost.clone());
    return boosts;
}

/// The group of the boost table in which the item stands; nothing when it stands in none.
Data groupOf(Caller& caller, const std::string& item) {
    for (int number = 1;
         const Data group = caller.world.tables.row("brannock_increase", std::to_string(number)); ++number)
        for (const Data& entry : group.values())
            for (const Data& row : entry.values())
                if (row["item"].text() == item) return group;
    return {};
}

/// Two strengths of one boost exclude each other, and so do all boosts of a group that says so.
bool excludes(Caller& caller, const std::string& item, const std::string& other) {
    if (item.substr(0, item.size() - 1) == other.substr(0, other.size() - 1)) return true;
    const Data group = groupOf(caller, item);
    return group["1"][1]["coexist"].whole(1) == 0 && group.isSame(groupOf(caller, other));
}

const Action boosts("MainCity_Increase", [](Caller& caller, const Data&) -> Answer {
    const Data shelter = caller.account->state["shelter_data"];
    return Data::map({{"buff_info", running(caller)},
                      {"soldierCave", shelter.size() ? Data::map({{"time_id", shelter["time_id"]},
                                                                  {"end_time", shelter["end_time"]},
                                                                  {"soldier", shelter["soldier"]}})
                                                     : Data(0)}});
});

const Action use("MainCity_UseBuff", [](Caller& caller, const Data& fields) -> Answer {
    const std::string item = fields["buffId"].text();
    const double seconds = itemRow(caller, item)["effect"]["d_time"].number(), now = std::floor(caller.now);
    if (seconds <= 0) return notAllowed();
    Goods goods(caller);
    if (const auto refusal = spend(caller, goods, item, 1, Lacking::Bought)) return *refusal;
    Data boosts = more(caller, "boosts");
    for (const auto& [other, boost] : boosts.entries())
        if (excludes(caller, item, other)) boosts.set(other, {});
    boosts.set(item, Data::map({{"startTime", now}, {"endTime", now + seconds}}));
    return goods.answer(Data::map({{"buff_info", running(caller)}}));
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

std::vector<Boost> boostsOf(Caller& caller) {
    std::vector<Boost> boosts;
    for (const auto& [item, boost] : more(caller, "boosts").entries())
        boosts.push_back(
            {item, itemRow(caller, item)["effect"], boost["startTime"].number(), boost["endTime"].number()});
    for (const auto& [item, gain] : more(caller, "gains").entries()) {
        const std::string buff = itemRow(caller, item)["effect"]["buff"].text();
        boosts.push_back({item, caller.world.tables.row("item_buff", buff)["effect"],
                          gain["start_time"].number(), gain["end_time"].number()});
    }
    return boosts;
}

double boostShare(Caller& caller, const char* effect, double when) {
    double share = 0;
    for (const Boost& boost : boostsOf(caller))
        if (boost.runs(when)) share += boost.effect[effect].number();
    return share;
}

double battleShare(Caller& caller, const std::string& value, double when) {
    return boostShare(caller, value.c_str(), when) + boostShare(caller, (value + "_p").c_str(), when);
}

}  // namespace localserver
