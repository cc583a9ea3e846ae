#include "game/hero/SkillTables.h"

#include "core/tables/BattleRows.h"
#include "game/hero/HeroTable.h"

#include <algorithm>
#include <cmath>
#include <limits>

template <>
Fields<SkillOnEnemies> fieldsOf() {
    return {
        {"atk_type", &SkillOnEnemies::atk_type},     {"dmg_base", &SkillOnEnemies::dmg_base},
        {"dmg_r", &SkillOnEnemies::dmg_r},           {"target", &SkillOnEnemies::target},
        {"buff_id", &SkillOnEnemies::buff_id},       {"buff_lv", &SkillOnEnemies::buff_lv},
        {"occur_rate", &SkillOnEnemies::occur_rate},
    };
}
bool readValue(SkillOnEnemies& effect, const Data& data, Reading& reading) {
    return readOwnFields(effect, data, reading);
}

template <>
Fields<SkillRow> fieldsOf() {
    return {
        {"skid", &SkillRow::skid, required},
        {"lv", &SkillRow::lv, required},
        {"type", &SkillRow::type},
        {"effect_enemy", &SkillRow::effect_enemy},
        {"effect_self", &SkillRow::effect_self},
        {"buffid_lv", &SkillRow::buffid_lv},
    };
}
bool readValue(SkillRow& row, const Data& data, Reading& reading) {
    return readOwnFields(row, data, reading);
}
const ConfigTable<SkillRow> skills{"skill"};

template <>
Fields<SkillBuffRow> fieldsOf() {
    return {
        {"buff_id", &SkillBuffRow::buff_id, required}, {"buff_lv", &SkillBuffRow::buff_lv, required},
        {"d_time", &SkillBuffRow::d_time, required},   {"effect", &SkillBuffRow::effect},
        {"describe", &SkillBuffRow::describe},         {"stack_limit", &SkillBuffRow::stack_limit},
    };
}
bool readValue(SkillBuffRow& row, const Data& data, Reading& reading) {
    return readOwnFields(row, data, reading);
}
const ConfigTable<SkillBuffRow> skillBuffs{"skill_buff"};

template <>
Fields<SkillUnlock> fieldsOf() {
    return {{"need_rank", &SkillUnlock::need_rank, required},
            {"need_star", &SkillUnlock::need_star, required},
            {"need_quality", &SkillUnlock::need_quality, required}};
}
template <>
Fields<SkillUnlockRow> fieldsOf() {
    return {{"unlock", &SkillUnlockRow::unlock, required}};
}
const ConfigTable<SkillUnlockRow> skillUnlocks{"skill_hero_unlock"};

template <>
Fields<SkillUpgradeRow> fieldsOf() {
    return {
        {"need_item", &SkillUpgradeRow::need_item, required},
        {"item_num", &SkillUpgradeRow::item_num, required},
        {"need_rank", &SkillUpgradeRow::need_rank},
        {"lv_gap", &SkillUpgradeRow::lv_gap},
        {"cool_time", &SkillUpgradeRow::cool_time},
        {"time_limit", &SkillUpgradeRow::time_limit},
    };
}

template <>
Fields<LegionSkillRow> fieldsOf() {
    return {{"effect", &LegionSkillRow::effect},
            {"skill_name", &LegionSkillRow::skill_name},
            {"desc_name", &LegionSkillRow::desc_name}};
}
bool readValue(LegionSkillRow& row, const Data& data, Reading& reading) {
    return readOwnFields(row, data, reading);
}
const ConfigTable<LegionSkillRow> legionSkills{"skill_legion"};

namespace {

/// By type, then by level.
const ConfigTable<std::vector<SkillUpgradeRow>> skillUpgrades{"skill_upgrade"};

/// The places of effects in texts.
const ConfigTable<int> SKILL_EFFECT_SORT{"skill_effect_sort"};

int placeOf(const std::string& effect) {
    const int* place = SKILL_EFFECT_SORT.find(effect);
    return place ? *place : std::numeric_limits<int>::max();
}

skill::Effects sorted(const Data& effects) {
    skill::Effects sorted;
    effects.each([&](std::string_view name, const Data& value) {
        if (name != "target") sorted.emplace_back(name, value.number());
    });
    std::stable_sort(sorted.begin(), sorted.end(),
                     [](const auto& a, const auto& b) { return placeOf(a.first) < placeOf(b.first); });
    return sorted;
}

}  // namespace

namespace skill {

const SkillRow* find(std::string_view id, int level) { return skills.find(text::of(id, "_", level)); }

int getSkillMaxLv(std::string_view id) {
    constexpr int most = 200;
    int level = 0;
    while (level < most && find(id, level + 1)) ++level;
    return level;
}

std::string getSkillBuffId(const SkillRow& row) {
    if (row.buffid_lv.empty()) return {};
    return row.effect_enemy ? row.effect_enemy->buff_id : row.effect_self["buff_id"].text();
}

Effects getEffectSelf(const SkillRow& row) { return sorted(row.effect_self); }

Effects getBuffEffect(std::string_view buff, int level) {
    if (buff == "BF6") return {{"d_time", getBuffTime(buff, level)}};
    return sorted(skillBuffs[text::of(buff, "_", level)].effect);
}

double getBuffTime(std::string_view buff, int level) { return skillBuffs[text::of(buff, "_", level)].d_time; }

const SkillUnlock& getUnlock(int slot) { return skillUnlocks[text::of("sk", slot)].unlock; }

std::optional<int> getUnlockSkillByMilayitrLv(int rank) {
    for (int slot = 1; slot < HeroRow::firstGroupSlot; ++slot)
        if (getUnlock(slot).need_rank == rank) return slot;
    return {};
}

std::optional<int> getUnlockSkillByStar(int star, int quality) {
    for (int slot = HeroRow::firstGroupSlot; slot <= HeroRow::skillSlots; ++slot)
        if (getUnlock(slot).need_star == star && getUnlock(slot).need_quality == quality) return slot;
    return {};
}

std::string openedByRank(std::string_view hero, int rank) {
    return hero::getSkillByIdSkId(hero, getUnlockSkillByMilayitrLv(rank).value_or(0));
}

std::string openedByStar(std::string_view hero, int star, int quality) {
    return hero::getSkillByIdSkId(hero, getUnlockSkillByStar(star, quality).value_or(0));
}

const SkillUpgradeRow& getUpgrade(int type, int level) {
    static const SkillUpgradeRow none;
    return level >= 1 && level <= getLvLimitByType(type) ? skillUpgrades[type][level - 1] : none;
}

int getLvLimitByType(int type) { return int(skillUpgrades[type].size()); }

int getTimeLimit() { return getUpgrade(1, 1).time_limit; }

std::string getPerCent(double rate) { return text::of(rate * 100, "%"); }

std::optional<double> getLegionEffect(std::string_view id) {
    const auto& effect = legionSkills[id].effect;
    return effect.empty() ? std::nullopt : std::optional(std::abs(effect.front().second));
}

std::string getLegionValueText(std::string_view id) {
    constexpr double largestShare = 10;
    const auto value = getLegionEffect(id);
    if (!value) return {};
    return *value > largestShare ? text::ofNumber(*value) : getPerCent(*value);
}

}  // namespace skill
