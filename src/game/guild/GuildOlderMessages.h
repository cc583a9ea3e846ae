#pragma once

// The older screens of the guild that open only from each other. GuildMessages.h has those to which other
// features lead.

struct GuildDiplomacy {};    ///< the board on which guilds write to each other
struct GuildRank {};         ///< the members by their power
struct GuildAssist {};       ///< who wants help
struct GuildManage {};       ///< what leaders can do
struct GuildMemberLimit {};  ///< which grade may do what
struct GuildFlagManage {};
struct GuildRecruit {};  ///< an advert for new members
struct GuildSelectLang {};
