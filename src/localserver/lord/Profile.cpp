// What other players see of a lord. Those of the start data have his record's fields, `heroes` and `mounts`.

#include "localserver/guild/Guilds.h"
#include "localserver/lord/Lord.h"
#include "localserver/state/StartData.h"

namespace localserver {

Data lordOf(Caller& caller, const std::string& key) {
    if (const Data lord = shared(caller)["lords"][key]) return lord.clone();
    Account* found = caller.account->state["uid"].text() == key ? caller.account : nullptr;
    for (auto& [token, account] : caller.world.accounts)
        if (!found && account.state["lord"]["uid"].asText() == key) found = &account;
    if (!found) return {};

    Caller owner{caller.world, caller.now, found, {}};
    Data lord = Lord(owner).record.clone();
    for (const char* field : {"k", "x", "y"}) lord.set(field, found->state[field]);
    lord.set("heroes", found->state["heroView"]["had"]);
    lord.set("mounts", more(owner, "mounts"));
    return lord;
}

namespace {

Data lordData(Caller& caller, const std::string& key, const Data& lord) {
    Data data = Data::map({{"uid", key}, {"uidk", key}});
    for (const char* field : {"name", "lv", "sword", "k", "x", "y", "kingdom_title", "fashion", "weapon",
                              "wing", "stat", "title"})
        data.set(field, lord[field]);
    for (const Data& guild : Guilds(caller).all().values())
        if (guild["members"].has(key)) data.set("gid", guild["gid"]);
    return data;
}

/// The attributes only grow with level and stars: no battle reads them.
Data heroData(const Data& hero) {
    const std::int64_t grown = hero["lv"].whole() * (4 + hero["star"].whole());
    const Data attributes = Data::map({{"atk_p", 60 + 3 * grown},
                                       {"def_p", 40 + 2 * grown},
                                       {"atk_m", 50 + 2 * grown},
                                       {"def_m", 35 + grown},
                                       {"hp", 300 + 9 * grown},
                                       {"hp_max", 300 + 9 * grown},
                                       {"crit", 10 + grown / 4},
                                       {"aegis", 8 + grown / 5},
                                       {"hit", 100 + grown / 3}});
    return Data::map({{"lv", hero["lv"]},
                      {"sword", hero["sword"].whole(200 + 20 * grown)},
                      {"quality", hero["quality"]},
                      {"star", hero["star"]},
                      {"mi_lv", hero["military_lv"]},
                      {"propertys", attributes},
                      {"skills", hero["skills"] ? hero["skills"].clone() : Data::map()},
                      {"skill_m", hero["skill_m"].clone()}});
}

/// Always with `special`: the client shows no mount for a record of three fields.
Data rideData(const Data& mounts) {
    if (!mounts["on"].text().starts_with("MT")) return Data::map();
    const std::int64_t grade = mounts["grade"].whole();
    const Data trained = mounts["trained"] ? mounts["trained"].clone()
                                           : Data::map({{"t_attack", 6 * grade},
                                                        {"t_def", 5 * grade},
                                                        {"t_hp", 8 * grade},
                                                        {"t_wisdom", 4 * grade}});
    return Data::map({{"on_id", mounts["on"]},
                      {"grade", grade},
                      {"special", mounts["special"] ? mounts["special"].clone() : Data::map()},
                      {"add_propertys", trained}});
}

const Action view("UserAction.view", [](Caller& caller, const Data& fields) -> Answer {
    const std::string key = fields["fidk"].text();
    const Data lord = lordOf(caller, key);
    if (!lord) return Answer::refusal("lord_unknown");
    Data heroes = Data::map();
    for (const auto& [id, hero] : lord["heroes"].entries()) heroes.set(id, heroData(hero));
    return Data::map({{"lord_data", lordData(caller, key, lord)},
                      {"hero_data", heroes},
                      {"ride_data", rideData(lord["mounts"])}});
});

}  // namespace

}  // namespace localserver
