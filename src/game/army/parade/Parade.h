#pragma once

#include "game/army/ArmyRecords.h"
#include "game/formation/FormationRecords.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

/// Who stands on the city's parade ground. A kind is "S" and the number of a soldier type: "S1" for all
/// infantry.
namespace parade {

inline constexpr int row = 3, line = 3;                ///< figures of a square: side by side, and lines
inline constexpr int square_row = 5, square_line = 4;  ///< the same for the squares of the ground

struct Square {
    std::string kind;
    int figures = 0;
    friend bool operator==(const Square&, const Square&) = default;
};

/// The kind of a soldier; nothing for one that the table lacks.
std::optional<std::string> getSoldierFrom(const std::string& soldier_id);
/// The squares of the soldiers who stand by, the largest kind first. An army that the ground can't hold is
/// scaled down, and loses its last squares if that is not enough.
std::vector<Square> squaresOf(const std::map<std::string, SoldierDataStruct>& stock);

/// A hero and the kind that follows in the opening march.
struct Leader {
    std::string hero, kind;
    friend bool operator==(const Leader&, const Leader&) = default;
};

/// The heroes of the first team in a store of formations, in the order of their places.
std::vector<Leader> firstTeamOf(const FormationStore& store);
/// Who marches in the opening story when the parade ground has no heroes.
std::vector<Leader> usualLeaders();

}  // namespace parade
