#pragma once

#include <functional>
#include <optional>
#include <string>

// The screens of one kind of soldier.

/// Its figures, and the way to its dismissal.
struct SHOW_SOLDIERINFOVIEW {
    std::string soldier_id;
};
struct REMOVE_SOLDIERINFOVIEW {};

/// Asks how many of them are to go.
struct SHOW_FIRESOLDIERVIEW {
    std::string id;
    int num = 0;  ///< the most that may go
};
struct REMOVE_FIRESOLDIERVIEW {};

/// Its figures at a level, with what the lord and research add to them.
struct SoldierDetail {
    std::string id;
    int lv = 1;
    std::optional<int> num;  ///< the count to show; unset: all that are not wounded
    bool hide_firebtn = false;
};

/// The dismissal that waits for the server's answer, from the soldier's detail or from the hospital.
struct FireSoldier {
    std::string id;
    int lv = 1;
    std::optional<int> num;  ///< the most that may go
    bool isfire = false;     ///< they are wounded
    /// Hears how many of them are left.
    std::function<void(const std::string& id, int left)> callback;
};
