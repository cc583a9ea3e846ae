#pragma once

#include "base/Scope.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/GuildRequest.h"

#include <optional>
#include <string>
#include <vector>

/// The older screens' way to find, enter, run and leave a guild. The server decides on rights, seats and
/// prices.
class GuildMembership {
public:
    GuildMembership();

    // --- Founding one
    /// Free from a level of the lord on, else for diamonds.
    bool canFound() const;
    enum class Founding { Free, ForGold, TooPoor };
    Founding checkCreateConditions() const;
    /// In gold; nothing while the castle is too low.
    std::optional<int> getCreatePrice() const;
    /// In diamonds, as the server takes it: nothing from a level of the castle or of the lord on.
    int getDiamondPrice() const;
    void createGuild(const std::string& name, const std::string& msg,
                     GuildAnswered<Create_Guild_Free> done = {}) const;

    // --- Finding and joining one. `s_id` is the guild's server.
    void getGroupRanking(int page, int type, GuildAnswered<Group_Ranking> done) const;
    /// Calls only when something was found.
    void search(const std::string& gid, GuildAnswered<Search_Guild_Id> found) const;
    void joinGuild(const std::string& gid, std::optional<int> s_id,
                   GuildAnswered<Apply_Guild> done = {}) const;
    void cancelJoin(const std::string& gid, std::optional<int> s_id,
                    GuildAnswered<Cancel_Apply_Guild> done = {}) const;
    /// From an advert in the chat.
    void handleQuickJoinByChat(const std::string& gid, std::optional<int> group_world) const;

    /// Whether this account hasn't asked before today on this device. True once a day.
    bool judgeIsFirst() const;

    // --- What the guild's lists say. The server knows the own guild without a `gid`.
    void getMemberList(std::optional<std::string> gid, std::optional<int> s_id,
                       GuildAnswered<Guild_Members> done) const;
    void getLog(GuildAnswered<Guild_Log> done) const;
    void getJoinList(GuildAnswered<Get_Apply_List> done) const;
    /// The flags that the guild has bought.
    void showGroupImg(GuildAnswered<Guild_Images> done) const;

    // --- Running it
    void setGrade(const std::string& fid, G_M_Status grade, GuildAnswered<Set_Grade> done = {}) const;
    void doTransfer(const std::string& fid, GuildAnswered<Do_Transfer> done = {}) const;
    void doKick(const std::string& fid, GuildAnswered<Do_Kick> done = {}) const;
    void agreeJoin(const std::vector<std::string>& ids, GuildAnswered<Agree_Apply> done = {}) const;
    void refuseJoin(const std::vector<std::string>& ids, GuildAnswered<Refuse_Apply> done = {}) const;
    void setLang(const std::string& lang) const;
    void setWait(int wait) const;
    void setMessage(const std::string& msg, GuildAnswered<Set_Guild_Message> done = {}) const;
    void setGroupImg(const std::string& id, GuildAnswered<Set_Guild_Image> done = {}) const;
    void sendRecruitAdv(const std::string& content, GuildAnswered<Guild_Advert> done = {}) const;

    /// The older member screen, for choosing whom to help.
    void openGuildMemberView(std::function<void()> onOpened, GuildMember::OpenType type) const;
    void doQuit(GuildAnswered<Quit_Guild> done = {}) const;
    void doDisMiss(GuildAnswered<Dismiss_Guild> done = {}) const;

private:
    Scope scope_;
};
