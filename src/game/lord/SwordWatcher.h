#pragma once

#include <cstdint>
#include <optional>

/// Held by a screen on which the lord's rating can rise. When the screen leaves on a higher rating,
/// `HISTORY_SWORD_UP` goes out and the main screen shows the rise.
///
///     void onEnter() override { …; swordWatcher_.enter(); }
///     void onExit() override { swordWatcher_.leave(); … }
class SwordWatcher {
public:
    /// Starts from the present rating, or from an earlier one.
    void enter(std::optional<std::int64_t> since = {});
    void leave();

private:
    std::optional<std::int64_t> since_;
};
