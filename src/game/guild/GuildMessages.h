#pragma once

#include "base/Data.h"
#include "core/player/PlayerMessages.h"
#include "engine/nodes/Node.h"
#include "game/guild/GuildRecords.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

/// Whether the player is in one, for features that can't ask the guild itself.
bool isInGuild();
/// Whether he leads it, which allows him to rename it.
struct LeadsGuild {
    using Answer = bool;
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

/// It has been answered, or the player has applied elsewhere.
struct REMOVE_JOIN_GUILD_REMIND {};

/// The guild fights its boss now.
struct IsGuildBossOn {
    using Answer = bool;
};

struct GuildMain {};
/// All guilds in the older frame.
struct GuildScroll {
    /// For members who look at other guilds, or for who wants to join one.
    enum Mode { Others = 1, Join = 2 } mode = Join;
};
struct GuildShopNew {};
/// The members of a guild in the older frame, where the player drags them from grade to grade.
struct GuildMember {
    /// What the control in each row is for; without a type there is none.
    enum class OpenType { Check, Transport, Help, Station };

    bool isReadOnly = false;
    std::optional<std::string> gid;  ///< nothing for the own guild
    std::optional<int> s_id;         ///< its server
    std::function<void()> onOpened;
    std::optional<OpenType> openType;
};
/// Who wants to join, in the older frame.
struct GuildCheck {};
/// The boxes that the guild has given the player, in the older frame.
struct GuildGift {};
struct GuildBossActivity {
    std::function<void()> onLoaded;  ///< called once, when the screen has its data
};

// --- Orders that go to the server
struct RequestGuildHelpList {};  ///< who asks for help
struct RequestSelfInfo {};       ///< what the player is in his guild
// --- The guild's screens. They read their state from the guild's command; without a guild only the list, the
// --- founding, the card, the use of an item and the pages of other guilds open.

struct REMOVE_GUILD_VIEW {};
struct SHOW_GUILD_MAIN_VIEW {};
struct REMOVE_GUILD_MAIN_VIEW {};
struct REMOVE_GUILD_MASS_VIEW {};
struct SHOW_GUILD_HELP_VIEW {};
struct REMOVE_GUILD_HELP_VIEW {};
/// The player's own guild was received, or something in it has changed.
struct SC_RECV_MY_GUILD_DATA {};

/// The notice that leads to a place on the map.
struct SHOW_EDIT_CENTER_MSG_VIEW {};
struct REMOVE_EDIT_CENTER_MSG_VIEW {};
/// What the guild offers besides, by the player's grade.
struct SHOW_GUILD_FUNC_VIEW {};
struct REMOVE_GUILD_FUNC_VIEW {};
/// Which grade may do what.
struct SHOW_GUILD_FUNCTION_TIPS_VIEW {};
struct REMOVE_GUILD_FUNCTION_TIPS_VIEW {};
struct SHOW_GUILD_DISSOLVE_VIEW {};
struct REMOVE_GUILD_DISSOLVE_VIEW {};

// --- Lists of guilds
struct REMOVE_GUILD_LIST_VIEW {};
struct SC_RECV_GUILD_LIST_DATA {
    bool isSearch = false;  ///< a search has ended; otherwise a page of the ranking has come
};
struct SHOW_CREATE_GUILD_VIEW {};
struct REMOVE_CREATE_GUILD_VIEW {};
/// The card of any guild.
struct SHOW_GUILD_PUBLIC_VIEW {
    GuildRankDataStruct guild;
};
struct REMOVE_GUILD_PUBLIC_VIEW {};
struct SC_RECV_PUBLIC_GUILD_DATA {
    std::string outer_message;
};
/// The members of a guild by their power.
struct SHOW_GUILD_HERO_RANKING_VIEW {
    GuildRankDataStruct guild;
    bool fromCard = false;  ///< opened from a guild's card, which may be that of another one
};
struct REMOVE_GUILD_HERO_RANKING_VIEW {};
struct SC_RECV_MY_GUILD_RANK_DATA {};

// --- Names, texts and looks
struct SHOW_CHANGE_GUILD_FLAG_VIEW {};
struct REMOVE_CHANGE_GUILD_FLAG_VIEW {};
struct SHOW_CHANGE_GUILD_LANGUAGE_VIEW {
    /// The last two only want to know a language, and hear of it by `REFRESH_GUILD_SEARCH_LANGUAGE`.
    enum Enter { OwnGuild, SearchView, CreateGuildView } enter = OwnGuild;
};
struct REMOVE_CHANGE_GUILD_LANGUAGE_VIEW {};
struct REFRESH_CHANGE_GUILD_LANGUAGE_VIEW {};
struct REFRESH_GUILD_SEARCH_LANGUAGE {
    std::string lang;
};
/// Whether a name is free.
struct REFRESH_CHECK_GUILD_NAME {
    int code = 0;  ///< 0: it is, 2: another guild has it; anything else: no guild may have it
};
/// The dialog in which the leader renames the guild.
struct SHOW_GUILD_EDIT_NAME_VIEW {
    GuildNameKind type = GuildNameKind::Full;
};
struct REMOVE_GUILD_EDIT_NAME_VIEW {};
struct REFRESH_GUILD_EDIT_NAME_VIEW {};
struct SHOW_GUILD_EDIT_MSG_VIEW {
    enum Type { Inner, Outer } type = Inner;  ///< for the members, or for everybody
};
struct REMOVE_GUILD_EDIT_MSG_VIEW {};
/// Uses up an item, or diamonds in its place, and goes on.
struct SHOW_GUILD_ITEM_USE_VIEW {
    std::optional<GuildNameKind> type;  ///< renames the guild with its card, and needs nothing else
    std::string item;
    std::function<void()> callback;
};
struct REMOVE_GUILD_ITEM_USE_VIEW {};

// --- Members
struct SHOW_GUILD_MEMBER_VIEW {
    G_M_V_Source source = G_M_V_Source::GMV_GuildMain;
    std::string guildId;  ///< empty for the own one
};
struct REMOVE_GUILD_MEMBER_VIEW {};
struct UPDATE_GUILD_MEMBER_VIEW {};
/// On to the march that reinforces the member who was touched last.
struct OPEN_HELP_ACTION_VIEW {
    int num = 0;  ///< troops for which he has room
};
/// What the player may do about a member.
struct SHOW_GUILD_MANAGER_VIEW {
    GuildMemberDataStruct member;
};
struct REMOVE_GUILD_MANAGER_VIEW {};
struct SHOW_GUILD_CHANGE_RANK_VIEW {
    GuildMemberDataStruct member;
};
struct REMOVE_GUILD_CHANGE_RANK_VIEW {};
struct SHOW_GUILD_LEADER_TRANSFER_VIEW {
    GuildMemberDataStruct member;  ///< the new leader
};
struct REMOVE_GUILD_LEADER_TRANSFER_VIEW {};
struct SHOW_GUILD_APPLY_VIEW {};
struct REMOVE_GUILD_APPLY_VIEW {};
struct UPDATE_GUILD_APPLY_VIEW {};

// --- Help, gifts and the shop
struct REMOVE_GUILD_GOD_HELP_VIEW {};
struct UPDATE_GUILD_HELP_VIEW {};
/// Rules for the player to read: one text to a row, or one in markup.
struct SHOW_GUILD_GOD_HELP_DESC_VIEW {
    std::vector<std::string> content;
    bool markup = false;
};
struct REMOVE_GUILD_GOD_HELP_DESC_VIEW {};
/// Whether a member's city has room for troops of the player's; from there on to the march.
struct SHOW_CHECK_GUILD_HELP_VIEW {
    int kingdom = 0;
    MeshId meshId;
    std::string name;
    std::string head;
    G_M_Status status = G_M_Status::Member;
};
struct REMOVE_CHECK_GUILD_HELP_VIEW {};
struct SHOW_GUILD_GIFT_VIEW {};
struct REMOVE_GUILD_GIFT_VIEW {};
struct REFRESH_GUILD_GIFT_VIEW {};
struct SHOW_GUILD_SHOP_VIEW {};
struct REMOVE_GUILD_SHOP_VIEW {};

// --- The board on which guilds write to each other
struct SHOW_GUILD_DIPLOMACY_VIEW {
    std::string guildId;  ///< whose board; empty for the own guild's
};
struct REMOVE_GUILD_DIPLOMACY_VIEW {};
struct SC_RECV_DIPLOMACY_DATA {
    std::vector<GuildDiplomacyDataStruct> info;
};

// --- Orders
/// Other messages of other guilds are to be seen than before.
struct ReshowDiplomacy {};
