#pragma once

#include <string>
#include <vector>

/// A dialog that lists rewards. It gives nothing.
struct SHOW_SHOW_REWARD_VIEW {
    struct Reward {
        std::string id;
        double num = 0;
    };
    std::vector<Reward> list;
};
struct REMOVE_SHOW_REWARD_VIEW {};
