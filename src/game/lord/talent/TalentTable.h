#pragma once

#include <map>
#include <string>
#include <string_view>

/// One level of a talent. Level 0 is that of one which the lord hasn't learned yet.
struct TalentRow {
    std::string name_key, describe_key;
    std::string pic_key;                        ///< its icon
    std::map<std::string, int> need_tech;       ///< levels by the ids of other talents
    std::map<std::string, double> buff_effect;  ///< all that it does on this level
};

/// A place in the tree of the lord's talents.
struct Talent {
    int x = 0, y = 0;  ///< column and row
    int type = 0;
    int minLv = 0, maxLv = 0;
    std::map<int, TalentRow> levels;
};

namespace talents {

/// Nothing for an unknown id.
const Talent* getConfigById(std::string_view id);
/// 0 for an unknown id.
int getGeniusType(std::string_view id);

/// The talent points that the lord gains on reaching this level.
int getLordLvUpPoint(int lordLv);

}  // namespace talents
