// What the guild's command knows of other guilds, of members, and of those who want to be.

#include "game/guild/GuildLooks.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/HGuildProxy.h"
#include "net/ProxyManager.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>

namespace {

const HGuildProxy& proxy() { return *_GPHP<HGuildProxy>(); }

// Takes out each application whose uid is among `uids`. A uid that isn't in the list is passed
// over.
void drop(std::vector<GuildApplyDataStruct>& applies, const std::vector<std::string>& uids) {
    std::erase_if(applies, [&](const auto& apply) { return std::ranges::count(uids, apply.uid) > 0; });
}

}  // namespace

// --- Lists of guilds

void HGuildCommand::take(const Reply<Group_Ranking>& reply) {
    rankData_.page = reply.answer.page;
    rankData_.totalPages = reply.answer.total_page;
    // Pages pile up under their numbers, and a page that comes again replaces only itself, so
    // findGuild can also search the pages kept from earlier replies.
    rankData_.list[reply.answer.page] = reply.answer.guilds;
    _GSN(SC_RECV_GUILD_LIST_DATA{});
}
void HGuildCommand::take(const Reply<Search_Guild>& reply) {
    searchResult_ = reply.answer.guilds;
    _GSN(SC_RECV_GUILD_LIST_DATA{.isSearch = true});
}
/// One that finds nothing leaves what the last one has found.
void HGuildCommand::take(const Reply<Search_Guild_Id>& reply) {
    if (!reply.answer.empty()) searchResult_ = reply.answer;
}
void HGuildCommand::handleMsg(const Reply<Search_Guild>& reply) {
    if (reply.answer.total <= 0) showMsg("guild_noSearch");
    take(reply);
}

// Looks through the kept pages first and then the last search, and gives null if neither has the
// guild. The pointer leads into those lists, so don't hold it across a reply that replaces them.
const GuildRankDataStruct* HGuildCommand::findGuild(const std::string& gid) const {
    const auto in = [&](const auto& guilds) -> const GuildRankDataStruct* {
        const auto found = std::ranges::find(guilds, gid, &GuildRankDataStruct::guildId);
        return found == guilds.end() ? nullptr : &*found;
    };
    for (const auto& [page, guilds] : rankData_.list)
        if (const auto* guild = in(guilds)) return guild;
    return in(searchResult_);
}

// A guild can be in a page and in the search results at once, as separate copies, so both are
// marked.
void HGuildCommand::markApplied(const std::string& gid, bool isWaiting) {
    const auto markIn = [&](auto& guilds) {
        for (GuildRankDataStruct& guild : guilds)
            if (guild.guildId == gid) guild.join = isWaiting;
    };
    for (auto& [page, guilds] : rankData_.list) markIn(guilds);
    markIn(searchResult_);
    changed();
}
void HGuildCommand::take(const Reply<Apply_Guild>& reply) {
    takeJoined(reply.answer);
    // takeJoined comes first, because hasGuild must tell the state after the answer. Only one who
    // is still without a guild gets the waiting mark.
    if (!hasGuild()) markApplied(reply.asked.gid, true);
}
void HGuildCommand::take(const Reply<Cancel_Apply_Guild>& reply) { markApplied(reply.asked.gid, false); }

// --- Members

HGuildCommand::Members HGuildCommand::noMembers() {
    Members members;
    // operator[] makes an empty entry, so a grade without members still has its place in the map.
    for (const GuildGrade& grade : guildGrades) members[grade.status];
    return members;
}

void HGuildCommand::take(const Reply<Guild_Members>& reply) {
    // An answer without a list keeps the members known so far, but the view is told either way.
    if (reply.answer.member) {
        membersData_ = noMembers();
        for (const GuildMemberDataStruct& member : *reply.answer.member)
            membersData_[guildGrade(member.status).status][member.uid] = member;
        changed();
    }
    _GSN(UPDATE_GUILD_MEMBER_VIEW{});
}

void HGuildCommand::take(const Reply<Guild_Power_Rank>& reply) {
    if (reply.answer.rank) memberRankData_ = *reply.answer.rank;
    _GSN(SC_RECV_MY_GUILD_RANK_DATA{});
}

void HGuildCommand::take(const Reply<Do_Kick>& reply) {
    for (auto& [grade, members] : membersData_) members.erase(reply.asked.fid);
    changed();
    _GSN(UPDATE_GUILD_MEMBER_VIEW{});
    askForOwnGuild();  // which has lost his power, too
}

// Moves the member from his old grade's map to the new one's without waiting for a fresh list. If
// no grade has the uid, nothing changes and `changed` stays silent.
void HGuildCommand::take(const Reply<Set_Grade>& reply) {
    if (!reply.asked.grade) return;
    for (auto& [grade, members] : membersData_) {
        auto member = members.extract(reply.asked.fid);
        if (!member) continue;
        member.mapped().status = *reply.asked.grade;
        // This may add a key to the map being looped over, so the return right after it matters.
        membersData_[guildGrade(*reply.asked.grade).status].insert(std::move(member));
        return changed();
    }
}
void HGuildCommand::handleMsg(const Reply<Set_Grade>& reply) {
    take(reply);
    _GSN(REMOVE_GUILD_CHANGE_RANK_VIEW{});
    _GSN(REMOVE_GUILD_MANAGER_VIEW{});
    proxy().requestGuildMember({});
}
void HGuildCommand::handleMsg(const Reply<Do_Transfer>&) { askForOwnGuild(); }

// --- Those who want to join

void HGuildCommand::take(const Reply<Get_Apply_List>& reply) {
    // No list at all keeps the old one; an empty list is a real answer and clears it.
    if (!reply.answer.group_user) return;
    applyList_ = *reply.answer.group_user;
    changed();
    _GSN(UPDATE_GUILD_APPLY_VIEW{});
}
void HGuildCommand::take(const Reply<Agree_Apply>& reply) {
    // Goes by the uids that the answer names, not by those asked for, so anyone it leaves out
    // stays in the list. A refusal goes by the question instead.
    drop(applyList_, reply.answer.uids);
    if (reply.answer.member) edit([&](GuildRankDataStruct& guild) { guild.number = *reply.answer.member; });
}
void HGuildCommand::handleMsg(const Reply<Agree_Apply>& reply) {
    take(reply);
    // The reply to this stores the server's own list and tells the screen to refresh.
    proxy().requestApplyJoinGuild();
}
void HGuildCommand::take(const Reply<Refuse_Apply>& reply) { drop(applyList_, reply.asked.fid_arr); }
void HGuildCommand::handleMsg(const Reply<Refuse_Apply>& reply) {
    take(reply);
    proxy().requestApplyJoinGuild();
}

// --- Messages between guilds

void HGuildCommand::take(const Reply<Get_Guild_Diplomacy>& reply) {
    if (!reply.answer.msg) return;
    diplomacy_ = *reply.answer.msg;
    _GSN(SC_RECV_DIPLOMACY_DATA{diplomacy_});
}
void HGuildCommand::handleMsg(const Reply<Release_Guild_Message>& reply) {
    proxy().requestAllDiplomacyMsg(reply.asked.gid);
}
