#include "game/hero/SkillTables.h"

#include <algorithm>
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
const ConfigTable<SkillRow> skills{"skill"};

template <>
Fields<SkillBuffRow> fieldsOf() {
    return {
        {"buff_id", &SkillBuffRow::buff_id, required}, {"buff_lv", &SkillBuffRow::buff_lv, required},
        {"d_time", &SkillBuffRow::d_time, required},   {"effect", &SkillBuffRow::effect},
        {"describe", &SkillBuffRow::describe},         {"stack_limit", &SkillBuffRow::stack_limit},
    };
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

namespace {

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

}  // namespace skill
