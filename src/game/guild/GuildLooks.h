#pragma once

#include "base/Words.h"
#include "game/guild/GuildRecords.h"

#include <array>
#include <map>
#include <set>
#include <string>
#include <vector>

// How the screens show what they know of guilds.

/// "[RAV]Ravens of the Pass", or the name alone without a tag. Also for players.
std::string withGuildTag(const std::string& guildShortName, const std::string& name);
inline std::string guildTitle(const GuildRankDataStruct& guild) {
    return withGuildTag(guild.guildShortName, guild.guildName);
}
/// The picture of a flag. Who has none, or one that the client doesn't know, shows the one that every guild
/// begins with.
std::string guildFlagPicture(const std::string& flag);

/// What the button under the flags offers for the chosen one.
struct FlagOffer {
    const char* text;  ///< text key
    bool isEnabled = false;
    int price = 0;  ///< diamonds; 0 for a flag that the guild owns
};
/// `chosen` is empty before a choice; `bought` are the flags that the guild has paid for.
FlagOffer flagOffer(const std::string& chosen, const std::string& current,
                    const std::set<std::string>& bought);

/// What a member is in his guild.
struct GuildGrade {
    G_M_Status status;
    int rank;          ///< from R5, the president, to R1
    const char* name;  ///< text key

    std::string icon() const { return "rank_icon_" + code() + ".png"; }
    std::string code() const { return "R" + std::to_string(rank); }
};
/// The highest first.
inline constexpr std::array<GuildGrade, 5> guildGrades{{{G_M_Status::Leader, 5, "word_president"},
                                                        {G_M_Status::DeputyLeader, 4, "word_vP"},
                                                        {G_M_Status::Controller, 3, "word_administrator"},
                                                        {G_M_Status::Elite, 2, "copy_eliteMode"},
                                                        {G_M_Status::Member, 1, "word_members"}}};
/// Who has an unknown grade is a plain member.
const GuildGrade& guildGrade(G_M_Status status);

/// Who is online comes first, then who has more power.
std::vector<GuildMemberDataStruct> inOrder(const std::map<std::string, GuildMemberDataStruct>& members);

std::string nameOfResearch(const std::string& id);
/// What a member asks help for, as a sentence.
Finished describe(const GuildHelpDataStruct& request);
