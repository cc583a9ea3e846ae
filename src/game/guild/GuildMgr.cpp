/*
 * Answers questions about the player's guild from the shared `HGuildCommand` and keeps a digest of
 * it in the user's module data. A change in the command or in the boss builds that digest anew, as
 * it draws on both. Requests go through `requestOfGuild`, which lets the command take an accepted
 * reply before the callback here runs.
 */
#include "game/guild/GuildMgr.h"

#include "core/messages/PushNoticeMessages.h"
#include "core/messages/Questions.h"
#include "core/player/LoginData.h"
#include "game/guild/GuildLooks.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/GuildRequest.h"

#include <utility>

namespace {

const ModuleRow<GuildMgr> row{8, "guildMgr", "app.Mgr.GuildMgr", AtLogin::Yes};

HGuildCommand& state() { return *_GPHC<HGuildCommand>(); }
// Returns a copy. Without a guild it is a default record: id and name are empty, but the power is
// "0" and the flag "BAN1".
GuildRankDataStruct ownGuild() { return state().selfGuild().data.value_or(GuildRankDataStruct{}); }

}  // namespace

void GuildMgr::init() {
    state().changed.connect(scope(), [this] { writeGuildInfo(); });
    boss.changed.connect(scope(), [this] { writeGuildInfo(); });
}

void GuildMgr::onLogin(const LoginData& login, Done done) {
    writeGuildInfo();
    help.onLogin(static_cast<int>(login.sections["group"]["group_gifts_num"].whole()), std::move(done));
}

/// The record "guildInfo", for features that may not include the guild's state. Nobody else writes to it.
void GuildMgr::writeGuildInfo() const {
    const HGuildCommand& guild = state();
    Data info = Data::map({{"isMember", guild.hasGuild() ? 1 : 0}, {"isAgree", guild.isAgreed() ? 1 : 0}});
    // Without guild data the digest has just its two flags, so readers must expect the other keys
    // to be absent.
    if (const auto& own = guild.selfGuild().data) {
        Data helps = Data::map();
        for (const auto& [id, help] : guild.getHelpList()) {
            // Requests are grouped by who asks: two from "u7" become one key with a list of two.
            if (!helps.has(help.userId)) helps.set(help.userId, Data::list());
            helps[help.userId].append(Data::map({{"type", help.type}, {"idu", help.idu}}));
        }
        info.set("status", own->status);
        info.set("group", Data::map({{"gid", own->guildId}, {"g_name", own->guildName}}));
        info.set("assistInfo", Data::map({{"help_list", helps}}));
        info.set("groupActivity",
                 Data::map({{"group_boss", Data::map({{"boss_form", boss.state().boss_form.clone()}})}}));
    }
    gUser->updateModuleData("guildInfo", info);
}

void GuildMgr::refreshGuildMainInfo(std::function<void()> done) {
    requestOfGuild<My_Guild>(
        scope(), {},
        [this, done = std::move(done)](const auto&) {
            // `exchange` yields the old value, so the notice goes out with the first accepted
            // reply and not again.
            if (!std::exchange(isWarNoticeSent_, true)) tell(PushNotice{PN_ID::GUILD_WAR_S});
            if (done) done();
        },
        OnRefusal::Show);
}

bool GuildMgr::takeWelcome() const {
    // Read before `welcomed()`, which would otherwise change the answer.
    const bool isNew = state().isAgreed();
    if (isNew) state().welcomed();
    return isNew;
}

// --- What the player is, and where

bool GuildMgr::isMember() const { return state().hasGuild(); }
bool GuildMgr::isGuildPresident() const { return state().status() == G_M_Status::Leader; }
bool GuildMgr::isGuildVicePresident() const { return state().status() == G_M_Status::DeputyLeader; }

int GuildMgr::getStatusValue(std::string_view word) {
    // An unknown word counts as a plain member, 1.
    return word == "president" ? 9 : word == "vice_president" ? 8 : word == "manager" ? 7 : 1;
}
Words GuildMgr::getStrFromStatus(int n) {
    return n == 1 ? "word_president" : n == 2 ? "word_vP" : n == 3 ? "word_administrator" : "word_members";
}

std::string GuildMgr::getUnionID() const { return ownGuild().guildId; }
std::string GuildMgr::getUnionName() const { return ownGuild().guildName; }
std::string GuildMgr::getUnionSword() const { return ownGuild().power; }
// The check is needed because the default record's flag isn't empty.
std::string GuildMgr::getUnionFlagId() const { return isMember() ? ownGuild().guildFlag : ""; }
std::string GuildMgr::getUnionFlagResName() const {
    return isMember() ? guildFlagPicture(ownGuild().guildFlag) : "";
}
