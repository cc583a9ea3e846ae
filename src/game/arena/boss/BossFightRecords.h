#pragma once

#include "base/Data.h"

#include <cstdint>
#include <string>
#include <vector>

// The rankings of a fight against a world boss, and what follows from them. Names are finished text.

// --- While the fight runs

/// A lord or a guild.
struct BossRankRow {
    int rank = 0;
    std::string name;
    std::string harm = "0";  ///< a lord's damage, or a guild's share in percent
};
struct BossRanking {
    std::vector<BossRankRow> list;
    BossRankRow info;  ///< the player's own row, or that of his guild
};

// --- When it is over

struct BossFighter {
    int rank = 0;
    std::string name, g_name;
    std::int64_t harm = 0;
    std::string img, head;
};
struct BossGuild {
    int rank = 0;
    std::string gid, g_name;
    std::string cu_name;  ///< its president
    std::int64_t harm = 0;
};
/// The last fight against one of the bosses.
struct BossFight {
    std::vector<BossFighter> rank;
    std::vector<BossGuild> group_rank;
    int my_rank = 0;  ///< 0 for who took no part
    std::string my_harm;
    double end_time = 0;  ///< how many seconds it took
};

// --- The boxes of a guild

struct BossBox {
    std::string box_id;  ///< an item
    int box_num = 0;     ///< those left when the server was asked
};
struct BossGuildMember {
    int rank = 0;
    std::string uid_w, name;
    std::string harm;
    std::string img, head;
};
struct BossDistribution {
    std::vector<BossBox> reward;
    std::vector<BossGuildMember> group_info;
    int group_rank = 0;  ///< of the guild
};

/// One box that has been handed out. Grades are those of `GuildMgr::getStrFromStatus`.
struct BossAllotment {
    double time = 0;
    std::string name, f_name;  ///< who gave it, and to whom
    int f_status = 0;          ///< the giver's grade
    int status = 0;            ///< the receiver's
    std::string box_id;
};
struct BossAllotments {
    std::vector<BossAllotment> allot_log;
};
