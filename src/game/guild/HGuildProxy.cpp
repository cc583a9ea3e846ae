/*
 * Turns each call of a screen or another module into one action and hands it to sendMsg. Nothing
 * is changed here: the answer goes to HGuildCommand, whose handleMsg and take write the state and
 * tell the screens. A caller therefore can't read the result right after the call, but has to
 * listen for the command's signals or notifications.
 */
#include "game/guild/HGuildProxy.h"

#include "core/messages/Questions.h"
#include "game/guild/GuildMessages.h"
#include "net/CommandRows.h"

namespace {

const HttpRow<HGuildCommand, HGuildProxy> row{4};

}  // namespace

// Lets other modules ask for these two requests by message, without knowing the proxy. The
// handlers hang on the command's scope but capture the proxy, so the proxy must live as long as
// that scope is in use.
HGuildProxy::HGuildProxy(HGuildCommand& command) : HttpProxyBase(command) {
    gQuestions->obey<RequestSelfInfo>(command.scope(), [this](const auto&) { requestSelfInfo(); });
    gQuestions->obey<RequestGuildHelpList>(command.scope(), [this](const auto&) { requestGuildHelpList(); });
}

void HGuildProxy::requestGuildRank(int page, int type) const { sendMsg(Group_Ranking{page, type}); }
// Both filters are optional and are passed on as they come, so an absent one stays absent and
// doesn't turn into an empty text.
void HGuildProxy::requestRearchGuild(std::optional<std::string> name, std::optional<std::string> lang) const {
    sendMsg(Search_Guild{std::move(name), std::move(lang)});
}
void HGuildProxy::requestPublicMsg(const std::string& gid) const { sendMsg(Guild_View_Info{gid}); }
void HGuildProxy::requestCreateGuild(const Create_Guild& guild) const { sendMsg(guild); }
void HGuildProxy::requestApplyGuild(const std::string& gid, std::optional<int> s_id) const {
    sendMsg(Apply_Guild{gid, s_id});
}
// Sending doesn't end the membership. The command calls leave when the answer to this or to
// requestDismissGuild arrives.
void HGuildProxy::quitGuild() const { sendMsg(Quit_Guild{}); }
void HGuildProxy::requestDismissGuild() const { sendMsg(Dismiss_Guild{}); }

// Brings the stored guild in line with the server: an answer with a guild enters it, one without
// makes the command leave the guild it still holds.
void HGuildProxy::requestSelfInfo() const { sendMsg(My_Guild{}); }
void HGuildProxy::requestGuildMember(std::optional<std::string> gid) const {
    sendMsg(Guild_Members{std::move(gid)});
}
void HGuildProxy::requestMemberRank(const std::string& gid) const { sendMsg(Guild_Power_Rank{gid}); }
void HGuildProxy::requestCheckName(const std::string& name, GuildNameKind type) const {
    sendMsg(Check_Guild_Name{name, type});
}
// The name travels with the reply as part of the request, and from there the command writes it to
// the guild.
void HGuildProxy::requestChangeName(const std::string& name, GuildNameKind type) const {
    sendMsg(Change_Guild_Name{name, type});
}
void HGuildProxy::setGuildMessage(const Set_Guild_Message& message) const { sendMsg(message); }
void HGuildProxy::setGuildLanguage(const std::string& lang) const { sendMsg(Set_Guild_Language{lang}); }
void HGuildProxy::setGuildImage(const std::string& id) const { sendMsg(Set_Guild_Image{id}); }

// With 1, whoever wants to join has to wait for a leader's yes. The command stores this value only
// if the answer doesn't name another.
void HGuildProxy::requestApplySetModule(int wait) const { sendMsg(Set_Apply_Module{wait}); }
void HGuildProxy::requestApplyJoinGuild() const { sendMsg(Get_Apply_List{}); }
void HGuildProxy::requestAgreeJoin(const std::vector<std::string>& ids) const { sendMsg(Agree_Apply{ids}); }
void HGuildProxy::requestRefuseApplyJoin(const std::vector<std::string>& ids) const {
    sendMsg(Refuse_Apply{ids});
}
void HGuildProxy::requestInviteUid(const std::string& fidk) const { sendMsg(Invite_Uid{fidk}); }
void HGuildProxy::requestTransfer(const std::string& fid) const { sendMsg(Do_Transfer{fid}); }
void HGuildProxy::requestDoKick(const std::string& fid) const { sendMsg(Do_Kick{fid}); }
void HGuildProxy::setMemberGrade(const std::string& fid, std::optional<G_M_Status> grade) const {
    sendMsg(Set_Grade{fid, grade});
}

void HGuildProxy::requestAllDiplomacyMsg(const std::string& gid) const { sendMsg(Get_Guild_Diplomacy{gid}); }
void HGuildProxy::requestReleaseDiplomacyMsg(const std::string& msg, const std::string& gid) const {
    sendMsg(Release_Guild_Message{msg, gid});
}

// Also sent when a new guild has been entered outside the login, because such an entry brings no
// help list.
void HGuildProxy::requestGuildHelpList() const { sendMsg(Get_Guild_Help_List{}); }
void HGuildProxy::requestHelpAll() const { sendMsg(Help_All{}); }
void HGuildProxy::requestHelpOne(const std::string& fid, G_H_Help type, const std::string& build_idu) const {
    sendMsg(Help_One{fid, type, build_idu});
}
void HGuildProxy::requestHelpLog() const { sendMsg(All_Help_Log{}); }
void HGuildProxy::updateGodness() const { sendMsg(Raise_Goddess{}); }
void HGuildProxy::requestPurchaseItem(const std::string& itemid, int buy_num) const {
    sendMsg(Buy_Guild_Item{itemid, buy_num});
}
// This answer and that of openAllGuildGift both go through takeGifts.
void HGuildProxy::requestGuildGiftView() const { sendMsg(Guild_Gift_View{}); }
// Only the id and the type are sent, so the type has to belong to the same gift as the id.
void HGuildProxy::deleteOneGuildGift(const GuildGiftDataStruct& gift) const {
    sendMsg(Delete_Guild_Gift{gift.giftId, gift.type});
}
void HGuildProxy::deleteAllGuildGift() const { sendMsg(Delete_All_Guild_Gifts{}); }
void HGuildProxy::openOneGuildGift(const GuildGiftDataStruct& gift) const {
    sendMsg(Open_Guild_Gift{gift.giftId, gift.type});
}
void HGuildProxy::openAllGuildGift() const { sendMsg(Open_All_Guild_Gifts{}); }
