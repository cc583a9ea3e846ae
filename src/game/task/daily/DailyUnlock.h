#pragma once

#include "game/task/daily/DailyTaskTables.h"

#include <optional>
#include <string>
#include <vector>

/// Whether the player has what he needs to do the task: its building or its function.
bool isTaskUnlock(const DailyTaskRow& task);
/// The lord level that a locked row names in place of a lock; nothing for the types that show the lock.
std::optional<int> getDailyUnlockLv(const DailyTaskRow& task);
/// The kinds of building at which a task of this type is done, in the order in which "go" tries them.
std::vector<std::string> getDailyBuildings(DailyType type);
