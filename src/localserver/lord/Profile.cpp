// What other players see of a lord. Those of the start data have his record's fields, `heroes` and `mounts`.

#include "localserver/city/City.h"
#include "localserver/guild/Guilds.h"
#include "localserver/hero/Heroes.h"
#include "localserver/login/Accounts.h"
#include "localserver/lord/Lord.h"
#include "localserver/state/StartData.h"
#include "localserver/vip/Vip.h"
#include "localserver/world/Titles.h"

namespace localserver {

namespace {

/// Null for a fixed lord, and for a player who has chosen none yet.
Account* ownerOf(const Caller& caller, const std::string& uid) {
    Account* account = accountOf(caller.world, uid);
    return account && account->state.has("lord") ? account : nullptr;
}

}  // namespace

// Returns the stored record itself and not a copy, from the account's state or from the shared
// start data. Writing to the result would change that data, so read from it or go through lordOf,
// which clones.
Data lordRecordOf(Caller& caller, const std::string& uid) {
    const Account* owner = ownerOf(caller, uid);
    return owner ? owner->state["lord"] : shared(caller)["lords"][uid];
}

// Builds a separate copy, so the fields added here do not end up in the stored record. A fixed
// lord's clone is returned as it is, since his record already has heroes and mounts; for a player
// they are gathered from other parts of his account.
Data lordOf(Caller& caller, const std::string& uid) {
    Account* account = ownerOf(caller, uid);
    if (!account) return shared(caller)["lords"][uid].clone();
    // Lord, Vip and more() work on the account of the caller they are given. With the viewer's own
    // caller they would describe the viewer instead of the lord he looks at.
    Caller owner = callerFor(caller, *account);
    Data lord = Lord(owner).record.clone();
    // A VIP status that is not running shows as level 0, whatever level it has.
    lord.set("vip", Vip(owner).isRunning() ? Vip(owner).level() : 0);
    lord.set("heroes", account->state["heroView"]["had"]);
    lord.set("mounts", more(owner, "mounts"));
    return lord;
}

// The level of a fixed lord's castle is a field of his record, while a player's is read from
// building B1 of his city.
std::int64_t castleLevelOf(Caller& caller, const std::string& uid) {
    Account* account = ownerOf(caller, uid);
    if (!account) return shared(caller)["lords"][uid]["cityLv"].whole();
    Caller owner = callerFor(caller, *account);
    return City(owner).levelOf("B1");
}

// Fixed lords come first, then the players who have a lord. Accounts are keyed by token, so the
// uid has to be taken from their state.
std::vector<std::string> allLords(Caller& caller) {
    std::vector<std::string> uids;
    for (const auto& [uid, lord] : shared(caller)["lords"].entries()) uids.push_back(uid);
    for (const auto& [token, account] : caller.world.accounts)
        if (account.state.has("lord")) uids.push_back(account.state["uid"].text());
    return uids;
}

// Also true for a uid that nobody has, and for an account without a lord, because ownerOf returns
// null for these as well.
bool isFixed(const Caller& caller, const std::string& uid) { return !ownerOf(caller, uid); }

namespace {

Data lordData(Caller& caller, const std::string& key, const Data& lord) {
    Data data = Data::map({{"uid", key}, {"uidk", key}});
    for (const char* field :
         {"name", "lv", "sword", "k", "x", "y", "fashion", "weapon", "wing", "stat", "title"})
        data.set(field, lord[field]);
    data.set("kingdom_title", kingdomTitleOf(caller, key));
    // Outside a guild the field is left out and not sent empty.
    if (const Data guild = Guilds(caller).of(key)) data.set("gid", guild["gid"]);
    return data;
}

/// The attributes only grow with level and stars: no battle reads them.
Data heroData(Caller& caller, const std::string& id, const Data& hero) {
    // A hero of level 10 with 2 stars has grown = 10 * (4 + 2) = 60, which gives atk_p 60 + 180 =
    // 240, hp 300 + 540 = 840 and crit 10 + 60 / 4 = 25. The divisions below are whole-number ones
    // and drop the rest.
    const std::int64_t grown = hero["lv"].whole() * (4 + hero["star"].whole());
    Data skills = skillsOf(caller, id, hero), legionSkills = Data::map();
    // As on his own page, where they go by his level alone.
    for (const auto& [skill, level] : skills.entries()) skills.set(skill, hero["lv"]);
    for (const std::string& skill : legionSkillsOf(caller, id, hero)) legionSkills.set(skill, 1);
    const Data attributes = Data::map({{"atk_p", 60 + 3 * grown},
                                       {"def_p", 40 + 2 * grown},
                                       {"atk_m", 50 + 2 * grown},
                                       {"def_m", 35 + grown},
                                       {"hp", 300 + 9 * grown},
                                       {"hp_max", 300 + 9 * grown},
                                       {"crit", 10 + grown / 4},
                                       {"aegis", 8 + grown / 5},
                                       {"hit", 100 + grown / 3}});
    // A hero's own "sword" goes first; the formula stands in where he has none, 200 + 20 * 60 =
    // 1400 for the hero of the example above.
    return Data::map({{"lv", hero["lv"]},
                      {"sword", hero["sword"].whole(200 + 20 * grown)},
                      {"quality", hero["quality"]},
                      {"star", hero["star"]},
                      {"mi_lv", hero["military_lv"]},
                      {"propertys", attributes},
                      {"skills", skills},
                      {"skill_m", legionSkills}});
}

/// Always with `special`: the client shows no mount for a record of three fields.
Data rideData(const Data& mounts) {
    // An "on" that does not begin with "MT", an empty one included, means that he rides nothing,
    // and the client gets an empty map.
    if (!mounts["on"].text().starts_with("MT")) return Data::map();
    const std::int64_t grade = mounts["grade"].whole();
    // Without trained values they are derived from the grade: grade 3 gives t_attack 18, t_def 15,
    // t_hp 24 and t_wisdom 12.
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
    // An unknown uid finds nothing in the start data either, so the refusal has to come before the
    // record's fields are used.
    if (!lord) return Answer::refusal("lord_unknown");
    Data heroes = Data::map();
    for (const auto& [id, hero] : lord["heroes"].entries()) heroes.set(id, heroData(caller, id, hero));
    return Data::map({{"lord_data", lordData(caller, key, lord)},
                      {"hero_data", heroes},
                      {"ride_data", rideData(lord["mounts"])}});
});

}  // namespace

}  // namespace localserver
