// Members of a guild, those who want to join, and messages between guilds.

#include "base/Text.h"
#include "localserver/chat/ChatLines.h"
#include "localserver/chat/News.h"
#include "localserver/guild/Guilds.h"
#include "localserver/login/Accounts.h"
#include "localserver/mail/MailBox.h"
#include "localserver/state/Goods.h"
#include "localserver/world/Cells.h"
#include "localserver/world/Wonders.h"

#include <algorithm>
#include <cmath>
#include <vector>

namespace localserver {

namespace {

/// The own guild, when the client names none.
Data guildOf(const Guilds& guilds, const Data& fields) {
    const std::string gid = fields["gid"].text();
    return gid.empty() ? guilds.own() : guilds.find(gid);
}

const Action members("Member_GUILD", [](Caller& caller, const Data& fields) -> Answer {
    const Guilds guilds(caller);
    const Data guild = guildOf(guilds, fields);
    return guild ? Answer(Data::map({{"member", Data::list(guilds.membersOf(guild).values())}}))
                 : notAllowed();
});

const Action rank("My_Guild_Power_Rank", [](Caller& caller, const Data& fields) -> Answer {
    // Ranks are set on a copy, as they would otherwise end up in the guild's stored members.
    std::vector<Data> list = guildOf(Guilds(caller), fields)["members"].clone().values();
    // Stable, so members of equal power keep their order from one call to the next. They still get
    // different ranks, since the rank is simply the place in the list, counted from 1.
    std::stable_sort(list.begin(), list.end(),
                     [](const Data& a, const Data& b) { return a["sword"].number() > b["sword"].number(); });
    for (std::size_t i = 0; i < list.size(); ++i) {
        list[i].set("rank", i + 1);
        list[i].set("uidk", list[i]["uid"]);
    }
    return Data::map({{"rank", Data::list(std::move(list))}});
});

const Action events("GroupAction.groupLog", [](Caller& caller, const Data&) -> Answer {
    const Data guild = Guilds(caller).own();
    if (!guild) return notAllowed();
    return Data::map({{"group_log", guild["log"] ? guild["log"].clone() : Data::list()}});
});

// --- Those who want to join

const Action applies("Get_APPLY_LIST", [](Caller& caller, const Data&) -> Answer {
    const Data guild = Guilds(caller).ownIf(Right::Admit);
    return guild ? Answer(Data::map({{"group_user", guild["applies"].clone()}})) : notAllowed();
});

/// The lords of the start data have nobody who listens.
void tellPlayer(Caller& caller, const std::string& uid, const char* message) {
    // Makes a Caller for the other player, since a push goes to the account of its Caller and not
    // to whoever asks.
    if (Account* account = accountOf(caller.world, uid))
        callerFor(caller, *account).push(message, Data::map());
}

Answer decide(Caller& caller, const Data& fields, bool agrees) {
    Guilds guilds(caller);
    const Data guild = guilds.ownIf(Right::Admit);
    if (!guild) return notAllowed();
    const std::vector<std::string> uids = text::split(fields["fid_arr"].text(), ',');
    // Counts only those who have really applied, so unknown uids in the client's list don't use up
    // places.
    const auto joining =
        std::ranges::count_if(uids, [&](const std::string& uid) { return guild["applies"].has(uid); });
    // All or nothing: with 48 members, 3 joining and room for 50, nobody is admitted and the
    // applications stay. Refusing applicants needs no room, so a full guild can still do that.
    if (agrees && std::ssize(guild["members"].values()) + joining > guild["maxmember"].whole())
        return Answer::refusal("guild_isFull");
    Data admitted = Data::list();
    for (const std::string& uid : uids) {
        // Holds the applicant's record, which is still needed for `enter` and the notice after the
        // application is removed. A uid that stands twice in the list finds nothing the second
        // time and is passed over.
        const Data applicant = guild["applies"][uid];
        if (!applicant) continue;
        guild["applies"].set(uid, {});
        if (!agrees) continue;
        guilds.enter(guild["gid"].text(), applicant);
        admitted.append(uid);
        tellPlayer(caller, uid, "GUILD_APPROVAL");
        pushNotice(caller, notice::newMember, Data::list({applicant["name"]}));
    }
    // The number is read after the loop and so includes the new members. When applicants are
    // refused, "uids" is empty.
    return Data::map({{"member", guild["members"].size()}, {"uids", admitted}});
}
const Action agree("AGREE_APPLY",
                   [](Caller& caller, const Data& fields) { return decide(caller, fields, true); });
const Action refuse("REFUSE_APPLY",
                    [](Caller& caller, const Data& fields) { return decide(caller, fields, false); });
const Action invite("INVITE_UID", [](Caller& caller, const Data&) -> Answer {
    return Guilds(caller).may(Right::Invite) ? Answer(Data::map()) : notAllowed();
});

// --- Out

/// The president can only hand over or dissolve it.
const Action quit("QUIT_GUILD", [](Caller& caller, const Data&) -> Answer {
    Guilds guilds(caller);
    if (!guilds.own() || guilds.status() == grade::leader) return notAllowed();
    guilds.leave(caller.account->state["uid"].text());
    return Data::map();
});
const Action dismiss("Dismiss_GUILD", [](Caller& caller, const Data&) -> Answer {
    Guilds guilds(caller);
    const Data guild = guilds.ownIf(Right::Dissolve);
    if (!guild) return notAllowed();
    // Listed while the guild still exists, because their cells are told about only after it has
    // gone.
    const std::vector<Data> wonders = wondersOf(caller, guild["gid"].text());
    // Only takes the guild off the shared list. `guild` still holds the record, so its name and
    // members can be read below.
    Data(guilds.all()).set(guild["gid"].text(), {});
    // Comes after the removal, so that whoever sees the cell gets it without the guild.
    for (const Data& wonder : wonders) tellCell(caller, placeOf(wonder));
    forgetChat(caller, guild["gid"].text());
    for (const auto& [uid, member] : guild["members"].entries()) {
        // The one who dissolves the guild has the answer to his request and needs neither the
        // message nor the mail.
        if (uid == caller.account->state["uid"].text()) continue;
        tellCell(caller, placeOf(member));
        tellPlayer(caller, uid, "Ack_Be_Kicked_Guild");
        sendSystemMailTo(caller, uid,
                         {.from = "word_guild",
                          .title = "guild_dissolved_title",
                          .text = "guild_dissolved_text",
                          .names = {guild["g_name"]}});
    }
    return Data::map();
});

// --- Grades

/// Only those above a member may decide on him.
Data below(const Guilds& guilds, const Data& uid) {
    // Strictly less, so a deputy with grade 8 can't touch another deputy, and nobody can touch
    // himself. A uid that isn't in the guild gives nothing too, so callers have a single check for
    // both.
    const Data member = guilds.own()["members"][uid.text()];
    return member["status"].whole() < guilds.status() ? member : Data();
}
const Action kick("DO_KICK", [](Caller& caller, const Data& fields) -> Answer {
    Guilds guilds(caller);
    if (!guilds.may(Right::Expel) || !below(guilds, fields["fid"])) return notAllowed();
    guilds.leave(fields["fid"].text());
    // Sent after he has left, so that he no longer has the guild when the client reacts to it.
    tellPlayer(caller, fields["fid"].text(), "Ack_Be_Kicked_Guild");
    return Data::map();
});
const Action setGrade("SET_GRADE", [](Caller& caller, const Data& fields) -> Answer {
    const Guilds guilds(caller);
    Data member = below(guilds, fields["fid"]);
    // A missing member reads as grade 0 here, which does no harm because the condition below
    // refuses him first.
    const std::int64_t given = fields["grade"].whole(), present = member["status"].whole();
    const bool isGrade = caller.world.tables.row("union", "member").has(text::of(given));
    // Nobody gives his own grade or a higher one: a deputy with 8 can give 7 at most, and a leader
    // can't make a second one with 9. Going from 1 to 3 takes the right to raise, from 3 to 1 the
    // right to lower.
    if (!member || !isGrade || given >= guilds.status() || given == present ||
        !guilds.may(given > present ? Right::Raise : Right::Lower))
        return notAllowed();
    if (!guilds.hasSeat(given)) return Answer::refusal("guild_noSeat");
    member.set("status", given);
    return Data::map();
});
/// The old president is a plain member then.
const Action transfer("DO_TRANSFER", [](Caller& caller, const Data& fields) -> Answer {
    const Guilds guilds(caller);
    // Both are looked up before any grade changes, since the comparison in `below` and the right
    // to hand over depend on the president's present grade.
    Data member = below(guilds, fields["fid"]), guild = guilds.ownIf(Right::HandOver);
    if (!guild || !member) return notAllowed();
    guilds.self().set("status", grade::member);
    member.set("status", grade::leader);
    // The guild names its president a second time outside the member list, so both places must
    // change together.
    guild.set("cuid", member["uid"]);
    guild.set("cu_name", member["name"]);
    return Data::map();
});

// --- The boards on which guilds write to each other

const Action messages("Get_Guild_Diplomacy_Msg", [](Caller& caller, const Data& fields) -> Answer {
    const Guilds guilds(caller);
    const Data guild = guildOf(guilds, fields);
    if (!guild) return notAllowed();
    // Only a look at the own board counts as reading it. Opening another guild's board leaves the
    // mark as it was.
    if (guild.isSame(guilds.own())) guilds.purse().set("read", std::floor(caller.now));
    return Data::map({{"msg", Data::list(guild["messages"].clone().values())}});
});
const Action release("Release_Guild_Messages", [](Caller& caller, const Data& fields) -> Answer {
    constexpr std::size_t longest = 200;
    const Guilds guilds(caller);
    // `guild` is the one whose board is written on, `own` the one that the writer belongs to. They
    // are the same when the client names no guild.
    const Data guild = guildOf(guilds, fields), own = guilds.own(), self = caller.account->state["lord"];
    // Trimmed before the checks, so a message of blanks alone is refused as empty and outer blanks
    // don't count towards the length.
    const std::string msg = text::trimmed(fields["msg"].text());
    if (!guild || msg.empty() || text::length(msg) > longest) return Answer::refusal("guild_noMessage");
    Data message = Data::map({{"msg", msg}, {"time", std::floor(caller.now)}});
    // The writer's and his guild's details are copied into the message, so it keeps showing them
    // as they were when it was written.
    for (const char* field : {"name", "uidk", "head", "img"}) message.set(field, self[field]);
    for (const char* field : {"gid", "g_name", "g_s_name"}) message.set(field, own[field]);
    message.set("gimg", own["g_img"]);
    // Starts behind the number of messages and goes on to a free key, so that none is overwritten
    // where there are gaps: with "m1" and "m3" present it tries "m3" and takes "m4".
    std::size_t number = guild["messages"].size() + 1;
    while (guild["messages"].has(text::of("m", number))) ++number;
    guild["messages"].set(text::of("m", number), message);
    return Data::map();
});

}  // namespace

}  // namespace localserver
