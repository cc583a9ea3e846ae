#pragma once

#include <cstdint>
#include <optional>

class Node;

/// For a screen on which the lord's rating can rise. When the screen leaves on a higher rating than it
/// entered with, or than the earlier one that is given, `HISTORY_SWORD_UP` goes out and the main screen shows
/// the rise.
void watchSword(Node& screen, std::optional<std::int64_t> since = {});
