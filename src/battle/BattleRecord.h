#pragma once

#include "battle/BattleEnums.h"
#include "battle/tables/Attributes.h"

#include <array>
#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace battle {

struct SoldierRecord {
    std::string id;  ///< empty in a team without soldiers
    int num = 0;
    Property property;  ///< without it, the soldiers have no attack parameter
};

/// One team as a battle begins: an entry of a camp list.
struct TeamRecord {
    std::string heroid;   ///< empty in a team without a hero
    std::string heroidu;  ///< names the team in casts; where it is empty, `heroid` does
    /// The hero's rank from the front, 0 to 2. Soldiers leave his three slots free, with or without him.
    std::optional<int> hero_pos;
    int team_pos = 0;  ///< 1 to 3 are the front line, 7 to 9 the back line
    int star = 0;
    std::optional<int> military_lv;
    Property property;  ///< without it, the hero has 2000 hit points
    Bonuses buff;       ///< the hero's; the soldiers get its `hp` only
    /// Levels by skill id. Without the map the hero has all his skills at level 1.
    std::optional<std::map<std::string, int>> skills;
    SoldierRecord soldier;
    Bonuses soldier_buff;
    Features soldier_feature;  ///< counts in camp 1 only
    /// What a team of camp 2 drops when it leaves the field: item ids with their counts. "G" is gold.
    std::vector<std::pair<std::string, std::int64_t>> item;
};

/// What the rules read of a camp's lord.
struct LordRecord {
    Bonuses lord_property;  ///< `atk_p`, `atk_m`, `def_p` and `def_m` are added to those of the camp's heroes
    double sword = 0;       ///< of two teams that meet, that of the stronger lord strikes first
};

/// An ultimate that the player set off.
struct RecordedCast {
    std::string teamId;
    int frameIndex = 0;      ///< the last frame that had run; 0 before the first
    bool automatic = false;  ///< "auto": by the switch of automatic battle, and not by the hero's button
    friend bool operator==(const RecordedCast&, const RecordedCast&) = default;
};

/// All that decides a battle besides the tables. The rules trust it: whoever reads one from outside refuses
/// it whole unless positions and counts are in their ranges and every hero and soldier has a row.
struct BattleRecord {
    static constexpr std::size_t mostCasts = 10'000;

    /// Camp 1, which starts on the high columns, and camp 2.
    std::array<std::vector<TeamRecord>, 2> campList;
    std::array<LordRecord, 2> lord;
    std::int64_t seed = 0;
    std::optional<BATTLE_TYPE> pk_type;  ///< a battle without one has none of the types' rules
    std::vector<RecordedCast> replay;    ///< only a replay takes them
    /// The camp that the player sees as his own, 1 or 2. It is 2 in a replay of an attack on him, and changes
    /// nothing in the battle's course.
    int self_pos = 1;
    bool guide = false;  ///< the tutorial runs: the player's "H16" starts with more anger
};

}  // namespace battle
