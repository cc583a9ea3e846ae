#pragma once

#include "core/tables/ConfigTable.h"

#include <string>
#include <string_view>
#include <utility>
#include <vector>

/// What a skill does to its enemies.
struct SkillOnEnemies {
    std::string atk_type;  ///< "p" for weapons, "m" for magic
    double dmg_base = 0;
    double dmg_r = 0;
    std::string target;
    std::string buff_id;
    int buff_lv = 0;
    double occur_rate = 0;  ///< how often the buff takes hold
};
struct SkillRow {
    std::string skid;
    int lv = 0;
    int type = 0;
    std::optional<SkillOnEnemies> effect_enemy;
    Data effect_self;       ///< effects by their names, and the `target`
    std::string buffid_lv;  ///< of the buff table
};
/// Rows "SK501_H1_1": the skill and its level.
extern const ConfigTable<SkillRow> skills;

struct SkillBuffRow {
    std::string buff_id;
    int buff_lv = 0;
    double d_time = 0;  ///< seconds in the battle
    Data effect;
    std::string describe;  ///< a text key
    int stack_limit = 0;
};
/// Rows "BF1_1".
extern const ConfigTable<SkillBuffRow> skillBuffs;

struct SkillUnlock {
    int need_rank = 0;
    int need_star = 0;
    int need_quality = 0;
};
struct SkillUnlockRow {
    SkillUnlock unlock;
};
/// By the slot of the skill.
extern const ConfigTable<SkillUnlockRow> skillUnlocks;

namespace skill {

/// Nothing for a skill or a level that doesn't exist.
const SkillRow* find(std::string_view id, int level);
int getSkillMaxLv(std::string_view id);
/// Of the level; nothing when it brings none.
std::string getSkillBuffId(const SkillRow& row);

using Effects = std::vector<std::pair<std::string, double>>;
/// What the skill does to its own side, in the order in which texts name it.
Effects getEffectSelf(const SkillRow& row);
/// The same of a buff. "BF6" is nothing but its duration.
Effects getBuffEffect(std::string_view buff, int level);
double getBuffTime(std::string_view buff, int level);

}  // namespace skill
