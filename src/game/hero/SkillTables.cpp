/*
 * Loads the tables of skills, buffs, unlocks, upgrades and legion skills, and derives values and
 * texts from them. Skills and buffs have one row per level, under a key of id, underscore and
 * level. Effect lists are ordered by a separate table of places. The unlock searches run from a
 * rank, or from a star and quality, to a slot, and openedByRank and openedByStar then ask the hero
 * table which skill fills it.
 */
#include "game/hero/SkillTables.h"

#include "base/OwnFields.h"
#include "game/hero/HeroTable.h"

#include <algorithm>
#include <cmath>
#include <limits>

bool readValue(SkillRow& row, const Data& data, Reading& reading) {
    // These names in effect_self aren't bonuses. Without the list they would land in otherBonuses,
    // and occur_rate could appear twice, since getEffectSelf adds it itself.
    constexpr std::string_view noBonuses[] = {"target", "buff_id", "buff_lv", "occur_rate"};
    data["effect_self"].each([&](std::string_view name, const Data& value) {
        if (!battle::Bonuses::fieldOf(name) && std::ranges::count(noBonuses, name) == 0)
            row.otherBonuses.emplace_back(name, value.number());
    });
    return readValue(static_cast<battle::SkillInfo&>(row), data, reading);
}
const ConfigTable<SkillRow> skills{"skill"};

bool readValue(SkillBuffRow& row, const Data& data, Reading& reading) {
    row.describe = data["describe"].text();
    return readValue(static_cast<battle::BuffInfo&>(row), data, reading);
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

skill::Effects sorted(skill::Effects effects) {
    // Effects without a place all share the last one, and the stable sort keeps them in their
    // given order.
    std::ranges::stable_sort(effects, {}, [](const auto& effect) { return placeOf(effect.first); });
    return effects;
}

}  // namespace

namespace skill {

const SkillRow* find(std::string_view id, int level) { return skills.find(text::of(id, "_", level)); }

int getSkillMaxLv(std::string_view id) {
    constexpr int most = 200;
    // Counts up to the first gap: with levels 1, 2 and 4 the answer is 2, and without level 1 it
    // is 0. The cap bounds the search.
    int level = 0;
    while (level < most && find(id, level + 1)) ++level;
    return level;
}

std::string getSkillBuffId(const SkillRow& row) {
    if (row.buffid_lv.empty()) return {};
    // An enemy effect takes precedence; if it names no buff, the self effect isn't tried.
    const auto& effect = row.effect_enemy ? row.effect_enemy : row.effect_self;
    return effect ? effect->buff_id : "";
}

Effects getEffectSelf(const SkillRow& row) {
    if (!row.effect_self) return {};
    const battle::SkillEffect& own = *row.effect_self;
    Effects effects = row.otherBonuses;
    // A bonus of 0 is treated as absent and gets no entry.
    for (const auto& [name, field] : battle::Bonuses::fields)
        if (own.bonuses.*field != 0) effects.emplace_back(name, own.bonuses.*field);
    if (!own.buff_id.empty()) effects.emplace_back("occur_rate", own.occur_rate);
    return sorted(std::move(effects));
}

Effects getBuffEffect(std::string_view buff, int level) {
    // BF6 is described by its duration alone; the effect list of its row is ignored.
    if (buff == "BF6") return {{"d_time", getBuffTime(buff, level)}};
    Effects effects;
    for (const battle::BuffEffect& effect : skillBuffs[text::of(buff, "_", level)].effect)
        effects.emplace_back(effect.name, effect.value);
    return sorted(std::move(effects));
}

double getBuffTime(std::string_view buff, int level) { return skillBuffs[text::of(buff, "_", level)].d_time; }

const SkillUnlock& getUnlock(int slot) { return skillUnlocks[text::of("sk", slot)].unlock; }

std::optional<int> getUnlockSkillByMilayitrLv(int rank) {
    // Slots 1 to 5 are searched by rank, and the match is exact: a rank between two thresholds
    // opens nothing. The lowest matching slot wins.
    for (int slot = 1; slot < HeroRow::firstGroupSlot; ++slot)
        if (getUnlock(slot).need_rank == rank) return slot;
    return {};
}

std::optional<int> getUnlockSkillByStar(int star, int quality) {
    // Slots 6 to 25 go by star and quality together, both matched exactly.
    for (int slot = HeroRow::firstGroupSlot; slot <= HeroRow::lastSlot; ++slot)
        if (getUnlock(slot).need_star == star && getUnlock(slot).need_quality == quality) return slot;
    return {};
}

std::string openedByRank(std::string_view hero, int rank) {
    // Slot 0 is outside the range of getSkillByIdSkId, so a rank that opens nothing gives an empty
    // text.
    return hero::getSkillByIdSkId(hero, getUnlockSkillByMilayitrLv(rank).value_or(0));
}

std::string openedByStar(std::string_view hero, int star, int quality) {
    return hero::getSkillByIdSkId(hero, getUnlockSkillByStar(star, quality).value_or(0));
}

const SkillUpgradeRow& getUpgrade(int type, int level) {
    // Static, because a reference to it is returned.
    static const SkillUpgradeRow none;
    // Level 1 sits at index 0, and the range test keeps the index inside the list; levels outside
    // it share the one blank row.
    return level >= 1 && level <= getLvLimitByType(type) ? skillUpgrades[type][level - 1] : none;
}

int getLvLimitByType(int type) { return int(skillUpgrades[type].size()); }

// The first row of type 1 speaks for all types.
int getTimeLimit() { return getUpgrade(1, 1).time_limit; }

std::string getPerCent(double rate) { return text::of(rate * 100, "%"); }

std::optional<double> getLegionEffect(std::string_view id) {
    const auto& effect = legionSkills[id].effect;
    // Only the first effect counts, and without its sign: -0.05 gives 0.05.
    return effect.empty() ? std::nullopt : std::optional(std::abs(effect.front().second));
}

std::string getLegionValueText(std::string_view id) {
    // Values up to and including 10 are shares, larger ones plain amounts: 0.25 becomes "25%",
    // while 25 is written as a number.
    constexpr double largestShare = 10;
    const auto value = getLegionEffect(id);
    if (!value) return {};
    return *value > largestShare ? text::ofNumber(*value) : getPerCent(*value);
}

}  // namespace skill
