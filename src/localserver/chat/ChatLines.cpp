/*
 * Keeps the chat lines of the world and of each guild in the shared data and sends them to both
 * kinds of chat. `addChatLine` numbers, stores and tells a new line, and `tellHistory` sends
 * stored ones to a single player. A line holds just the `uid` of its author; the rest is looked up
 * at each sending by `asPushed`, so an old line is pushed with his present name and guild.
 * `addChatLine` checks nothing itself, so callers ask `refuseChatLine` first.
 */
#include "localserver/chat/ChatLines.h"

#include "localserver/chat/News.h"
#include "localserver/chat/OlderChat.h"
#include "localserver/guild/Guilds.h"
#include "localserver/login/Accounts.h"
#include "localserver/lord/Lord.h"
#include "localserver/state/Records.h"
#include "localserver/state/StartData.h"
#include "localserver/vip/Vip.h"

#include <algorithm>

namespace localserver {

namespace {

// Counts UTF-8 characters by skipping the continuation bytes, which have the form 10xxxxxx: "é"
// takes two bytes and counts as one.
std::size_t letters(const std::string& text) {
    return static_cast<std::size_t>(
        std::ranges::count_if(text, [](char byte) { return (byte & 0xC0) != 0x80; }));
}

Data asPushed(Caller& caller, int channel, const Data& line) {
    Data push = chatAuthor(caller, line["uid"].text());
    for (const char* field : {"msgId", "uid", "content", "lang"}) push.set(field, line[field]);
    push.set("channel", channel);
    // Lines are stored in seconds and pushed in milliseconds: 12.5 becomes 12500.
    push.set("time", line["time"].number() * 1000);
    return push;
}

}  // namespace

Data chatHistory(Caller& caller, const std::string& gid) {
    Data chat = mapAt(shared(caller), "chat");
    Data place = gid.empty() ? chat : mapAt(chat, "guilds");
    const std::string key = gid.empty() ? "world" : gid;
    // The first use of a place creates its empty list, so callers always get a list back.
    if (!place[key].isContainer()) place.set(key, Data::list());
    return place[key];
}

void forgetChat(Caller& caller, const std::string& gid) {
    mapAt(mapAt(shared(caller), "chat"), "guilds").set(gid, {});
}

Data chatAuthor(Caller& caller, const std::string& uid) {
    Data author = Data::map();
    const auto take = [&author](const Data& from, std::initializer_list<const char*> fields) {
        for (const char* field : fields) author.set(field, from[field]);
    };
    const Data lord = lordRecordOf(caller, uid);
    take(lord, {"name", "head", "img", "k"});
    std::int64_t vip = lord["vip"].whole();
    bool isVip = vip > 0;
    // A fixed lord's VIP comes from his lord record and is active at any level above 0. A player's
    // comes from his account and is active until its end, so he can have a level without being
    // active.
    if (!isFixed(caller, uid)) {
        const Account* account = accountOf(caller.world, uid);
        take(account->state, {"k"});
        vip = account->state["user_info"]["vip_lv"].whole();
        isVip = vipEndOf(*account) > caller.now;
    }
    author.set("vipLv", vip);
    author.set("vipActive", int(isVip));
    if (const Data guild = Guilds(caller).of(uid)) {
        take(guild, {"gid"});
        author.set("gSN", guild["g_s_name"]);
        author.set("gFN", guild["g_name"]);
        author.set("grade", guild["members"][uid]["status"]);
    }
    return author;
}

const char* refuseChatLine(Caller& caller, int channel, const std::string& content) {
    if (letters(content) > longestLine) return "A line has up to 500 letters.";
    return channel == guildChannel && !Guilds(caller).own() ? "You have no guild to talk to." : nullptr;
}

void addChatLine(Caller& caller, int channel, const std::string& uid, const std::string& content) {
    constexpr std::size_t most = 50;
    // The guild is that of the caller, not of `uid`. So a lord's answer lands in the guild of the
    // player who is answered.
    const std::string gid = channel == guildChannel ? Guilds(caller).own()["gid"].text() : "";
    Data chat = mapAt(shared(caller), "chat");
    // The world and the guilds share one numbering, so a `msgId` is unique across channels.
    const std::int64_t number = chat["last"].whole() + 1;
    chat.set("last", number);
    // This also creates a missing map of guilds, which the storing below relies on.
    std::vector<Data> lines = chatHistory(caller, gid).values();
    // The older chat takes lines of one time for the same.
    constexpr double apart = 0.001;
    // Three lines at the same moment 100 get the times 100, 100.001 and 100.002, so times within a
    // place always rise.
    const double time = std::max(caller.now, lines.empty() ? 0 : lines.back()["time"].number() + apart);
    const Data line =
        Data::map({{"msgId", number}, {"uid", uid}, {"content", content}, {"lang", "en"}, {"time", time}});
    if (lines.size() >= most) lines.erase(lines.begin());
    lines.push_back(line);
    (gid.empty() ? chat : chat["guilds"]).set(gid.empty() ? "world" : gid, Data::list(std::move(lines)));
    tellEverybody(caller, "Ack_Chat_Recv",
                  Data::map({{"chatData", Data::list({asPushed(caller, channel, line)})}}), gid);
    tellEverybody(caller, "CHAT_MSG", asOlderLine(caller, channel, line), gid);
}

void tellHistory(Caller& caller, int channel) {
    constexpr std::size_t most = 20;
    const Data guild = Guilds(caller).own();
    if (channel == guildChannel && !guild) return;
    const std::vector<Data> lines =
        chatHistory(caller, channel == guildChannel ? guild["gid"].text() : "").values();
    Data latest = Data::list();
    // The smaller of the two sizes is subtracted, so the unsigned index can't wrap below zero: 50
    // lines start at 30, and 7 start at 0.
    for (std::size_t i = lines.size() - std::min(most, lines.size()); i < lines.size(); ++i) {
        latest.append(asPushed(caller, channel, lines[i]));
        caller.push("CHAT_MSG", asOlderLine(caller, channel, lines[i]));
    }
    // The older chat has had a push for every line; this one gets them together, and nothing when
    // there are none.
    if (latest.size()) caller.push("Ack_Chat_Recv", Data::map({{"chatData", latest}}));
}

}  // namespace localserver
