/*
 * Builds a battle's tables from parsed files and answers look-ups on them. Folders or a ready map
 * both become a source that gives a table by its name; `load` passes each table to `addRows`,
 * which turns the good rows into typed ones. Side tables such as `hero2` live only until they are
 * merged into the main rows. Scripts and buffs have to be complete before skills are read, because
 * skills keep pointers to both. After that the look-ups change nothing, and several of them try
 * the exact key before the key with a level.
 */
#include "battle/tables/BattleTables.h"

#include "base/Files.h"
#include "base/Log.h"
#include "base/Record.h"
#include "base/TableFile.h"
#include "base/Tables.h"
#include "base/Text.h"

#include <algorithm>
#include <map>

namespace battle {
namespace {

// When no folder gives one of these, the set is logged and marked incomplete. A table that is not
// listed may be absent in silence.
constexpr std::string_view neededTables[] = {
    "fight_constant", "hero", "soldier", "skill", "skill_buff", "skill_atk_params", "SkillAnimationConfig"};
/// In the order in which they are searched.
constexpr const char* frameTables[] = {"HeroAnimationConfig",   "SoldierAnimationConfig",
                                       "EffectAnimationConfig", "BuffAnimationConfig",
                                       "LordAnimationConfig",   "GeneralAnimationConfig"};

// Ties a row's key to the member that it fills. A constant added to `FightConstants` stays 0 until
// it has an entry here.
constexpr std::pair<std::string_view, double FightConstants::*> constantFields[] = {
    {"hero_initial_anger", &FightConstants::hero_initial_anger},
    {"attack_hero_anger", &FightConstants::attack_hero_anger},
    {"be_attacked_hero_anger", &FightConstants::be_attacked_hero_anger},
    {"be_attacked_soldier_anger", &FightConstants::be_attacked_soldier_anger},
    {"kill_hero_anger", &FightConstants::kill_hero_anger},
    {"kill_soldier_anger", &FightConstants::kill_soldier_anger},
};

/// Adds the good rows of a table. `read` fills a row from its key and its data, and tells the `Reading` what
/// is wrong. Keys that begin with two underscores are indexes, not rows.
template <class Row, class Read>
void addRows(TableRows<Row>& rows, std::string_view name, const Data& table, Read read) {
    // One report serves the whole table. A row whose `reading` it does not accept is dropped
    // alone, and the others still load.
    RowReport report;
    table.each([&](std::string_view key, const Data& data) {
        // The first row with a key wins. This matters for `frames_`, which six tables fill in
        // turn: a later table can't replace an animation, but can supply one whose earlier row was
        // refused.
        if (key.starts_with("__") || rows.find(key)) return;
        Reading reading(text::of(name, ", row ", key));
        // A new row each time, so that a field missing from the data has its default and not the
        // value of the row before.
        Row row{};
        read(row, key, data, reading);
        if (report.accepts(reading)) rows.put(std::string(key), std::move(row));
    });
}

/// Reads rows as they stand.
constexpr auto whole = [](auto& row, std::string_view, const Data& data, Reading& reading) {
    // The result of `readValue` may be dropped here, because `addRows` judges the row by its
    // `reading`.
    readValue(row, data, reading);
};

/// Reads one field of each row.
auto only(const char* field) {
    // The returned reader keeps the pointer and not a copy of the text, so `field` must outlive
    // it; the callers pass literals.
    return [field](auto& value, std::string_view, const Data& data, Reading& reading) {
        // Has to stay in scope while the value is read, so that a problem is put down to this
        // field.
        const Reading::Step step(reading, field);
        readValue(value, data[field], reading);
    };
}

/// By the exact key, else by the key with the level.
template <class Row>
const Row* findAtLevel(const TableRows<Row>& rows, std::string_view id, int level = 1) {
    // "C1" has no row of its own and finds "C1_1"; "C1_4" is found as it stands. When the exact
    // key exists, `level` plays no part.
    const Row* row = rows.find(id);
    return row ? row : rows.find(text::of(id, "_", level));
}

}  // namespace

BattleTables::BattleTables(const std::vector<std::string>& folders) {
    // Folders are tried in their order, and the first readable copy ends the search without
    // merging in those behind it.
    load([&](const std::string& name) {
        for (const std::string& folder : folders) {
            if (Data table = readTableFile({folder}, name)) return table;
            // A copy that exists but can't be read marks the set incomplete, even if a later
            // folder then gives a good one.
            if (files::exists(text::of(folder, "/", name, ".json"))) isComplete_ = false;
        }
        // Reached only when no folder gave the table.
        if (std::ranges::count(neededTables, name) > 0) {
            log::error(name, ": no readable table");
            isComplete_ = false;
        }
        return Data();
    });
}

BattleTables BattleTables::of(const Data& tables) {
    BattleTables made;
    // This source doesn't touch `isComplete_`, so a set made from a map counts as complete
    // whatever it lacks.
    made.load([&](const std::string& name) { return tables[name]; });
    return made;
}

void BattleTables::load(const Source& source) {
    const auto add = [&](auto& rows, const char* name, auto read) {
        addRows(rows, name, source(name), read);
    };
    add(constantRows_, "fight_constant", only("shuzhi"));
    // Copies the rows into plain members, which spares a look-up by text at each use. It has to
    // follow the reading of `constantRows_`, or all would be 0.
    for (const auto& [name, field] : constantFields)
        constants_.*field = getFightConstantById(name).value_or(0);
    add(atkParams_, "skill_atk_params", only("atk_params"));
    add(scripts_, "SkillAnimationConfig", whole);
    add(attacks_, "AttackAnimationConfig", whole);
    add(splitStates_, "SplitStates", whole);
    for (const char* name : frameTables) add(frames_, name, whole);
    loadFigures(source);
    loadBuffs(source);
    loadSkills(source);  // which point at scripts and buffs
}

void BattleTables::loadFigures(const Source& source) {
    // Read before the heroes, whose reader looks into it. It ends with this function, so a hero
    // takes a copy and no pointer.
    TableRows<HeroExtras> hero2;
    addRows(hero2, "hero2", source("hero2"), whole);
    addRows(heroes_, "hero", source("hero"),
            [&](HeroInfo& hero, std::string_view key, const Data& data, Reading& reading) {
                readValue(hero, data, reading);
                hero.id = key;
                if (const HeroExtras* extras = hero2.find(key)) {
                    hero.hero2 = *extras;
                    // Stands after `readValue`, so that the `tra` of `hero2` has the last word.
                    // Without such a row the hero keeps what his own row gave.
                    hero.attributes.tra = extras->tra;
                }
            });

    TableRows<Trajectory> soldier2;
    addRows(soldier2, "soldier2", source("soldier2"), only("tra"));
    addRows(soldiers_, "soldier", source("soldier"),
            [&](SoldierInfo& soldier, std::string_view key, const Data& data, Reading& reading) {
                readValue(soldier, data, reading);
                // All levels of a soldier share one row: "C1_4" is cut to "C1". A key without an
                // underscore is used whole, since `substr` then runs to the end.
                if (const Trajectory* tra = soldier2.find(key.substr(0, key.find('_'))))
                    soldier.property.tra = *tra;
            });
}

void BattleTables::loadBuffs(const Source& source) {
    TableRows<std::vector<BuffLook>> buff2;
    addRows(buff2, "skill_buff2", source("skill_buff2"), whole);
    std::map<std::string, int> kinds;
    addRows(buffs_, "skill_buff", source("skill_buff"),
            [&](BuffInfo& buff, std::string_view key, const Data& data, Reading& reading) {
                // A refused buff has to leave before it takes a number, or `buffKinds_` could
                // count a kind that has no row.
                if (!readValue(buff, data, reading)) return;
                // Numbers run from 0 without gaps, because the size is taken before the insertion.
                // Rows with the ids A, A, B get 0, 0, 1: the second A finds its entry and the new
                // number is ignored.
                buff.kind = kinds.try_emplace(buff.buff_id, int(kinds.size())).first->second;
                // "BF25_2" tries "BF25_2" and then "BF25_2_1", but not "BF25_1", so a higher level
                // doesn't borrow the looks of the first.
                if (const auto* looks = findAtLevel(buff2, key)) buff.looks = *looks;
            });
    buffKinds_ = int(kinds.size());
}

void BattleTables::loadSkills(const Source& source) {
    // Static, so that the pointers to it hold when the tables are moved and after they are gone.
    static const SkillScript noScript;
    std::set<std::string> lackingScript;
    addRows(skills_, "skill", source("skill"),
            [&](SkillInfo& skill, std::string_view, const Data& data, Reading& reading) {
                if (!readValue(skill, data, reading)) return;
                // The pointer leads into `buffs_`, which must not change any more. `buff_lv` is
                // not used: the id "BF25" leads to "BF25_1".
                for (auto* effect : {&skill.effect_self, &skill.effect_enemy})
                    if (*effect) (*effect)->buff = getBuffInfoById((*effect)->buff_id);
                skill.script = findScript(skill.skid);
                if (skill.script) return;
                skill.script = &noScript;
                // The levels of a skill share a `skid`, and the set lets only the first of them
                // warn. A passive skill is neither logged nor remembered.
                if (skill.type != SkillInfo::passive && lackingScript.insert(skill.skid).second)
                    log::warn("skill ", skill.skid, " has no script in SkillAnimationConfig");
            });
}

std::optional<double> BattleTables::getFightConstantById(std::string_view key) const {
    const double* value = constantRows_.find(key);
    // Nothing, rather than 0, lets a caller tell a missing row from a constant that is 0.
    return value ? std::optional(*value) : std::nullopt;
}

// --- Figures

const SoldierInfo* BattleTables::findSoldier(std::string_view id) const { return findAtLevel(soldiers_, id); }

const Attributes* BattleTables::getHumanAttriById(std::string_view id) const {
    if (const HeroInfo* hero = findHero(id)) return &hero->attributes;
    const SoldierInfo* soldier = findSoldier(id);
    return soldier ? &soldier->property : nullptr;
}

int BattleTables::getSoldierGrade(std::string_view id) const {
    const SoldierInfo* soldier = findSoldier(id);
    return soldier ? soldier->grade : 1;
}

std::optional<std::string> BattleTables::getModel(std::string_view id) const {
    const HeroInfo* hero = findHero(id);
    const SoldierInfo* soldier = findSoldier(id);
    // A hero's row comes first even if its model is empty: the result is then nothing, and the
    // soldier's model is not tried.
    const std::string model = hero ? hero->model : soldier ? soldier->model : "";
    return model.empty() ? std::nullopt : std::optional(model);
}

double BattleTables::heroAtkParams(double lv) const {
    const double* value = atkParams_.find(text::of("h", lv));
    return value ? *value : defaultAtkParams;
}

double BattleTables::soldierAtkParams(int grade, double lv) const {
    // The key is made of grade and level, in that order. Only an exact match counts: a level
    // between two rows takes the default and is not interpolated.
    const double* value = atkParams_.find(text::of("s", grade, "_", lv));
    return value ? *value : defaultAtkParams;
}

// --- Skills, buffs and scripts

const SkillInfo* BattleTables::getSkillInfoById(std::string_view skillId, int level) const {
    return findAtLevel(skills_, skillId, level);
}

std::string BattleTables::getBuffIdBySkill(std::string_view skillId, int level) const {
    const SkillInfo* skill = getSkillInfoById(skillId, level);
    return skill ? skill->buffid_lv : "";
}

const BuffInfo* BattleTables::getBuffInfoById(std::string_view buffId) const {
    return findAtLevel(buffs_, buffId);
}

double BattleTables::getDuration_1_to_2(std::string_view animationId) const {
    const SkillScript* script = findScript(animationId);
    return script ? script->leadIn() : 0;
}

double BattleTables::getPlayingTimeBySkillId(int startStep, std::string_view animationId, Point from,
                                             Point to) const {
    const SkillScript* script = findScript(animationId);
    return script ? script->playingTime(startStep, from, to) : 0;
}

double BattleTables::getShakeSkillTime(std::string_view heroId) const {
    const HeroInfo* hero = findHero(heroId);
    // Types count from 1 and `sk` from 0, so the ultimate, type 3, is at index 2. The skill is
    // taken at level 1.
    const SkillInfo* ultimate = hero ? getSkillInfoById(hero->sk[SkillInfo::ultimate - 1]) : nullptr;
    // `script` needs no check for null, because `loadSkills` gives each skill that it keeps at
    // least the empty script.
    return ultimate ? ultimate->script->leadIn() : 0;
}

}  // namespace battle
