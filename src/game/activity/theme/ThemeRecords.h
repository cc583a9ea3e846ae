#pragma once

#include "core/tables/Cost.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

// The running theme event, as the server tells it. Times are seconds on its clock.

/// What runs until `end_time` is followed by a time for the rewards.
struct ThemePhases {
    double start_time = 0, end_time = 0, reward_time = 0;
};
/// The ranking closes at `reward_time`; its rewards can be claimed until `end_time`.
struct ThemeRankTime {
    double start_time = 0, reward_time = 0, end_time = 0;
};
struct ThemeSpan {
    std::optional<double> start, end;
};

/// How far the player is in tasks of one type.
struct ThemeProgress {
    static constexpr int taken = 2;

    double num = 0;
    std::map<int, int> got;  ///< by the row of the task table, from 1

    bool hasTaken(int row) const {
        const auto found = got.find(row);
        return found != got.end() && found->second == taken;
    }
};

/// A count that lies in the event and not in the bag.
using ThemeCoins = std::map<std::string, double>;

struct ThemeState {
    std::map<int, ThemeProgress> task;  ///< by type
    std::map<int, int> shop, shop2;     ///< purchases by good, in the theme's shop and in that for mounts
    ThemeCoins coins;                   ///< the theme's own coin and the silver hammers
};

/// What another player has found.
struct ThemeNotice {
    int key = 1;  ///< 1 to 3 chooses the text
    std::string name;
    double num = 0;
};

struct ThemeRankRow {
    std::string uid_w, name;
    std::string g_name;  ///< his guild; may be empty
    double num = 0;
    int like = 0;
    std::string head;
};
struct ThemeRanking {
    std::vector<ThemeRankRow> rank;  ///< the first place first
    int my_rank = 0;
    double num = 0;    ///< the player's own value
    int like_num = 0;  ///< likes that he has given
    int reward = 0;    ///< 0 until he has claimed that of his place
};

struct ActivityInfo {
    std::string theme_id;  ///< names the theme's tables, pictures and rules
    ThemePhases time_arr;
    std::map<int, ThemePhases> task_time_arr;  ///< the task types that this theme has
    ThemeState state;
    double sum = 0;  ///< what all players have collected
    std::vector<ThemeNotice> log;
    std::optional<ThemeRankTime> rank_time;
    ThemeRanking base_data;
    std::optional<double> eggs_start, eggs_end;
    ThemeSpan shop1;  ///< for boxes with mounts
    std::optional<double> king_start, king_end;
    std::optional<int> king_s_1, king_s_2;  ///< the hours of the day at which the king's gifts drop
};

namespace theme {

inline constexpr int collection = 8;  ///< the task type that all players share
inline constexpr const char *silverHammer = "S_HAMMER", *goldHammer = "G_HAMMER";
inline constexpr int hammersPerEgg = 5;
inline constexpr const char* mountCoin = "MTIT2";

/// The theme's own coin among the counts; empty when there is none.
std::string coinOf(const ThemeCoins& coins);

}  // namespace theme

/// An egg that somebody has smashed.
struct SmashedEgg {
    int type = 1;
    Amounts<double> reward;
};
