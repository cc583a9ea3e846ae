#pragma once

#include "base/Data.h"
#include "core/tables/CommonEnums.h"
#include "game/world/WorldRecords.h"

#include <string>

// What the server tells of guilds. `readServerRecord<GuildRankDataStruct>(data)` makes one. Times are seconds
// on its clock.

/// A guild as lists show it, and the player's own.
struct GuildRankDataStruct {
    std::string guildId;
    std::string guildName, guildShortName;
    std::string guildFlag = "BAN1";
    int rank = 0;
    std::string uid;  ///< of the leader
    std::string leaderName;
    std::string head = "1001";
    int serverId = 0;
    std::string power = "0";
    int number = 0, maxNumber = 0;  ///< members
    std::string lang;
    G_M_Status status = G_M_Status::Member;  ///< of the player
    int moduleSet = 0;                       ///< 1: whoever wants to join has to wait for a leader's yes
    double guildGold = 0;
    std::string inner_message, outer_message;
    Data wonder = Data::list();
    Data center_message = Data::list();
};

/// A place in the ranking of the guild's own members.
struct MyGuildRankDataStruct {
    std::string uidk;
    int rank = 0;
    std::string name;
    double sword = 0;
};

struct GuildMemberDataStruct {
    std::string uid;
    std::string name, nickname;
    std::string head = "1001";
    std::string img;
    double power = 0;
    double killNum = 0;
    G_M_Status status = G_M_Status::Member;
    int kingdom = 0;
    int x = -1, y = -1;
    int isOnline = 0;
    double lastLoginTime = 0;

    MeshId meshId() const { return {x, y}; }
};

/// Somebody wants to join.
struct GuildApplyDataStruct {
    std::string uid;
    std::string name;
    std::string head = "1001";
    std::string img;
    int lv = 1;
    int vip = 0;
    double power = 0;
    double killNum = 0;
    double time = 0;
};

/// A member asks the others to help with a building, a technology or soldiers.
struct GuildHelpDataStruct {
    std::string userId;  ///< the key under which the server lists his requests
    G_H_Help type{};
    std::string name;
    std::string head = "0";
    std::string img;
    int beHelpedCount = 0, max = 0;
    double startTime = 0, endTime = 0;
    std::string idu = "0";
    std::string build_id;
    int build_lv = 0;
    std::string tech_id = "0";
    int tech_lv = 1;
    std::string soldier_id = "S1";
    int soldier_lv = 1;

    /// "u7_2_T5": who asks, for which kind, for what.
    std::string getId() const;
};

/// A message from another guild.
struct GuildDiplomacyDataStruct {
    std::string guildId = "0";
    std::string guildName, guildShortName;
    std::string guildFlag;
    std::string msg;
    std::string userName, userUidk;
    int head = 1001;
    std::string img;
    double time = 0;

    void completed();
};
