#include "game/guild/HGuildCommand.h"

#include "core/ServerClock.h"
#include "core/messages/Questions.h"
#include "core/player/LoginStep.h"
#include "core/tables/ServerRecord.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/HGuildProxy.h"
#include "game/redtips/RedTips.h"
#include "net/ProxyManager.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/NotificationCenter.h"

#include <array>

namespace {

constexpr std::array grades{G_M_Status::Leader, G_M_Status::DeputyLeader, G_M_Status::Controller,
                            G_M_Status::Elite, G_M_Status::Member};

const HGuildProxy& proxy() { return *_GPHP<HGuildProxy>(); }

void takeLogin(const Data& info) {
    auto& guild = *_GPHC<HGuildCommand>();
    const Data group = info["group"];
    const bool isMember = static_cast<bool>(group["gid"]);
    if (isMember) {
        if (group["help_list"]) guild.setHelpList(group["help_list"]);
        guild.setSelfGuildInfo(group);
    }
    guild.setGid(isMember ? group["gid"].text() : "0");
    guild.setGuildShortName(isMember ? group["g_s_name"].text() : "");
    guild.setGuildName(isMember ? group["g_name"].text() : "");
    if (guild.hasGuild()) proxy().requestGuildMember(guild.getGid());
    if (info["recommend_group"]) guild.setRecommendGroupInfo(info["recommend_group"]);
}
const LoginStep step{LoginOrder::Guild, "guild", takeLogin};

}  // namespace

HGuildCommand::HGuildCommand() {
    for (const G_M_Status grade : grades) membersData_[grade];
    god_.cdTime = getServerTime();
    gQuestions->answer<OwnGuildId>(scope(), [this](const auto&) { return hasGuild() ? getGid() : ""; });
    answerAboutHelp();
    gQuestions->obey<LeaveGuild>(scope(), [this](const auto&) { onReceiveDissmissGuild(); });
    gQuestions->obey<ReshowDiplomacy>(scope(),
                                      [this](const auto&) { _GSN(SC_RECV_DIPLOMACY_DATA{diplomacy_}); });
}

// --- The own guild

void HGuildCommand::takeSelf(const GuildRankDataStruct& guild) {
    selfGuild_.guildId = guild.guildId;
    selfGuild_.data = guild;
}

void HGuildCommand::takeGold(const Data& group) {
    god_.group_gold_cur = group["group_gold_cur"].number();
    god_.group_gold_max = group["group_gold_max"].number();
}

void HGuildCommand::setSelfGuildInfo(const Data& group) {
    takeSelf(readServerRecord<GuildRankDataStruct>(group));
    takeGold(group);
    _GSN(SC_RECV_MY_GUILD_DATA{});
    _GSN(UPDATE_GUILD_HELP_VIEW{});
}

void HGuildCommand::onReceiveDissmissGuild() {
    selfGuild_ = {};
    helpList_.clear();
    gRedTips->cleanGuildRedTip();
    _GSN(REMOVE_GUILD_VIEW{});
}

void HGuildCommand::handleMsg(const Reply<My_Guild>& reply) {
    if (!reply.answer.group) return;
    takeSelf(*reply.answer.group);
    if (reply.answer.wait) guildSettingModule_ = *reply.answer.wait;
    takeGold(reply.answer.gold);
    god_.reset_time = reply.answer.gold["reset_time"].number();
    _GSN(SC_RECV_MY_GUILD_DATA{});
    _GSN(UPDATE_GUILD_HELP_VIEW{});
}

// --- Lists, and the way in

void HGuildCommand::takePage(const GuildPage& page) {
    rankData_.page = page.page;
    rankData_.totalPages = page.total_page;
    rankData_.list[page.page] = page.guilds;
    _GSN(SC_RECV_GUILD_LIST_DATA{});
}

void HGuildCommand::handleMsg(const Reply<Group_Ranking>& reply) { takePage(reply.answer); }

void HGuildCommand::handleMsg(const Reply<Search_Guild>& reply) {
    if (reply.answer.total <= 0) showMsg("guild_noSearch");
    takePage(reply.answer);
}

namespace {

void openGuild() {
    _GSN(REMOVE_GUILD_LIST_VIEW{});
    _GSN(SHOW_GUILD_VIEW{});
}

}  // namespace

void HGuildCommand::handleMsg(const Reply<Create_Guild>& reply) {
    if (!reply.answer.group) return;
    takeSelf(*reply.answer.group);
    selfGuild_.guildShortName = selfGuild_.data->guildShortName;
    selfGuild_.guildName = selfGuild_.data->guildName;
    const int last = rankData_.totalPages;
    if (rankData_.page == last && rankData_.list.contains(last)) proxy().requestGuildRank(last, 1);
    openGuild();
}

void HGuildCommand::handleMsg(const Reply<Apply_Guild>& reply) {
    if (reply.answer.pass == 1 && reply.answer.group) {
        takeSelf(*reply.answer.group);
        selfGuild_.guildShortName = selfGuild_.data->guildShortName;
        selfGuild_.guildName = selfGuild_.data->guildName;
        openGuild();
    } else if (reply.answer.pass == 0) {
        showMsg("mail_function_11");
    }
    _GSN(REMOVE_JOIN_GUILD_REMIND{});
}

// --- Members

void HGuildCommand::handleMsg(const Reply<Guild_Members>& reply) {
    if (reply.answer.member) {
        for (auto& [grade, members] : membersData_) members.clear();
        for (const GuildMemberDataStruct& member : *reply.answer.member) {
            const auto group = membersData_.find(member.status);
            (group == membersData_.end() ? membersData_[G_M_Status::Member] : group->second)[member.uid] =
                member;
        }
    }
    _GSN(UPDATE_GUILD_MEMBER_VIEW{});
}

void HGuildCommand::handleMsg(const Reply<Guild_Power_Rank>& reply) {
    if (reply.answer.rank) memberRankData_ = *reply.answer.rank;
    _GSN(SC_RECV_MY_GUILD_RANK_DATA{});
}

void HGuildCommand::handleMsg(const Reply<Do_Kick>& reply) {
    if (const auto group = membersData_.find(reply.asked.status); group != membersData_.end())
        group->second.erase(reply.asked.fid);
    _GSN(UPDATE_GUILD_MEMBER_VIEW{});
}

void HGuildCommand::handleMsg(const Reply<Set_Grade>&) {
    _GSN(REMOVE_GUILD_CHANGE_RANK_VIEW{});
    _GSN(REMOVE_GUILD_MANAGER_VIEW{});
    proxy().requestGuildMember(getGid());
}

void HGuildCommand::handleMsg(const Reply<Do_Transfer>&) { proxy().requestSelfInfo(); }

void HGuildCommand::handleMsg(const Reply<Set_Apply_Module>& reply) {
    if (reply.answer.wait) guildSettingModule_ = *reply.answer.wait;
}

void HGuildCommand::handleMsg(const Reply<Get_Apply_List>& reply) {
    if (!reply.answer.group_user) return;
    applyList_ = *reply.answer.group_user;
    _GSN(UPDATE_GUILD_APPLY_VIEW{});
}

void HGuildCommand::handleMsg(const Reply<Agree_Apply>&) { proxy().requestApplyJoinGuild(); }
void HGuildCommand::handleMsg(const Reply<Refuse_Apply>&) { proxy().requestApplyJoinGuild(); }

// --- Names, texts and looks

void HGuildCommand::handleMsg(const Reply<Guild_View_Info>& reply) {
    _GSN(SHOW_GUILD_PUBLIC_VIEW{reply.answer.group});
}
void HGuildCommand::handleMsg(const Reply<Check_Guild_Name>& reply) {
    _GSN(REFRESH_CHECK_GUILD_NAME{reply.answer});
}
void HGuildCommand::handleMsg(const Reply<Change_Guild_Name>&) { _GSN(REFRESH_GUILD_EDIT_NAME_VIEW{}); }
void HGuildCommand::handleMsg(const Reply<Set_Guild_Language>&) {
    _GSN(REFRESH_CHANGE_GUILD_LANGUAGE_VIEW{});
}
void HGuildCommand::handleMsg(const Reply<Set_Guild_Image>&) {
    showMsg("word_sR");
    _GSN(REFRESH_CHANGE_GUILD_FLAG_VIEW{});
}

/// One of them has changed.
void HGuildCommand::handleMsg(const Reply<Set_Guild_Message>& reply) {
    const auto& changed = reply.answer;
    if (selfGuild_.data) {
        if (changed.inner_message)
            selfGuild_.data->inner_message = *changed.inner_message;
        else if (changed.outer_message)
            selfGuild_.data->outer_message = *changed.outer_message;
        else if (changed.center_message)
            selfGuild_.data->center_message = changed.center_message;
    }
    _GSN(SC_RECV_MY_GUILD_DATA{});
    _GSN(SC_RECV_PUBLIC_GUILD_DATA{changed.outer_message.value_or("")});
}

// --- Messages between guilds

void HGuildCommand::handleMsg(const Reply<Get_Guild_Diplomacy>& reply) {
    if (!reply.answer.msg) return;
    diplomacy_ = *reply.answer.msg;
    _GSN(SC_RECV_DIPLOMACY_DATA{diplomacy_});
}
void HGuildCommand::handleMsg(const Reply<Release_Guild_Message>& reply) {
    proxy().requestAllDiplomacyMsg(reply.asked.gid);
}
