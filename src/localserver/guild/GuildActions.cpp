// Lists of guilds, and the ways into one.

#include "base/Text.h"
#include "localserver/Chores.h"
#include "localserver/chat/ChatLines.h"
#include "localserver/chat/News.h"
#include "localserver/city/City.h"
#include "localserver/guild/GuildNames.h"
#include "localserver/guild/Guilds.h"
#include "localserver/login/LoginPart.h"
#include "localserver/lord/Lord.h"
#include "localserver/mail/MailBox.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"
#include "localserver/state/StartData.h"

#include <algorithm>
#include <cctype>
#include <cmath>
#include <string_view>
#include <vector>

namespace localserver {

namespace {

constexpr std::size_t pageLength = 4;
constexpr const char* usualFlag = "BAN1";

// Sorts and cuts the list for one page, strongest guild first. It takes the list by value, so the
// caller's order stays as it was. `name` is the key under which the client expects the rows.
Data pageOf(const Caller& caller, std::vector<Data> guilds, std::int64_t page, const char* name) {
    std::stable_sort(guilds.begin(), guilds.end(), [](const Data& a, const Data& b) {
        return a["g_sword"].number() > b["g_sword"].number();
    });
    Data list = Data::list();
    // Pages count from 1, and anything lower is taken as 1. Page 3 starts at index 8; a page past
    // the end gives an empty list.
    const auto first = static_cast<std::size_t>(std::max<std::int64_t>(1, page) - 1) * pageLength;
    for (std::size_t i = first; i < std::min(guilds.size(), first + pageLength); ++i) {
        Data guild = Guilds::publicOf(guilds[i]);
        guild.set("rank", i + 1);
        // Asks the original, because publicOf() has already removed `applies` from the copy. 1
        // means that the player has an application waiting there.
        guild.set("join", guilds[i]["applies"].has(caller.account->state["uid"].text()) ? 1 : 0);
        list.append(guild);
    }
    // The number of pages is rounded up: 9 guilds give (9 + 3) / 4 = 3 pages.
    return Data::map({{"page", page},
                      {"total_page", (guilds.size() + pageLength - 1) / pageLength},
                      {"total", guilds.size()},
                      {name, list}});
}

/// Free for a lord or a castle high enough.
Data priceOf(Caller& caller) {
    constexpr std::int64_t freeFromCastle = 6;
    const auto rule = [&](const char* name) { return caller.world.tables.row("union", name); };
    // Either condition is enough. The price of 0 still goes through Goods::pay() like any other.
    const bool isFree = caller.account->state["lord"]["lv"].whole() >= rule("lord_lv").whole() ||
                        City(caller).levelOf("B1") >= freeFromCastle;
    return Data::map({{"D", isFree ? Data(0) : rule("diamond")}});
}

const Action ranking("GROUP_RANKING", [](Caller& caller, const Data& fields) -> Answer {
    Data answer = pageOf(caller, Guilds(caller).all().values(), fields["page"].whole(1), "rank");
    // Tells the client whether founding a guild would cost this player nothing.
    answer.set("free", priceOf(caller)["D"].whole() == 0 ? 1 : 0);
    return answer;
});

/// Capitals don't count.
bool holds(std::string_view name, std::string_view wanted) {
    // Takes an unsigned char because std::tolower is undefined for negative values, which the
    // bytes of names outside ASCII can be.
    const auto small = [](unsigned char letter) { return std::tolower(letter); };
    // A failed search gives an empty range, and so does a search for nothing. The empty text is
    // therefore tested first.
    return wanted.empty() || !std::ranges::search(name, wanted, {}, small, small).empty();
}

/// By a part of the name, the tag, the id or the language. Whatever isn't given fits.
Answer search(Caller& caller, const std::string& wanted, const std::string& lang) {
    std::vector<Data> found;
    for (const Data& guild : Guilds(caller).all().values()) {
        // One text for all three, such as "Red Wolves RW 100", so a single search covers them. The
        // id is matched in part, too: "10" finds guild 100 and guild 110.
        const std::string name =
            text::of(guild["g_name"].text(), " ", guild["g_s_name"].text(), " ", guild["gid"].text());
        if (holds(name, wanted) && (lang.empty() || lang == guild["lang"].text())) found.push_back(guild);
    }
    // Only the first page is sent, so at most 4 guilds arrive, though `total` counts all that were
    // found.
    return pageOf(caller, found, 1, "group_arr");
}
const Action searchByName("SEARCH_GUILD", [](Caller& caller, const Data& fields) {
    return search(caller, fields["name"].text(), fields["lang"].text());
});
const Action searchById("GroupAction.searchGroup", [](Caller& caller, const Data& fields) {
    // Goes the same way as the search by name, so digits in a guild's name or tag also match.
    return search(caller, fields["gid"].text(), "");
});

const Action view("GET_GUILD_VIEW_INFO", [](Caller& caller, const Data& fields) -> Answer {
    const Guilds guilds(caller);
    const Data guild = guilds.find(fields["gid"].text());
    if (!guild) return notAllowed();
    // Members get the full page of their own guild, with its inner messages and their counts;
    // others get what pageOf() shows to everybody.
    return Data::map(
        {{"group", guild.isSame(guilds.own()) ? guilds.answer()["group"] : guilds.pageOf(guild)}});
});
const Action mine("My_GUILD", [](Caller& caller, const Data&) -> Answer { return Guilds(caller).answer(); });

/// Who has none is shown one that he can enter.
const LoginPart part([](Caller& caller, Data info) {
    const Guilds guilds(caller);
    if (guilds.own()) return info.set("group", guilds.answer()["group"]);
    for (const Data& guild : guilds.all().values())
        if (guild["wait"].whole() != 1 && !guilds.isFull(guild))
            return info.set("recommend_group", Guilds::publicOf(guild));
});

// --- In

/// What an entry brings besides: the reward of the first one, the guild's chat, and the boxes and helps that
/// wait there.
void welcome(Caller& caller) {
    // Refreshes the member's entry and grants what the day brings before the rest is read.
    renewMembership(caller);
    Guilds guilds(caller);
    tellHistory(caller, guildChannel);
    Data purse = guilds.purse();
    // Guilds::tips() counts messages newer than this as unread, so what was written before the
    // entry raises no badge.
    purse.set("read", std::floor(caller.now));
    // Who comes back finds no new ones.
    const std::string gid = guilds.own()["gid"].text();
    if (Data joined = mapAt(purse, "joined"); !joined.has(gid)) {
        joined.set(gid, 1);
        for (const auto& [key, box] : guilds.own()["newcomerGifts"].entries()) {
            Data gift = box.clone();
            // The guild keeps how long a box lasts; the player's copy needs the moment when it
            // ends. One that lasts 3600 seconds ends an hour after the entry.
            gift.set("time", std::floor(caller.now) + box["lasts"].number());
            gift.set("lasts", {});
            mapAt(purse, "gifts").set(key, gift);
        }
    }
    // Only for a player whose purse has no `log` yet, so a later guild doesn't overwrite what he
    // has.
    if (const Data helps = guilds.own()["newcomerHelps"]; helps && !purse.has("log"))
        purse.set("log", helps.clone());
    // Kept in the player's purse and not by guild, so the first reward comes once, however often
    // he changes guilds.
    if (purse["wasRewarded"].truth()) return;
    purse.set("wasRewarded", true);
    sendSystemMail(caller, {.from = "word_guild",
                            .title = "guild_first_title",
                            .text = "guild_first_text",
                            .reward = caller.world.tables.row("union", "reward")});
}

// The common end of founding and of joining directly. The order matters: welcome() needs the
// membership, and the answer is built last to include the boxes just given. `goods` carries what
// the caller has already paid into the answer.
Answer enter(Caller& caller, const std::string& gid, std::int64_t status, const Goods& goods) {
    Guilds guilds(caller);
    guilds.enter(gid, guilds.asMember(), status);
    welcome(caller);
    Data answer = guilds.answer();
    answer.set("pass", 1);
    return goods.answer(answer);
}

/// No number comes back, because much else is kept by it: chat, wonders, what a player has had there.
std::string newNumber(Caller& caller) {
    // The first number tried is 100.
    constexpr std::int64_t beforeFirst = 99;
    Data all = shared(caller);
    std::int64_t number = all["lastGuild"].whole(beforeFirst);
    do ++number;
    while (all["guilds"].has(text::of(number)) || all["chat"]["guilds"].has(text::of(number)));
    // Remembered apart from the guilds themselves, so even the number of a guild that is gone
    // isn't given out again.
    all.set("lastGuild", number);
    return text::of(number);
}

Answer found(Caller& caller, const Data& fields, const std::string& tag, const Data& message) {
    Guilds guilds(caller);
    const std::string name = fields["name"].text();
    if (guilds.own()) return notAllowed();
    // Both names are checked before anything is paid, so a refusal costs nothing.
    for (const auto& [kind, wanted] : {std::pair(GuildName::Full, name), std::pair(GuildName::Tag, tag)})
        if (const std::string refusal = refusalOf(caller, kind, wanted); !refusal.empty())
            return Answer::refusal(refusal);
    Goods goods(caller);
    if (!goods.pay(priceOf(caller))) return tooPoor();
    const std::string gid = newNumber(caller);
    const Data lord = caller.account->state["lord"];
    Data guild = Data::map({{"gid", gid},
                            {"g_name", name},
                            {"g_s_name", tag},
                            {"g_img", fields["img"].text(usualFlag)},
                            {"lang", fields["lang"].text("en")},
                            {"s_id", 1},
                            {"outer_message", message},
                            {"cuid", lord["uid"]},
                            {"cu_name", lord["name"]},
                            {"wait", 1},
                            {"god_lv", 1},
                            {"founded", std::floor(caller.now)}});
    std::int64_t seats = 0;
    // The table gives the seats for each status, and their sum is the size of the guild.
    // Guilds::hasSeat() checks the single numbers.
    for (const Data& count : caller.world.tables.row("union", "member").values()) seats += count.whole();
    guild.set("maxmember", seats);
    // Later code writes straight into these maps, as apply() does with `applies`, so they must
    // exist from the start.
    for (const char* part : {"members", "applies", "helps", "messages"}) guild.set(part, Data::map());
    // Must be stored before enter(), which looks the guild up by its id.
    Data(guilds.all()).set(gid, guild);
    return enter(caller, gid, grade::leader, goods);
}
/// The `msg` of this screen is no text for readers: its player writes one later.
const Action create("CREATE_GUILD", [](Caller& caller, const Data& fields) {
    return found(caller, fields, fields["shortName"].text(), "We are a new guild and look for members.");
});
/// The older screens give a message, but no tag.
const Action createFree("GroupAction.create", [](Caller& caller, const Data& fields) {
    return found(caller, fields, tagOf(caller, fields["name"].text()), fields["msg"]);
});

const Action apply("APPLY_GUILD", [](Caller& caller, const Data& fields) -> Answer {
    Guilds guilds(caller);
    const Data guild = guilds.find(fields["gid"].text());
    if (!guild || guilds.own()) return notAllowed();
    if (guilds.isFull(guild)) return Answer::refusal("guild_isFull");
    // An open guild is entered at once, and the answer has `pass` 1. Otherwise the application is
    // only stored, and `pass` is 0.
    if (guild["wait"].whole() != 1) return enter(caller, fields["gid"].text(), grade::member, Goods(caller));
    Data applicant = guilds.asMember();
    applicant.set("vip", caller.account->state["user_info"]["vip_lv"]);
    applicant.set("time", std::floor(caller.now));
    // Kept by uid, so applying again replaces the old application and starts its waiting time
    // anew.
    guild["applies"].set(applicant["uid"].text(), applicant);
    return Data::map({{"pass", 0}});
});
const Action cancel("GroupAction.cancelJoin", [](Caller& caller, const Data& fields) -> Answer {
    const Data guild = Guilds(caller).find(fields["gid"].text());
    if (!guild["applies"].has(caller.account->state["uid"].text())) return notAllowed();
    guild["applies"].set(caller.account->state["uid"].text(), {});
    return Data::map();
});

/// The lords of the start data take their time to say yes.
void answerApplication(Caller& caller) {
    constexpr double thinkingTime = 60;
    Guilds guilds(caller);
    const std::string uid = caller.account->state["uid"].text();
    for (const auto& [gid, guild] : guilds.all().entries()) {
        const Data applicant = guild["applies"][uid];
        // Only guilds whose president is of the start data decide here, after 60 seconds.
        // Applications to a player's guild wait for that player.
        if (!applicant || guilds.own() || guilds.isFull(guild) || !isFixed(caller, guild["cuid"].text()) ||
            applicant["time"].number() + thinkingTime > caller.now)
            continue;
        // Uses the player's data of now rather than those stored with the application.
        // Guilds::enter() also clears his applications elsewhere, and the return below ends the
        // search after one guild.
        guilds.enter(gid, guilds.asMember());
        welcome(caller);
        caller.push("GUILD_APPROVAL", Data::map());
        return pushNotice(caller, notice::newMember, Data::list({applicant["name"]}));
    }
}

/// Lords without a guild apply to a new one, so that its founder has somebody to decide on.
void seekGuild(Caller& caller) {
    constexpr double searchTime = 10;
    Guilds guilds(caller);
    Data guild = guilds.own();
    if (!guild["founded"] || guild["founded"].number() + searchTime > caller.now) return;
    // `founded` serves as the timer. Removing it keeps the seekers from coming again at the next
    // run.
    guild.set("founded", {});
    for (const auto& [uid, seeker] : shared(caller)["guildSeekers"].entries()) {
        // The founder may have opened the guild in the meantime; then the seekers join directly
        // instead of applying.
        if (guild["wait"].whole() != 1) {
            guilds.enter(guild["gid"].text(), seeker);
            pushNotice(caller, notice::newMember, Data::list({seeker["name"]}));
            continue;
        }
        // A clone, so that the time isn't written into the shared list of seekers, which serves
        // later guilds too.
        Data applicant = seeker.clone();
        applicant.set("time", std::floor(caller.now));
        guild["applies"].set(uid, applicant);
    }
}

const Chore others([](Caller& caller) {
    if (!caller.account->state.has("lord")) return;
    answerApplication(caller);
    seekGuild(caller);
});

}  // namespace

}  // namespace localserver
