// The chat server of the older chat, and the actions for who can't reach it.

#include "localserver/chat/OlderChat.h"

#include "base/Json.h"
#include "base/Log.h"
#include "localserver/Chores.h"
#include "localserver/camelot/KingBoxes.h"
#include "localserver/campaign/Campaign.h"
#include "localserver/chat/ChatLines.h"
#include "localserver/chat/News.h"
#include "localserver/guild/Guilds.h"
#include "localserver/login/Accounts.h"
#include "localserver/login/Presence.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"
#include "localserver/state/StartData.h"

#include <cmath>
#include <set>
#include <string>

namespace localserver {

namespace {

// Records of this chat carry whole milliseconds while `caller.now` counts seconds; 12.3456 becomes
// 12346.
std::int64_t inMilliseconds(double seconds) { return std::llround(seconds * 1000); }

/// What only this chat has: notices, and the boxes that players share. With the `gid` whose members see it.
void keep(Caller& caller, const Data& record, const std::string& gid) {
    // One list serves the world and all guilds together. At 50 records the oldest goes before the
    // new one is appended, so a busy guild can push out records of the others.
    constexpr std::size_t most = 50;
    Data chat = mapAt(shared(caller), "chat");
    std::vector<Data> kept = chat["older"].values();
    if (kept.size() >= most) kept.erase(kept.begin());
    // An empty `gid` marks a record for everybody; contentsFor sorts by it.
    kept.push_back(Data::map({{"record", record}, {"gid", gid}}));
    chat.set("older", Data::list(std::move(kept)));
}

// Puts together the three lists of the chat screen. The lines of the two histories come first and
// the kept records after them, so a list isn't sorted by time across both sources. Without a
// guild, the group list stays empty.
Data contentsFor(Caller& caller) {
    const std::string own = Guilds(caller).own()["gid"].text();
    Data world = Data::list(), group = Data::list(), system = Data::list();
    for (const Data& line : chatHistory(caller).values())
        world.append(asOlderLine(caller, worldChannel, line));
    if (!own.empty())
        for (const Data& line : chatHistory(caller, own).values())
            group.append(asOlderLine(caller, guildChannel, line));
    for (const Data& kept : mapAt(shared(caller), "chat")["older"].values()) {
        // A copy, because the priority below is emptied for this answer only; the stored record
        // keeps its own.
        Data record = kept["record"].clone();
        // What is no news any more stands among the lines, but crosses no screen.
        constexpr double news = 60000;
        // `mtime` is in milliseconds, hence the factor. A record that is 61 seconds old loses its
        // priority, one of exactly 60 still has it.
        if (caller.now * 1000 - record["mtime"].number() > news) record.set("priority", {});
        const std::string gid = kept["gid"].text();
        // Notices are kept with an empty `gid`, so they have to be picked out by `tp` before the
        // test that would put them among the world's lines. A record of another guild matches no
        // branch and is left out.
        if (record["tp"].whole() == 2)
            system.append(record);
        else if (gid.empty())
            world.append(record);
        else if (gid == own)
            group.append(record);
    }
    return Data::map({{"world", world}, {"group", group}, {"system", system}});
}

// --- Its connection

/// Only who is logged in at the gate may chat. Both connections may come back at once, in any order.
constexpr double longestAbsence = 60;

// Runs before the connection belongs to anybody, so it finds the account by the `u` of the request
// and ties the caller to it. Who fails the check gets no answer, only a line in the log.
const Command login(
    "CHAT_LOGIN",
    [](Caller& caller, const Data& body) {
        Account* account = accountOf(caller.world, body["u"].text());
        // An account that isn't online still passes for 60 seconds after it was last seen, which
        // lets this connection come back before the one to the gate.
        if (!account || (!isOnline(*account, caller.now) && caller.now - lastSeen(*account) > longestAbsence))
            return log::warn("somebody who isn't at the gate wants to chat");
        // Has to happen before the push, since contentsFor asks for the guild of the caller's own
        // account.
        caller.account = account;
        caller.push("CHAT_LOGIN",
                    Data::map({{"contents", contentsFor(caller)}, {"translate", body["is_translate"]}}));
    },
    Login::NotNeeded);

const Command heartBeat("CHAT_HEART_BEAT", [](Caller& caller, const Data& body) {
    caller.push("CHAT_HEART_BEAT", Data::map({{"t", body["t"]}}));
});
const Idle beats("CHAT_HEART_BEAT");

const Action view("ChatAction.viewContent",
                  [](Caller& caller, const Data&) -> Answer { return contentsFor(caller); });

// --- What players say

/// What the player may share, with what the server knows of it. Nothing for all else.
Data sharedBy(Caller& caller, const Data& data) {
    // The request only says which thing is meant. What others will see of it is read from the
    // server's own records.
    const Data lord = caller.account->state["lord"];
    if (data["type"].whole() == older::sharedGift) {
        Data gift = sharedKingBox(caller, data["pid"]);
        // share reads the type from this result to choose its notice, so a gift needs it as much
        // as a box does.
        if (gift) gift.set("type", older::sharedGift);
        return gift;
    }
    // A box is identified by its end time. Its id and number of helpers come from the record
    // found, whatever the request says about them.
    const Data box = ownSurpriseBox(caller, data["end_time"].whole());
    if (data["type"].whole() != older::surpriseBox || !box) return {};
    return Data::map({{"type", older::surpriseBox},
                      {"fid_w", lord["uid"]},
                      {"name", lord["name"]},
                      {"end_time", box["end_time"]},
                      {"box_id", box["box_id"]},
                      {"num", box["num"]}});
}

// Shared things don't enter the chat history: the record is kept in the older chat's own list,
// sent to those who may see it and returned to the sender. A notice follows for the same audience.
Answer share(Caller& caller, int channel, const Data& data) {
    const Data thing = sharedBy(caller, data);
    if (!thing) return notAllowed();
    const std::string uid = caller.account->state["uid"].text();
    // Stays empty for the world. For the guild channel, send has already refused players without a
    // guild.
    const std::string gid = channel == guildChannel ? Guilds(caller).own()["gid"].text() : "";
    // Borrows the author's fields and `tp` 1 from an ordinary line. There is no content; `data`
    // takes its place.
    Data record = asOlderLine(caller, channel, Data::map({{"uid", uid}, {"time", caller.now}}));
    record.set("data", thing);
    keep(caller, record, gid);
    tellEverybody(caller, "CHAT_MSG", record, gid);
    const bool isGift = thing["type"].whole() == older::sharedGift, isForGuild = channel == guildChannel;
    // sharedBy returns either a gift or a surprise box, so whatever isn't a gift is a box here. A
    // gift shared in the guild channel gives giftInGuild.
    announce(caller,
             isGift ? (isForGuild ? notice::giftInGuild : notice::giftInWorld)
                    : (isForGuild ? notice::boxInGuild : notice::boxInWorld),
             Data::list({caller.account->state["lord"]["name"]}), gid);
    constexpr double untilHelp = 5;
    // Leaves a note for helpWithBox, due in 5 seconds, with the end time by which the box is found
    // again. There is room for one note: sharing another box before it is due replaces it.
    if (thing["type"].whole() == older::surpriseBox)
        more(caller, "surpriseBoxes")
            .set("help", Data::map({{"time", caller.now + untilHelp}, {"box", thing["end_time"]}}));
    return record;
}

const Action send("ChatAction.sendContent", [](Caller& caller, const Data& fields) -> Answer {
    // Any type but that of the guild channel counts as the world's, so no other channel number
    // gets past this line.
    const int channel = fields["type"].whole() == guildChannel ? guildChannel : worldChannel;
    const std::string content = fields["content"].text();
    if (channel == guildChannel && !Guilds(caller).own()) return Answer::refusal("chat_tips4");
    // Stands before the branch for shared things, so that what is refused as a line can't be sent
    // along with a thing either.
    if (refuseChatLine(caller, channel, content)) return notAllowed();
    if (fields.has("data")) return share(caller, channel, readJson(fields["data"].text()).data);
    addChatLine(caller, channel, caller.account->state["uid"].text(), content);
    awaitAnswer(caller, channel);
    const std::string gid = channel == guildChannel ? Guilds(caller).own()["gid"].text() : "";
    // Takes the last line of the history for the one just added. Nothing may append to this
    // history between addChatLine and here, or the sender gets a different line back.
    return asOlderLine(caller, channel, chatHistory(caller, gid).values().back());
});

/// A member of the player's guild helps with the box that he has shared.
const Chore helpWithBox([](Caller& caller) {
    Data area = more(caller, "surpriseBoxes");
    const Data due = area["help"];
    if (!due || due["time"].number() > caller.now) return;
    // Cleared before the box is checked, so each note gets a single try, even when the box is gone
    // or already full.
    area.set("help", {});
    Data box = ownSurpriseBox(caller, due["box"].whole());
    if (!box ||
        box["num"].whole() >= caller.world.tables.rows("mysterybox_rule")["help_people_limit"].whole())
        return;
    // Starts with the player himself and all who have helped already, so nobody helps the same box
    // twice.
    std::set<std::string> done{caller.account->state["uid"].text()};
    for (const Data& helper : box["uid"].values()) done.insert(helper["uid"].text());
    // The first member who hasn't helped yet does so, and the return ends the loop: one helper for
    // each note. Without a guild there are no members and nothing happens.
    for (const auto& [uid, member] : Guilds(caller).own()["members"].entries()) {
        if (done.contains(uid)) continue;
        box.set("num", box["num"].whole() + 1);
        box["uid"].append(Data::map({{"uid", uid}, {"name", member["name"]}, {"head", member["head"]}}));
        constexpr int helped = 1;
        return caller.push("MISTERY_BOX_STATUS",
                           Data::map({{"info", Data::map({{"type", helped}, {"index", due["box"]}})}}));
    }
});

/// For developers, who want to see a notice: something for each argument that one of them has.
const Action test("ChatAction.sendSystemMessage", [](Caller& caller, const Data& fields) -> Answer {
    Data notice = Data::map({{"type", fields["type"]},
                             {"id", fields["id"]},
                             {"priority", 3},
                             {"now_level", 3},
                             {"equip_id", "EQ1_2"},
                             {"dnf_type", "DG1"},
                             {"dnf_lv", 12},
                             {"num", 10},
                             {"diamond", 50},
                             {"hero", "H1"},
                             {"quality", 3},
                             {"g_name", "Ravens of the Pass"},
                             {"data", Data::map({{"bType", 1}, {"curNum", 2}, {"limit", 5}})}});
    for (const char* fighter : {"offensive", "defensive"})
        notice.set(fighter, Data::map({{"name", caller.account->state["lord"]["name"]}}));
    // Takes the same way as a real notice, so it is also kept and shown to everybody.
    tellOlderNotice(caller, notice);
    return Data::map();
});

}  // namespace

// Reads only `uid`, `time` and `content` of the line. The author is looked up at each call, so
// name and guild aren't taken from the history. `tp` 1 sets these lines apart from notices, which
// have 2.
Data asOlderLine(Caller& caller, int channel, const Data& line) {
    const Data author = chatAuthor(caller, line["uid"].text());
    return Data::map({{"tp", 1},
                      {"chat_type", channel},
                      {"type", channel},
                      {"mtime", inMilliseconds(line["time"].number())},
                      {"name", author["name"]},
                      {"g_name", author["gFN"]},
                      {"vip", author["vipLv"]},
                      {"active", author["vipActive"]},
                      {"content", line["content"]}});
}

void tellOlderNotice(Caller& caller, const Data& notice) {
    // The caller's notice stays untouched; the fields below go into the copy and replace any of
    // the same name.
    Data record = notice.clone();
    record.set("tp", 2);
    record.set("chat_type", worldChannel);
    record.set("mtime", inMilliseconds(caller.now));
    record.set("name", caller.account->state["lord"]["name"]);
    // The empty `gid` keeps it for everybody, and `tp` 2 brings it into the system list when
    // contentsFor runs later.
    keep(caller, record, {});
    // Wrapped in the same form as the contents at login, with only the system list, whereas
    // CHAT_MSG carries its record bare.
    tellEverybody(caller, "CHAT_SYS_MSG",
                  Data::map({{"contents", Data::map({{"system", Data::list({record})}})}}));
}

}  // namespace localserver
