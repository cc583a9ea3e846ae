#pragma once

#include <map>
#include <optional>
#include <string>
#include <utility>

/// How many buildings of each id a castle allows. The table's row of the present castle level is overlaid by
/// what is left of it.
class BuildingNum {
public:
    /// The highest level of the table that is not above this one; 0 below 1.
    static int getFixedLv(int castleLv);

    /// Those that may still be built. One of each id that the table doesn't name; nothing below level 1.
    std::optional<int> getBuildingLimitNum(int castleLv, const std::string& build_id) const;
    /// The castle level at which more of them are allowed than now, and how many then.
    std::optional<std::pair<int, int>> getNextCanBuildLv(int castleLv, const std::string& build_id) const;

    void reloadData() { left_.clear(); }
    void delBuildingNum(int castleLv, const std::string& build_id);

private:
    std::map<int, std::map<std::string, int>> left_;  ///< by castle level
};
