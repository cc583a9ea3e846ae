/*
 * Reads the rows of the "hero" table and answers questions about a hero from them. Skills lie in
 * two arrays, the own slots in the base row and the later ones beside it, and getSkillByIdSkId
 * hides that split from the skill lists and from the index. The index turns the table round, from
 * a soul stone to its hero and from a skill to its slot. Lookups that find nothing give an empty
 * text, a null pointer or a neutral default.
 */
#include "game/hero/HeroTable.h"

#include "base/OwnFields.h"
#include "core/tables/TableIndex.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"

double HeroValues::operator[](std::string_view name) const {
    const auto found = byName.find(name);
    return found == byName.end() ? 0 : found->second;
}

bool readValue(HeroValues& values, const Data& data, Reading& reading) {
    return readValue(values.byName, data, reading);
}

template <>
Fields<HeroRow> fieldsOf() {
    return {
        {"name", &HeroRow::name, required},
        {"type", &HeroRow::type, required},
        {"quality", &HeroRow::quality},
        {"star", &HeroRow::star},
        {"race", &HeroRow::race},
        {"job", &HeroRow::job},
        {"soulstone", &HeroRow::soulstone},
        {"soldier_type", &HeroRow::soldier_type},
        {"lead_soldier_ids", &HeroRow::lead_soldier_ids},
        {"lead_soldier_types", &HeroRow::lead_soldier_types},
        {"hero_coe", &HeroRow::hero_coe},
        {"grow_up", &HeroRow::grow_up},
        {"rare_grow_up", &HeroRow::rare_grow_up},
        {"epic_grow_up", &HeroRow::epic_grow_up},
        {"legend_grow_up", &HeroRow::legend_grow_up},
    };
}

bool readValue(HeroRow& row, const Data& data, Reading& reading) {
    // Slot 5 lands at index 0 and slot 25 at index 20; getSkillByIdSkId must use the same shift.
    for (int slot = HeroRow::ownSkills + 1; slot <= HeroRow::lastSlot; ++slot)
        row.laterSkills[slot - HeroRow::ownSkills - 1] = data[text::of("sk", slot)].text();
    return readValue(static_cast<battle::HeroInfo&>(row), data, reading) && readOwnFields(row, data, reading);
}

const ConfigTable<HeroRow> heroes{"hero"};

namespace {

struct HeroIndex {
    std::vector<std::string> ownable;
    std::map<std::string, std::string, std::less<>> bySoulStone;
    std::map<std::string, int, std::less<>> slotOfSkill;
};

HeroIndex makeIndex() {
    HeroIndex index;
    for (const auto& [id, row] : heroes) {
        if (row.sort == HeroRow::ownable) index.ownable.push_back(id);
        // emplace keeps the first entry, so when heroes share a stone or a skill, the earlier row
        // of the table wins.
        if (!row.soulstone.empty()) index.bySoulStone.emplace(row.soulstone, id);
        for (int slot = 1; slot <= HeroRow::lastSlot; ++slot)
            if (std::string skill = hero::getSkillByIdSkId(id, slot); !skill.empty())
                index.slotOfSkill.emplace(std::move(skill), slot);
    }
    return index;
}
const TableIndex<HeroIndex> heroIndex{"hero", makeIndex};

std::vector<hero::SlotSkill> skillsIn(std::string_view id, int first, int last) {
    std::vector<hero::SlotSkill> filled;
    for (int slot = first; slot <= last; ++slot)
        if (std::string skill = hero::getSkillByIdSkId(id, slot); !skill.empty())
            filled.push_back({slot, std::move(skill)});
    return filled;
}

}  // namespace

namespace hero {

std::vector<std::string> getAllHeroId() { return heroIndex->ownable; }

std::string getHeroIDBySoulId(std::string_view item) {
    const auto found = heroIndex->bySoulStone.find(item);
    return found == heroIndex->bySoulStone.end() ? "" : found->second;
}

// Drops one leading character and reads the rest. The test for an empty id must come first, since
// substr(1) would throw on it; a rest that is no whole number gives 0.
int numberOf(std::string_view id) { return id.empty() ? 0 : int(text::toWhole(id.substr(1)).value_or(0)); }

std::string getTypeImage(std::string_view id) {
    static constexpr std::pair<std::string_view, const char*> HERO_TYPE_MAP[] = {
        {"DPS", "heroBrowse_item_attack.png"},
        {"SP", "heroBrowse_item_support.png"},
        {"T", "heroBrowse_item_defense.png"},
    };
    // "BALAN" has no entry and ends at the almighty picture, as does an unknown type.
    for (const auto& [type, image] : HERO_TYPE_MAP)
        if (heroes[id].type == type) return image;
    return "heroBrowse_item_almighty.png";
}

std::string portrait(std::string_view id, const std::string& fallback) {
    std::string picture = text::of("avatar_", id, ".png");
    return engine().pictures().has(picture) ? picture : fallback;
}

Color getColorByQuality(int quality) {
    constexpr Color colors[] = {QVColor::white, QVColor::violet, QVColor::orange, QVColor::red};
    return quality >= 1 && quality <= 4 ? colors[quality - 1] : QVColor::white;
}

double getHeroCoe(std::string_view id, std::string_view key) { return heroes[id].hero_coe[key]; }

// Counts the stars of the quality 1 list alone; the lists of higher qualities aren't consulted.
int getMaxStarByHeroId(std::string_view id) { return int(heroes[id].grow_up.size()); }

const HeroValues* getGrowUpByHeroId(std::string_view id, int star, int quality) {
    constexpr std::array byQuality{&HeroRow::grow_up, &HeroRow::rare_grow_up, &HeroRow::epic_grow_up,
                                   &HeroRow::legend_grow_up};
    // Both numbers start at 1: quality 2 with star 3 reads rare_grow_up[2]. The pointer leads into
    // the table's row, so the caller doesn't own it.
    if (quality < 1 || quality > std::ssize(byQuality)) return nullptr;
    const auto& byStar = heroes[id].*byQuality[quality - 1];
    return star >= 1 && star <= std::ssize(byStar) ? &byStar[star - 1] : nullptr;
}

LedSoldiers getSoldierTypesById(std::string_view id) {
    constexpr int types = 5, tiers = 4;  // soldiers are numbered tier by tier: "S1" to "S5", "S6" to "S10" …
    const HeroRow& row = heroes[id];
    // A row's explicit list replaces the computed one entirely, types included.
    if (!row.lead_soldier_ids.empty()) return {row.lead_soldier_ids, row.lead_soldier_types};
    LedSoldiers led{.types = row.soldier_type};
    for (const int type : row.soldier_type) {
        if (type < 1 || type > types) continue;
        // Counts down so that the highest tier comes first: type 2 gives S17, S12, S7, S2. With
        // several types, all tiers of the first precede those of the second.
        for (int tier = tiers; tier >= 1; --tier) led.ids.push_back(text::of("S", (tier - 1) * types + type));
    }
    return led;
}

// Goes by the table alone, whereas getRecomSid also asks how many soldiers are usable.
std::string getSoldierRecommendTypeById(std::string_view id) {
    const auto ids = getSoldierTypesById(id).ids;
    return ids.empty() ? "" : ids.front();
}

NpcCfg getNpcCfgById(std::string_view id) {
    // Jobs 1 and 3 take hero_pos 0, every other job takes 1, the default job 0 included.
    const bool standsInFront = heroes[id].job == 1 || heroes[id].job == 3;
    return {std::string(id), standsInFront ? 0 : 1, getSoldierRecommendTypeById(id)};
}

std::string getSkillByIdSkId(std::string_view id, int slot) {
    // Callers may pass 0 for "no slot" and get an empty text.
    if (slot < 1 || slot > HeroRow::lastSlot) return {};
    const HeroRow& row = heroes[id];
    return slot <= HeroRow::ownSkills ? row.sk[slot - 1] : row.laterSkills[slot - HeroRow::ownSkills - 1];
}

std::vector<SlotSkill> getSkillById(std::string_view id) { return skillsIn(id, 1, HeroRow::ownSkills); }

// Slot 5 is neither in this list nor in that of getSkillById.
std::vector<SlotSkill> getGroupSkillById(std::string_view id) {
    return skillsIn(id, HeroRow::firstGroupSlot, HeroRow::lastSlot);
}

std::string getSkillSidByIdSkillId(std::string_view skill) {
    const auto found = heroIndex->slotOfSkill.find(skill);
    return found == heroIndex->slotOfSkill.end() ? "" : text::of("sk", found->second);
}

}  // namespace hero
