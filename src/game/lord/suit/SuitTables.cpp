/*
 * Loads the tables of suits and their parts and looks up prices and effects by star. The fieldsOf
 * functions tie the columns to the row types, and the tables are filled by those. Stars count from
 * 1 while the vectors count from 0; atStar makes that step for every lookup by star. Above it,
 * linesOf flattens effects into lines, from which parts show the gain of a star and suits its
 * whole effect.
 */
#include "game/lord/suit/SuitTables.h"

#include <algorithm>

template <>
Fields<SuitRow> fieldsOf() {
    return {{"icon", &SuitRow::icon, required},
            {"item_name", &SuitRow::item_name, required},
            {"item_desc", &SuitRow::item_desc},
            {"sort", &SuitRow::sort},
            {"type", &SuitRow::type}};
}
const ConfigTable<SuitRow> lordSuits{"lord_suit"};

template <>
Fields<SuitPartRow> fieldsOf() {
    // The row's id isn't among the fields; getConfigBySuitId fills it in from the table key.
    return {{"suit_id", &SuitPartRow::suit_id, required},
            {"part_name", &SuitPartRow::part_name, required},
            {"icon", &SuitPartRow::icon},
            {"sort", &SuitPartRow::sort}};
}
const ConfigTable<SuitPartRow> suitParts{"lord_suit_part"};

template <>
Fields<SuitPartStarRow> fieldsOf() {
    return {{"need_item", &SuitPartStarRow::need_item, required}};
}

template <>
Fields<SuitEffectRow> fieldsOf() {
    using Row = SuitEffectRow;
    return {{"target_f", &Row::target_f, required},
            {"effect", &Row::effect, required},
            {"judge", &Row::judge},
            {"type_num", &Row::type_num},
            {"strength", &Row::strength}};
}

namespace {

using Effects = std::vector<SuitEffectRow>;

// The outer vector of each entry is indexed by star, so its length is also the highest star, as
// getMaxStarById and getSuitMaxStar use it.
const ConfigTable<std::vector<SuitPartStarRow>> partPrices{"lord_suit_part_star"};
const ConfigTable<std::vector<Effects>> partEffects{"lord_suit_part_advance"};
const ConfigTable<std::vector<Effects>> suitEffects{"lord_suit_star"};

template <class Row>
const Row* atStar(const std::vector<Row>& stars, int star) {
    // Star 1 is index 0. With five stars, 0 and 6 both give null, so callers may ask for the star
    // below the first or above the last.
    return star >= 1 && star <= std::ssize(stars) ? &stars[std::size_t(star - 1)] : nullptr;
}

std::vector<SuitEffect> linesOf(const Effects* effects) {
    std::vector<SuitEffect> lines;
    // No effects give no lines, which lets callers pass on the null of an unknown star.
    if (!effects) return lines;
    for (const GearEffect& record : *effects)
        for (const auto& [name, share] : record.effect.entries())
            lines.push_back({record.target_f, name, share.number(), int(lines.size()) + 1});
    return lines;
}

}  // namespace

namespace suitPart {

std::vector<SuitPartRow> getConfigBySuitId(std::string_view suit) {
    std::vector<SuitPartRow> parts;
    for (const auto& [id, row] : suitParts)
        if (row.suit_id == suit) parts.emplace_back(row).id = id;
    // Sorting comes after the copying, since the table yields its rows by its own order and not by
    // their sort.
    std::ranges::sort(parts, {}, &SuitPartRow::sort);
    return parts;
}

std::string getSuitIdByPartId(std::string_view part) { return suitParts[part].suit_id; }
int getPartNumBySuitId(std::string_view suit) { return int(getConfigBySuitId(suit).size()); }
int getMaxStarById(std::string_view part) { return int(partPrices[part].size()); }

const SuitPartStarRow* getPriceByIdStar(std::string_view part, int star) {
    return atStar(partPrices[part], star);
}
const Effects* getConfigByIdStar(std::string_view part, int star) { return atStar(partEffects[part], star); }

std::vector<SuitEffect> getEffectByIdStar(std::string_view part, int star) {
    std::vector<SuitEffect> gains = linesOf(getConfigByIdStar(part, star));
    // The rows hold totals, so the star below is subtracted line by line: 0.08 at star 3 less 0.05
    // at star 2 leaves a gain of 0.03. At star 1 there is nothing below, and the full value stays.
    // An effect that is unchanged remains as a line with 0.
    for (const SuitEffect& below : linesOf(getConfigByIdStar(part, star - 1)))
        for (SuitEffect& gain : gains)
            if (gain.target_f == below.target_f && gain.name == below.name) gain.num -= below.num;
    return gains;
}

}  // namespace suitPart

namespace suitStar {

int getSuitMaxStar(std::string_view suit) { return int(suitEffects[suit].size()); }
const Effects* getConfigByIdStar(std::string_view suit, int star) { return atStar(suitEffects[suit], star); }

std::vector<SuitEffect> getEffectByIdStar(std::string_view suit, int star) {
    std::vector<SuitEffect> lines = linesOf(getConfigByIdStar(suit, star));
    // The target goes into the name, so target 1 with "def_p" becomes "1_def_p". Unlike for parts,
    // nothing is subtracted here.
    for (SuitEffect& line : lines) line.name = text::of(line.target_f, "_", line.name);
    return lines;
}

}  // namespace suitStar
