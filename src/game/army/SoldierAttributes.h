#pragma once

#include "base/Words.h"

#include <functional>
#include <string>
#include <vector>

struct SoldierRow;

/// A line of a soldier's figures.
struct SoldierAttribute {
    std::string name;  ///< a text key
    Words value;
    int bonus = 0;
};

/// A share of damage that a soldier deals more, or takes less, against one type.
struct SoldierFeature {
    std::string key;  ///< "dmgAdd_2": the id of its icon, and the key of its text
    double share = 0;
};
/// Without those of 0.
std::vector<SoldierFeature> featuresOf(const SoldierRow& row);

/// The ten figures of battle and march that the information screen lists.
std::vector<SoldierAttribute> basicAttributes(const SoldierRow& row);

/// The battle figures, with what the lord and research add. `researchRate` tells the
/// share that a technology of `f_technology` gives at the player's level. Throws for a soldier whose id has
/// no number after an "S".
std::vector<SoldierAttribute> raisedAttributes(const SoldierRow& row,
                                               const std::function<double(const std::string&)>& researchRate);
