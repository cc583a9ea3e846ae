#pragma once

#include "base/Signal.h"
#include "game/guild/GuildActions.h"
#include "game/guild/help/GuildHelpActions.h"
#include "net/http/HCommandBase.h"

/// The one state of the guild: the player's own, the lists of others, and what the members do for each other.
/// `HGuildProxy` and `GuildMgr` send the same actions; whoever has asked, `take` applies the answer here and
/// tells the screens. `handleMsg` adds what only the proxy's screens want.
class HGuildCommand : public HCommandBase {
public:
    struct SelfGuild {
        std::string guildId = "0";  ///< "0" without a guild
        std::string guildShortName, guildName;
        std::optional<GuildRankDataStruct> data;  ///< its `status` is the player's grade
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

    /// Emitted after every change of the own guild, its members, help and gifts. Screens of the city and the
    /// world hear notifications besides.
    Signal<> changed;
    /// The player has no guild any more, whoever has ended it. Every guild screen closes.
    Signal<> left;

    // --- The own guild
    const SelfGuild& selfGuild() const { return selfGuild_; }
    const std::string& getGid() const { return selfGuild_.guildId; }
    const std::string& getGuildShortName() const { return selfGuild_.guildShortName; }
    const std::string& getGuildName() const { return selfGuild_.guildName; }
    bool hasGuild() const { return !getGid().empty() && getGid() != "0"; }
    /// The player's grade; nothing without a guild.
    std::optional<G_M_Status> status() const;
    /// The president and his deputies.
    bool isLeading() const { return status() >= G_M_Status::DeputyLeader; }
    /// 1: whoever wants to join has to wait for a leader's yes.
    int guildSettingModule() const { return selfGuild_.data ? selfGuild_.data->moduleSet : 0; }

    /// Members that the guild may have.
    void setMaxNumber(int count);

    void enter(const OwnGuild& guild);
    void leave();
    /// The same with a word to the player, who didn't want it.
    void beKicked();
    /// A guild to which the player had applied has let him in.
    void beAgreed();
    /// Whether he has yet to be welcomed. He is welcomed once.
    bool isAgreed() const { return isAgreed_; }
    void welcomed();

    // --- Others
    const RankData& rankData() const { return rankData_; }
    /// What the last search has found.
    const std::vector<GuildRankDataStruct>& searchResult() const { return searchResult_; }
    /// A guild of these lists, or null.
    const GuildRankDataStruct* findGuild(const std::string& gid) const;
    /// Of the guild whose members were asked for last.
    const Members& membersData() const { return membersData_; }
    const std::vector<MyGuildRankDataStruct>& memberRankData() const { return memberRankData_; }
    const std::vector<GuildApplyDataStruct>& applyList() const { return applyList_; }
    /// One that the player may like to join.
    const Data& getRecommendGroupInfo() const { return recommend_; }
    void setRecommendGroupInfo(const Data& guild) { recommend_ = guild; }

    // --- Help
    const std::map<std::string, GuildHelpDataStruct>& getHelpList() const { return helpList_; }
    void setHelpList(const Data& help_list);
    /// Requests of others, whom the player can help.
    int getHelpNums() const;
    bool isOwn(const GuildHelpDataStruct& request) const;
    /// A member has helped with it.
    void addHelp(const std::string& userId, G_H_Help type, const std::string& idu);
    void deleteAssistHelpRecord(const std::string& userId, G_H_Help type, const std::string& idu);
    const Goddess& god() const { return god_; }
    int getGodLv() const { return god_.lv; }

    // --- Gifts
    /// The list has come anew.
    Signal<> giftsListed;
    /// In the order in which the screens show them.
    const std::vector<GuildGiftDataStruct>& gifts() const { return gifts_; }

    // --- Answers, whoever has asked
    void take(const Reply<Group_Ranking>& reply);
    void take(const Reply<Search_Guild>& reply);
    void take(const Reply<Search_Guild_Id>& reply);
    void take(const Reply<Create_Guild>& reply) { takeJoined(reply.answer); }
    void take(const Reply<Create_Guild_Free>& reply) { takeJoined(reply.answer); }
    void take(const Reply<Apply_Guild>& reply);
    void take(const Reply<Cancel_Apply_Guild>& reply);
    void take(const Reply<Quit_Guild>&) { leave(); }
    void take(const Reply<Dismiss_Guild>&) { leave(); }
    void take(const Reply<My_Guild>& reply);
    void take(const Reply<Guild_Members>& reply);
    void take(const Reply<Guild_Power_Rank>& reply);
    void take(const Reply<Change_Guild_Name>& reply);
    void take(const Reply<Set_Guild_Message>& reply);
    void take(const Reply<Set_Guild_Language>& reply);
    void take(const Reply<Set_Guild_Image>& reply);
    void take(const Reply<Set_Apply_Module>& reply);
    void take(const Reply<Guild_Advert>& reply);
    void take(const Reply<Get_Apply_List>& reply);
    void take(const Reply<Agree_Apply>& reply);
    void take(const Reply<Refuse_Apply>& reply);
    void take(const Reply<Do_Kick>& reply);
    void take(const Reply<Set_Grade>& reply);
    void take(const Reply<Get_Guild_Diplomacy>& reply);
    void take(const Reply<Get_Guild_Help_List>& reply);
    void take(const Reply<Help_All>& reply);
    void take(const Reply<Help_One>& reply);
    void take(const Reply<Raise_Goddess>& reply);
    void take(const Reply<Buy_Guild_Item>& reply);
    void take(const Reply<Open_Guild_Gift>& reply);
    void take(const Reply<Delete_Guild_Gift>& reply);
    void take(const Reply<Delete_All_Guild_Gifts>& reply);
    void take(const Reply<Guild_Gift_View>& reply) { takeGifts(reply.answer); }
    void take(const Reply<Open_All_Guild_Gifts>& reply) { takeGifts(reply.answer); }
    /// The others change nothing.
    template <class Action>
    void take(const Reply<Action>&) {}

    // --- Answers to the proxy
    template <class Action>
    void handleMsg(const Reply<Action>& reply) {
        take(reply);
    }
    void handleMsg(const Reply<Search_Guild>& reply);
    void handleMsg(const Reply<Create_Guild>& reply);
    void handleMsg(const Reply<Apply_Guild>& reply);
    void handleMsg(const Reply<Guild_View_Info>& reply);
    void handleMsg(const Reply<Check_Guild_Name>& reply);
    void handleMsg(const Reply<Change_Guild_Name>& reply);
    void handleMsg(const Reply<Set_Guild_Language>& reply);
    void handleMsg(const Reply<Set_Guild_Image>& reply);
    void handleMsg(const Reply<Agree_Apply>& reply);
    void handleMsg(const Reply<Refuse_Apply>& reply);
    void handleMsg(const Reply<Do_Transfer>& reply);
    void handleMsg(const Reply<Set_Grade>& reply);
    void handleMsg(const Reply<Release_Guild_Message>& reply);
    void handleMsg(const Reply<Help_All>& reply);
    void handleMsg(const Reply<Help_One>& reply);
    void handleMsg(const Reply<Delete_Guild_Gift>& reply);
    void handleMsg(const Reply<Delete_All_Guild_Gifts>& reply);
    void handleMsg(const Reply<Open_Guild_Gift>& reply);

    void handleRefusal(const Reply<Help_One>&);
    // An earlier answer may have been lost, so that he is a member already.
    void handleRefusal(const Reply<Create_Guild>&) { askForOwnGuild(); }
    void handleRefusal(const Reply<Apply_Guild>&) { askForOwnGuild(); }

private:
    static Members noMembers();
    void answerAboutHelp();
    static void askForOwnGuild();
    void takeJoined(const JoinedGuild& joined);
    void markApplied(const std::string& gid, bool isWaiting);
    /// Writes to the own guild, if there is one, and tells the screens.
    void edit(const std::function<void(GuildRankDataStruct&)>& change);
    void tellOwnGuild() const;
    void tellHelp() const;
    void countHelps(int num);
    void takeGifts(const std::vector<GuildGiftDataStruct>& gifts);
    void takeGoddess(const Get_Guild_Help_List::Answer& answer);

    SelfGuild selfGuild_;
    bool isAgreed_ = false;
    RankData rankData_;
    std::vector<GuildRankDataStruct> searchResult_;
    Members membersData_ = noMembers();
    std::vector<MyGuildRankDataStruct> memberRankData_;
    std::vector<GuildApplyDataStruct> applyList_;
    Data recommend_;
    std::vector<GuildDiplomacyDataStruct> diplomacy_;

    std::map<std::string, GuildHelpDataStruct> helpList_;
    Goddess god_;
    std::vector<GuildGiftDataStruct> gifts_;
};
