#pragma once

#include "base/Data.h"

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <vector>

// What the servers of both arenas tell. Times are ends on the server's clock, so that they hold however late
// somebody reads them.

/// A player or a robot, as the arenas show him.
struct ArenaFighter {
    std::string uid;
    std::string name;    ///< finished text
    std::string npc_id;  ///< empty for a player
    int rank = 0;        ///< 0 for a player without one
    std::int64_t sword = 0;
    int lv = 0;
    std::string img, head;

    // --- What he wears
    int fashion_id = 0, weapon_id = 0, wing_id = 0;
    std::string mounts_id;  ///< "MT1_3"; empty for none

    bool isRobot() const { return !npc_id.empty(); }
};

/// The player's own part.
struct ArenaStanding {
    int attack_num = 0;              ///< attempts left
    int buy_num = 0;                 ///< attempts bought today
    double scores = 0, scores2 = 0;  ///< points for the shop's first and second page
};

struct ArenaInfo {
    ArenaFighter my_info;
    ArenaStanding own;
    std::vector<ArenaFighter> opponents;  ///< those on offer, in the server's order
    std::vector<ArenaFighter> top3;       ///< ordered by rank
    bool isClosed = false;
    std::optional<double> settlement;  ///< when the ranking is settled
    double coolDown = 0;               ///< until then he can't challenge anybody
    double refresh = 0;                ///< until then he keeps his opponents
    int need_diamond = 0;              ///< for an attempt that the price table lacks
    bool can_buy = false;              ///< attempts
    bool reward_fn = false;            ///< a reward for his last settled rank waits
    int reward_rank = 0;               ///< that rank, or his present one while the server doesn't tell

    /// What has no rank is logged and left out.
    static ArenaInfo read(const Data& info, double now);
    static std::vector<ArenaFighter> readOpponents(const Data& list);
};

/// A row of the ranking.
struct ArenaRankRow {
    int rank = 0;
    std::string uid;
    std::string name;  ///< finished text, also for a robot
    int lv = 0;
    std::int64_t sword = 0;
    int gain_admired = 0;  ///< told of the top three
    std::string img, head;

    friend bool operator==(const ArenaRankRow&, const ArenaRankRow&) = default;
};

/// The pages fetched so far.
struct ArenaRanking {
    std::map<int, ArenaRankRow> rank;
    int page = 0, total_page = 0;
    int myRank = 0;  ///< 0 while the player has none

    static ArenaRanking read(const Data& info);
};

/// The purchases so far. The goods are in the tables.
struct ArenaPurchases {
    std::map<std::string, int> buy_num;  ///< by item
    double refresh = 0;                  ///< when the shop opens anew

    static ArenaPurchases read(const Data& info, double now);
    int of(const std::string& item) const;
};

struct ArenaBattle {
    double time = 0;
    std::string pk_key;   ///< replays it
    int win = 0;          ///< 1: the attacker, 2: the defender
    int rank_change = 0;  ///< 2 if they have changed places
    std::optional<ArenaFighter> offensive, defensive;
};

struct ArenaLogs {
    std::string uid;                    ///< the player's
    std::vector<ArenaBattle> arenaLog;  ///< his own battles
    std::vector<ArenaBattle> top3_log;
    std::vector<ArenaBattle> new10_log;
    double time = 0;  ///< of the answer, in whole seconds: "ago" is meant from then

    static ArenaLogs read(const Data& info, double time);
};
