#pragma once

#include "localserver/Actions.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace localserver {

/// What can be read from an account: each measure gives one level for each thing that the player has.
enum class Measure {
    Building,    ///< by "B1"; one that is being raised has its old level
    Technology,  ///< likewise while it is being researched
    Soldier,
    HeroLevel,  ///< the measures of heroes go by "H1"
    HeroStar,
    HeroRank,
    HeroSkill,  ///< one level for each skill
    LordLevel,
    LordSword,
    EquipStrength,  ///< worn or in the bag; by the piece's kind
    EquipQuality,
    Talent,
    StageStars,  ///< of each cleared stage
    Floor,       ///< the highest one cleared in each difficulty of the tower, by "DG1"
};

/// The levels of one measure, for tasks and achievements.
///
///     Levels(caller, Measure::Building, "B3").highest() >= 5
///     Levels(caller, Measure::HeroStar).countFrom(3)
class Levels {
public:
    /// With an id, of the things of that id alone.
    Levels(Caller& caller, Measure measure, std::string_view id = {});

    /// 0 when the player has no such thing.
    std::int64_t highest() const;
    /// How many have this level or a higher one.
    std::int64_t countFrom(std::int64_t level) const;
    std::int64_t sum() const;

private:
    std::vector<std::int64_t> levels_;
};

}  // namespace localserver
