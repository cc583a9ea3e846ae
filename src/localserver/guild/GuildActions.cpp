// Lists of guilds, and what belongs to the own one.

#include "base/Text.h"
#include "localserver/guild/Guilds.h"
#include "localserver/state/Goods.h"

#include <algorithm>
#include <vector>

namespace localserver {

namespace {

constexpr std::size_t pageLength = 4;

Data pageOf(std::vector<Data> guilds, std::int64_t page, const char* name) {
    std::stable_sort(guilds.begin(), guilds.end(), [](const Data& a, const Data& b) {
        return a["g_sword"].number() > b["g_sword"].number();
    });
    Data list = Data::list();
    const auto first = static_cast<std::size_t>(std::max<std::int64_t>(1, page) - 1) * pageLength;
    for (std::size_t i = first; i < std::min(guilds.size(), first + pageLength); ++i) {
        Data guild = Guilds::publicOf(guilds[i]);
        guild.set("rank", i + 1);
        list.append(guild);
    }
    return Data::map({{"page", page},
                      {"total_page", (guilds.size() + pageLength - 1) / pageLength},
                      {"total", guilds.size()},
                      {name, list}});
}

const Action ranking("GROUP_RANKING", [](Caller& caller, const Data& fields) -> Answer {
    return pageOf(Guilds(caller).all().values(), fields["page"].whole(1), "rank");
});

const Action search("SEARCH_GUILD", [](Caller& caller, const Data& fields) -> Answer {
    std::vector<Data> found;
    for (const Data& guild : Guilds(caller).all().values()) {
        const std::string name = guild["g_name"].text() + " " + guild["g_s_name"].text();
        const bool isWanted = name.find(fields["name"].text()) != std::string::npos;
        if (isWanted && (!fields["lang"] || fields["lang"] == guild["lang"])) found.push_back(guild);
    }
    return pageOf(found, fields["page"].whole(1), "group_arr");
});

bool isTaken(const Guilds& guilds, const Data& name, const char* field) {
    for (const Data& guild : guilds.all().values())
        if (guild[field].text() == name.text()) return true;
    return name.text().empty();
}
const char* fieldOf(const Data& kind) { return kind.whole() == 1 ? "g_s_name" : "g_name"; }

const Action checkName("CHECK_NAME", [](Caller& caller, const Data& fields) -> Answer {
    const bool taken = isTaken(Guilds(caller), fields["name"], fieldOf(fields["type"]));
    return Data::map({{"type", fields["type"]}, {"pass", taken ? 0 : 1}});
});

const Action found("CREATE_GUILD", [](Caller& caller, const Data& fields) -> Answer {
    Guilds guilds(caller);
    if (guilds.own() || isTaken(guilds, fields["name"], "g_name") ||
        isTaken(guilds, fields["shortName"], "g_s_name"))
        return notAllowed();
    Goods goods(caller);
    if (!goods.pay(Data::map({{"D", 200}}))) return tooPoor();
    const std::string gid = text::of(100 + guilds.all().size());
    Data all = guilds.all();
    all.set(gid, Data::map({{"gid", gid},
                            {"g_name", fields["name"]},
                            {"g_s_name", fields["shortName"]},
                            {"g_img", fields["img"]},
                            {"lang", fields["lang"]},
                            {"outer_message", fields["msg"]},
                            {"maxmember", 30},
                            {"cu_name", caller.account->state["lord"]["name"]},
                            {"wait", 0},
                            {"members", Data::map()},
                            {"applies", Data::map()},
                            {"helps", Data::map()},
                            {"gifts", Data::map()},
                            {"messages", Data::map()}}));
    guilds.join(gid, guilds.asMember(), 9);
    return goods.answer(guilds.answer());
});

const Action apply("APPLY_GUILD", [](Caller& caller, const Data& fields) -> Answer {
    Guilds guilds(caller);
    const Data guild = guilds.find(fields["gid"].text());
    if (!guild || guilds.own()) return notAllowed();
    if (guild["wait"].whole() == 1) {
        guild["applies"].set(caller.account->state["uid"].text(), guilds.asMember());
        return Data::map({{"pass", 0}});
    }
    guilds.join(fields["gid"].text(), guilds.asMember(), 1);
    Data answer = guilds.answer();
    answer.set("pass", 1);
    return answer;
});

Answer quit(Caller& caller) {
    Guilds guilds(caller);
    if (!guilds.own()) return notAllowed();
    guilds.leave(caller.account->state["uid"].text());
    return Data::map();
}
const Action doQuit("QUIT_GUILD", [](Caller& caller, const Data&) { return quit(caller); });

const Action dismiss("Dismiss_GUILD", [](Caller& caller, const Data&) -> Answer {
    Guilds guilds(caller);
    if (guilds.self()["status"].whole() != 9) return notAllowed();
    const std::string gid = guilds.own()["gid"].text();
    for (const auto& [uid, member] : guilds.own()["members"].entries()) guilds.leave(uid);
    Data(guilds.all()).set(gid, {});
    return Data::map();
});

const Action mine("My_GUILD", [](Caller& caller, const Data&) -> Answer { return Guilds(caller).answer(); });

const Action view("GET_GUILD_VIEW_INFO", [](Caller& caller, const Data& fields) -> Answer {
    const Data guild = Guilds(caller).find(fields["gid"].text());
    return guild ? Answer(Data::map({{"group", Guilds::publicOf(guild)}})) : notAllowed();
});

// --- What its leaders may change

Answer change(Caller& caller, const std::string& field, const Data& value) {
    Guilds guilds(caller);
    if (!guilds.isLeader()) return notAllowed();
    guilds.own().set(field, value);
    return Data::map({{field, value}});
}
const Action changeName("CHANGE_NAME", [](Caller& caller, const Data& fields) -> Answer {
    if (isTaken(Guilds(caller), fields["name"], fieldOf(fields["type"]))) return notAllowed();
    Goods goods(caller);
    if (!goods.pay(Data::map({{fields["type"].whole() == 1 ? "CU2" : "CU1", 1}}))) return tooPoor();
    const Answer changed = change(caller, fieldOf(fields["type"]), fields["name"]);
    return changed.msg == "success" ? Answer(goods.answer()) : changed;
});
const Action message("SET_GUILD_MESSAGE", [](Caller& caller, const Data& fields) {
    const std::string type = fields["type"].text();
    if (type != "center")
        return change(caller, type == "inner" ? "inner_message" : "outer_message", fields["msg"]);
    const Data note =
        Data::map({{"msg", fields["msg"]}, {"k", fields["k"]}, {"x", fields["x"]}, {"y", fields["y"]}});
    return change(caller, "center_message", Data::list({note}));
});
const Action language("SET_GUILD_LANGUAGE", [](Caller& caller, const Data& fields) {
    return change(caller, "lang", fields["lang"]);
});
const Action flag("SET_GROUP_IMG",
                  [](Caller& caller, const Data& fields) { return change(caller, "g_img", fields["id"]); });
const Action wait("SET_APPLY_MOUDLE", [](Caller& caller, const Data& fields) {
    return change(caller, "wait", fields["wait"].whole());
});

}  // namespace

}  // namespace localserver
