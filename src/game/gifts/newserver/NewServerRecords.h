#pragma once

#include "base/Data.h"
#include "core/tables/Cost.h"
#include "core/tables/GiftState.h"

#include <map>
#include <optional>
#include <string>

// What the server tells of its first two weeks: goals with a reward for everybody, and a race for rewards
// that only the first players get. All times are on the server's clock.

struct NewServerGoal {
    std::optional<GiftState> fn;
    std::string condition;  ///< diamonds, a level, a place in a ranking or a stage
    Amounts<double> reward;
    std::optional<int> num_limit;  ///< so many players can still take it
};

/// Goals of one kind.
struct NewServerGoals {
    int i = 0;  ///< their place among the others
    std::map<int, NewServerGoal> list;
    std::optional<std::string> now;   ///< how far the player is, in the terms of `condition`
    std::string chapter;              ///< the campaign's chapter of the stage in `now`
    std::optional<double> last_time;  ///< the end; the server sends the seconds until then
    double server_time = 0;           ///< the beginning
    std::optional<double> end_time;   ///< the end, as it is shown
    bool HK_time = false;             ///< both dates are those of Hong Kong
};

/// A goal of the race; its terms stand in `payment_server_new`.
struct RaceGoal {
    GiftState fn{};
    int get = 0;  ///< claims of all players
};
struct RaceGoals {
    std::map<int, RaceGoal> list;  ///< by the goal's number in the table, from 1
    double last_time = 0;          ///< until then goals are met, or the ranking moves; sent as above
    double close_time = 0;         ///< until then rewards can be taken; sent as above
};

struct NewServerView {
    std::map<std::string, NewServerGoals> goals;  ///< by kind: "lord_lv", "D_payment" …
    std::map<int, RaceGoals> race;                ///< by the key of `payment_server_new`

    static NewServerView read(const Data& info);
};

/// The goals of one kind as they come at the login.
NewServerGoals readNewServerGoals(const Data& record);
