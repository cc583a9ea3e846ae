#pragma once

#include "battle/tables/Attributes.h"

#include <string>

namespace battle {

/// A row of `hero2`. It holds against the hero's row and against a record's `property`.
struct HeroExtras {
    Trajectory tra = Trajectory::None;
    std::string img;
};
bool readValue(HeroExtras& extras, const Data& data, Reading& reading);

/// What a battle needs of a row of `hero`.
struct HeroInfo {
    static constexpr int ownable = 1;  ///< the `sort` of a player's hero
    static constexpr int skillSlots = 4;

    std::string model;
    int sort = 0;
    Attributes attributes;
    double str = 0, inte = 0, def = 0, con = 0, cmd = 0;  ///< `inte` is "int" in the file
    /// The attack order as digits: 1 and 2 are the loop skills, all else is a normal attack.
    std::string loop_1, loop_2;
    /// "sk1" and "sk2" are the loop skills, "sk3" the ultimate, "sk4" the passive; empty where he has none.
    std::array<std::string, skillSlots> sk;

    // --- Set by `BattleTables`
    std::string id;
    std::optional<HeroExtras> hero2;  ///< its `tra` is in `attributes` already

    /// A base statistic or an attribute by its name in the file; 0 for any other name.
    double valueOf(std::string_view name) const;
};
bool readValue(HeroInfo& hero, const Data& data, Reading& reading);

/// What a battle needs of a row of `soldier`.
struct SoldierInfo {
    std::string model;
    bool wearsColour = false;  ///< `sort` is 3: a player's soldier is blue or red, by his side
    int grade = 1;
    /// With the row's `type` and, from `BattleTables`, the `tra` of `soldier2`; without its `lv` and `range`.
    Attributes property;
    /// For whoever makes a record's `soldier_feature`: the formula reads the team's features only.
    Features feature;
};
bool readValue(SoldierInfo& soldier, const Data& data, Reading& reading);

}  // namespace battle
