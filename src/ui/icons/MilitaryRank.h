#pragma once

#include "core/tables/ConfigTable.h"
#include "engine/Geometry.h"

#include <string>

/// The colour of a hero's military rank, and the step within it.
struct MilitaryQualityRow {
    int quality = 0;
    int quality_lv = 0;
};
/// The rows by rank, 1 to 12.
extern const ConfigTable<MilitaryQualityRow> militaryQualities;

/// How the icon of a hero shows the rank.
struct MilitaryLook {
    std::string frame;
    std::string badge, number;  ///< the pictures in the corner; empty for the first step
};
/// Returns nullopt for a rank that doesn't exist.
std::optional<MilitaryLook> militaryLookOf(int rank);
Color militaryColor(int rank);
