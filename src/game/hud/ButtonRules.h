#pragma once

#include <string_view>

/// Whether the player may see the button of a function now: events that are over and gifts that were taken
/// have none.
bool bolFuncWork(std::string_view id);
