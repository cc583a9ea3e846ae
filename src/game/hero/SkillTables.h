#pragma once

#include "battle/tables/Buffs.h"
#include "battle/tables/Skills.h"
#include "core/tables/ConfigTable.h"

#include <string>
#include <string_view>
#include <utility>
#include <vector>

struct SkillRow : battle::SkillInfo {
    /// The bonuses in `effect_self` that no battle reads. Descriptions name them all the same.
    std::vector<std::pair<std::string, double>> otherBonuses;
};
bool readValue(SkillRow& row, const Data& data, Reading& reading);
/// Rows "SK501_H1_1": the skill and its level.
extern const ConfigTable<SkillRow> skills;

struct SkillBuffRow : battle::BuffInfo {
    std::string describe;  ///< a text key
};
bool readValue(SkillBuffRow& row, const Data& data, Reading& reading);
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
/// By the slot of the skill: "sk3".
extern const ConfigTable<SkillUnlockRow> skillUnlocks;

/// What it takes to raise a skill from one level to the next.
struct SkillUpgradeRow {
    std::string need_item;
    int item_num = 0;
    int need_rank = 0;
    int lv_gap = 0;      ///< the skill must stay so far below the hero's level
    int cool_time = 0;   ///< seconds that the upgrade adds to the cool-down
    int time_limit = 0;  ///< a cool-down above so many seconds locks further upgrades
};

struct LegionSkillRow {
    std::vector<std::pair<std::string, double>> effect;  ///< one attribute and its rate
    std::string skill_name, desc_name;                   ///< text keys
};
bool readValue(LegionSkillRow& row, const Data& data, Reading& reading);
/// Rows "SK404".
extern const ConfigTable<LegionSkillRow> legionSkills;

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

// --- Slots, by their numbers
const SkillUnlock& getUnlock(int slot);
/// The slot among 1 to 5 that this rank opens.
std::optional<int> getUnlockSkillByMilayitrLv(int rank);
/// The slot among 6 to 25 that opens at exactly this star and quality.
std::optional<int> getUnlockSkillByStar(int star, int quality);
/// The skill that the hero learns with this rank; empty when there is none.
std::string openedByRank(std::string_view hero, int rank);
/// The legion skill that he gets with this star and quality, likewise.
std::string openedByStar(std::string_view hero, int star, int quality);

// --- Upgrades, by the skill's `type` and its present level
/// An empty row when there is none.
const SkillUpgradeRow& getUpgrade(int type, int level);
int getLvLimitByType(int type);
/// The cool-down, in seconds, above which upgrades are locked.
int getTimeLimit();

// --- Legion skills
/// "7%" for 0.07.
std::string getPerCent(double rate);
/// The size of the skill's effect; nothing when it has none.
std::optional<double> getLegionEffect(std::string_view id);
/// The same as texts show it: "5%", or "30" for a value above 10. Empty when it has none.
std::string getLegionValueText(std::string_view id);

}  // namespace skill
