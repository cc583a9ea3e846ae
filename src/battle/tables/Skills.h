#pragma once

#include "battle/tables/Attributes.h"

#include <string>

namespace battle {

struct BuffInfo;
struct SkillScript;

/// Which figures of a chosen team an effect reaches: "team", "hero", "team1" (the front rank), "team2" (slots
/// 1 to 10). `Other` hurts nobody, and heals and buffs the whole team.
enum class TargetKind : std::uint8_t { Team, Hero, Team1, Team2, Other };
/// Which teams are chosen. An unknown rule reads as `Self`.
enum class TargetRule : std::uint8_t { Self, All, Random, String, Front, Near, Far, Strong, Weak };

/// "team_random2" is {Team, Random, 2}.
struct SkillTarget {
    TargetKind kind = TargetKind::Team;
    TargetRule rule = TargetRule::Self;
    int count = 1;  ///< of the teams that `Random` and `Weak` take
};
bool readValue(SkillTarget& target, const Data& data, Reading& reading);

/// What a skill does to one side.
struct SkillEffect {
    SkillTarget target;
    AttackType atk_type = AttackType::Other;
    std::optional<double> dmg_base;  ///< no hurt without it
    double dmg_r = 1;
    std::optional<double> doulble_rate, dmg_multiple;  ///< a double hit takes both
    /// The standing bonuses of a passive skill. Any other skill reads two of them: `vampire` is its drain,
    /// and `hp` its heal for each point of the caster's magic attack.
    Bonuses bonuses;
    bool heals = false;  ///< `hp` is given, if only as 0
    std::string buff_id;
    int buff_lv = 1;  ///< for descriptions: a battle gives the first level
    double occur_rate = 1;

    /// Set by `BattleTables`; null without a `buff_id`, and for one that has no row.
    const BuffInfo* buff = nullptr;
};
bool readValue(SkillEffect& effect, const Data& data, Reading& reading);

/// What a battle needs of a row of `skill`.
struct SkillInfo {
    static constexpr int ultimate = 3, passive = 4;  ///< values of `type`; 1 and 2 are the loop skills

    std::string skid;  ///< also its `animationId`, the key of its script
    int lv = 1;
    int type = 0;
    std::string name;       ///< a text key that rises over the caster; mostly empty
    std::string buffid_lv;  ///< "BF25_1", for descriptions
    std::optional<SkillEffect> effect_self, effect_enemy;

    /// Set by `BattleTables`, and never null there: a skill without a script has an empty one.
    const SkillScript* script = nullptr;
};
bool readValue(SkillInfo& skill, const Data& data, Reading& reading);

}  // namespace battle
