#pragma once

#include "core/tables/ConfigTable.h"
#include "game/lord/LordRecords.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

struct LordLevelRow {
    std::int64_t exp_need = 0;  ///< experience since level 1 with which this level begins
    int lords_lv = 0;
};
/// Rows "lordlv_1", "lordlv_2" …
extern const ConfigTable<LordLevelRow> lordLevels;

namespace lordExp {

int getMaxLv();
/// Nothing for a level outside the table.
std::optional<std::int64_t> getNeedExp(int level);

struct LevelExp {
    std::int64_t into = 0;  ///< experience inside the level
    std::int64_t span = 0;  ///< from this level to the next
    /// How full the bar is, from 0 to 1; full at the top level.
    float rate() const;
};
/// Both are 0 at the top level.
LevelExp getCurrentLevelExp(int level, std::int64_t exp);
/// How many levels a lord of this level gains when his experience since level 1 becomes `exp`.
int levelsGained(int level, std::int64_t exp);

}  // namespace lordExp

namespace lordAttribute {

/// The lord's four attributes at a level.
LordBonus getDataByLv(int level);
/// Which stats of his army the lord's attributes raise, each once, in the order in which texts list them.
std::vector<std::string> getType();

}  // namespace lordAttribute

/// How the sum of the lord's attributes reaches one type of soldier.
struct LordSoldierRow {
    double attribute_coff = 0;  ///< the share that goes to soldiers; the other fields weight it
    double atk_p = 0, atk_m = 0, def_p = 0, def_m = 0, hp = 0, hp_max = 0;
};
/// By soldier type, 1 to 5.
extern const ConfigTable<LordSoldierRow> lordSoldierShares;

struct LordStaminaRow {
    int power_restore = 0;  ///< up to here it comes back by itself
    int power_max = 0;      ///< with what items give
    int power_item = 0;     ///< from items in one day
    int time = 0;           ///< seconds between two steps of its recovery
};
/// The row is "PW".
extern const ConfigTable<LordStaminaRow> lordStamina;
