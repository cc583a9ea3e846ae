// Members of a guild, those who want to join, and messages between guilds.

#include "base/Text.h"
#include "localserver/guild/Guilds.h"
#include "localserver/state/Goods.h"

#include <algorithm>
#include <cmath>
#include <vector>

namespace localserver {

namespace {

const Action members("Member_GUILD", [](Caller& caller, const Data& fields) -> Answer {
    const Data guild = Guilds(caller).find(fields["gid"].text());
    return guild ? Answer(Data::map({{"member", Data::list(guild["members"].clone().values())}}))
                 : notAllowed();
});

const Action rank("My_Guild_Power_Rank", [](Caller& caller, const Data& fields) -> Answer {
    std::vector<Data> list = Guilds(caller).find(fields["gid"].text())["members"].clone().values();
    std::stable_sort(list.begin(), list.end(),
                     [](const Data& a, const Data& b) { return a["sword"].number() > b["sword"].number(); });
    for (std::size_t i = 0; i < list.size(); ++i) {
        list[i].set("rank", i + 1);
        list[i].set("uidk", list[i]["uid"]);
    }
    return Data::map({{"rank", Data::list(std::move(list))}});
});

const Action applies("Get_APPLY_LIST", [](Caller& caller, const Data&) -> Answer {
    return Data::map({{"group_user", Guilds(caller).own()["applies"].clone()}});
});

Answer decide(Caller& caller, const Data& fields, bool agrees) {
    Guilds guilds(caller);
    if (!guilds.isLeader()) return notAllowed();
    const Data guild = guilds.own();
    for (const std::string& uid : text::split(fields["fid_arr"].text(), ',')) {
        if (agrees && guild["applies"].has(uid)) guilds.join(guild["gid"].text(), guild["applies"][uid], 1);
        guild["applies"].set(uid, {});
    }
    return Data::map();
}
const Action agree("AGREE_APPLY",
                   [](Caller& caller, const Data& fields) { return decide(caller, fields, true); });
const Action refuse("REFUSE_APPLY",
                    [](Caller& caller, const Data& fields) { return decide(caller, fields, false); });
const Action invite("INVITE_UID", [](Caller& caller, const Data&) -> Answer {
    return Guilds(caller).own() ? Answer(Data::map()) : notAllowed();
});

/// Only those above a member may decide on him.
Data below(const Guilds& guilds, const Data& uid) {
    const Data member = guilds.own()["members"][uid.text()];
    return member["status"].whole() < guilds.self()["status"].whole() ? member : Data();
}
const Action kick("DO_KICK", [](Caller& caller, const Data& fields) -> Answer {
    Guilds guilds(caller);
    if (!guilds.isLeader() || !below(guilds, fields["fid"])) return notAllowed();
    guilds.leave(fields["fid"].text());
    return Data::map();
});
const Action grade("SET_GRADE", [](Caller& caller, const Data& fields) -> Answer {
    Guilds guilds(caller);
    Data member = below(guilds, fields["fid"]);
    if (!guilds.isLeader() || !member) return notAllowed();
    member.set("status", fields["grade"].whole());
    return Data::map();
});
const Action transfer("DO_TRANSFER", [](Caller& caller, const Data& fields) -> Answer {
    Guilds guilds(caller);
    Data member = below(guilds, fields["fid"]);
    if (guilds.self()["status"].whole() != 9 || !member) return notAllowed();
    guilds.self().set("status", 8);
    member.set("status", 9);
    guilds.own().set("cu_name", member["name"]);
    return Data::map();
});

const Action messages("Get_Guild_Diplomacy_Msg", [](Caller& caller, const Data& fields) -> Answer {
    const Data guild = Guilds(caller).find(fields["gid"].text());
    return Data::map({{"msg", Data::list(guild["messages"].clone().values())}});
});
const Action release("Release_Guild_Messages", [](Caller& caller, const Data& fields) -> Answer {
    const Data guild = Guilds(caller).find(fields["gid"].text()), self = caller.account->state["lord"];
    if (!guild) return notAllowed();
    guild["messages"].set(text::of("m", guild["messages"].size() + 1),
                          Data::map({{"msg", fields["msg"]},
                                     {"name", self["name"]},
                                     {"uidk", self["uidk"]},
                                     {"head", self["head"]},
                                     {"time", std::floor(caller.now)}}));
    return Data::map();
});

}  // namespace

}  // namespace localserver
