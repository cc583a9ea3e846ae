// The record of a world boss's last fight, and the boxes that guilds have won there.

#include "localserver/arena/BossFight.h"
#include "localserver/chat/ChatLines.h"
#include "localserver/guild/Guilds.h"
#include "localserver/mail/MailBox.h"
#include "localserver/state/StartData.h"

#include <algorithm>

namespace localserver {

namespace {

constexpr std::size_t shownLords = 3, shownGuilds = 3;

// Clients put "world_boss_" before these.
Answer noFight() { return Answer::refusal("no_fight"); }
Answer noGuild() { return Answer::refusal("no_guild"); }
Answer notAllowedHere() { return Answer::refusal("not_allowed"); }

// The rank is passed in instead of being read from the lord, because the same lord can be listed a
// second time with another one. The name, guild and pictures come from his chat author data, and
// only the harm comes from the fight.
Data lordRow(Caller& caller, const Data& lord, std::int64_t rank) {
    const Data author = chatAuthor(caller, lord["uid"].text());
    return Data::map({{"rank", rank},
                      {"name", author["name"]},
                      {"g_name", author["gFN"]},
                      {"harm", lord["harm"]},
                      {"head", author["head"]},
                      {"img", author["img"]}});
}

/// The best three lords, and in the fourth row who struck last.
const Action ranking("WorldBossAction.ranking", [](Caller& caller, const Data& fields) -> Answer {
    const BossFight fight(caller, fields["game_num"]);
    if (!fight.hasBeen()) return noFight();
    const std::vector<Data> lords = fight.lords(), guilds = fight.guilds();
    Data best = Data::list(), bestGuilds = Data::list();
    for (std::size_t place = 0; place < std::min(shownLords, lords.size()); ++place)
        best.append(lordRow(caller, lords[place], lords[place]["rank"].whole()));
    // The killer's row is added only if three rows stand above it, so that it lands in the fourth:
    // with two lords in the fight the list ends after two. A killer who is also first appears
    // twice, with rank 1 and with rank 4.
    for (const Data& lord : lords)
        if (lord["uid"] == fight.record()["killer"] && lords.size() >= shownLords)
            best.append(lordRow(caller, lord, shownLords + 1));
    for (std::size_t place = 0; place < std::min(shownGuilds, guilds.size()); ++place) {
        Data row = guilds[place];
        // Both names are looked up at the time of the request, while the rest of the row comes
        // from the fight.
        const Data guild = Guilds(caller).find(row["gid"].text());
        for (const char* field : {"g_name", "cu_name"}) row.set(field, guild[field]);
        bestGuilds.append(row);
    }
    Data info = Data::map({{"rank", best},
                           {"group_rank", bestGuilds},
                           {"my_rank", 0},
                           {"my_harm", 0},
                           {"end_time", fight.record()["seconds"]}});
    // All lords are searched, not just those shown, so a player in place 40 still learns his rank
    // and harm. Who took no part keeps the zeros set above.
    for (const Data& lord : lords) {
        if (lord["uid"] != caller.account->state["uid"]) continue;
        info.set("my_rank", lord["rank"]);
        info.set("my_harm", lord["harm"]);
    }
    return info;
});

/// All members of the guild, those who took part first.
Data membersOf(Caller& caller, const BossFight& fight, const Data& guild) {
    // The rows are gathered in a vector because they must be sorted before they can be numbered.
    // Harm of 500, none and 900 becomes 900, 500, 0 with ranks 1, 2, 3. Members with equal harm
    // keep their order from the guild, and still get different ranks.
    std::vector<Data> members;
    for (const auto& [uid, member] : guild["members"].entries())
        members.push_back(Data::map({{"uid_w", uid},
                                     {"name", member["name"]},
                                     {"harm", fight.record()["harm"][uid].whole()},
                                     {"head", chatAuthor(caller, uid)["head"]}}));
    std::ranges::stable_sort(members, std::greater(), [](const Data& row) { return row["harm"].whole(); });
    Data list = Data::list();
    for (Data& member : members) {
        // The size is read before the row is appended, hence the 1 that is added.
        member.set("rank", std::int64_t(list.size()) + 1);
        list.append(member);
    }
    return list;
}

const Action boxes("WorldBossAction.rewardView", [](Caller& caller, const Data& fields) -> Answer {
    const Data guild = Guilds(caller).own();
    if (!guild) return noGuild();
    const BossFight fight(caller, fields["game_num"]);
    const std::int64_t rank = fight.rankOfGuild(guild["gid"].text());
    // Rank 0 means that the guild has no place in this fight, which is answered as if there had
    // been none. In this answer "group_rank" is a number, whereas the ranking above uses the same
    // field for a list of guilds.
    if (rank == 0) return noFight();
    Data boxes = Data::list();
    for (const auto& [box, count] : fight.boxesOf(guild["gid"].text()).entries())
        boxes.append(Data::map({{"box_id", box}, {"box_num", count}}));
    return Data::map(
        {{"reward", boxes}, {"group_info", membersOf(caller, fight, guild)}, {"group_rank", rank}});
});

/// The boxes that a guild has handed out: `time`, `from`, `to` and `box_id` of each.
Data allotmentsOf(Caller& caller, const std::string& gid) {
    // A guild's list is put into the shared data on first use, so that what is appended to the
    // result is found again by the log.
    Data all = shared(caller)["bossBoxes"];
    if (!all[gid]) all.set(gid, Data::list());
    return all[gid];
}

const Action handOut("WorldBossAction.rewardAllot", [](Caller& caller, const Data& fields) -> Answer {
    const Guilds guilds(caller);
    const Data guild = guilds.own();
    if (!guild) return noGuild();
    const std::string gid = guild["gid"].text(), box = fields["box_id"].text(), to = fields["uid_w"].text();
    if (guilds.status() != grade::leader && guilds.status() != grade::deputy) return notAllowedHere();
    if (!guild["members"].has(to)) return Answer::refusal("no_member");
    BossFight fight(caller, fields["game_num"]);
    // A box that the guild did not win counts as 0, so it is refused here like one that has run
    // out.
    if (fight.boxesOf(gid)[box].whole() < 1) return Answer::refusal("no_box");
    // Every refusal stands above this line, since from here on the fight, the log and the
    // receiver's mail are changed one after the other and nothing takes a step back. Each request
    // hands out one box.
    fight.handOut(gid, box);
    allotmentsOf(caller, gid)
        .append(Data::map({{"time", static_cast<std::int64_t>(caller.now)},
                           {"from", caller.account->state["uid"]},
                           {"to", to},
                           {"box_id", box}}));
    sendSystemMailTo(caller, to,
                     {.from = "word_WORLDBOSS",
                      .title = "WB_mail_box_title",
                      .text = "WB_mail_box_text",
                      .reward = Data::map({{box, 1}})});
    return Data::map();
});

/// 1 to 4, from the president to a member.
std::int64_t shownGrade(const Data& guild, const Data& uid) {
    constexpr std::int64_t lowest = 4;
    // The leader's own status gives 1, and each step below him adds 1. Who has left the guild
    // since has no status there, and the minimum keeps him at 4.
    return std::min(lowest, grade::leader + 1 - guild["members"][uid.text()]["status"].whole());
}

const Action handedOut("WorldBossAction.rewardLog", [](Caller& caller, const Data&) -> Answer {
    const Data guild = Guilds(caller).own();
    if (!guild) return noGuild();
    Data log = Data::list();
    // The log holds uids only, so names and grades are those of the moment of asking, not of the
    // handing out. Unlike handing out, reading needs no grade.
    for (const Data& entry : allotmentsOf(caller, guild["gid"].text()).values())
        log.append(Data::map({{"time", entry["time"]},
                              {"name", chatAuthor(caller, entry["from"].text())["name"]},
                              {"f_status", shownGrade(guild, entry["from"])},
                              {"f_name", chatAuthor(caller, entry["to"].text())["name"]},
                              {"status", shownGrade(guild, entry["to"])},
                              {"box_id", entry["box_id"]}}));
    return Data::map({{"allot_log", log}});
});

}  // namespace

}  // namespace localserver
