#pragma once

#include <string>

/// An entry of the activity screen, by its number. While the entries are unknown it counts as closed, and
/// they are requested.
struct ActivityEntryState {
    std::string entry;
    struct Answer {
        bool isOpen = false;
        int last_time = 0;
        int lv = 0;
        int time_part = 0;
    };
};
/// Whether a reward for growing, for logging in or for being online waits.
struct CanGetActivityReward {
    using Answer = bool;
};
/// What the server says of an entry, by its key: 0 for a locked one, 2 for one that is closed at present.
/// Nothing while the entries are unknown; they are requested then.
struct ActivityOpenState {
    std::string entry;
    using Answer = int;
};
