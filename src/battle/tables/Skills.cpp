/*
 * Reads skills with their effects on the own and the enemy side. A target is one text that is
 * split into kind, rule and count, while the other fields go through the lists of `fieldsOf`. The
 * pointers to a buff and to a script are not set here, since they need the finished tables.
 */
#include "battle/tables/Skills.h"

#include "base/OwnFields.h"

using battle::SkillEffect;
using battle::SkillInfo;

namespace battle {

bool readValue(SkillTarget& target, const Data& data, Reading& reading) {
    constexpr std::pair<std::string_view, TargetKind> kinds[] = {{"team", TargetKind::Team},
                                                                 {"hero", TargetKind::Hero},
                                                                 {"team1", TargetKind::Team1},
                                                                 {"team2", TargetKind::Team2}};
    using enum TargetRule;
    constexpr struct {
        std::string_view name;
        TargetRule rule;
        // An entry without a number takes one team, so "weak" and "weak1" mean the same.
        int count = 1;
    } rules[] = {{"all", All},       {"random1", Random}, {"random2", Random, 2}, {"random3", Random, 3},
                 {"string", String}, {"front", Front},    {"near", Near},         {"far", Far},
                 {"strong", Strong}, {"weak", Weak},      {"weak1", Weak},        {"weak2", Weak, 2},
                 {"weak3", Weak, 3}};

    std::string both;
    if (!readValue(both, data, reading)) return false;
    const auto cut = both.find('_');
    // Cut at the first underscore: "hero_weak3" gives "hero" and "weak3", and so {Hero, Weak, 3}.
    // Without an underscore the whole text is the kind and the rule stays `Self`.
    const std::string kind = both.substr(0, cut), rule = cut == both.npos ? "" : both.substr(cut + 1);
    // Starts from `Other`, not from the default `Team`, so that an unknown kind can be told apart.
    // Unknown words are no error: the function still returns true.
    target = {.kind = TargetKind::Other};
    for (const auto& [name, meaning] : kinds)
        if (name == kind) target.kind = meaning;
    // Builds the target anew but carries over the kind found above, so this loop has to come
    // second.
    for (const auto& known : rules)
        if (known.name == rule) target = {target.kind, known.rule, known.count};
    return true;
}

}  // namespace battle

// Has to be declared before the first use that would instantiate it, so it stands above the
// `readValue` functions that read by it.
template <>
Fields<SkillEffect> fieldsOf() {
    return {
        {"target", &SkillEffect::target, required},   {"atk_type", &SkillEffect::atk_type},
        {"dmg_base", &SkillEffect::dmg_base},         {"dmg_r", &SkillEffect::dmg_r},
        {"doulble_rate", &SkillEffect::doulble_rate}, {"dmg_multiple", &SkillEffect::dmg_multiple},
        {"buff_id", &SkillEffect::buff_id},           {"buff_lv", &SkillEffect::buff_lv},
        {"occur_rate", &SkillEffect::occur_rate},
    };
}

template <>
Fields<SkillInfo> fieldsOf() {
    return {
        {"skid", &SkillInfo::skid, required},
        {"lv", &SkillInfo::lv},
        {"type", &SkillInfo::type},
        {"name", &SkillInfo::name},
        {"buffid_lv", &SkillInfo::buffid_lv},
        {"effect_self", &SkillInfo::effect_self},
        {"effect_enemy", &SkillInfo::effect_enemy},
    };
}

bool battle::readValue(SkillEffect& effect, const Data& data, Reading& reading) {
    // `bonuses` holds plain numbers, which can't show whether `hp` was given, so the row itself is
    // asked.
    effect.heals = data.has("hp");
    // The bonuses are read from the same row as the effect's own fields.
    return readOwnFields(effect, data, reading) && readValue(effect.bonuses, data, reading);
}

bool battle::readValue(SkillInfo& skill, const Data& data, Reading& reading) {
    return readOwnFields(skill, data, reading);
}
