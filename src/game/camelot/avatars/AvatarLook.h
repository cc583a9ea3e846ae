#pragma once

#include "game/camelot/avatars/MapRecords.h"

#include <string>

/// The player's own lord, as others see him.
AvatarLook getLordInfo();
/// 3 for "MT1_3", 0 for none.
int getMountNumber(const std::string& mount);
