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
