#pragma once

#include "base/Data.h"

#include <optional>
#include <string>

struct SevenDayTaskRow;

// What a task's `skip_sort` decides.

/// The task's description as markup.
std::string getDesString(const SevenDayTaskRow& task);

/// A key of the jump router, with its parameters.
struct SevenDayRoute {
    std::string key;
    Data params = Data::map();
};
/// Where the task is done; nothing for a task that leads nowhere.
std::optional<SevenDayRoute> routeOf(const SevenDayTaskRow& task);
