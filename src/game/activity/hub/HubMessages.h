#pragma once

#include <optional>

/// The rewards for logging in and for growing, in a window of their own. No tap leads there.
struct ActivityMain {
    std::optional<int> idx;  ///< the tab that the first record opens: 1 or 2
};
