/*
 * Builds small battles out of JSON and gives tests a grip on their insides. The constructor lays a
 * setting's tables over the common ones, reads the record against the result and hands both to
 * `BattleBase`. From then on the battle hears its own events, and the helpers move teams, run
 * frames or strike figures between two checks. Input that can't be read or found throws, which
 * fails the test at the place of the mistake.
 */
#include "battle/TestBattle.h"

#include "base/Json.h"
#include "base/Text.h"
#include "battle/RecordReader.h"
#include "battle/tables/BattleTables.h"

#include <stdexcept>

namespace battle {
namespace {

// The skills have their animations here but no rows in a "skill" table; a test that needs a
// skill's effect lays such a row over these.
constexpr std::string_view commonTables = R"({
    "fight_constant": {
        "hero_initial_anger": {"shuzhi": 500}, "attack_hero_anger": {"shuzhi": 100},
        "be_attacked_hero_anger": {"shuzhi": 50}, "be_attacked_soldier_anger": {"shuzhi": 10},
        "kill_hero_anger": {"shuzhi": 450}, "kill_soldier_anger": {"shuzhi": 25}},
    "hero": {
        "Knight": {"atk_type": "p", "atk_p": 100, "ran_h": 4, "range": 1, "spd_a": 2, "spd_m": 3},
        "Mage": {"atk_type": "m", "atk_m": 100, "ran_h": 22, "range": 2, "spd_a": 2, "spd_m": 3,
                 "sk1": "Bolt", "sk2": "Hex", "sk3": "Ultimate", "sk4": "Passive"}},
    "soldier": {
        "Foot_1": {"type": 1, "property": {"atk_type": "p", "atk_p": 50, "hp": 500, "ran_h": 4, "spd_a": 2,
                                           "spd_m": 3, "dmgelse": 30, "dmgrate_hero": 0.1}},
        "Bow_1": {"type": 2, "property": {"atk_type": "p", "atk_p": 50, "hp": 500, "ran_h": 16, "spd_a": 2,
                                          "spd_m": 3, "dmgelse": 30, "dmgrate_hero": 0.1}}},
    "SkillAnimationConfig": {
        "Bolt": {"steps": [{"next": 8}, {"id": "ball", "action": "move", "speed": 1200}, {"hit_trigger": 1}]},
        "Hex": {"steps": [{"next": 16}, {"hit_trigger": 6}]},
        "Ultimate": {"steps": [{"next": 12}, {"hit_trigger": 6}]}}})";

Data parsed(std::string_view json) {
    const JsonResult read = readJson(json);
    if (!read) throw std::runtime_error(text::of(read.error, " in ", json));
    return read.data;
}

// Goes deeper only where both sides hold a map; anything else, lists included, is replaced as a
// whole. {"hero": {"Knight": {"range": 2}}} thus changes one field and leaves the Knight's `atk_p`
// and the Mage alone.
Data laidOver(Data base, const Data& more) {
    for (const auto& [key, value] : more.entries())
        base.set(key, base[key].isMap() && value.isMap() ? laidOver(base[key], value) : value);
    return base;
}

std::shared_ptr<const BattleTables> tablesOf(const Setting& setting) {
    const Data tables = laidOver(parsed(commonTables), parsed(setting.tables));
    return std::make_shared<BattleTables>(BattleTables::of(tables));
}

// The setting's own fields are laid on last, so they can replace the seed of 10 or fill in the
// empty lords.
BattleRecord recordOf(const Setting& setting, const BattleTables& tables) {
    Data record = parsed(R"({"seed": 10, "lord": {"1": {}, "2": {}}, "campList": {"1": [], "2": []}})");
    for (const std::string& team : setting.camp1) record["campList"][1].append(parsed(team));
    for (const std::string& team : setting.camp2) record["campList"][2].append(parsed(team));
    RecordResult read = readBattleRecord(laidOver(record, parsed(setting.record)), tables);
    if (!read) throw std::runtime_error(read.error);
    return std::move(read.record);
}

}  // namespace

std::string squad(int teamPos, std::string_view hero, std::string_view soldier, int soldiers,
                  std::string_view fields) {
    // `fields` goes over all of this at the end and can override it, for instance the `hero_pos`
    // of 1.
    Data team = Data::map({{"team_pos", teamPos}, {"heroid", hero}});
    if (!hero.empty()) team.set("hero_pos", 1);
    if (!soldier.empty()) team.set("soldier", Data::map({{"id", soldier}, {"num", soldiers}}));
    return writeJson(laidOver(team, parsed(fields)));
}

// The tables are made first because the private constructor needs them twice, for reading the
// record and for the base.
TestBattle::TestBattle(const Setting& setting) : TestBattle(setting, tablesOf(setting)) {}

TestBattle::TestBattle(const Setting& setting, const std::shared_ptr<const BattleTables>& tables)
    : BattleBase(tables, recordOf(setting, *tables), setting.options) {
    // `events` has been constructed by now, so `hear` can append to it.
    setListener(this);
}

BattleTeam& TestBattle::teamAt(int camp, int teamPos) {
    for (const TeamInfo& info : teams())
        if (info.camp == camp && info.record->team_pos == teamPos)
            return *fight().teams[info.no - 1]->asTeam();
    throw std::runtime_error(text::of("camp ", camp, " has no team ", teamPos));
}

void TestBattle::put(BattleTeam& team, int column) {
    // The team leaves the field before it enters again, so that its old cells don't stay taken.
    // The row follows from its position: 1, 4 and 7 share the first, 2, 5 and 8 the second.
    fight().field.remove(team);
    fight().field.enter(team, (team.teamPos - 1) % Field::rowCount + 1, column);
}

void TestBattle::run(int frames) {
    // A count of zero or less does nothing, so `runTo` a frame already passed leaves the battle as
    // it is.
    for (; frames > 0; --frames) mainLoop();
}

void TestBattle::giveBuff(BattleTeam& team, std::string_view buffId, bool heroOnly) {
    const BuffInfo* buff = tables().getBuffInfoById(buffId);
    if (!buff) throw std::runtime_error(text::of("no buff ", buffId));
    team.buffs.addBuff(*buff, heroOnly);
}

std::vector<int> soldierSlots(const BattleTeam& team) {
    std::vector<int> slots;
    for (const BattleSoldier* soldier : team.slots.soldiers()) slots.push_back(soldier->index);
    std::ranges::sort(slots);
    return slots;
}

// The hit is as large as the hit points left, and the job runs on the spot instead of waiting in
// the timer.
void slay(BattleHuman& figure) { job::HitLands{&figure, nullptr, figure.getHp(), Outcome::Plain}.run(); }

}  // namespace battle
