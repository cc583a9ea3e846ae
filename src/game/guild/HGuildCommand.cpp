/*
 * Applies what the login, the pushes and the server's answers say of the player's guild, then
 * tells the screens. A guild comes in through enter, whether at login, on request or by joining,
 * and goes out through leave. Smaller changes pass through edit, which does nothing without a
 * guild. State is written first and announced afterwards, by signals and notifications, so
 * listeners already read the new values. Where a handleMsg also calls take, it does so before it
 * tells its views.
 */
#include "game/guild/HGuildCommand.h"

#include "core/ServerClock.h"
#include "core/messages/Questions.h"
#include "core/player/LoginStep.h"
#include "game/chat/ChatMessages.h"
#include "game/chat/SChatCommand.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/HGuildProxy.h"
#include "game/items/HItemsCommand.h"
#include "game/redtips/RedTips.h"
#include "net/NetMessages.h"
#include "net/ProxyManager.h"
#include "net/gate/GatePush.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/prompts/Prompts.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>

namespace {

const HGuildProxy& proxy() { return *_GPHP<HGuildProxy>(); }

// Calls enter and not enterAndAsk because the login brings the help list itself. The members still
// have to be requested, and the empty braces stand for the own guild.
void takeLogin(const Data& info) {
    auto& guild = *_GPHC<HGuildCommand>();
    if (const Data group = info["group"]; group["gid"]) {
        guild.enter(readOwnGuild(group));
        guild.setHelpList(group["help_list"]);
        proxy().requestGuildMember({});
    }
    if (info["recommend_group"]) guild.setRecommendGroupInfo(info["recommend_group"]);
}

/// The logins tell what the members want help for and which rallies run, an entry doesn't.
void enterAndAsk(HGuildCommand& state, const OwnGuild& guild) {
    // Compared before enter overwrites the stored id. An answer about the guild the player is
    // already in asks for nothing more.
    const bool isNew = guild.guild.guildId != state.getGid();
    state.enter(guild);
    if (!isNew) return;
    proxy().requestGuildHelpList();
    tell(RequestMassData{});
}

const LoginStep step{LoginOrder::Guild, "guild", takeLogin};

struct Ack_Be_Kicked_Guild {
    static constexpr STPCODE code{"Ack_Be_Kicked_Guild"};
};

}  // namespace

HGuildCommand::HGuildCommand() {
    // A rest that ends now is already over, so the goddess starts ready.
    god_.cdTime = getServerTime();
    // Without a guild the asker gets an empty string, not the "0" that selfGuild_ holds.
    gQuestions->answer<OwnGuildId>(scope(), [this](const auto&) { return hasGuild() ? getGid() : ""; });
    // Only the leader counts here, while isLeading accepts deputies, too.
    gQuestions->answer<LeadsGuild>(scope(), [this](const auto&) { return status() == G_M_Status::Leader; });
    answerAboutHelp();
    onPush<Ack_Be_Kicked_Guild>(scope(), [this](const auto&) { beKicked(); });
    gQuestions->obey<ReshowDiplomacy>(scope(),
                                      [this](const auto&) { _GSN(SC_RECV_DIPLOMACY_DATA{diplomacy_}); });
}

// --- The own guild

std::optional<G_M_Status> HGuildCommand::status() const {
    // An empty optional compares as less than every grade, so isLeading is false without a guild.
    return selfGuild_.data ? std::optional(selfGuild_.data->status) : std::nullopt;
}

void HGuildCommand::tellOwnGuild() const {
    changed();
    _GSN(SC_RECV_MY_GUILD_DATA{});
}

void HGuildCommand::enter(const OwnGuild& own) {
    // Has to be read before selfGuild_ is replaced. A refresh of the same guild leaves the join,
    // create and list views open.
    const bool isNew = own.guild.guildId != getGid();
    selfGuild_ = {own.guild.guildId, own.guild.guildShortName, own.guild.guildName, own.guild};
    // Only these three come with the guild; exp, lv and cdTime keep their values.
    god_.group_gold_cur = own.group_gold_cur;
    god_.group_gold_max = own.group_gold_max;
    god_.reset_time = own.reset_time;
    tellOwnGuild();
    tellHelp();
    if (!isNew) return;
    _GSN(REMOVE_JOIN_GUILD_REMIND{});
    _GSN(REMOVE_CREATE_GUILD_VIEW{});
    _GSN(REMOVE_GUILD_LIST_VIEW{});
}

void HGuildCommand::leave() {
    // Everything is emptied before left and changed are emitted, so their listeners find hasGuild
    // false and no remains of the old guild.
    selfGuild_ = {};
    isAgreed_ = false;
    membersData_ = noMembers();
    applyList_.clear();
    helpList_.clear();
    // The fields not named fall back to their defaults: level 1, no experience, no gold.
    god_ = {.cdTime = getServerTime()};
    gifts_.clear();
    gRedTips->cleanGuildRedTip();
    _GPSC<SChatCommand>()->leaveGuild();
    _GSN(REMOVE_GUILD_VIEW{});
    left();
    changed();
}

/// Two servers tell of it, in whichever order.
void HGuildCommand::beKicked() {
    // The second message finds no guild any more and ends here, so the player sees one box at
    // most.
    if (!hasGuild()) return;
    leave();
    if (gSceneMgr->hasScene()) createMsgBox({.text = "guild_tips1"});
}

// The flag stays up until welcomed, unless the answer to this request shows no guild.
void HGuildCommand::beAgreed() {
    isAgreed_ = true;
    askForOwnGuild();
}
void HGuildCommand::welcomed() {
    isAgreed_ = false;
    changed();
}

void HGuildCommand::askForOwnGuild() { proxy().requestSelfInfo(); }

void HGuildCommand::take(const Reply<My_Guild>& reply) {
    if (reply.answer) return enterAndAsk(*this, *reply.answer);
    // leave clears the flag as well, but it isn't called for a player who had no guild.
    isAgreed_ = false;
    if (hasGuild()) leave();
}

// --- In and out

void HGuildCommand::takeJoined(const JoinedGuild& joined) {
    // A missing pass counts as 1. A group with no pass or with pass 1 is entered; with pass 0 the
    // player stays outside.
    if (joined.group && joined.pass.value_or(1) == 1) enterAndAsk(*this, *joined.group);
}

void HGuildCommand::handleMsg(const Reply<Create_Guild>& reply) {
    take(reply);
    if (!reply.answer.group) return;
    const int last = rankData_.totalPages;
    // The ranking is asked for again only if its last page is the current one and loaded: on page
    // 3 of 3, but not on page 2 of 3.
    if (rankData_.page == last && rankData_.list.contains(last)) proxy().requestGuildRank(last, 1);
    _GSN(SHOW_GUILD_VIEW{});
}

void HGuildCommand::handleMsg(const Reply<Apply_Guild>& reply) {
    // Has to come first, since hasGuild below depends on what the answer has changed.
    take(reply);
    if (reply.answer.pass == 0)
        showMsg("mail_function_11");
    else if (hasGuild())
        _GSN(SHOW_GUILD_VIEW{});
    _GSN(REMOVE_JOIN_GUILD_REMIND{});
}

// --- Names, texts and looks

void HGuildCommand::edit(const std::function<void(GuildRankDataStruct&)>& change) {
    // An answer may arrive after the player has left the guild; it is then dropped without a
    // notification.
    if (!selfGuild_.data) return;
    change(*selfGuild_.data);
    // The names are held twice, and getGuildName and getGuildShortName read these copies.
    selfGuild_.guildShortName = selfGuild_.data->guildShortName;
    selfGuild_.guildName = selfGuild_.data->guildName;
    tellOwnGuild();
}

void HGuildCommand::setMaxNumber(int count) {
    edit([&](GuildRankDataStruct& guild) { guild.maxNumber = count; });
}

void HGuildCommand::take(const Reply<Change_Guild_Name>& reply) {
    // The new name is taken from the request; the conditional picks the field to which it is
    // assigned.
    edit([&](GuildRankDataStruct& guild) {
        (reply.asked.type == GuildNameKind::Short ? guild.guildShortName : guild.guildName) =
            reply.asked.name;
    });
}
void HGuildCommand::take(const Reply<Set_Guild_Language>& reply) {
    edit([&](GuildRankDataStruct& guild) { guild.lang = reply.asked.lang; });
}
void HGuildCommand::take(const Reply<Set_Guild_Image>& reply) {
    edit([&](GuildRankDataStruct& guild) { guild.guildFlag = reply.asked.id; });
    if (reply.answer.D) _GPHC<HItemsCommand>()->updateItemNum({{"D", *reply.answer.D}});
}
void HGuildCommand::take(const Reply<Set_Apply_Module>& reply) {
    // The server's value wins; the requested one serves only when the answer has none.
    edit([&](GuildRankDataStruct& guild) { guild.moduleSet = reply.answer.wait.value_or(reply.asked.wait); });
}
void HGuildCommand::take(const Reply<Guild_Advert>&) {
    edit([](GuildRankDataStruct& guild) {
        // A missing count is read as 0 and never falls below it: 3 becomes 2, 0 stays 0.
        guild.recruit_num = std::max(0, guild.recruit_num.value_or(0) - 1);
    });
}
/// One of them has changed.
void HGuildCommand::take(const Reply<Set_Guild_Message>& reply) {
    // Hides the signal of the same name within this method. A text that is present but empty still
    // counts as changed, so a message can be cleared.
    const auto& changed = reply.answer;
    edit([&](GuildRankDataStruct& guild) {
        if (changed.inner_message)
            guild.inner_message = *changed.inner_message;
        else if (changed.outer_message)
            guild.outer_message = *changed.outer_message;
        else if (changed.center_message)
            guild.center_message = *changed.center_message;
    });
    _GSN(SC_RECV_PUBLIC_GUILD_DATA{changed.outer_message.value_or("")});
}

void HGuildCommand::handleMsg(const Reply<Guild_View_Info>& reply) {
    _GSN(SHOW_GUILD_PUBLIC_VIEW{reply.answer.group});
}
void HGuildCommand::handleMsg(const Reply<Check_Guild_Name>& reply) {
    _GSN(REFRESH_CHECK_GUILD_NAME{reply.answer.code.value_or(1)});
}
void HGuildCommand::handleMsg(const Reply<Change_Guild_Name>& reply) {
    take(reply);
    _GSN(REFRESH_GUILD_EDIT_NAME_VIEW{});
}
void HGuildCommand::handleMsg(const Reply<Set_Guild_Language>& reply) {
    take(reply);
    _GSN(REFRESH_CHANGE_GUILD_LANGUAGE_VIEW{});
}
void HGuildCommand::handleMsg(const Reply<Set_Guild_Image>& reply) {
    take(reply);
    showMsg("word_sR");
}
