/*
 * Tells how the server's records about marches, scouting, battles and hunts are read into structs.
 * Each `fieldsOf` pairs the server's key with the member that takes its value, and a member that
 * is itself a record has its own list here. Most reports are described by such a list alone. A
 * transport also gets a finishing step, and a battle is put together by hand, because its sides
 * lie under numbered keys next to its basic data.
 */
#include "game/mail/reports/ReportRecords.h"

#include "core/language/LangManager.h"
#include "core/tables/ServerRecord.h"

// The strings are the server's keys and must stay as it sends them; the members may be renamed
// freely.
template <>
Fields<ReportPlace> fieldsOf() {
    return {{"k", &ReportPlace::k}, {"x", &ReportPlace::x}, {"y", &ReportPlace::y}};
}

// One record serves for players, nests, lairs and wonders. `id` and `lair_id` are optional, so
// their presence can tell what kind of target it is: `BattleReport::read` knows a nest by `id`.
// `on` is kept as raw data.
template <>
Fields<ReportLord> fieldsOf() {
    return {
        {"uid", &ReportLord::uid},
        {"uidk", &ReportLord::uidk},
        {"name", &ReportLord::name},
        {"g_shortname", &ReportLord::g_shortname},
        {"gname", &ReportLord::gname},
        {"head", &ReportLord::head},
        {"img", &ReportLord::img},
        {"lv", &ReportLord::lv},
        {"vip", &ReportLord::vip},
        {"k", &ReportLord::k},
        {"x", &ReportLord::x},
        {"y", &ReportLord::y},
        {"on", &ReportLord::on},
        {"id", &ReportLord::id},
        {"lair_id", &ReportLord::lair_id},
        {"lair_lv", &ReportLord::lair_lv},
        {"wonder_id", &ReportLord::wonder_id},
    };
}

// Member and key differ in name here, so look for the key when tracing a value from the server.
// The place and the goods are marked as required, unlike the date and the field's id and level.
template <>
Fields<GatheringReport> fieldsOf() {
    return {
        {"date", &GatheringReport::oneDate},
        {"resourceId", &GatheringReport::oneResourceId},
        {"resourceLv", &GatheringReport::oneResourceLv},
        {"pos", &GatheringReport::pos, required},
        {"item_list", &GatheringReport::oneList, required},
    };
}

// Both names are listed, though only one is kept when a sender is given; `completed` settles that.
template <>
Fields<TransportReport> fieldsOf() {
    return {
        {"pos", &TransportReport::pos, required},         {"date", &TransportReport::Tone_date},
        {"from_name", &TransportReport::Tone_from_name},  {"to_name", &TransportReport::Ttwo_to_name},
        {"item_list", &TransportReport::Olist, required},
    };
}

// The struct starts level and stars at 1, not 0.
template <>
Fields<ReportHero> fieldsOf() {
    return {{"lv", &ReportHero::lv}, {"star", &ReportHero::star}};
}

// Most figures come in pairs, the exact one and the guess under the same key with "_e". The lists
// are optional so that a list that was not sent differs from an empty one: `TroopRow` turns to the
// guessed list only when the exact one is absent. Giving them plain empty defaults would hide the
// guesses.
template <>
Fields<ScoutingReport> fieldsOf() {
    using Report = ScoutingReport;
    return {
        {"map_type", &Report::map_type},
        {"lord", &Report::lord, required},
        {"pos", &Report::pos},
        {"wall_hp", &Report::wall_hp},
        {"wall_hp_e", &Report::wall_hp_e},
        {"soldier_num", &Report::soldier_num},
        {"soldier_num_e", &Report::soldier_num_e},
        {"soldier_hurt_num", &Report::soldier_hurt_num},
        {"trap_num", &Report::trap_num},
        {"trap_num_e", &Report::trap_num_e},
        {"help_soldier_num", &Report::help_soldier_num},
        {"help_soldier_num_e", &Report::help_soldier_num_e},
        {"hole_soldier_num", &Report::hole_soldier_num},
        {"hole_soldier_num_e", &Report::hole_soldier_num_e},
        {"station_soldier_num", &Report::station_soldier_num},
        {"station_soldier_num_e", &Report::station_soldier_num_e},
        {"station_lord_name", &Report::station_lord_name},
        {"soldier", &Report::soldier},
        {"soldier_e", &Report::soldier_e},
        {"trap", &Report::trap},
        {"trap_e", &Report::trap_e},
        {"help_soldier", &Report::help_soldier},
        {"help_soldier_e", &Report::help_soldier_e},
        {"hole_soldier", &Report::hole_soldier},
        {"hole_soldier_e", &Report::hole_soldier_e},
        {"station_soldier", &Report::station_soldier},
        {"station_soldier_e", &Report::station_soldier_e},
        {"hero", &Report::hero},
        {"resource", &Report::resource},
        {"buff_info", &Report::buff_info},
    };
}

// Only the lord is required; the numbers start at 0, which is neither of the two sides.
template <>
Fields<ScoutedReport> fieldsOf() {
    return {
        {"map_type", &ScoutedReport::map_type},
        {"side", &ScoutedReport::side},
        {"lord", &ScoutedReport::lord, required},
    };
}

// The sum over a whole side, which `troopCard` shows. Dead and hurt are both part of
// `soldier_num`, as that card subtracts them from it to get the unhurt.
template <>
Fields<ReportLosses> fieldsOf() {
    return {
        {"soldier_num", &ReportLosses::soldier_num},
        {"hurt", &ReportLosses::hurt},
        {"dead", &ReportLosses::dead},
        {"destrength", &ReportLosses::destrength},
    };
}

// Stands for one kind of soldier. Its id is not in here but is the first half of the pair in
// `ReportArmy::soldier`, from which `inOrder` takes the rank.
template <>
Fields<ReportArmy::Soldiers> fieldsOf() {
    using Soldiers = ReportArmy::Soldiers;
    return {{"sum", &Soldiers::sum}, {"hurt", &Soldiers::hurt}, {"dead", &Soldiers::dead}};
}

// Both counts are optional, so a count that was not sent can be told from 0.
template <>
Fields<ReportArmy::Kills> fieldsOf() {
    return {{"kill", &ReportArmy::Kills::kill}, {"kill_trap", &ReportArmy::Kills::kill_trap}};
}

template <>
Fields<ReportArmy> fieldsOf() {
    return {
        {"name", &ReportArmy::name},
        {"kill_total", &ReportArmy::kill_total},
        {"soldier", &ReportArmy::soldier},
    };
}

// `hp` is what the wall has left, so the damage is not sent but is worked out as `max_hp` less
// `hp`.
template <>
Fields<BattleSide::Wall> fieldsOf() {
    using Wall = BattleSide::Wall;
    return {{"hp", &Wall::hp}, {"wall_def", &Wall::wall_def}, {"max_hp", &Wall::max_hp}};
}

template <>
Fields<BattleSide::Traps> fieldsOf() {
    using Traps = BattleSide::Traps;
    return {{"trap_num", &Traps::trap_num}, {"hurt", &Traps::hurt}, {"dead", &Traps::dead}};
}

// Wall, buffs and traps may be missing, and the cards of the report handle that in different ways:
// a defender's missing wall reads as zeros, missing traps leave the figures blank, and missing
// buffs count as 0 each.
template <>
Fields<BattleSide> fieldsOf() {
    return {
        {"lord", &BattleSide::lord, required},
        {"total", &BattleSide::total, required},
        {"hero", &BattleSide::hero},
        {"soldier_info", &BattleSide::soldier_info},
        {"wall", &BattleSide::wall},
        {"buff", &BattleSide::buff},
        {"total_trap", &BattleSide::total_trap},
        {"captureLord", &BattleSide::captureLord},
    };
}

// These keys lie at the top level of the report, beside the two sides. The server's "reward" goes
// into `item`, which stays unset when there is none.
template <>
Fields<BattleReport::Basic> fieldsOf() {
    using Basic = BattleReport::Basic;
    return {{"win", &Basic::win}, {"side", &Basic::side}, {"reward", &Basic::item}};
}

// A hunt's "lord" is this small record and not a `ReportLord`: it has a portrait and attack
// figures, but no name or place.
template <>
Fields<HuntReport::Hunter> fieldsOf() {
    using Hunter = HuntReport::Hunter;
    return {{"head", &Hunter::head}, {"atk_num", &Hunter::atk_num}, {"real_num", &Hunter::real_num}};
}

template <>
Fields<HuntReport::Monster> fieldsOf() {
    using Monster = HuntReport::Monster;
    return {
        {"id", &Monster::id}, {"lv", &Monster::lv}, {"rate", &Monster::rate}, {"de_rate", &Monster::de_rate}};
}

// All four parts are required, since none of them is optional in the struct.
template <>
Fields<HuntReport> fieldsOf() {
    return {
        {"reward", &HuntReport::reward, required},
        {"hero", &HuntReport::hero, required},
        {"lord", &HuntReport::lord, required},
        {"boss", &HuntReport::boss, required},
    };
}

// Needs the fields to be filled in already. A sender means that the player has received, so the
// receiver's name is dropped and one name remains. What counts is that the sender is present, even
// if the name is empty.
void TransportReport::completed() {
    if (Tone_from_name) Ttwo_to_name.clear();
}

// Sides are numbered from 1 but stored from 0, so side 2 is `detailData[1]`. The basic data is
// read from the report itself and each side from the record under its number.
BattleReport BattleReport::read(const Data& report) {
    BattleReport battle{
        .basicData = readServerRecord<BattleReport::Basic>(report),
        .detailData = {readServerRecord<BattleSide>(report["1"]), readServerRecord<BattleSide>(report["2"])}};
    // A reference, so that the name is changed inside the report that is returned and not in a
    // copy. Only the defender is looked at, and an `id` marks it as a nest.
    ReportLord& defender = battle.detailData[1].lord;
    if (defender.id) defender.name = _T("public_tile_name_5").text;  // a nest has no name of its own
    return battle;
}
