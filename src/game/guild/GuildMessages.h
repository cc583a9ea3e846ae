#pragma once

#include "base/Data.h"
#include "core/player/PlayerMessages.h"
#include "engine/nodes/Node.h"
#include "game/guild/GuildRecords.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

/// The share of every building's time that the guild's research saves.
struct BuildTimeCut {
    using Answer = double;
};
/// The work for which its members were asked to help is over.
struct ForgetHelpForBuilding {
    int build_idu = 0;
};

struct SHOW_GUILD_VIEW {};
struct SHOW_GUILD_LIST_VIEW {};
struct SHOW_GUILD_GOD_HELP_VIEW {};  ///< who asks for help
/// What a new member gets.
struct GuildJoinGoods {};

/// A bubble that recommends a guild, its tip at the bottom; nothing when there is none to join.
struct NewGuildRecommendView {
    using Answer = std::unique_ptr<Node>;
};
/// It has been answered, or the player has applied elsewhere.
struct REMOVE_JOIN_GUILD_REMIND {};

/// The guild fights its boss now.
struct IsGuildBossOn {
    using Answer = bool;
};

/// Asks the server for the player's guild, then calls.
struct RefreshGuildMainInfo {
    std::function<void()> done;
};
struct GuildMain {};
/// All guilds, for who has none.
struct GuildScroll {};
struct GuildShopNew {};
struct GuildBossActivity {
    std::function<void()> onLoaded;  ///< called once, when the screen has its data
};

// --- Orders that go to the server
struct RequestGuildHelpList {};  ///< who asks for help
struct RequestSelfInfo {};       ///< what the player is in his guild
// --- For the guild's screens, which read their state from the guild's command
struct REMOVE_GUILD_VIEW {};
struct REMOVE_GUILD_LIST_VIEW {};
struct SC_RECV_GUILD_LIST_DATA {};
struct SC_RECV_MY_GUILD_DATA {};
struct SC_RECV_MY_GUILD_RANK_DATA {};
struct SC_RECV_PUBLIC_GUILD_DATA {
    std::string outer_message;
};
struct SHOW_GUILD_PUBLIC_VIEW {
    GuildRankDataStruct guild;  ///< another one
};
/// Whether a name is free.
struct REFRESH_CHECK_GUILD_NAME {
    Data info;
};
/// The dialog in which the leader renames the guild.
struct SHOW_GUILD_EDIT_NAME_VIEW {
    enum Type { ShortName = 1, Name = 2 } type = Name;
};
struct REFRESH_GUILD_EDIT_NAME_VIEW {};
struct REFRESH_CHANGE_GUILD_LANGUAGE_VIEW {};
struct REFRESH_CHANGE_GUILD_FLAG_VIEW {};

struct UPDATE_GUILD_MEMBER_VIEW {};
struct UPDATE_GUILD_APPLY_VIEW {};
struct REMOVE_GUILD_CHANGE_RANK_VIEW {};
struct REMOVE_GUILD_MANAGER_VIEW {};

struct UPDATE_GUILD_HELP_VIEW {};
/// The goddess takes this time off the player's work.
struct UPDATE_GOD_HELP_TIME {
    G_H_Help type{};
    double value = 0;  ///< seconds
};
struct REFRESH_GUILD_GIFT_VIEW {};
struct REFRESH_GUILD_SHOP_VIEW {
    Data info;
};
/// Messages of other guilds.
struct SC_RECV_DIPLOMACY_DATA {
    std::vector<GuildDiplomacyDataStruct> info;
};

// --- Orders
/// The player has been put out of the guild.
struct LeaveGuild {};
/// Other messages of other guilds are to be seen than before.
struct ReshowDiplomacy {};
