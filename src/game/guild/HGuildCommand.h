#pragma once

#include "game/guild/GuildActions.h"
#include "game/guild/help/GuildHelpActions.h"
#include "net/http/HCommandBase.h"

/// The player's guild, the lists of others, and what the members do for each other.
class HGuildCommand : public HCommandBase {
public:
    struct SelfGuild {
        std::string guildId = "0";  ///< "0" without a guild
        std::string guildShortName, guildName;
        std::optional<GuildRankDataStruct> data;
    };
    struct RankData {
        int page = 0, totalPages = 0;
        std::map<int, std::vector<GuildRankDataStruct>> list;  ///< by page
    };
    /// By grade, then by uid.
    using Members = std::map<G_M_Status, std::map<std::string, GuildMemberDataStruct>>;
    struct Goddess {
        double exp = 0;
        int lv = 1;
        double cdTime = 0;  ///< she rests until then, on the server's clock
        double group_gold_cur = 0, group_gold_max = 0;
        double reset_time = 0;
    };

    HGuildCommand();

    const SelfGuild& selfGuild() const { return selfGuild_; }
    const RankData& rankData() const { return rankData_; }
    const Members& membersData() const { return membersData_; }
    const std::vector<MyGuildRankDataStruct>& memberRankData() const { return memberRankData_; }
    const std::map<std::string, GuildApplyDataStruct>& applyList() const { return applyList_; }
    int guildSettingModule() const { return guildSettingModule_; }

    const std::string& getGid() const { return selfGuild_.guildId; }
    void setGid(const std::string& id) { selfGuild_.guildId = id; }
    const std::string& getGuildShortName() const { return selfGuild_.guildShortName; }
    void setGuildShortName(const std::string& name) { selfGuild_.guildShortName = name; }
    const std::string& getGuildName() const { return selfGuild_.guildName; }
    void setGuildName(const std::string& name) { selfGuild_.guildName = name; }
    bool hasGuild() const { return !getGid().empty() && getGid() != "0"; }

    void setSelfGuildInfo(const Data& group);
    /// One that the player may like to join.
    const Data& getRecommendGroupInfo() const { return recommend_; }
    void setRecommendGroupInfo(const Data& guild) { recommend_ = guild; }
    /// However it came about.
    void onReceiveDissmissGuild();

    // --- Help, the goddess and gifts
    const std::map<std::string, GuildHelpDataStruct>& getHelpList() const { return helpList_; }
    void setHelpList(const Data& help_list);
    const Goddess& god() const { return god_; }
    int getGodLv() const { return god_.lv; }
    struct GodnessHelp {
        double time = 0;  ///< seconds that she takes off
        int count = 0;    ///< how often she has helped
    };
    /// For the player's own work on this building.
    GodnessHelp requestGodnessHelp(const std::string& idu);
    const Data& gift() const { return gift_; }

    void handleMsg(const Reply<Group_Ranking>& reply);
    void handleMsg(const Reply<Search_Guild>& reply);
    void handleMsg(const Reply<Create_Guild>& reply);
    void handleMsg(const Reply<Apply_Guild>& reply);
    void handleMsg(const Reply<Quit_Guild>&) { onReceiveDissmissGuild(); }
    void handleMsg(const Reply<Dismiss_Guild>&) { onReceiveDissmissGuild(); }
    void handleMsg(const Reply<My_Guild>& reply);
    void handleMsg(const Reply<Guild_Members>& reply);
    void handleMsg(const Reply<Guild_Power_Rank>& reply);
    void handleMsg(const Reply<Guild_View_Info>& reply);
    void handleMsg(const Reply<Check_Guild_Name>& reply);
    void handleMsg(const Reply<Change_Guild_Name>& reply);
    void handleMsg(const Reply<Set_Guild_Message>& reply);
    void handleMsg(const Reply<Set_Guild_Language>& reply);
    void handleMsg(const Reply<Set_Guild_Image>& reply);
    void handleMsg(const Reply<Set_Apply_Module>& reply);
    void handleMsg(const Reply<Get_Apply_List>& reply);
    void handleMsg(const Reply<Agree_Apply>& reply);
    void handleMsg(const Reply<Refuse_Apply>& reply);
    void handleMsg(const Reply<Invite_Uid>&) {}
    void handleMsg(const Reply<Do_Transfer>& reply);
    void handleMsg(const Reply<Do_Kick>& reply);
    void handleMsg(const Reply<Set_Grade>& reply);
    void handleMsg(const Reply<Get_Guild_Diplomacy>& reply);
    void handleMsg(const Reply<Release_Guild_Message>& reply);

    void handleMsg(const Reply<Get_Guild_Help_List>& reply);
    void handleMsg(const Reply<Help_All>& reply);
    void handleMsg(const Reply<Help_One>& reply);
    void handleMsg(const Reply<All_Help_Log>&) {}
    void handleMsg(const Reply<Raise_Goddess>& reply);
    void handleMsg(const Reply<Buy_Guild_Item>& reply);
    void handleMsg(const Reply<Guild_Gift_View>& reply);
    void handleMsg(const Reply<Delete_Guild_Gift>& reply);
    void handleMsg(const Reply<Delete_All_Guild_Gifts>& reply);
    void handleMsg(const Reply<Open_Guild_Gift>& reply);
    void handleMsg(const Reply<Open_All_Guild_Gifts>& reply);

private:
    void answerAboutHelp();
    void takePage(const GuildPage& page);
    void takeSelf(const GuildRankDataStruct& guild);
    void takeGold(const Data& group);
    void takeGoddess(const Get_Guild_Help_List::Answer& answer);

    SelfGuild selfGuild_;
    RankData rankData_;
    Members membersData_;
    std::vector<MyGuildRankDataStruct> memberRankData_;
    std::map<std::string, GuildApplyDataStruct> applyList_;
    int guildSettingModule_ = 0;
    Data recommend_;
    std::vector<GuildDiplomacyDataStruct> diplomacy_;

    std::map<std::string, GuildHelpDataStruct> helpList_;
    std::map<std::string, int> godHelpTimes_;  ///< by the ids of the requests
    Goddess god_;
    Data gift_ = Data::map();
};
