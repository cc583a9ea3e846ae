/*
 * Keeps the members of all guilds and builds what a player is shown of them. A Guilds object joins
 * the shared table of guilds with the purse of one player, and what it sets there changes the
 * stored state directly. Changes of members go through enter(), leave() and updateMember(), which
 * also keep the guild's total power right. publicOf(), pageOf() and answer() build on each other,
 * from what strangers may see to what a member sees. renewMembership() refreshes the player's
 * entry and the daily allowances, and a chore pushes badge counts that have changed.
 */
#include "localserver/guild/Guilds.h"

#include "base/Text.h"
#include "localserver/Chores.h"
#include "localserver/guild/GuildWorks.h"
#include "localserver/login/Accounts.h"
#include "localserver/login/LoginPart.h"
#include "localserver/login/Presence.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"
#include "localserver/state/StartData.h"
#include "localserver/world/Cells.h"
#include "localserver/world/Wonders.h"

#include <algorithm>
#include <cmath>
#include <vector>

namespace localserver {

namespace {

constexpr int advertsADay = 5;
constexpr double honorADay = 100;

/// Pays for the free summons of the guild's boss.
double scoreADay(const Caller& caller) {
    const Data rules = caller.world.tables.rows("union_barrier_general");
    // Enough score for the free summons of a day: 2 of them at 500 each give 1000.
    return rules["free_time"].number() * rules["need_score"].number();
}

// Turns a status into the number of a column in the table of rights. A plain member has 1; from 6
// up to the leader it is the status less 4, so 6 gives 2. Whatever lies outside, such as no
// membership, gives 0.
std::int64_t rankOf(std::int64_t status) {
    return status == grade::member ? 1 : status > grade::leader || status < 6 ? 0 : status - 4;
}

// Adds up anew instead of adjusting the old sum, so it must be called after each change of members
// or of their power. The lists of guilds are sorted by this number.
void countPower(Data guild) {
    double power = 0;
    for (const Data& member : guild["members"].values()) power += member["sword"].number();
    guild.set("g_sword", power);
}

/// The lords of the start data look in once a day, each at his own time.
double lastVisit(const Data& member, double now) {
    constexpr double day = 86'400;
    // The latest moment up to now that lies whole days after the stored login. With a login at
    // 1000 and now 200000, the remainder is 26200 and the result 173800, two days after that
    // login.
    return now - std::fmod(now - member["last_login_time"].number(), day);
}

}  // namespace

Guilds::Guilds(Caller& caller)
    : caller_(caller),
      uid_(caller.account->state["uid"].text()),
      all_(shared(caller)["guilds"]),
      purse_(more(caller, "guild")) {}

// Overwrites only the fields given in `now`. asMember() has no `status`, so a refresh leaves the
// member's rank alone.
void Guilds::updateMember(const Data& guilds, const std::string& uid, const Data& now) {
    for (const Data& guild : guilds.values()) {
        Data entry = guild["members"][uid];
        if (!entry) continue;
        for (const auto& [field, value] : now.entries()) entry.set(field, value);
        countPower(guild);
        // The leader's name is stored with the guild as well and would go stale after a change of
        // name.
        if (guild["cuid"].text() == uid) Data(guild).set("cu_name", entry["name"]);
    }
}

// A uid can stand in more than one guild. The one that the asking player shares with him is
// preferred, otherwise the first found counts.
Data Guilds::of(const std::string& uid) const {
    Data first;
    for (const Data& guild : all_.values()) {
        const Data members = guild["members"];
        if (!members.has(uid)) continue;
        if (members.has(uid_)) return guild;
        if (!first) first = guild;
    }
    return first;
}

bool Guilds::may(Right right) const {
    const Data row = caller_.world.tables.row("brannock_clan_power", text::of(int(right)));
    // Only a 1 in the table grants the right; anything else denies it.
    return row[text::of("clan_salary_", rankOf(status()))].whole() == 1;
}

Data Guilds::asMember() const {
    const Data &state = caller_.account->state, lord = state["lord"];
    return Data::map({{"uid", uid_},
                      {"name", lord["name"]},
                      {"nickname", lord["nickName"]},
                      {"head", lord["head"]},
                      {"img", lord["img"]},
                      {"sword", lord["sword"]},
                      {"kill_num", lord["stat"]["1"]["3"]},
                      {"lv", lord["lv"]},
                      {"x", state["x"]},
                      {"y", state["y"]}});
}

Data Guilds::membersOf(const Data& guild) const {
    Data members = guild["members"].clone();
    for (const auto& [uid, member] : members.entries()) {
        const Account* player = accountOf(caller_.world, uid);
        // Only players with an account get `online`. The other lords have no real logins, so their
        // last visit is worked out.
        if (player) Data(member).set("online", int(isOnline(*player, caller_.now)));
        Data(member).set("last_login_time", player ? lastSeen(*player) : lastVisit(member, caller_.now));
    }
    return members;
}

bool Guilds::isFull(const Data& guild) const {
    return static_cast<std::int64_t>(guild["members"].size()) >= guild["maxmember"].whole();
}
bool Guilds::hasSeat(std::int64_t status) const {
    std::int64_t taken = 0;
    for (const Data& member : own()["members"].values()) taken += member["status"].whole() == status;
    return taken < caller_.world.tables.row("union", "member")[text::of(status)].whole();
}

/// The last events that the members can read.
void Guilds::note(Data guild, const char* event, const Data& name) const {
    constexpr std::size_t most = 50;
    std::vector<Data> log = guild["log"].values();
    // The oldest event goes once 50 are there. A new guild has no log yet, and its first event
    // creates one.
    if (log.size() == most) log.erase(log.begin());
    log.push_back(Data::map({{"event", event}, {"name", name}, {"time", std::floor(caller_.now)}}));
    guild.set("log", Data::list(std::move(log)));
}

// Puts the member in without asking whether a seat is free, which is the caller's part. All his
// applications go, also those to other guilds.
void Guilds::enter(const std::string& gid, const Data& member, std::int64_t status) {
    const std::string uid = member["uid"].text();
    for (const Data& guild : all_.values()) guild["applies"].set(uid, {});
    Data entry = member.clone();
    entry.set("status", status);
    // Drops the time of the application, which is no part of a membership.
    entry.set("time", {});
    find(gid)["members"].set(uid, entry);
    countPower(find(gid));
    note(find(gid), "joined", member["name"]);
    tellCell(caller_, placeOf(member));
}

void Guilds::leave(const std::string& uid) {
    for (const Data& guild : all_.values()) {
        // Stands before the test for membership, so his requests for help go from every guild,
        // even one that he isn't a member of.
        guild["helps"].set(uid, {});
        const Data entry = guild["members"][uid];
        if (!entry) continue;
        note(guild, "left", entry["name"]);
        guild["members"].set(uid, {});
        countPower(guild);
        tellCell(caller_, placeOf(entry));
    }
}

Data Guilds::publicOf(const Data& guild) {
    Data known = guild.clone();
    // The number of members takes the place of the list, which is hidden below. Since this starts
    // from a full clone, a new field of the guild is public until its name is added to the list
    // here.
    known.set("member", guild["members"].size());
    for (const char* hidden :
         {"members", "applies", "helps", "messages", "flags", "boss", "log", "techs", "newcomerGifts",
          "newcomerHelps", "boss_level", "inner_message", "center_message"})
        known.set(hidden, {});
    return known;
}

Data Guilds::pageOf(const Data& guild) const {
    Data page = publicOf(guild), wonders = Data::list();
    for (const Data& cell : wondersOf(caller_, guild["gid"].text())) {
        const Data info = cell["info"];
        wonders.append(Data::map({{"type", info["id"].text() == "100" ? 1 : 2},
                                  {"wonderId", info["id"]},
                                  {"status", info["state"]},
                                  {"nextOpenTime", info["nextOpenTime"]},
                                  {"pkEndTime", info["pkEndTime"]}}));
    }
    page.set("wonder", wonders);
    return page;
}

Data Guilds::helpList() const {
    // First drops requests whose works are over, so that nobody is asked to help with them.
    forgetEndedWorks(caller_, own());
    Data list = Data::map();
    for (const auto& [uid, requests] : own()["helps"].entries()) {
        Data open = Data::map();
        for (const auto& [id, request] : requests.entries())
            if (!request["helpers"].has(uid_)) open.set(id, request.clone());
        if (open.size()) list.set(uid, open);
    }
    return list;
}

Data Guilds::tips() const {
    const Data guild = own();
    if (!guild) return Data::map();
    std::int64_t gifts = 0, messages = 0;
    // The same test as for opening a box: not opened yet and not expired.
    for (const Data& gift : purse_["gifts"].values())
        gifts += !gift["reward"] && gift["time"].number() > caller_.now;
    for (const Data& message : guild["messages"].values())
        messages += message["time"].number() > purse_["read"].number();
    const Data helps = helpList();
    // Counts members who need help, not their requests, and leaves out the player himself: three
    // in the list with him among them give 2.
    return Data::map({{"help", helps.size() - (helps.has(uid_) ? 1 : 0)},
                      {"join", may(Right::Admit) ? guild["applies"].size() : 0},
                      {"gift", gifts},
                      {"message", messages}});
}

Data Guilds::answer() const {
    const Data guild = own();
    if (!guild) return Data::map({{"isMember", 0}});
    Data group = pageOf(guild);
    // publicOf() hides these messages from strangers, so they are put back for members.
    for (const char* field : {"inner_message", "center_message"}) group.set(field, guild[field].clone());
    group.set("status", status());
    group.set("group_gold", purse_["gold"].number());
    group.set("group_gold_cur", purse_["gained"].number());
    group.set("group_gold_max", goldADay);
    group.set("reset_time", nextMidnight(caller_.now));
    const Data counts = tips();
    group.set("group_gifts_num", counts["gift"]);
    group.set("help_list", helpList());
    group.set("tipNum", counts);
    return Data::map(
        {{"isMember", 1}, {"status", status()}, {"message", guild["outer_message"]}, {"group", group}});
}

void renewMembership(Caller& caller) {
    if (!caller.account->state.has("lord")) return;
    const Guilds guilds(caller);
    Guilds::updateMember(guilds.all(), caller.account->state["uid"].text(), guilds.asMember());
    // The purse and the guild have separate marks for the day. The guild's allowances therefore
    // come with the first member to pass here, and not again with the others.
    if (Data purse = guilds.purse(); isNewDay(caller, purse)) {
        // Opens the daily limit on gold earned by helping again; the gold itself stays.
        purse.set("gained", 0);
        purse.set("honor", purse["honor"].number() + honorADay);
    }
    if (Data guild = guilds.own(); guild && isNewDay(caller, guild)) {
        guild.set("recruit_num", advertsADay);
        // Score adds up, so what wasn't used is kept. Summons start from 0 each day, and bought
        // ones that weren't used lapse.
        guild.set("group_score", guild["group_score"].number() + scoreADay(caller));
        guild.set("summoned", 0);
        guild.set("purchased", 0);
    }
}
const Chore whileThere(renewMembership);
const CatchUp beforeLogin{CatchUpOrder::Guild, renewMembership};

/// The badges of the guild, by the names of their counts.
const Chore tellTips([](Caller& caller) {
    if (!caller.account->state.has("lord")) return;
    const Guilds guilds(caller);
    constexpr std::pair<const char*, const char*> names[] = {
        {"help", "6"}, {"gift", "7"}, {"join", "8"}, {"message", "9"}};
    const Data now = guilds.tips();
    Data told = mapAt(guilds.purse(), "told"), changed = Data::list();
    for (const auto& [tip, name] : names) {
        // Compared with what the client was last told, kept in the purse, so only badges that
        // changed are sent, and nothing when all are the same.
        if (told[tip].whole() == now[tip].whole()) continue;
        told.set(tip, now[tip].whole());
        changed.append(Data::map({{"k", name}, {"v", now[tip].whole()}}));
    }
    if (changed.size()) caller.push("Ack_Red_Tips", Data::map({{"redTip", changed}}));
});

}  // namespace localserver
