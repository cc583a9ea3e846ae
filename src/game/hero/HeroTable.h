#pragma once

#include "core/tables/ConfigTable.h"

#include <string>
#include <string_view>
#include <utility>
#include <vector>

struct HeroRow {
    std::string name;  ///< a text key
    std::string type;  ///< "DPS", "T", "SP" or "BALAN"
    int quality = 1;   ///< 1 to 4, with which a player gets the hero
    int star = 1;
    int race = 1;
    int job = 0;
    std::string soulstone;  ///< the item
    std::string model;
    int sort = 0;  ///< 1: players can own the hero
    std::vector<int> soldier_type;
    std::vector<std::pair<std::string, double>> hero_coe;  ///< shares in the lord's attributes: "a_hp"
    std::vector<std::pair<std::string, std::string>> sk;   ///< skills by their slots, "sk1" to "sk25"
};
extern const ConfigTable<HeroRow> heroes;

namespace hero {

/// The picture of the hero's type.
std::string getTypeImage(std::string_view id);
double getHeroCoe(std::string_view id, std::string_view key);
/// The slot in which some hero has the skill; nothing when none has it.
std::string getSkillSidByIdSkillId(std::string_view skill);
/// "avatar_H1.png", or the fallback when there is no such picture.
std::string portrait(std::string_view id, const std::string& fallback = "DEF_80_80.png");

}  // namespace hero
