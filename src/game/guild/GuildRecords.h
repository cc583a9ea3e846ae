#pragma once

#include "base/Data.h"
#include "core/tables/CommonEnums.h"
#include "game/world/WorldRecords.h"

#include <optional>
#include <string>
#include <vector>

// What the server tells of guilds. `readServerRecord<GuildRankDataStruct>(data)` makes one. Times are seconds
// on its clock.

/// The two names of a guild. The short one is its tag.
enum class GuildNameKind : ByNumber { Short = 1, Full = 2 };

/// A wonder of the world map that a guild holds.
struct GuildWonder {
    int type = 0;      ///< 1: the great one
    int wonderId = 0;  ///< a row of the table `wonders`
    int status = 0;    ///< 1 while it is fought for
    double pkEndTime = 0, nextOpenTime = 0;

    bool isFoughtFor() const { return status == 1; }
    /// The end of the fight, or the begin of the next one.
    double turn() const { return isFoughtFor() ? pkEndTime : nextOpenTime; }
};

/// The members' notice that names a place on the map.
struct GuildCenterMessage {
    std::string msg;
    struct Place {
        int k = 0, x = 0, y = 0;
    } pos;
};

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
    std::vector<GuildWonder> wonder;
    GuildCenterMessage center_message;
    std::optional<int> recruit_num;  ///< adverts that the guild may still send today
    int join = 0;                    ///< 1 while the player's application waits there
};

/// The player's own guild, with what only its members are told.
struct OwnGuild {
    GuildRankDataStruct guild;
    double group_gold_cur = 0, group_gold_max = 0;  ///< guild gold that he has earned today, and may earn
    double reset_time = 0;
};
/// Both parts stand side by side in one record.
OwnGuild readOwnGuild(const Data& group);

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

/// A box that a member has been given. What it holds is told once it has been opened.
struct GuildGiftDataStruct {
    std::string giftId;  ///< by which the server knows it
    std::string type;
    std::string item;  ///< the box, as an item
    double time = 0;   ///< it can be opened until then
    Data reward;       ///< counts by their codes

    bool isOpened() const { return bool(reward); }
    bool isClaimable(double now) const { return !isOpened() && time >= now; }
};
/// A list's boxes are known by their places from 0 on, a map's by their keys. Those to open come first, and
/// of these the ones that last longest.
std::vector<GuildGiftDataStruct> readGuildGifts(const Data& gifts);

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
