#pragma once

#include "game/formation/FormationRecords.h"

#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

// The enemies of stages, tower floors and the expedition. `tools/tables/units.py` writes them.

/// A hero with his troop, under "BR1_1_2H". His attributes are those of a battle's team record.
struct HeroUnitRow {
    std::string hero;
    int lv = 1;
    int s_num = 0;        ///< soldiers in his troop
    int hero_pos = 0;     ///< his rank in the troop, 0 to 2
    std::string soldier;  ///< the troop's key in `barrier_s`
    int star = 1;
    int level = 1;  ///< his military rank
    std::string sk3;

    double hp = 0, hp_max = 0, atk_p = 0, atk_m = 0, def_p = 0, def_m = 0;
    double crit = 0, crit_r = 0, crit_dmg = 0, hit = 0, hit_r = 0, aegis = 0, aegis_r = 0;
    double spd_a = 0, spd_m = 0, ran_v = 0, ran_h = 0, anger = 0;
    std::string tra, atk_type;
};

/// The soldiers of one troop, under "BR1_1_7S".
struct SoldierUnitRow {
    std::string soldier_id;
    Data property, feature;
};

/// The `formation` of a stage or floor: keys of `barrier_h` by team position, 1 to 9.
using UnitKeys = std::map<int, std::string>;

/// The other side of a pre-battle screen. A unit that the table lacks is logged, and its place stays empty.
EnemyFormation makeEnemyFormation(const UnitKeys& formation, std::int64_t power);

namespace barrier_h {
/// Null for an unknown key.
std::shared_ptr<const HeroUnitRow> getConfigById(std::string_view key);
std::optional<HeroRecord> getFormationHeroDataByIdu(std::string_view key);
/// The unit's attributes as the `property` of a team record.
Data getBattleProperty(std::string_view key);
}  // namespace barrier_h

namespace barrier_s {
/// An empty row for an unknown key.
std::shared_ptr<const SoldierUnitRow> getConfigById(std::string_view key);
/// Builds no row.
std::optional<std::string> getSIdBySIdu(std::string_view key);
}  // namespace barrier_s
