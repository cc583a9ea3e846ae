/*
 * Sends the requests by which a player founds, finds, joins, runs or leaves a guild, by way of
 * requestOfGuild and bound to `scope_`. Some callbacks are wrapped first, to ask for the player's
 * own state again or to show a message before the caller hears. Apart from that scope nothing is
 * kept here: what is known of the guild is in HGuildCommand, which the constructor also connects
 * to two messages from the socket. The rules on founding only read levels and stocks, so a screen
 * can use them before it asks the server.
 */
#include "game/guild/members/GuildMembership.h"

#include "core/LocalData.h"
#include "core/ServerClock.h"
#include "core/language/TimeTexts.h"
#include "core/player/FunctionUnlock.h"
#include "core/player/User.h"
#include "game/city/CityMgr.h"
#include "game/guild/GuildTables.h"
#include "game/guild/HGuildProxy.h"
#include "game/lord/UserLordMgr.h"
#include "net/side/SocketBase.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

namespace {

/// Levels of the castle, and the price in gold between them.
constexpr int possibleFrom = 4, freeFrom = 6, price = 100;

}  // namespace

GuildMembership::GuildMembership() {
    HGuildCommand& guild = *_GPHC<HGuildCommand>();
    // The handlers hold the command by reference, so it has to outlive them. An approval is passed
    // over once the player has a guild.
    gSocketClient->addEventListener(scope_, SOCKET_STP{"GUILD_APPROVAL"}, [&guild](const Data&) {
        if (!guild.hasGuild()) guild.beAgreed();
    });
    gSocketClient->addEventListener(scope_, SOCKET_STP{"GUILD_KICK_OUT"}, [&guild](const Data& message) {
        // The message names the one expelled in `u`; if that is somebody else, nothing happens
        // here.
        if (guild.isOwn({.userId = message["u"].text()})) guild.beKicked();
    });
}

bool GuildMembership::canFound() const {
    return gLordMgr->getLordLv() >= guildRules::getLvFree() ||
           gUser->checkItem("D", guildRules::getDiamondNum());
}

/// The two rules agree neither with each other nor with the newer screens' price in diamonds.
GuildMembership::Founding GuildMembership::checkCreateConditions() const {
    // A castle of 6 settles it without a look at the gold. Below that it takes more than 100: at
    // level 5, 101 gold gives ForGold.
    if (gCityMgr->getCastleLv() >= freeFrom) return Founding::Free;
    return gUser->getItem("G") > price ? Founding::ForGold : Founding::TooPoor;
}
std::optional<int> GuildMembership::getCreatePrice() const {
    const int castle = gCityMgr->getCastleLv();
    // Castle 3 gives no value, 4 and 5 give 100, and 6 gives 0. No value means that founding isn't
    // possible, while 0 means that it is free, so test for a value before using it.
    return castle < possibleFrom ? std::nullopt : std::optional(castle < freeFrom ? price : 0);
}
int GuildMembership::getDiamondPrice() const {
    // Either level is enough: a castle of 6 makes it free for a lord of any level.
    const bool isFree =
        gCityMgr->getCastleLv() >= freeFrom || gLordMgr->getLordLv() >= guildRules::getLvFree();
    return isFree ? 0 : guildRules::getDiamondNum();
}

void GuildMembership::createGuild(const std::string& name, const std::string& msg,
                                  GuildAnswered<Create_Guild_Free> done) const {
    requestOfGuild<Create_Guild_Free>(scope_, {name, msg}, [done = std::move(done)](const auto& reply) {
        if (!reply) _GPHP<HGuildProxy>()->requestSelfInfo();  // he may have one already
        if (done) done(reply);
    });
}

void GuildMembership::getGroupRanking(int page, int type, GuildAnswered<Group_Ranking> done) const {
    requestOfGuild<Group_Ranking>(scope_, {page, type}, std::move(done));
}
void GuildMembership::search(const std::string& gid, GuildAnswered<Search_Guild_Id> found) const {
    requestOfGuild<Search_Guild_Id>(
        scope_, {gid},
        [found = std::move(found)](const auto& reply) {
            // `found` is called without a test, so it must hold a function.
            reply.answer.empty() ? showMsg("guild_noSearch") : found(reply);
        },
        OnRefusal::Ignore);
}

void GuildMembership::joinGuild(const std::string& gid, std::optional<int> s_id,
                                GuildAnswered<Apply_Guild> done) const {
    requestOfGuild<Apply_Guild>(scope_, {gid, s_id}, [done = std::move(done)](const auto& reply) {
        // After a refusal the player's own state is asked for again. The message for a pass of 1
        // comes before the caller's callback.
        if (!reply) _GPHP<HGuildProxy>()->requestSelfInfo();
        if (reply.answer.pass == 1) showMsg("guild_joinAss");
        if (done) done(reply);
    });
}
void GuildMembership::cancelJoin(const std::string& gid, std::optional<int> s_id,
                                 GuildAnswered<Cancel_Apply_Guild> done) const {
    requestOfGuild<Cancel_Apply_Guild>(scope_, {gid, s_id}, std::move(done));
}

void GuildMembership::handleQuickJoinByChat(const std::string& gid, std::optional<int> group_world) const {
    if (!functions::boolUnlock("UNION", true))
        return showMsg(_T("guild_Unlock", functions::getLordLvByItemType("UNION")));
    if (_GPHC<HGuildCommand>()->hasGuild()) return showMsg("guild_tips20");
    joinGuild(gid, group_world, [](const Reply<Apply_Guild>& reply) {
        // joinGuild has already dealt with a refusal. A pass of 0 ends with a message, and any
        // other opens GuildMain.
        if (!reply) return;
        if (reply.answer.pass == 0) return showMsg("guild_tips19");
        gSceneMgr->getScene().openView(GuildMain{});
    });
}

bool GuildMembership::judgeIsFirst() const {
    // The day comes from the server's time, so the device's clock plays no part.
    const std::pair<const char*, std::string> now[] = {
        {"OPEN_DATE", getTimeString(getServerTime(), TimeForm::Date)},
        {"OPEN_ACCOUNT", gLocal->getData("loginUserAccount").text()}};
    bool isFirst = false;
    for (const auto& [key, value] : now) {
        isFirst = isFirst || gLocal->getData(key).text() != value;
        // Both keys are written even after a difference is found, so that the next call compares
        // with today and this account. With yesterday's date stored, the first call gives true and
        // the second false.
        gLocal->writeData(key, value);
    }
    return isFirst;
}

void GuildMembership::getMemberList(std::optional<std::string> gid, std::optional<int> s_id,
                                    GuildAnswered<Guild_Members> done) const {
    requestOfGuild<Guild_Members>(scope_, {std::move(gid), s_id}, std::move(done));
}
void GuildMembership::getLog(GuildAnswered<Guild_Log> done) const {
    requestOfGuild<Guild_Log>(scope_, {}, std::move(done));
}
void GuildMembership::getJoinList(GuildAnswered<Get_Apply_List> done) const {
    requestOfGuild<Get_Apply_List>(scope_, {}, std::move(done));
}
void GuildMembership::showGroupImg(GuildAnswered<Guild_Images> done) const {
    requestOfGuild<Guild_Images>(scope_, {}, std::move(done));
}

void GuildMembership::setGrade(const std::string& fid, G_M_Status grade,
                               GuildAnswered<Set_Grade> done) const {
    requestOfGuild<Set_Grade>(scope_, {fid, grade}, std::move(done));
}
void GuildMembership::doTransfer(const std::string& fid, GuildAnswered<Do_Transfer> done) const {
    requestOfGuild<Do_Transfer>(scope_, {fid}, [done = std::move(done)](const auto& reply) {
        // After a granted transfer the player's own state is asked for again, and `done` doesn't
        // wait for that answer.
        if (reply) _GPHP<HGuildProxy>()->requestSelfInfo();
        if (done) done(reply);
    });
}
void GuildMembership::doKick(const std::string& fid, GuildAnswered<Do_Kick> done) const {
    requestOfGuild<Do_Kick>(scope_, {fid}, std::move(done));
}
void GuildMembership::agreeJoin(const std::vector<std::string>& ids, GuildAnswered<Agree_Apply> done) const {
    requestOfGuild<Agree_Apply>(scope_, {ids}, std::move(done));
}
void GuildMembership::refuseJoin(const std::vector<std::string>& ids,
                                 GuildAnswered<Refuse_Apply> done) const {
    requestOfGuild<Refuse_Apply>(scope_, {ids}, std::move(done));
}
void GuildMembership::setLang(const std::string& lang) const {
    // With an empty callback and refusals ignored, the caller doesn't learn whether it worked.
    requestOfGuild<Set_Guild_Language>(scope_, {lang}, {}, OnRefusal::Ignore);
}
void GuildMembership::setWait(int wait) const { requestOfGuild<Set_Apply_Module>(scope_, {wait}); }
void GuildMembership::setMessage(const std::string& msg, GuildAnswered<Set_Guild_Message> done) const {
    requestOfGuild<Set_Guild_Message>(scope_, {.msg = msg}, std::move(done));
}
void GuildMembership::setGroupImg(const std::string& id, GuildAnswered<Set_Guild_Image> done) const {
    requestOfGuild<Set_Guild_Image>(scope_, {id}, std::move(done));
}
void GuildMembership::sendRecruitAdv(const std::string& content, GuildAnswered<Guild_Advert> done) const {
    requestOfGuild<Guild_Advert>(scope_, {content}, std::move(done));
}

void GuildMembership::openGuildMemberView(std::function<void()> onOpened, GuildMember::OpenType type) const {
    // Callers can't ask for an editable list here: isReadOnly is fixed, and only the callback and
    // the type are theirs.
    gSceneMgr->getScene().openView(
        GuildMember{.isReadOnly = true, .onOpened = std::move(onOpened), .openType = type});
}
void GuildMembership::doQuit(GuildAnswered<Quit_Guild> done) const {
    requestOfGuild<Quit_Guild>(scope_, {}, std::move(done));
}
void GuildMembership::doDisMiss(GuildAnswered<Dismiss_Guild> done) const {
    requestOfGuild<Dismiss_Guild>(scope_, {}, std::move(done));
}
