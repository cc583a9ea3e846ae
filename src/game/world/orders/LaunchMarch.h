#pragma once

#include "game/world/marches/MarchRecords.h"

/// Sends the march out. False when no army may leave, and the player has been told why.
bool launchMarch(const MarchOrder& order);
