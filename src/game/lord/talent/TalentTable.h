#pragma once

#include "base/Data.h"

#include <map>
#include <string>
#include <string_view>

/// One level of a talent. Level 0 is that of one which the lord hasn't learned yet.
struct TalentRow {
    std::string name_key, describe_key;
    std::string pic_key;                   ///< its icon
    int consume = 0;                       ///< talent points
    std::map<std::string, int> need_tech;  ///< levels by the ids of other talents
    Data buff_effect;                      ///< one share by the name of its buff; "" stands for none

    /// That share: all that the talent does on this level.
    double effect() const;
};

/// A place in the tree of the lord's talents.
struct Talent {
    int x = 0, y = 0;  ///< column and row
    int type = 0;
    int minLv = 0, maxLv = 0;
    std::map<int, TalentRow> levels;
};
using Talents = std::map<std::string, Talent, std::less<>>;

namespace talents {

/// The tree is so wide, and at most so high.
inline constexpr int columns = 4, mostRows = 30;

const Talents& getAllConfigs();
/// Nothing for an unknown id.
const Talent* getConfigById(std::string_view id);
/// An empty row for an unknown id or level.
const TalentRow& getConfigByIdLv(std::string_view id, int lv);
/// 0 for an unknown id.
int getGeniusType(std::string_view id);
/// The sum of the effects of all levels up to this one.
double getTotalEffectByIdLv(std::string_view id, int lv);

/// The talent points that the lord gains on reaching this level.
int getLordLvUpPoint(int lordLv);

}  // namespace talents
