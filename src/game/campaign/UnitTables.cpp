/*
 * Reads the enemy units from two packed tables and turns them into the records that battles and
 * pre-battle screens take. A formation names heroes by key, each hero's row names his troop by a
 * key of the second table, and the record built for the formation resolves that key to the
 * soldier's id. Whole rows come from `find`, single values from `field`.
 */
#include "game/campaign/UnitTables.h"

#include "base/Log.h"
#include "base/PackedTable.h"

template <>
Fields<HeroUnitRow> fieldsOf() {
    using Row = HeroUnitRow;
    return {{"hero", &Row::hero, required},
            {"lv", &Row::lv},
            {"s_num", &Row::s_num},
            {"hero_pos", &Row::hero_pos},
            {"soldier", &Row::soldier},
            {"star", &Row::star},
            {"level", &Row::level},
            {"sk3", &Row::sk3},
            {"hp", &Row::hp},
            {"hp_max", &Row::hp_max},
            {"atk_p", &Row::atk_p},
            {"atk_m", &Row::atk_m},
            {"def_p", &Row::def_p},
            {"def_m", &Row::def_m},
            {"crit", &Row::crit},
            {"crit_r", &Row::crit_r},
            {"crit_dmg", &Row::crit_dmg},
            {"hit", &Row::hit},
            {"hit_r", &Row::hit_r},
            {"aegis", &Row::aegis},
            {"aegis_r", &Row::aegis_r},
            {"spd_a", &Row::spd_a},
            {"spd_m", &Row::spd_m},
            {"ran_v", &Row::ran_v},
            {"ran_h", &Row::ran_h},
            {"anger", &Row::anger},
            {"tra", &Row::tra},
            {"atk_type", &Row::atk_type}};
}

template <>
Fields<SoldierUnitRow> fieldsOf() {
    return {{"soldier_id", &SoldierUnitRow::soldier_id},
            {"property", &SoldierUnitRow::property},
            {"feature", &SoldierUnitRow::feature}};
}

namespace {

const PackedTable<HeroUnitRow> heroUnits{"barrier_h"};
const PackedTable<SoldierUnitRow> soldierUnits{"barrier_s"};

}  // namespace

std::shared_ptr<const HeroUnitRow> barrier_h::getConfigById(std::string_view key) {
    return heroUnits.find(key);
}

// The row's `level` becomes `military_lv`, while `lv` keeps its name. The troop's key is not
// handed on as it stands: `soldier_id` is the result of a second lookup in `barrier_s`.
std::optional<HeroRecord> barrier_h::getFormationHeroDataByIdu(std::string_view key) {
    const auto row = heroUnits.find(key);
    if (!row) return {};
    return HeroRecord{.id = row->hero,
                      .lv = row->lv,
                      .star = row->star,
                      .military_lv = row->level,
                      .soldier_id = barrier_s::getSIdBySIdu(row->soldier),
                      .soldier_num = row->s_num,
                      .hero_pos = row->hero_pos};
}

Data barrier_h::getBattleProperty(std::string_view key) {
    Data property = Data::map();
    // Each name serves both as the column to read and as the key in the result, so it must match a
    // name in `fieldsOf`. What describes the formation (`hero`, `s_num`, `hero_pos`, `soldier`,
    // `star`, `level`) and `sk3` are left out.
    for (const char* name : {"lv",    "crit_dmg", "hp",       "aegis",  "spd_m",   "atk_p", "crit",
                             "atk_m", "hit_r",    "atk_type", "tra",    "aegis_r", "def_p", "ran_v",
                             "def_m", "spd_a",    "anger",    "hp_max", "hit",     "ran_h", "crit_r"})
        property.set(name, heroUnits.field(key, name));
    return property;
}

std::shared_ptr<const SoldierUnitRow> barrier_s::getConfigById(std::string_view key) {
    const auto row = soldierUnits.find(key);
    // Unlike the hero lookup, this does not return null, so an unknown key shows itself by an
    // empty `soldier_id`.
    return row ? row : std::make_shared<const SoldierUnitRow>();
}

std::optional<std::string> barrier_s::getSIdBySIdu(std::string_view key) {
    return soldierUnits.field(key, "soldier_id").asText();
}

// `hsword` is the caller's `power` as text, not a sum over the units. Positions are kept as they
// are: if 1 names a known unit and 5 an unknown one, the result holds 1 alone and nobody moves up.
EnemyFormation makeEnemyFormation(const UnitKeys& formation, std::int64_t power) {
    EnemyFormation enemy{.hsword = std::to_string(power)};
    for (const auto& [position, key] : formation) {
        if (const auto team = barrier_h::getFormationHeroDataByIdu(key))
            enemy.order.emplace(position, *team);
        else
            log::error("a formation names the unknown unit ", key);
    }
    return enemy;
}
