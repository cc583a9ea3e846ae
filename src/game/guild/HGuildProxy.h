/*
 * Offers the guild requests that screens and other modules can send to the server. The methods
 * return nothing and are const, since the proxy keeps no guild state of its own; answers arrive
 * later in HGuildCommand. Its constructor also makes two of the requests reachable by message.
 */
#pragma once

#include "game/guild/HGuildCommand.h"
#include "net/http/HttpProxyBase.h"

class HGuildProxy : public HttpProxyBase<HGuildCommand> {
public:
    // The command has to exist first: its scope holds the message handlers that are set up here.
    explicit HGuildProxy(HGuildCommand& command);

    // --- Guilds
    void requestGuildRank(int page, int type) const;
    // Either filter may be left out.
    void requestRearchGuild(std::optional<std::string> name, std::optional<std::string> lang) const;
    void requestPublicMsg(const std::string& gid) const;
    // The caller fills in the whole action, which is sent unchanged.
    void requestCreateGuild(const Create_Guild& guild) const;
    void requestApplyGuild(const std::string& gid, std::optional<int> s_id = {}) const;
    // The player counts as a member until the answer has come.
    void quitGuild() const;
    void requestDismissGuild() const;

    // --- The own one
    void requestSelfInfo() const;
    void requestGuildMember(std::optional<std::string> gid) const;  ///< nothing for the own guild
    void requestMemberRank(const std::string& gid) const;
    void requestCheckName(const std::string& name, GuildNameKind type) const;
    void requestChangeName(const std::string& name, GuildNameKind type) const;
    // Meant for one of the guild's texts at a time: the command applies just one from the answer.
    void setGuildMessage(const Set_Guild_Message& message) const;
    void setGuildLanguage(const std::string& lang) const;
    void setGuildImage(const std::string& id) const;

    // --- Members
    void requestApplySetModule(int wait) const;
    void requestApplyJoinGuild() const;
    // One request carries the whole list, so several applicants need no separate calls.
    void requestAgreeJoin(const std::vector<std::string>& ids) const;
    void requestRefuseApplyJoin(const std::vector<std::string>& ids) const;
    void requestInviteUid(const std::string& fidk) const;
    void requestTransfer(const std::string& fid) const;
    void requestDoKick(const std::string& fid) const;
    void setMemberGrade(const std::string& fid, std::optional<G_M_Status> grade) const;

    // --- Messages between guilds
    void requestAllDiplomacyMsg(const std::string& gid) const;
    void requestReleaseDiplomacyMsg(const std::string& msg, const std::string& gid) const;

    // --- Help, goddess, shop and gifts
    void requestGuildHelpList() const;
    void requestHelpAll() const;
    void requestHelpOne(const std::string& fid, G_H_Help type, const std::string& build_idu) const;
    void requestHelpLog() const;
    void updateGodness() const;
    void requestPurchaseItem(const std::string& itemid, int buy_num) const;
    void requestGuildGiftView() const;
    // Reads the gift's id and type; the stored list is left to the answer.
    void deleteOneGuildGift(const GuildGiftDataStruct& gift) const;
    void deleteAllGuildGift() const;
    void openOneGuildGift(const GuildGiftDataStruct& gift) const;
    void openAllGuildGift() const;
};
