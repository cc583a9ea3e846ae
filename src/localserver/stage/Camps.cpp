/*
 * Builds the camps that go into a battle record, either from the player's line-up and stock or
 * from an entry of the start data. Both ways make a bare team with `teamOf`, add soldiers, buffs
 * and skills as far as the camp has them, and finish with `raiseFullHealth`, which reads all of
 * these. A `Data` handed over by value still refers to the same map, so the helpers change the
 * team of their caller.
 */
#include "localserver/stage/Camps.h"

#include "base/Text.h"
#include "localserver/buffs/Boosts.h"
#include "localserver/hero/Heroes.h"
#include "localserver/lord/Lord.h"
#include "localserver/state/StartData.h"

#include <algorithm>
#include <cmath>

namespace localserver {

namespace {

constexpr std::int64_t soldiersOfAHero = 12;
/// The share of all damage that every team is spared, so that even battles last about a minute.
constexpr double toughness = 0.3;

/// An attribute, the base stats that feed it, and the lord's attribute of which a hero gets a share.
struct Attribute {
    // The key of this attribute in the hero's row, in the coefficients and in the effects of
    // items; the rank adds `_all` to it and the lord's share puts `a_` before it.
    const char* id;
    std::vector<const char*> stats{};
    const char* ofLord = "";
};
const Attribute attributes[] = {
    {"atk_p", {"str"}, "t_attack"},
    {"def_p", {"str", "def"}, "t_def"},
    {"atk_m", {"int"}, "t_wisdom"},
    {"def_m", {"int", "def"}, "t_def"},
    {"hp", {"con"}, "t_hp"},
    {"crit"},
    {"crit_r"},
    {"aegis"},
    {"aegis_r"},
    {"hit"},
    {"hit_r"},
    {"spd_m"},
    {"ran_h"},
};

/// What a level adds to each base stat, at the hero's star and quality.
Data growthOf(const Data& row, const Data& hero) {
    const Data lists = Data::list({"grow_up", "rare_grow_up", "epic_grow_up", "legend_grow_up"});
    // Quality picks the column and star the entry in it; a hero without either counts as 1.
    return row[lists[hero["quality"].whole(1)].text()][hero["star"].whole(1)];
}

Data fieldsOf(const Data& record, std::initializer_list<const char*> names) {
    Data taken = Data::map();
    // Cloned, so that a change to the camp can't reach the account or the start data.
    for (const char* name : names) taken.set(name, record[name].clone());
    return taken;
}

Camp campOfLord(const Data& lord) {
    return {.lord = fieldsOf(lord, {"uid", "lv", "sword", "head", "fashion"}), .name = lord["name"].text()};
}

/// `place` has the team's `team_pos` and may have its `hero_pos`.
Data teamOf(Caller& caller, const Data& hero, const Data& place, std::int64_t lordLevel) {
    const std::string id = hero["id"].text();
    const bool isMelee = caller.world.tables.row("hero", id)["range"].whole() == 1;
    Data team = fieldsOf(hero, {"star", "military_lv"});
    team.set("heroid", id);
    team.set("heroidu", id);
    team.set("team_pos", place["team_pos"].whole());
    // A given `hero_pos` wins; otherwise a melee hero gets 0 and any other 1.
    team.set("hero_pos", place["hero_pos"].whole(isMelee ? 0 : 1));
    team.set("property", heroProperty(caller, hero, lordLevel));
    toughen(team);
    return team;
}

void addLegionSkills(Caller& caller, Data bonuses, const Data& hero) {
    const auto add = [&](const std::string& bonus, double share) {
        // Adds to what is there, a missing bonus counting as 0: a `dmg_down` of 0.05 turns -0.3
        // into -0.35.
        bonuses.set(bonus, bonuses[bonus].number() + share);
    };
    for (const std::string& skill : legionSkillsOf(caller, hero["id"].text(), hero)) {
        for (const auto& [effect, share] :
             caller.world.tables.row("skill_legion", skill)["effect"].entries()) {
            if (effect == "dmg_down") {
                for (const char* taken : {"ph", "mh"}) add(taken, -share.number());
                continue;
            }
            add(effect, share.number());
            if (effect == "atk_p") add("atk_m", share.number());  // for mages, whom "attack" means too
        }
    }
}

void addSkills(Caller& caller, Data team, const Data& hero) {
    team.set("skills", skillsOf(caller, hero["id"].text(), hero));
    addLegionSkills(caller, team["soldier_buff"], hero);
}

/// What all buffs and boosts add to a team with its soldiers.
void strengthen(Caller& caller, Data team) {
    // Rows of soldiers are keyed by id and level; the type is read at level 1, whatever level the
    // soldiers have.
    const std::string soldier = text::of(team["soldier"]["id"].text(), "_1"),
                      type = caller.world.tables.row("soldier", soldier)["type"].text();
    for (const std::string value : {"atk", "def", "hp"}) {
        // With an army share of 0.1 and 0.2 for the soldiers, attack and defence get 0.1 in `buff`
        // and 0.3 in `soldier_buff`. Health gets 0.1 and 0.2 instead, because `raiseFullHealth`
        // multiplies the two: 1.1 * 1.2.
        const double army = armyShare(caller, value, caller.now),
                     soldiers =
                         soldierShare(caller, value, caller.now) + typeShare(caller, value, caller.now, type);
        if (value == "hp") {  // of which the soldiers get the army's share too
            team["buff"].set(value, army);
            team["soldier_buff"].set(value, soldiers);
            continue;
        }
        for (const char* kind : {"_p", "_m"}) {
            team["buff"].set(value + kind, army);
            team["soldier_buff"].set(value + kind, army + soldiers);
        }
    }
}

/// What the record and the hero's passive skill add to the health of his squad is whole too: healing reaches
/// as far. Without `skills` he has all of them at level 1.
void raiseFullHealth(Caller& caller, Data team) {
    Tables& tables = caller.world.tables;
    const std::string passive = tables.row("hero", team["heroid"].text())["sk4"].text();
    const std::int64_t level = team["skills"] ? team["skills"][passive].whole() : 1;
    const double passiveShare =
        tables.row("skill", text::of(passive, "_", level))["effect_self"]["hp"].number();
    // Shares of 0.1 from the buff and 0.05 from the passive skill give 1.155, so 1000 becomes
    // 1155. As this multiplies the present value, it may run only once for a team.
    const double all = (1 + team["buff"]["hp"].number()) * (1 + passiveShare);
    const auto raise = [](Data property, double factor) {
        property.set("hp_max", property["hp_max"].number() * factor);
    };
    raise(team["property"], all);
    if (team["soldier"]) raise(team["soldier"]["property"], all * (1 + team["soldier_buff"]["hp"].number()));
}

}  // namespace

Data heroProperty(Caller& caller, const Data& hero, std::int64_t lordLevel) {
    Tables& tables = caller.world.tables;
    const Data row = tables.row("hero", hero["id"].text()), growth = growthOf(row, hero);
    const Data rank =
        tables.row("hero_military", text::of(hero["id"].text(), "_", hero["military_lv"].whole(1)));
    const double level = hero["lv"].number(1);

    Data property = Data::map({{"lv", hero["lv"].whole(1)}, {"quality", hero["quality"].whole(1)}});
    for (const auto& [id, stats, ofLord] : attributes) {
        // The hero's own value comes first, then each stat at his level: 20 with a growth of 1.5
        // makes 35 at level 10, and 70 with a coefficient of 2. A missing coefficient counts as 1.
        double value = row[id].number();
        for (const char* stat : stats)
            value += (row[stat].number() + growth[stat].number() * level) *
                     tables.row("hero_attribute", stat)["attribute_hero"][id].number(1);
        // Rounded to the nearest whole before the lord's share joins, which is rounded down by
        // itself: 79.3 gives 79, and a share of 3.5 gives 3.
        value = std::floor(value + rank[text::of(id, "_all")].number() + 0.5);

        // Each level of the lord above the first adds 1 to his attribute before the hero's
        // coefficient applies.
        const double lordsOwn = tables.row("lord", "lord_1")[ofLord].number() + double(lordLevel - 1);
        value += std::floor(row["hero_coe"][text::of("a_", id)].number() * lordsOwn);
        // Which item belongs in a slot follows from the hero's rank; his record only tells whether
        // it is worn.
        for (int slot = 1; slot <= rankSlots; ++slot)
            if (Heroes::isWorn(hero, slot))
                value += tables.row("item", rank[text::of("pos_", slot)].text())["effect"][id].number();
        property.set(id, value);
    }
    property.set("hp_max", property["hp"]);
    return property;
}

void toughen(Data team) {
    // Replaces both maps, so it has to run before anything that adds buffs or legion skills.
    for (const char* bonuses : {"buff", "soldier_buff"})
        team.set(bonuses, Data::map({{"ph", -toughness}, {"mh", -toughness}}));
}

void setSoldiers(Caller& caller, Data team, const std::string& id, std::int64_t level, std::int64_t count) {
    const Data row = caller.world.tables.row("soldier", text::of(id, "_", level));
    // A copy, since `raiseFullHealth` later writes this team's `hp_max` into it.
    Data property = row["property"] ? row["property"].clone() : Data::map();
    property.set("lv", level);
    property.set("range", row["range"]);
    team.set("soldier", Data::map({{"id", id}, {"num", count}, {"property", property}}));
    team.set("soldier_feature", row["feature"].clone());
}

Camp ownCamp(Caller& caller, const LineUp& lineUp, Soldiers soldiers) {
    const Data& state = caller.account->state;
    const Heroes heroes(caller);
    Camp camp = campOfLord(state["lord"]);
    std::map<std::string, std::int64_t> dealt;
    for (const Squad& squad : lineUp) {
        const Data stock = state["soldier_list"][squad.soldier];
        // Squads are served in the order of the line-up: 40 soldiers with 5 hurt and 5 marching
        // leave 30, so four squads of that kind get 12, 12, 6 and 0. The stock itself isn't
        // changed.
        const std::int64_t left =
            stock["sum"].whole() - stock["hurt"].whole() - stock["march"].whole() - dealt[squad.soldier];
        const std::int64_t count =
            soldiers == Soldiers::Full ? soldiersOfAHero : std::clamp<std::int64_t>(left, 0, soldiersOfAHero);
        dealt[squad.soldier] += count;

        const Data hero = heroes.find(squad.hero);
        const Data team =
            teamOf(caller, hero, Data::map({{"team_pos", squad.place}, {"hero_pos", squad.hero_pos}}),
                   state["lord"]["lv"].whole(1));
        // The order matters: `strengthen` looks up the type of the soldiers set here, and it
        // overwrites the bonuses to which `addSkills` then adds.
        setSoldiers(caller, team, squad.soldier, stock["lv"].whole(1), count);
        strengthen(caller, team);
        addSkills(caller, team, hero);
        raiseFullHealth(caller, team);
        camp.teams.append(team);
    }
    return camp;
}

Camp fixedCamp(Caller& caller, const std::string& key) {
    const Data data = shared(caller)["camps"][key], lord = lordRecordOf(caller, key);
    // A key without a lord's record takes these fields from the camp itself. Its teams get no
    // skills, so `raiseFullHealth` counts the passive one at level 1.
    Camp camp = campOfLord(lord ? lord : data);
    if (lord) camp.lord.set("uid", key);
    for (const Data& hero : data["teams"].values()) {
        Data team = teamOf(caller, hero, hero, camp.lord["lv"].whole(1));
        if (lord) addSkills(caller, team, hero);
        // Values that the camp gives replace the computed ones. This comes before
        // `raiseFullHealth`, so that a given `hp_max` is raised too.
        for (const auto& [name, value] : hero["property"].entries()) team["property"].set(name, value);
        if (const Data soldiers = hero["soldier"])
            setSoldiers(caller, team, soldiers["id"].text(), soldiers["lv"].whole(1),
                        soldiers["num"].whole(soldiersOfAHero));
        team.set("item", hero["item"].clone());
        raiseFullHealth(caller, team);
        camp.teams.append(team);
    }
    return camp;
}

std::vector<std::string> fixedLords(Caller& caller) {
    std::vector<std::string> uids = allLords(caller);
    std::erase_if(uids, [&](const auto& uid) { return !shared(caller)["camps"].has(uid); });
    // Stable, so that lords with the same `sword` keep their order from `allLords`.
    std::ranges::stable_sort(uids, std::greater(),
                             [&](const auto& uid) { return lordRecordOf(caller, uid)["sword"].whole(); });
    return uids;
}

Data dropsOf(const Data& teams) {
    Data drops = Data::map();
    // An item that several teams carry is added up: 2 and 3 make 5.
    for (const Data& team : teams.values())
        for (const auto& [id, count] : team["item"].entries())
            drops.set(id, drops[id].whole() + count.whole());
    return drops;
}

}  // namespace localserver
