/*
 * Turns a battle record from JSON text or parsed data into a BattleRecord, or refuses it with one
 * line of text. The fieldsOf tables tie the keys to members, and the checks then hold positions,
 * counts and ids against their ranges and the battle tables. One Reading gathers the faults of all
 * steps together with the place where each was found, so a check needn't stop the reading. Only at
 * the end does the first fault decide that the whole record is refused.
 */
#include "battle/RecordReader.h"

#include "base/Json.h"
#include "base/Record.h"
#include "base/Text.h"
#include "battle/tables/BattleTables.h"

#include <algorithm>

using namespace battle;

template <>
Fields<SoldierRecord> fieldsOf() {
    return {{"id", &SoldierRecord::id}, {"num", &SoldierRecord::num}, {"property", &SoldierRecord::property}};
}

// Only team_pos is required. The other keys may be missing, which leaves the member at its
// default; checkTeam then decides whether the parts fit together.
template <>
Fields<TeamRecord> fieldsOf() {
    return {{"heroid", &TeamRecord::heroid},
            {"heroidu", &TeamRecord::heroidu},
            {"hero_pos", &TeamRecord::hero_pos},
            {"team_pos", &TeamRecord::team_pos, required},
            {"star", &TeamRecord::star},
            {"military_lv", &TeamRecord::military_lv},
            {"property", &TeamRecord::property},
            {"buff", &TeamRecord::buff},
            {"skills", &TeamRecord::skills},
            {"soldier", &TeamRecord::soldier},
            {"soldier_buff", &TeamRecord::soldier_buff},
            {"soldier_feature", &TeamRecord::soldier_feature},
            {"item", &TeamRecord::item}};
}

template <>
Fields<LordRecord> fieldsOf() {
    return {{"lord_property", &LordRecord::lord_property}, {"sword", &LordRecord::sword}};
}

// Nothing is required here, because readCasts passes over an entry without frameIndex before it
// uses this table.
template <>
Fields<RecordedCast> fieldsOf() {
    return {{"teamId", &RecordedCast::teamId},
            {"frameIndex", &RecordedCast::frameIndex},
            {"auto", &RecordedCast::automatic}};
}

/// Camps, lords and casts have readers of their own.
template <>
Fields<BattleRecord> fieldsOf() {
    return {{"seed", &BattleRecord::seed, required},
            {"pk_type", &BattleRecord::pk_type},
            {"self_pos", &BattleRecord::self_pos},
            {"guide", &BattleRecord::guide}};
}

namespace battle {

namespace {

constexpr int backRank = 2;

// The step lasts as long as this call, so the fault is filed under the field and the next one
// starts again from the caller's place.
void require(bool holds, std::string_view field, std::string_view fault, Reading& reading) {
    const Reading::Step step(reading, field);
    if (!holds) reading.problem(fault);
}

// Written so that the comparison must hold: a NaN fails it and is refused like a number that is
// too large.
void requireInRange(double number, std::string_view field, Reading& reading) {
    require(std::abs(number) <= largestNumber, field, "out of range", reading);
}

// Files each fault and goes on, so a team with a wrong position still has its hero and soldiers
// checked.
void checkTeam(const TeamRecord& team, const BattleTables& tables, Reading& reading) {
    require(team.team_pos >= 1 && team.team_pos <= teamPositions, "team_pos", "not 1 to 9", reading);
    require(!team.hero_pos || (*team.hero_pos >= 0 && *team.hero_pos <= backRank), "hero_pos",
            "not 0, 1 or 2", reading);
    if (team.heroid.empty()) {
        // Missing anger counts as 0. A team without a hero passes with 0 or less, but not with 10.
        require(team.property.find(&Attributes::anger).value_or(0) <= 0, "property, anger",
                "the team has no hero", reading);
    } else {
        require(tables.findHero(team.heroid), "heroid", "no such hero", reading);
        require(team.hero_pos.has_value(), "hero_pos", "missing in a team with a hero", reading);
    }

    const SoldierRecord& soldier = team.soldier;
    // The room depends on hero_pos and not on heroid: a team that gives a rank keeps the hero's
    // slots free even when it names no hero.
    const int room = team.hero_pos ? BATTLE_SOLDIER_NUM : teamSlots;
    require(soldier.id.empty() || tables.findSoldier(soldier.id), "soldier, id", "no such soldier", reading);
    require(soldier.num >= 0 && soldier.num <= room, "soldier, num", text::of("not 0 to ", room), reading);
    for (const auto& [id, count] : team.item) requireInRange(static_cast<double>(count), "item", reading);
}

/// The teams may come as a list, or as a map under any keys.
void readCamp(std::vector<TeamRecord>& camp, const Data& data, const BattleTables& tables, Reading& reading) {
    if (!data.isContainer())
        return void(reading.problem(data ? "not a list of teams" : "missing in campList"));
    if (data.size() > teamPositions) return void(reading.problem("more than 9 teams"));
    for (const auto& [key, entry] : data.entries()) {
        const std::string place = "team " + key;
        const Reading::Step step(reading, place);
        TeamRecord team;
        if (!readFields(entry, reading, team)) return;
        checkTeam(team, tables, reading);
        // The camp holds only the teams read before this one. After the push_back, each team would
        // clash with itself.
        require(std::ranges::count(camp, team.team_pos, &TeamRecord::team_pos) == 0, "team_pos",
                "another team of the camp stands there", reading);
        camp.push_back(std::move(team));
    }
}

void readLord(LordRecord& lord, const Data& data, Reading& reading) {
    const Reading::Step step(reading, "lord");
    if (!data) return void(reading.problem("missing"));
    readFields(data, reading, lord);
    requireInRange(lord.sword, "sword", reading);
}

/// The casts are a list, or stand under "1", "2" … in a map that has the seed too.
void readCasts(std::vector<RecordedCast>& casts, const Data& data, Reading& reading) {
    const Reading::Step step(reading, "replay");
    if (!data.isContainer()) return void(reading.problem("not a list of casts"));
    std::size_t count = 0;
    // Counts the numbered keys first, so that a replay that is too long is refused before any cast
    // is built. A key that is no whole number, such as "seed", doesn't count.
    data.each([&](std::string_view key, const Data&) { count += text::toWhole(key).has_value(); });
    if (count > BattleRecord::mostCasts) return void(reading.problem("more than 10000 casts"));

    // Puts the casts in the order of their numbers, where sorting by text would place "10" before
    // "2". Entries with equal numbers are all kept, in the order in which they came.
    std::multimap<std::int64_t, RecordedCast> numbered;
    data.each([&](std::string_view key, const Data& entry) {
        const auto number = text::toWhole(key);
        // Skips the seed, and numbered entries without a frame, without filing a fault.
        if (!number || !entry.has("frameIndex")) return;
        const Reading::Step step(reading, key);
        readFields(entry, reading, numbered.emplace(*number, RecordedCast{})->second);
    });
    for (auto& [number, cast] : numbered) casts.push_back(std::move(cast));
}

/// The keys of the record are part of the text.
RecordResult refusal(std::string why) {
    constexpr std::size_t longest = 300;
    why.resize(std::min(why.size(), longest));
    std::ranges::replace_if(
        why, [](unsigned char letter) { return letter < ' ' || letter > '~'; }, '?');
    return {.error = std::move(why)};
}

}  // namespace

RecordResult readBattleRecord(const Data& data, const BattleTables& tables) {
    Reading reading("record");
    BattleRecord record;
    readFields(data, reading, record);
    requireInRange(static_cast<double>(record.seed), "seed", reading);
    require(record.self_pos == 1 || record.self_pos == 2, "self_pos", "not 1 or 2", reading);
    for (const int camp : {1, 2}) {
        const std::string place = text::of("camp ", camp);
        const Reading::Step step(reading, place);
        readCamp(record.campList[camp - 1], data["campList"][camp], tables, reading);
        // Stages of the campaign have no lord.
        if (const Data lord = data["lord"][camp]; lord || camp == 1)
            readLord(record.lord[camp - 1], lord, reading);
    }
    if (const Data casts = data["replay"]) readCasts(record.replay, casts, reading);
    // Must come after all the parts have been read, since each of them may add a fault. The first
    // one found becomes the error.
    if (!reading.isClean()) return refusal(reading.problems().front());
    return {std::move(record)};
}

// The parser's message goes through refusal as well, so it is held to the same length and letters
// as the other errors.
RecordResult readBattleRecordText(std::string_view json, const BattleTables& tables) {
    const auto [data, error] = readJson(json);
    return error.empty() ? readBattleRecord(data, tables) : refusal("record: no JSON: " + error);
}

// Takes the number without looking it up among the enumerators. The global readValue needs its
// full name, because this overload hides it inside the namespace.
bool readValue(BATTLE_TYPE& type, const Data& data, Reading& reading) {
    int number = 0;
    if (!::readValue(number, data, reading)) return false;
    type = static_cast<BATTLE_TYPE>(number);
    return true;
}

}  // namespace battle
