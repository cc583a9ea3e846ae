/*
 * Binds the rows of the equipment tables to structs and answers questions about a piece from its
 * id alone, without touching the lord's record. The id's digits choose the path: ordinary pieces
 * share one table of strengthening levels with a column for each position, while a special piece
 * has a list of levels of its own. Effects of pieces and gems share one row type, which can be
 * summed into totals or turned into sorted texts for a screen.
 */
#include "game/lord/equip/EquipTables.h"

#include "core/tables/BuffTypeTable.h"
#include "core/tables/ItemTable.h"

#include <algorithm>
#include <map>

bool isSpecialEquip(std::string_view equip) { return equip.starts_with("EQ7_"); }

// "EQ3_2" gives quality 3 and position 2, "EQ7_2" gives quality 2 and position 7. An id that is
// too short gives zeros, and callers must treat position 0 as none.
EquipKind formatPosByEquipId(std::string_view equip) {
    constexpr int specialPosition = 7;
    if (equip.size() < 5) return {};
    const int last = int(text::toWhole(equip.substr(4)).value_or(0));
    return isSpecialEquip(equip) ? EquipKind{last, specialPosition} : EquipKind{equip[2] - '0', last};
}

int getNeedLordLv(std::string_view equip) { return int(items[equip].effect["need_lordlv"].whole()); }
int getLordLimitById(std::string_view equip) { return int(items[equip].effect["intensify_limit"].whole()); }

template <>
Fields<EquipAdvanceRow> fieldsOf() {
    return {{"advance_eq_id", &EquipAdvanceRow::advance_eq_id},
            {"consume_g", &EquipAdvanceRow::consume_g},
            {"lord_lv", &EquipAdvanceRow::lord_lv},
            {"need_item", &EquipAdvanceRow::need_item}};
}
const ConfigTable<EquipAdvanceRow> equipAdvances{"lord_eq_advance"};

namespace {

/// A row holds the cost of reaching its level, and what a piece of each position has there.
struct OrdinaryLevelRow : StrengthenStep {
    // How many of the item "FS1" the level costs; `nextStrengthenStep` turns it into `need_item`.
    int FS1 = 0;
    double eq1 = 0, eq2 = 0, eq3 = 0, eq4 = 0, eq5 = 0, eq6 = 0;
};
struct SpecialLevelRow : StrengthenStep {
    std::map<std::string, double> add_attribute;  ///< by "t_attack" …
};

}  // namespace

template <>
Fields<OrdinaryLevelRow> fieldsOf() {
    using Row = OrdinaryLevelRow;
    return {
        {"FS1", &Row::FS1, required},
        {"consume_g", &Row::consume_g, required},
        {"cool_time", &Row::cool_time, required},
        {"time_limit", &Row::time_limit, required},
        {"eq1", &Row::eq1},
        {"eq2", &Row::eq2},
        {"eq3", &Row::eq3},
        {"eq4", &Row::eq4},
        {"eq5", &Row::eq5},
        {"eq6", &Row::eq6},
    };
}
template <>
Fields<SpecialLevelRow> fieldsOf() {
    using Row = SpecialLevelRow;
    return {
        {"need_item", &Row::need_item, required}, {"consume_g", &Row::consume_g, required},
        {"cool_time", &Row::cool_time, required}, {"time_limit", &Row::time_limit, required},
        {"add_attribute", &Row::add_attribute},
    };
}

namespace {

const ConfigTable<OrdinaryLevelRow> ordinaryLevels{"lord_eq_intensify"};
const ConfigTable<std::vector<SpecialLevelRow>> specialLevels{"lord_eq_intensify_special"};

// The list starts with level 1, so level 3 is at index 2. Level 0 and levels past the end give
// null.
const SpecialLevelRow* specialLevel(std::string_view equip, int level) {
    const auto& levels = specialLevels[equip];
    return level >= 1 && level <= std::ssize(levels) ? &levels[std::size_t(level - 1)] : nullptr;
}

}  // namespace

std::optional<StrengthenStep> nextStrengthenStep(int level) {
    // A row is the cost of reaching its own level, so a piece at level 4 pays by row "5".
    const OrdinaryLevelRow* row = ordinaryLevels.find(text::of(level + 1));
    if (!row) return {};
    // Copies only the cost part of the row; its bonuses stay behind.
    StrengthenStep step = *row;
    step.need_item = {{"FS1", row->FS1}};
    return step;
}

std::optional<StrengthenStep> nextStrengthenStep(std::string_view equip, int level) {
    if (!isSpecialEquip(equip)) return nextStrengthenStep(level);
    const SpecialLevelRow* row = specialLevel(equip, level + 1);
    return row ? std::optional<StrengthenStep>(*row) : std::nullopt;
}

// Reads the row of the level already reached, not of the next one. A special piece is looked up by
// attribute, "attack" as "t_attack", and one that its row lacks adds 0.
double getStrengthenBonus(std::string_view equip, int level, std::string_view attribute) {
    if (isSpecialEquip(equip)) {
        const SpecialLevelRow* row = specialLevel(equip, level);
        const std::string key = text::of("t_", attribute);
        return row && row->add_attribute.contains(key) ? row->add_attribute.at(key) : 0;
    }
    const OrdinaryLevelRow& row = ordinaryLevels[level];
    // For an ordinary piece the position picks the column, so "EQ3_2" reads `eq2` whatever its
    // quality. A position outside 1 to 6 has no column and adds 0.
    const double byPosition[] = {row.eq1, row.eq2, row.eq3, row.eq4, row.eq5, row.eq6};
    const int position = formatPosByEquipId(equip).position;
    return position >= 1 && position <= std::ssize(byPosition) ? byPosition[position - 1] : 0;
}

template <>
Fields<ForgingRow> fieldsOf() {
    return {{"addition", &ForgingRow::addition, required},
            {"probability", &ForgingRow::probability, required},
            {"demand", &ForgingRow::demand}};
}
const ConfigTable<ForgingRow> forgingLevels{"lord_eq_forging"};

template <>
Fields<GearEffect> fieldsOf() {
    return {{"target_f", &GearEffect::target_f, required}, {"effect", &GearEffect::effect, required}};
}
const ConfigTable<std::vector<GearEffect>> equipEffects{"brannock_eq_effect"};
const ConfigTable<GearEffect> gems{"brannock_gem"};

std::string GearEffectText::percent() const { return asPercent(value); }

// Adds to what the totals already hold, so 0.05 and then 0.02 for the same target and name make
// 0.07. Pass fresh totals to start from zero.
void addTo(EffectTotals& totals, const GearEffect& effect) {
    effect.effect.each([&](std::string_view name, const Data& value) {
        if (const auto share = value.asNumber()) totals[effect.target_f][std::string(name)] += *share;
    });
}

std::string asPercent(double share) { return text::of(share * 100, "%"); }
std::string withOneDecimal(double share) {
    char digits[32];
    // Rounds to the one decimal: 0.0256 becomes "2.6%".
    std::snprintf(digits, sizeof digits, "%.1f%%", share * 100);
    return digits;
}

std::vector<GearEffectText> textsOf(const GearEffect& effect) {
    std::vector<GearEffectText> texts;
    effect.effect.each([&](std::string_view name, const Data& value) {
        // Target 10 and the name "spd_train" make "10_spd_train", the key of the buff's row.
        const std::string buff = text::of(effect.target_f, "_", name);
        if (const auto share = value.asNumber(); share && *share > 0)
            texts.push_back({buffTypes[buff].name_key, buff, *share});
    });
    // Sorted by key, so the order on screen doesn't depend on that of the record.
    std::sort(texts.begin(), texts.end(), [](const auto& a, const auto& b) { return a.buff < b.buff; });
    return texts;
}

// The groups keep the order of the table; only the texts within a group are sorted.
std::vector<GearEffectText> getEquipEffect(std::string_view equip) {
    std::vector<GearEffectText> texts;
    for (const GearEffect& group : equipEffects[equip])
        for (GearEffectText& text : textsOf(group)) texts.push_back(std::move(text));
    return texts;
}

// Quality 1 gives 1, quality 2 gives 20 and quality 3 gives 40. The digit is read directly, so a
// special piece counts as quality 7 and gives 120.
int getEquipQuailtyLv(std::string_view equip) {
    if (equip.size() < 3) return 20;
    const int quality = equip[2] - '0';
    return quality > 1 ? (quality - 1) * 20 : 1;
}
