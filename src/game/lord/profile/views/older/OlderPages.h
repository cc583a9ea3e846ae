#pragma once

#include "game/lord/profile/ProfileRecords.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

class Node;

/// Pages of the profile for which its answer has no section, and so no tab.
namespace checkLord {

struct FashionSummary {
    std::vector<int> dressOn;   ///< the worn pieces
    Amounts<double> propertys;  ///< what all his fashion adds, by "t_attack" …
};
/// The lord's figure beside what his fashion gives.
std::unique_ptr<Node> fashionView(const ProfileLord& lord, const FashionSummary& fashion);

/// Levels by the ids of buildings.
struct CitySummary {
    std::map<std::string, int> function, resources;
};
/// His buildings, the highest first.
std::unique_ptr<Node> cityView(const CitySummary& city);

}  // namespace checkLord
