#pragma once

#include "base/Text.h"
#include "game/guild/GuildRecords.h"
#include "net/http/GameNetwork.h"

#include <optional>
#include <set>
#include <string>
#include <vector>

// Lists, members and settings of guilds. Whatever isn't given isn't sent.

/// A page of a list of guilds.
struct GuildPage {
    int page = 1;
    int total_page = 0;
    int total = 0;  ///< guilds, in an answer to a search
    int free = 0;   ///< 1 when the player can found a guild for nothing
    std::vector<GuildRankDataStruct> guilds;
};
struct Group_Ranking {
    static constexpr HttpProxyCode action{"GROUP_RANKING"};
    int page = 1;
    int type = 2;
    Data fields() const { return Data::map({{"page", page}, {"type", type}}); }
    using Answer = GuildPage;
    static GuildPage read(const Data& info);
};
/// The older search, by the name or the id.
struct Search_Guild_Id {
    static constexpr auto action = "GroupAction.searchGroup";
    std::string gid;
    Data fields() const { return Data::map({{"gid", gid}}); }
    using Answer = std::vector<GuildRankDataStruct>;
    static Answer read(const Data& info);
};
struct Search_Guild {
    static constexpr HttpProxyCode action{"SEARCH_GUILD"};
    std::optional<std::string> name, lang;
    Data fields() const { return Data::map({{"page", 1}, {"name", name}, {"lang", lang}}); }
    using Answer = GuildPage;
    static GuildPage read(const Data& info);
};

// --- In and out

/// An answer that may have made the player a member.
struct JoinedGuild {
    std::optional<OwnGuild> group;
    std::optional<int> pass;  ///< 0: the leaders have to say yes first
};
struct Create_Guild {
    static constexpr HttpProxyCode action{"CREATE_GUILD"};
    std::string name, shortName;
    std::optional<std::string> msg, img;
    std::optional<int> type;
    std::optional<std::string> lang;
    Data fields() const;
    using Answer = JoinedGuild;
    static JoinedGuild read(const Data& info);
};
/// The older way: the server picks everything but the name.
struct Create_Guild_Free {
    static constexpr auto action = "GroupAction.create";
    std::string name, msg;
    Data fields() const { return Data::map({{"name", name}, {"msg", msg}}); }
    using Answer = JoinedGuild;
    static JoinedGuild read(const Data& info) { return Create_Guild::read(info); }
};
struct Apply_Guild {
    static constexpr HttpProxyCode action{"APPLY_GUILD"};
    std::string gid;
    std::optional<int> s_id;  ///< the guild's server
    Data fields() const { return Data::map({{"gid", gid}, {"s_id", s_id}}); }
    using Answer = JoinedGuild;
    static JoinedGuild read(const Data& info) { return Create_Guild::read(info); }
};
struct Cancel_Apply_Guild {
    static constexpr auto action = "GroupAction.cancelJoin";
    std::string gid;
    std::optional<int> s_id;
    Data fields() const { return Data::map({{"gid", gid}, {"s_id", s_id}}); }
    struct Answer {};
};
struct Quit_Guild {
    static constexpr HttpProxyCode action{"QUIT_GUILD"};
    struct Answer {};
};
struct Dismiss_Guild {
    static constexpr HttpProxyCode action{"Dismiss_GUILD"};
    struct Answer {};
};

// --- The own guild

struct My_Guild {
    static constexpr HttpProxyCode action{"My_GUILD"};
    using Answer = std::optional<OwnGuild>;  ///< nothing when the player is no member
    static Answer read(const Data& info);
};
/// What happened in the guild.
struct Guild_Log {
    static constexpr auto action = "GroupAction.groupLog";
    using Answer = Data;
    static Data read(const Data& info) { return info["group_log"]; }
};
struct Guild_Members {
    static constexpr HttpProxyCode action{"Member_GUILD"};
    std::optional<std::string> gid;  ///< nothing for the own guild
    std::optional<int> s_id;
    Data fields() const { return Data::map({{"gid", gid}, {"s_id", s_id}}); }
    struct Answer {
        std::optional<std::vector<GuildMemberDataStruct>> member;
    };
    static Answer read(const Data& info);
};
struct Guild_Power_Rank {
    static constexpr HttpProxyCode action{"My_Guild_Power_Rank"};
    std::string gid;
    Data fields() const { return Data::map({{"gid", gid}}); }
    struct Answer {
        std::optional<std::vector<MyGuildRankDataStruct>> rank;
    };
    static Answer read(const Data& info);
};
struct Guild_View_Info {
    static constexpr HttpProxyCode action{"GET_GUILD_VIEW_INFO"};
    std::string gid;
    Data fields() const { return Data::map({{"gid", gid}}); }
    struct Answer {
        GuildRankDataStruct group;
    };
    static Answer read(const Data& info) { return {readServerRecord<GuildRankDataStruct>(info["group"])}; }
};

// --- Names, texts and looks

struct Check_Guild_Name {
    static constexpr HttpProxyCode action{"CHECK_NAME"};
    std::string name;
    GuildNameKind type{};
    Data fields() const { return Data::map({{"name", name}, {"type", type}}); }
    struct Answer {
        std::optional<int> code;  ///< 0 when the name is free
    };
};
struct Change_Guild_Name {
    static constexpr HttpProxyCode action{"CHANGE_NAME"};
    std::string name;
    GuildNameKind type{};
    Data fields() const { return Data::map({{"name", name}, {"type", type}}); }
    struct Answer {};
};
struct Set_Guild_Message {
    static constexpr HttpProxyCode action{"SET_GUILD_MESSAGE"};
    std::string msg;
    /// "inner" for the members, "outer" or nothing for everybody, "center" with a place on the map.
    std::optional<std::string> type;
    std::optional<int> k;
    std::optional<std::string> x, y;  ///< as the player has typed them
    Data fields() const;
    struct Answer {
        std::optional<std::string> inner_message, outer_message;
        std::optional<GuildCenterMessage> center_message;
    };
};
struct Set_Guild_Language {
    static constexpr HttpProxyCode action{"SET_GUILD_LANGUAGE"};
    std::string lang;
    Data fields() const { return Data::map({{"lang", lang}}); }
    struct Answer {};
};
struct Set_Guild_Image {
    static constexpr HttpProxyCode action{"SET_GROUP_IMG"};
    std::string id;
    Data fields() const { return Data::map({{"id", id}}); }
    struct Answer {
        std::optional<double> D;  ///< the diamonds that are left
    };
};
/// The flags that the guild has bought.
struct Guild_Images {
    static constexpr auto action = "GroupAction.viewGroupImg";
    using Answer = std::set<std::string>;
    static Answer read(const Data& info);
};
/// Asks in the world's chat for new members.
struct Guild_Advert {
    static constexpr auto action = "GroupAction.groupReAdv";
    std::string content;
    Data fields() const { return Data::map({{"content", content}}); }
    struct Answer {};
};

// --- Members and those who want to be

struct Set_Apply_Module {
    static constexpr HttpProxyCode action{"SET_APPLY_MOUDLE"};
    int wait = 0;
    Data fields() const { return Data::map({{"wait", wait}}); }
    struct Answer {
        std::optional<int> wait;
    };
};
struct Get_Apply_List {
    static constexpr HttpProxyCode action{"Get_APPLY_LIST"};
    struct Answer {
        std::optional<std::vector<GuildApplyDataStruct>> group_user;
    };
    static Answer read(const Data& info);
};
struct Agree_Apply {
    static constexpr HttpProxyCode action{"AGREE_APPLY"};
    std::vector<std::string> fid_arr;
    Data fields() const { return Data::map({{"fid_arr", text::join(fid_arr, ",")}}); }
    struct Answer {
        std::optional<int> member;      ///< members that the guild has now
        std::vector<std::string> uids;  ///< who has been let in
    };
};
struct Refuse_Apply {
    static constexpr HttpProxyCode action{"REFUSE_APPLY"};
    std::vector<std::string> fid_arr;
    Data fields() const { return Data::map({{"fid_arr", text::join(fid_arr, ",")}}); }
    struct Answer {};
};
struct Invite_Uid {
    static constexpr HttpProxyCode action{"INVITE_UID"};
    std::string fidk;
    Data fields() const { return Data::map({{"fidk", fidk}}); }
    struct Answer {};
};
struct Do_Transfer {
    static constexpr HttpProxyCode action{"DO_TRANSFER"};
    std::string fid;  ///< the new leader
    Data fields() const { return Data::map({{"fid", fid}, {"type", "yes"}}); }
    struct Answer {};
};
struct Do_Kick {
    static constexpr HttpProxyCode action{"DO_KICK"};
    std::string fid;
    Data fields() const { return Data::map({{"fid", fid}}); }
    struct Answer {};
};
struct Set_Grade {
    static constexpr HttpProxyCode action{"SET_GRADE"};
    std::string fid;
    std::optional<G_M_Status> grade;  ///< nothing when none was chosen
    Data fields() const { return Data::map({{"fid", fid}, {"grade", grade}}); }
    struct Answer {};
};

// --- Other guilds

struct Get_Guild_Diplomacy {
    static constexpr HttpProxyCode action{"Get_Guild_Diplomacy_Msg"};
    std::string gid;
    Data fields() const { return Data::map({{"gid", gid}}); }
    struct Answer {
        std::optional<std::vector<GuildDiplomacyDataStruct>> msg;
    };
    static Answer read(const Data& info);
};
struct Release_Guild_Message {
    static constexpr HttpProxyCode action{"Release_Guild_Messages"};
    std::string msg;
    std::string gid;  ///< to whom
    Data fields() const { return Data::map({{"msg", msg}, {"gid", gid}}); }
    struct Answer {};
};
