#pragma once

#include "game/army/ArmyRecords.h"

#include <optional>

/// The quick task list tells how high it is, so that the first column of queues begins below it.
struct UPDATE_TASK_LAYOUT_SIZE {
    std::optional<float> height;
};

/// Closes the list of the player's marches.
struct REMOVE_LEGIONINFOVIEW {};

/// Shows who belongs to an army: one that marches, or one that hides in the sanctuary.
struct SHOW_LEGIONINFORMATIONVIEW {
    FormationDataStruct formation;
};
struct REMOVE_LEGIONINFORMATIONVIEW {};
