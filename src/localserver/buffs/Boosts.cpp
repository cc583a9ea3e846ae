// Boosts, and what a player gets whose city was taken.

#include "localserver/buffs/Boosts.h"

#include "base/Text.h"
#include "localserver/buffs/LastingBuffs.h"
#include "localserver/city/City.h"
#include "localserver/cityfunctions/Prison.h"
#include "localserver/items/Items.h"
#include "localserver/state/Records.h"
#include "localserver/vip/Vip.h"
#include "localserver/world/Wonders.h"

#include <cmath>

namespace localserver {

namespace {

/// By the items that have begun them.
Data running(const Caller& caller) {
    // Builds a new map and leaves the stored one alone: a boost that is over must stay there, as
    // boostsOf still counts it for times before its end.
    Data boosts = Data::map();
    for (const auto& [item, boost] : more(caller, "boosts").entries())
        if (boost["endTime"].number() > caller.now) boosts.set(item, boost.clone());
    return boosts;
}

/// The group of the boost table in which the item stands; nothing when it stands in none.
Data groupOf(Caller& caller, const std::string& item) {
    // Groups are numbered from 1 without gaps; the first number that has no row ends the search.
    for (int number = 1;
         const Data group = caller.world.tables.row("brannock_increase", std::to_string(number)); ++number)
        for (const Data& entry : group.values())
            for (const Data& row : entry.values())
                if (row["item"].text() == item) return group;
    return {};
}

/// Two strengths of one boost exclude each other, and so do all boosts of a group that says so.
bool excludes(Caller& caller, const std::string& item, const std::string& other) {
    // The strength is the last character alone: "RESG_W1" and "RESG_W2" both shorten to "RESG_W".
    // An item thus excludes itself too.
    if (item.substr(0, item.size() - 1) == other.substr(0, other.size() - 1)) return true;
    const Data group = groupOf(caller, item);
    // An item that stands in no group has no "coexist", which then counts as 1, so it excludes
    // nothing by this rule.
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
    // An unknown item has no duration and is refused below, before anything is paid. The time is
    // floored so that both ends of the boost are whole seconds.
    const double seconds = itemRow(caller, item)["effect"]["d_time"].number(), now = std::floor(caller.now);
    if (seconds <= 0) return notAllowed();
    Goods goods(caller);
    // Paying comes before any change to the boosts, so a refusal leaves those that run untouched.
    if (const auto refusal = spend(caller, goods, item, 1, Lacking::Bought)) return *refusal;
    Data boosts = more(caller, "boosts");
    // Whatever the new boost excludes ends at once, and its remaining time is lost.
    for (const auto& [other, boost] : boosts.entries())
        if (excludes(caller, item, other)) boosts.set(other, {});
    // The time starts afresh and is not added to what was left: a boost of 3600 seconds used at
    // 1000 ends at 4600, even if the same one would have run until 1600.
    boosts.set(item, Data::map({{"startTime", now}, {"endTime", now + seconds}}));
    return goods.answer(Data::map({{"buff_info", running(caller)}, {"time_buff", timeBuffs(caller)}}));
});

const Action compensation("Break_City_Compensate_Item_List", [](Caller& caller, const Data&) -> Answer {
    return Data::map({{"item_list", more(caller, "compensation").clone()}});
});

const Action take("Get_Break_City_Compensate", [](Caller& caller, const Data&) -> Answer {
    Data& state = caller.account->state;
    // 1 means that the compensation waits, and 2, set below, that it was taken. With any other
    // value nothing is given, so a second request gets nothing.
    if (state["compensate_reward_fn"].whole() != 1) return notAllowed();
    Goods goods(caller);
    goods.addAll(more(caller, "compensation"));
    state.set("compensate_reward_fn", 2);
    return goods.answer();
});

/// What an item does, with the production under the ids of buffs. "RESG_W1" is for wood; a blessing is for
/// all.
Data effectOf(const std::string& item, const Data& row) {
    constexpr std::string_view ofOne = "RESG_";
    // The row belongs to the tables, so the buff ids go into a copy; without a row the effect
    // starts empty.
    Data effect = row ? row.clone() : Data::map();
    const bool isOfOne = item.starts_with(ofOne);
    // "RESG_W1" has its kind at index 5, right behind the prefix, which gives "10_W_yield". Any
    // other item has its "p_speed" under "20_p_speed".
    effect.set(isOfOne ? text::of("10_", item[ofOne.size()], "_yield") : "20_p_speed", row["p_speed"]);
    effect.set("20_h_limit", row["h_limit"]);
    return effect;
}

/// "atk_p" is the attack as such, and "atk_a" that of all kinds.
constexpr const char* kindsOfAttack[] = {"", "_p", "_a"};

/// Buffs of battle begin with whom they are for: 9 is the whole army, 1 all soldiers, a higher number one
/// type.
double battleShare(Caller& caller, const std::string& whom, const std::string& value, double when) {
    // For "9" and "atk" this adds up "9_atk", "9_atk_p" and "9_atk_a".
    double share = 0;
    for (const char* kind : kindsOfAttack) share += buffShare(caller, text::of(whom, "_", value, kind), when);
    return share;
}

}  // namespace

// Gathers privileges, used items and gains into one form, so that the sums below need not know
// where a share comes from. Callers must test `runs` themselves.
std::vector<Boost> boostsOf(Caller& caller) {
    std::vector<Boost> boosts{Vip(caller).boost(), altarBoost(caller), prisonBoost(caller),
                              wondersBoost(caller)};
    for (const auto& [item, boost] : more(caller, "boosts").entries())
        boosts.push_back({effectOf(item, itemRow(caller, item)["effect"]), boost["startTime"].number(),
                          boost["endTime"].number()});
    // A gain leads to its effect in two steps: the item names a buff, and the row of that buff in
    // "item_buff" holds the shares. Its times have other keys than those of a boost.
    for (const auto& [item, gain] : more(caller, "gains").entries()) {
        const std::string buff = itemRow(caller, item)["effect"]["buff"].text();
        boosts.push_back({effectOf(item, caller.world.tables.row("item_buff", buff)["effect"]),
                          gain["start_time"].number(), gain["end_time"].number()});
    }
    return boosts;
}

Data timeBuffs(Caller& caller) {
    // A copy, since the entries appended below would otherwise pile up in the account's record
    // with every call.
    Data buffs = mapAt(more(caller, "late"), "time_buff").clone();
    for (const Boost& boost : boostsOf(caller)) {
        if (!boost.runs(caller.now)) continue;
        for (const auto& [buff, share] : boost.effect.entries()) {
            // Ids of buffs begin with a digit, and letters come after '9' in ASCII.
            if (buff[0] > '9') continue;  // the effect of an item, which is no buff
            if (!buffs.has(buff)) buffs.set(buff, Data::list());
            // Shares of one buff stay separate entries, because each ends at its own time.
            buffs[buff].append(Data::map({{"add", share}, {"endTime", boost.end}}));
        }
    }
    return buffs;
}

// Shares are added and not multiplied: 0.1 and 0.05 give 0.15. `when` may lie in the past, which
// is why boosts that are over are looked at too.
double boostShare(Caller& caller, const std::string& effect, double when) {
    double share = 0;
    for (const Boost& boost : boostsOf(caller))
        if (boost.runs(when)) share += boost.effect[effect].number();
    return share;
}

// Only the boosts are judged by `when`; the lasting part is what the player has now, even for an
// earlier time.
double buffShare(Caller& caller, const std::string& buff, double when) {
    return lastingBuff(caller, buff) + boostShare(caller, buff, when);
}

double armyShare(Caller& caller, const std::string& value, double when) {
    double share = battleShare(caller, "9", value, when);
    // Effects of items may name the value without a number in front, as "atk" or "atk_p"; these
    // count for the whole army as well.
    for (const char* kind : kindsOfAttack) share += boostShare(caller, value + kind, when);
    return share;
}

double soldierShare(Caller& caller, const std::string& value, double when) {
    return battleShare(caller, "1", value, when);
}

double typeShare(Caller& caller, const std::string& value, double when, const std::string& type) {
    // The ids of type "1" are those that soldierShare reads for all soldiers, so they would count
    // twice here. The comparison is one of text, and "10" is greater than "1" too.
    return type > "1" ? battleShare(caller, type, value, when) : 0;
}

double experienceShare(Caller& caller) {
    // Experience has two names: "exp" in the effects of items, and the buff "10_lord_exp", which
    // may be lasting or timed.
    return boostShare(caller, "exp", caller.now) + buffShare(caller, "10_lord_exp", caller.now);
}

}  // namespace localserver
