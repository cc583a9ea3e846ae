#pragma once

#include "base/Data.h"
#include "game/hero/HeroEnums.h"

#include <array>
#include <cstdint>
#include <map>
#include <optional>
#include <string>

/// Which of a hero's five slots hold their item. The other states of a slot follow from bag and level:
/// `HeroRanks::getSlot`.
struct WornSlots {
    /// Slots count from 1.
    bool has(int slot) const { return slot >= 1 && slot <= hero::militarySlots && flags[slot - 1]; }
    void put(int slot) {
        if (slot >= 1 && slot <= hero::militarySlots) flags[slot - 1] = true;
    }
    bool isFull() const;

    std::array<bool, hero::militarySlots> flags{};
};

/// A hero of the player. His name, type and job stand in the table: `heroes[hero.id]`.
struct HeroRecord {
    std::string id;  ///< "H1"; the server also calls it `idu`
    int lv = 1;
    std::int64_t exp = 0;  ///< in total
    int star = 1;
    int max_star = hero::HERO_MAX_STAR;
    int quality = 1;
    int brech = 0;  ///< how far he has trained for the next quality
    std::int64_t sword = 0;
    int military_lv = 1;
    WornSlots military;
    std::map<std::string, int, std::less<>> skills;   ///< the levels of the own skills that he has learned
    std::map<std::string, int, std::less<>> skill_m;  ///< the legion skills that were activated
    int soul_stone = 0;                               ///< in the bag when the record was made

    // --- In a formation
    std::optional<std::string> soldier_id = "S1";  ///< nothing when his squad has no soldiers
    int soldier_lv = 0;
    int soldier_num = 0;
    int soldier_max_num = 12;
    int hero_pos = 0;  ///< in his squad: 0 front, 1 middle, 2 back
    int battle_on = 0;
    std::optional<std::int64_t> fsword;  ///< his power in a formation, where it is not `sword`
    // --- On the ancient expedition
    int anger = 0;       ///< 0 to 1000
    double rate_hp = 1;  ///< 0 to 1

    /// As stored; 0 for a skill that he hasn't learned.
    int getSkillLv(std::string_view skill) const;
    /// As players see it: a learned skill goes by its hero's level, since no screen raises it alone.
    int shownSkillLv(std::string_view skill) const { return getSkillLv(skill) > 0 ? lv : 0; }
    /// Takes the fields that a record of the server has and keeps the others. Bad values are logged.
    void take(const Data& fields);
};

using HeroRecords = std::map<std::string, HeroRecord, std::less<>>;
