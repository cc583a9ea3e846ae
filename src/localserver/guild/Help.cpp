// Members shorten each other's works, and the goddess all of them. The requests lie in the guild's "helps",
// by the member and an id of their own; "helpers" of each are those who have helped already.

#include "base/Json.h"
#include "base/Text.h"
#include "localserver/Chores.h"
#include "localserver/chat/News.h"
#include "localserver/city/City.h"
#include "localserver/guild/GuildWorks.h"
#include "localserver/guild/Guilds.h"
#include "localserver/login/Accounts.h"
#include "localserver/login/LoginPart.h"
#include "localserver/lord/Lord.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"
#include "localserver/task/Deeds.h"

#include <algorithm>
#include <cmath>

namespace localserver {

namespace {

// Keeps the requests for help of a guild's members and takes time off the works behind them. A
// player's request copies the end of a work in his city, and each help moves both ends back
// together, since the screens read the request while the work itself runs by the city's record.
// Helps come from other players, from the goddess and from the lords of the start data, who have
// no city record here, so for them only the counts change. A recurring chore first drops requests
// whose work has ended and then lets those lords help and ask.
enum Kind { Building = 1, Research = 2 };
constexpr int mostHelps = 10;
constexpr double askInterval = 300;   ///< seconds between two requests of the lords of the start data
constexpr double helpInterval = 5;    ///< between two of their helps for one request
constexpr double goddessRests = 600;  ///< after she was raised

// An empty row for the level above the present one is how `reward` and `raise` know that the
// goddess can rise no further.
Data goddessRow(const Caller& caller, std::int64_t lv) {
    return caller.world.tables.row("union_goddess", text::of(lv));
}
// A guild without a level counts as level 1. The rest is sent as seconds left and not as a moment:
// with a rest until 1600 and the time at 1000 it is 600, and once it is past it stays at 0.
Data goddess(const Caller& caller, const Data& guild) {
    return Data::map({{"god_exp", guild["god_exp"].number()},
                      {"god_lv", guild["god_lv"].whole(1)},
                      {"cd_time", std::max(0.0, guild["god_rests_until"].number() - caller.now)}});
}

/// The record that holds the end of the work, and its name there; nothing when nobody works on it.
struct Work {
    // A handle to the city's own record and not a copy, so what `shorten` sets through it changes
    // the work itself.
    Data record;
    // The key differs by kind, "time" for a construction and "end_time" for a research, so read
    // and write the end through this and not by a fixed name.
    const char* end;
};
// Looks the work up anew each time, because it may have ended or been replaced since the request
// was made. Callers must pass the Caller of the player who owns the city, as the slot is looked up
// there.
Work workOf(Caller& caller, const Data& request) {
    if (request["type"].whole() == Building) return {City(caller).workOn(request["idu"]), "time"};
    const Data institute = City(caller).building(request["idu"]);
    // A request with a `tech_id` fits only that research, so an old request can't shorten the next
    // one begun in the same building. One without it, as `ask` first builds it, fits whatever is
    // running.
    const bool isRunning = institute["end_time"].number() > caller.now && institute["tech_id"] &&
                           (!request["tech_id"] || request["tech_id"] == institute["tech_id"]);
    return {isRunning ? institute : Data(), "end_time"};
}

// A lord of the start data has no account to look into, so the end noted in his request decides:
// 1000 is over at 1000 sharp. For a player the city is asked, through a Caller of his own.
bool isOver(const Caller& caller, const std::string& uid, const Data& request) {
    if (isFixed(caller, uid)) return request["end_time"].number() <= caller.now;
    Caller owner = callerFor(caller, *accountOf(caller.world, uid));
    return !workOf(owner, request).record;
}

// --- Asking

const Action list("GET_GUILD_HELP_LIST", [](Caller& caller, const Data&) -> Answer {
    const Guilds guilds(caller);
    if (!guilds.own()) return notAllowed();
    Data info = goddess(caller, guilds.own());
    info.set("help_list", guilds.helpList());
    return info;
});
const Idle watched("GET_GUILD_HELP_LIST");

const Action ask("GroupAction.askGroupHelp", [](Caller& caller, const Data& fields) -> Answer {
    const Guilds guilds(caller);
    const Data guild = guilds.own(), self = guilds.asMember(), slot = fields["build_idu"];
    // Starts with the kind and the slot, which is all that `workOf` needs. The rest is added once
    // it is known that a work is going on.
    Data request = Data::map({{"type", fields["type"]},
                              {"idu", slot},
                              {"current", 0},
                              {"max", mostHelps},
                              {"start_time", std::floor(caller.now)},
                              {"helpers", Data::map()}});
    const Work work = workOf(caller, request);
    // Made of kind and slot, such as "r1_72" for a construction in slot 72, so one slot can't have
    // two open requests of a kind. A random id would let a player ask again and again for the same
    // work.
    const std::string id = text::of("r", fields["type"].whole(), "_", slot.text());
    if (!guild || !work.record || guilds.helpList()[self["uid"].text()].has(id)) return notAllowed();
    for (const char* field : {"name", "head", "img"}) request.set(field, self[field]);
    // Read through the work's own key and stored under "end_time" for both kinds, so that readers
    // of requests needn't tell them apart.
    request.set("end_time", work.record[work.end]);
    if (fields["type"].whole() == Research) {
        for (const char* field : {"tech_id", "tech_lv"}) request.set(field, work.record[field]);
    } else {
        const Data building = City(caller).building(slot);
        request.set("build_id", building["build_id"]);
        request.set("lv", building["build_lv"]);
    }
    mapAt(guild["helps"], self["uid"].text()).set(id, request);
    tellEverybody(caller, "GUILD_ASK_ASSIST",
                  Data::map({{"info", Data::map({{"uid", self["uid"]}, {"name", self["name"]}})}}),
                  guild["gid"].text());
    return Data::map();
});

// --- Being helped

/// The asker hears of the end of his work, and who has helped, if anybody has.
void tellHelp(Caller& caller, const Data& helper, const Data& request, const Work& work) {
    // `caller` must be the asker, as his uid goes out and the message is pushed to him. Without a
    // helper "old" is 1, which is so for the goddess and for `tellEnds`. The info travels as JSON
    // text inside "msg", not as a nested map.
    const Data info = Data::map({{"fid", caller.account->state["uid"]},
                                 {"name", helper["name"]},
                                 {"type", request["type"]},
                                 {"idu", request["idu"]},
                                 {"end_time", work.record[work.end]},
                                 {"b_id", request["build_id"]},
                                 {"b_lv", request["lv"]},
                                 {"t_id", request["tech_id"]},
                                 {"t_lv", request["tech_lv"]},
                                 {"old", helper ? 0 : 1}});
    caller.push("Ack_Union_Goddess_Help", Data::map({{"msg", writeJson(Data::map({{"info", info}}))}}));
}

// The end never falls before the present second: with an end of 1000, 60 seconds off and the time
// at 950.4, it becomes 950 and not 940. The request gets its copy after that, so it shows the
// limited value.
void shorten(const Caller& asker, const Work& work, Data request, double seconds) {
    const double end = work.record[work.end].number() - seconds;
    Data(work.record).set(work.end, std::max(std::floor(asker.now), end));
    request.set("end_time", work.record[work.end]);
}

/// Shortens the asker's work, and notes who has helped him.
void takeHelp(Caller& asker, const Data& helper, Data request) {
    // Everything here is the asker's: his work, his guild's goddess and the purse that takes the
    // log. The helper comes only as a member's record, of which uid, name, head and img are used.
    const Work work = workOf(asker, request);
    if (!work.record) return;
    const Guilds guilds(asker);
    // Kept in a variable because the log entry states the same saving that was taken off the work.
    const double saved = goddessRow(asker, guilds.own()["god_lv"].whole(1))["time_reduce"].number();
    shorten(asker, work, request, saved);
    mapAt(request, "helpers").set(helper["uid"].text(), 1);
    request.set("current", request["current"].whole() + 1);
    Data entry = Data::map({{"time", std::floor(asker.now)}, {"save_time", saved}});
    for (const char* field : {"name", "head", "img"}) entry.set(field, helper[field]);
    for (const char* field : {"type", "idu", "build_id", "lv", "tech_id", "tech_lv"})
        entry.set(field, request[field]);
    if (!guilds.purse().has("log")) guilds.purse().set("log", Data::list());
    guilds.purse()["log"].append(entry);
    tellHelp(asker, helper, request, work);
}

/// The goddess helps with constructions by herself. What that has saved is taken off when the player enters
/// the game, also at a midnight that finds it open; each request counts the helps that have been.
void takeGoddessHelp(Caller& caller) {
    constexpr double interval = 300;  // seconds between two of them
    const Data guild = Guilds(caller).own();
    const Data row = goddessRow(caller, guild["god_lv"].whole(1));
    for (Data request : guild["helps"][caller.account->state["uid"].text()].values()) {
        const Work work = workOf(caller, request);
        if (!work.record || request["type"].whole() != Building) continue;
        const double since = caller.now - request["start_time"].number();
        // One help is due for each full 300 seconds since the request, up to the number of the
        // goddess's level. After 1000 seconds three are due, if `help_num` allows as many.
        const double due = std::min(std::floor(since / interval), row["help_num"].number());
        const double before = request["goddess"].number();
        if (due <= before) continue;
        // Only the helps not yet taken off count: with three due and one noted before, two are
        // applied. Without the noted number, each login would take off the whole sum again.
        shorten(caller, work, request, (due - before) * row["time_reduce"].number());
        request.set("goddess", due);
        tellHelp(caller, {}, request, work);
    }
}
const CatchUp beforeLogin{CatchUpOrder::Works, takeGoddessHelp};

// --- Helping others

/// Pays the helper, and gives the goddess experience.
void reward(Caller& caller, const Guilds& guilds) {
    Data purse = guilds.purse(), guild = guilds.own();
    // The last help of a day pays only what is left: with a limit of 100, 90 gained and 20 for a
    // help, it pays 10. Beyond the limit this is negative, so the sum below cuts it at 0. "gained"
    // counts towards the limit and "gold" is what he can spend, hence both grow.
    const double paid = std::min(goldForHelp, goldADay - purse["gained"].number());
    for (const char* count : {"gained", "gold"})
        purse.set(count, purse[count].number() + std::max(0.0, paid));
    const std::int64_t lv = guild["god_lv"].whole(1);
    // The experience needed stands in the row of the next level, while what a help adds stands in
    // that of the present one.
    const Data next = goddessRow(caller, lv + 1);
    const double exp = guild["god_exp"].number() + goddessRow(caller, lv)["exp_add"].number();
    const bool rises = next && exp >= next["exp_need"].number();
    guild.set("god_lv", rises ? lv + 1 : lv);
    // What exceeds the need is carried over: 95 and 10 more against a need of 100 gives a new
    // level with 5. On the highest level nothing is taken off and the experience goes on growing.
    guild.set("god_exp", rises ? exp - next["exp_need"].number() : exp);
    countDeed(caller, deed::guildHelp);
}

/// Helps with those of the others' requests that fit.
Answer help(Caller& caller, const std::function<bool(const std::string& uid, const Data& request)>& fits) {
    const Guilds guilds(caller);
    const std::string self = caller.account->state["uid"].text();
    int helped = 0;
    for (const auto& [uid, requests] : guilds.helpList().entries()) {
        for (const auto& [id, shown] : requests.entries()) {
            if (uid == self || !fits(uid, shown)) continue;
            // Fetched from the guild by the same uid and id, so that the changes reach the stored
            // request whatever the list hands out for showing.
            Data request = guilds.own()["helps"][uid][id];
            // Such a lord has no account, so `callerFor` would have nothing to work on. His
            // request only counts the help and notes the helper.
            if (isFixed(caller, uid)) {
                request.set("current", request["current"].whole() + 1);
                mapAt(request, "helpers").set(self, 1);
            } else {
                Caller asker = callerFor(caller, *accountOf(caller.world, uid));
                takeHelp(asker, guilds.self(), request);
            }
            // Inside the loop, so helping with three requests pays and gives experience three
            // times, until the day's gold is used up.
            reward(caller, guilds);
            ++helped;
        }
    }
    return helped > 0 ? Answer(Data::map()) : notAllowed();
}
const Action all("Help_All", [](Caller& caller, const Data&) {
    return help(caller, [](const auto&...) { return true; });
});
// The client names a request by its owner, kind and slot and not by its id. The types are compared
// as numbers and the slots as text, as they may arrive in either form.
const Action one("Help_One", [](Caller& caller, const Data& fields) {
    return help(caller, [&](const std::string& uid, const Data& request) {
        return uid == fields["fid"].text() && request["type"].whole() == fields["type"].whole() &&
               request["idu"].text() == fields["build_idu"].text();
    });
});

const Action log("All_Help_Log", [](Caller& caller, const Data&) -> Answer {
    const Guilds guilds(caller);
    if (!guilds.own()) return notAllowed();
    const Data helps = guilds.purse()["log"];
    // A copy goes out, and a player whom nobody has helped gets an empty list instead of nothing.
    return Data::map({{"help_log", helps ? helps.clone() : Data::list()}});
});

const Action raise("LV_UP_GODNESS", [](Caller& caller, const Data&) -> Answer {
    constexpr int vipNeeded = 4;
    const Guilds guilds(caller);
    Data guild = guilds.own();
    const std::int64_t lv = guild["god_lv"].whole(1);
    if (!guild || guilds.status() < grade::deputy || !goddessRow(caller, lv + 1) ||
        caller.account->state["user_info"]["vip_lv"].whole() < vipNeeded ||
        guild["god_rests_until"].number() > caller.now)
        return notAllowed();
    Goods goods(caller);
    // Paying comes after all other conditions, because it takes the diamonds and nothing may
    // refuse after it. The price stands in the row of the present level, not in that of the next.
    if (!goods.pay(Data::map({{"D", goddessRow(caller, lv)["need_diamond"]}}))) return tooPoor();
    guild.set("god_lv", lv + 1);
    // A bought level starts from nothing, unlike one reached by helps, which keeps the surplus.
    guild.set("god_exp", 0);
    guild.set("god_rests_until", std::floor(caller.now) + goddessRests);
    return goods.answer(goddess(caller, guild));
});

// --- What the lords of the start data do

/// Each of them who is online helps once.
void receiveHelp(Caller& caller, const Guilds& guilds, Data request) {
    const Work work = workOf(caller, request);
    const double helps = static_cast<double>(request["helpers"].size());
    // The first help is due 5 seconds after the request, the second after 10, the third after 15.
    // Players who have helped count too, so each of them puts off the next lord's help.
    if (!work.record || caller.now < request["start_time"].number() + (helps + 1) * helpInterval) return;
    for (const auto& [uid, member] : guilds.own()["members"].entries()) {
        if (member["online"].whole() != 1 || request["helpers"].has(uid) || !isFixed(caller, uid)) continue;
        // Leaves after one helper, so a request gets at most one such help each time the chore
        // runs. When nobody suitable is left, the loop ends without doing anything.
        return takeHelp(caller, member, request);
    }
}

/// They help each other too, which only shows in the counts.
void helpFixed(Caller& caller, const Data& guild) {
    constexpr double interval = 30;
    for (const auto& [uid, requests] : guild["helps"].entries()) {
        if (!isFixed(caller, uid)) continue;
        for (const Data& request : requests.values()) {
            const double due = (caller.now - request["start_time"].number()) / interval;
            const std::int64_t helped = request["current"].whole();
            // One help for every 30 seconds, so a count of 2 becomes 3 after 90 seconds. It stops
            // at half, which is 5 for a maximum of 10, and leaves the rest to players.
            if (helped >= request["max"].whole() / 2 || static_cast<double>(helped) + 1 > due) continue;
            Data(request).set("current", helped + 1);
            const Data told = Data::map({{"fid", uid}, {"idu", request["idu"]}, {"type", request["type"]}});
            caller.push("GUILD_ASSIST", Data::map({{"info", told}}));
        }
    }
}

/// One after the other they ask for help themselves.
void askAnew(Caller& caller, Data guild) {
    if (guild["asked"].number() + askInterval > caller.now) return;
    // The first time only starts the clock, so a guild's first request comes 300 seconds later and
    // not at once.
    const bool isFirst = !guild["asked"];
    guild.set("asked", std::floor(caller.now));
    if (isFirst) return;
    const std::vector<Data> members = guild["members"].values();
    // Counts on through the guild's life, which gives each request an id of its own, such as "a7",
    // and also picks whose turn it is.
    const std::int64_t number = guild["requests"].whole() + 1;
    guild.set("requests", number);
    for (std::size_t i = 0; i < members.size(); ++i) {
        // Starts at the number's place and passes over players: with five members, number 7 begins
        // at index 2. The remainder makes it go round, so each member is looked at once.
        const Data member = members[(i + static_cast<std::size_t>(number)) % members.size()];
        if (!isFixed(caller, member["uid"].text())) continue;
        // The work is made up, with slots from 70 to 77 in turn: number 7 gives 77 and number 8
        // gives 70. It ends after 900 seconds, when `isOver` lets it be forgotten.
        Data request = Data::map({{"type", Building},
                                  {"idu", 70 + number % 8},
                                  {"build_id", "B3"},
                                  {"lv", castleLevelOf(caller, member["uid"].text())},
                                  {"current", 0},
                                  {"max", mostHelps},
                                  {"start_time", std::floor(caller.now)},
                                  {"end_time", std::floor(caller.now) + 3 * askInterval},
                                  {"helpers", Data::map()}});
        for (const char* field : {"name", "head", "img"}) request.set(field, member[field]);
        mapAt(guild["helps"], member["uid"].text()).set(text::of("a", number), request);
        const Data told = Data::map({{"uid", member["uid"]}, {"name", member["name"]}});
        caller.push("GUILD_ASK_ASSIST", Data::map({{"info", told}}));
        return pushNotice(caller, notice::guildHelp, Data::list({member["name"]}));
    }
}

const Chore helpEachOther([](Caller& caller) {
    if (!caller.account->state.has("lord")) return;
    const Guilds guilds(caller);
    const Data guild = guilds.own();
    if (!guild) return;
    // Must come first, so that the steps below don't meet requests whose work is done.
    forgetEndedWorks(caller, guild);
    for (const Data& request : guild["helps"][caller.account->state["uid"].text()].values())
        receiveHelp(caller, guilds, request);
    helpFixed(caller, guild);
    askAnew(caller, guild);
});

}  // namespace

// Tells the player the end of each construction in his queue and of each building's research, in
// the message that a help also uses. As there is no helper and only kind, slot and research are
// filled in, the client gets the ends without the details of a request.
void tellEnds(Caller& caller) {
    const City city(caller);
    for (const Data& queue : city.record()["queue"].values()) {
        const Data slot = queue["build_idu"], work = city.workOn(slot);
        const Data request = Data::map({{"type", Building}, {"idu", slot}});
        // When no work is found in the slot, the queue's own record is sent in its place, so each
        // queue is told of.
        tellHelp(caller, {}, request, {work ? work : queue, "time"});
    }
    for (const auto& [slot, building] : city.buildings().entries()) {
        const Data request = Data::map({{"type", Research}, {"idu", slot}, {"tech_id", building["tech_id"]}});
        if (building["tech_id"]) tellHelp(caller, {}, request, {building, "end_time"});
    }
}

// Setting an entry to nothing removes it, on which the size check relies: a member whose last
// request has gone loses his empty map as well.
void forgetEndedWorks(const Caller& caller, const Data& guild) {
    for (const auto& [uid, requests] : guild["helps"].entries()) {
        for (const auto& [id, request] : requests.entries())
            if (isOver(caller, uid, request)) Data(requests).set(id, {});
        if (requests.size() == 0) guild["helps"].set(uid, {});
    }
}

}  // namespace localserver
