#pragma once

#include "battle/tables/Fighters.h"
#include "core/tables/ConfigTable.h"
#include "engine/Colors.h"

#include <array>
#include <map>
#include <string>
#include <string_view>
#include <vector>

/// Numbers by the names of attributes: "str", "atk_p" … A name that is missing reads 0.
struct HeroValues {
    std::map<std::string, double, std::less<>> byName;
    double operator[](std::string_view name) const;
};
bool readValue(HeroValues& values, const Data& data, Reading& reading);

/// `valueOf` gives a hero's attributes before any level.
struct HeroRow : battle::HeroInfo {
    /// Slots 1 to 4 hold the hero's own skills, 6 to 25 the legion skills, five for each quality.
    static constexpr int ownSkills = skillSlots, firstGroupSlot = 6, lastSlot = 25;

    std::string name;  ///< a text key
    std::string type;  ///< "DPS", "T", "SP" or "BALAN"
    int quality = 1;   ///< 1 to 4, with which a player gets the hero
    int star = 1;
    int race = 1;  ///< 1 is the ordinary one
    int job = 0;
    std::string soulstone;  ///< the item
    std::vector<int> soldier_type;
    std::vector<std::string> lead_soldier_ids;
    std::vector<int> lead_soldier_types;
    HeroValues hero_coe;  ///< shares in the lord's attributes: "a_hp"
    /// What a level adds to "str", "int", "def", "con" and "cmd", by star; one list for each quality.
    std::vector<HeroValues> grow_up, rare_grow_up, epic_grow_up, legend_grow_up;
    std::array<std::string, lastSlot - ownSkills> laterSkills;  ///< from "sk5" on
};
bool readValue(HeroRow& row, const Data& data, Reading& reading);
extern const ConfigTable<HeroRow> heroes;

namespace hero {

/// The heroes that players can own, in the order of the table.
std::vector<std::string> getAllHeroId();
/// Empty for an item that is nobody's soul stone.
std::string getHeroIDBySoulId(std::string_view item);
/// The 12 of "H12", by which lists order heroes of equal standing.
int numberOf(std::string_view id);

/// The picture of the hero's type.
std::string getTypeImage(std::string_view id);
/// "avatar_H1.png", or the fallback when there is no such picture.
std::string portrait(std::string_view id, const std::string& fallback = "DEF_80_80.png");
/// White, violet, orange, red: not the colours of items.
Color getColorByQuality(int quality);

double getHeroCoe(std::string_view id, std::string_view key);
int getMaxStarByHeroId(std::string_view id);
/// Nothing for a hero, star or quality that doesn't exist.
const HeroValues* getGrowUpByHeroId(std::string_view id, int star, int quality);

// --- Soldiers
struct LedSoldiers {
    std::vector<std::string> ids;  ///< the best first
    std::vector<int> types;
};
LedSoldiers getSoldierTypesById(std::string_view id);
std::string getSoldierRecommendTypeById(std::string_view id);
/// A hero's place in a formation that is made up from the table alone.
struct NpcCfg {
    std::string id;
    int hero_pos = 0;
    std::string soldier_id;
};
NpcCfg getNpcCfgById(std::string_view id);

// --- Skills
struct SlotSkill {
    int slot = 0;  ///< the 3 of "sk3"
    std::string id;
};
/// Empty for a slot that the hero doesn't fill.
std::string getSkillByIdSkId(std::string_view id, int slot);
/// His own skills, in the order of their slots.
std::vector<SlotSkill> getSkillById(std::string_view id);
/// His legion skills, likewise.
std::vector<SlotSkill> getGroupSkillById(std::string_view id);
/// "sk3": the slot in which some hero has the skill; empty when none has it.
std::string getSkillSidByIdSkillId(std::string_view skill);

}  // namespace hero
