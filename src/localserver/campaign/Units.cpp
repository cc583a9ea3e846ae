/*
 * Builds enemy camps from tables that are stored by columns. `campOfUnits` looks up each key of a
 * formation and has the row reshaped into a team with its hero, skills and soldiers. `dealDrops`
 * works on a finished camp and spreads items over its teams.
 */
#include "localserver/campaign/Units.h"

#include "base/Log.h"
#include "base/PackedTable.h"

namespace localserver {

namespace {

Data teamOfUnit(Caller& caller, const Data& unit, std::int64_t position) {
    // The fields removed here describe the hero and his soldiers and go into the team below. What
    // is left of the row becomes the team's `property`.
    Data property = unit.clone();
    for (const char* other : {"hero", "s_num", "hero_pos", "soldier", "star", "level", "sk3"})
        property.set(other, {});
    property.set("lv", unit["lv"].whole(1));

    Data team = Data::map({{"heroid", unit["hero"]},
                           {"heroidu", unit["hero"]},
                           {"team_pos", position},
                           {"hero_pos", unit["hero_pos"].whole()},
                           {"star", unit["star"]},
                           {"military_lv", unit["level"]},
                           {"property", property},
                           {"skills", Data::map()}});
    if (unit["sk3"]) team["skills"].set(unit["sk3"].text(), 1);
    // A unit whose soldier has no row in "barrier_s" fights without a `soldier` entry.
    if (const Data troop = packedRow(caller, "barrier_s", unit["soldier"].text())) {
        team.set("soldier", Data::map({{"id", troop["soldier_id"]},
                                       {"num", unit["s_num"].whole()},
                                       {"property", troop["property"]}}));
        team.set("soldier_feature", troop["feature"]);
    }
    toughen(team);
    return team;
}

}  // namespace

Data packedRow(Caller& caller, const std::string& table, const std::string& key) {
    const PackedColumns columns(caller.world.tables.rows(table));
    // The key is tested first, so that an unknown one gives empty data. The clone lets callers
    // change the row without touching the table.
    return columns.keys().has(key) ? columns.row(key).clone() : Data();
}

Camp campOfUnits(Caller& caller, const Data& formation, std::int64_t power) {
    Camp camp{.lord = Data::map({{"sword", power}})};
    for (const auto& [position, key] : formation.entries()) {
        if (const Data unit = packedRow(caller, "barrier_h", key.text()))
            camp.teams.append(teamOfUnit(caller, unit, Data(position).whole()));
        else
            log::error("the local server has no unit ", key.text());
    }
    return camp;
}

void dealDrops(Camp& camp, const Data& drops) {
    const std::vector<Data> teams = camp.teams.values();
    // Without teams the remainder below would divide by zero.
    if (teams.empty()) return;
    std::size_t dealt = 0;
    for (const auto& [item, count] : drops.entries()) {
        // The items go round the teams in turn, each with its whole count: five items over three
        // teams fall as 2, 2 and 1.
        Data team = teams[dealt++ % teams.size()];
        if (!team["item"]) team.set("item", Data::map());
        team["item"].set(item, count);
    }
}

}  // namespace localserver
