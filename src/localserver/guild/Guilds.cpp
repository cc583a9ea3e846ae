#include "localserver/guild/Guilds.h"

#include "localserver/state/StartData.h"

namespace localserver {

Guilds::Guilds(Caller& caller)
    : caller_(caller), uid_(caller.account->state["uid"].text()), all_(shared(caller)["guilds"]) {}

Data Guilds::own() const {
    for (const Data& guild : all_.values())
        if (guild["members"].has(uid_)) return guild;
    return {};
}

Data Guilds::asMember() const {
    const Data lord = caller_.account->state["lord"];
    return Data::map({{"uid", uid_},
                      {"name", lord["name"]},
                      {"head", lord["head"]},
                      {"sword", lord["sword"]},
                      {"lv", lord["lv"]},
                      {"k", caller_.account->state["k"]},
                      {"x", caller_.account->state["x"]},
                      {"y", caller_.account->state["y"]},
                      {"online", 1}});
}

void Guilds::join(const std::string& gid, const Data& member, int status) {
    Data entry = member.clone();
    entry.set("status", status);
    find(gid)["members"].set(member["uid"].text(), entry);
}

void Guilds::leave(const std::string& uid) {
    for (const Data& guild : all_.values()) guild["members"].set(uid, {});
}

Data Guilds::publicOf(const Data& guild) {
    Data known = guild.clone();
    known.set("member", guild["members"].size());
    for (const char* hidden : {"members", "applies", "helps", "gifts", "messages"}) known.set(hidden, {});
    return known;
}

Data Guilds::answer() const {
    const Data guild = own();
    if (!guild) return Data::map({{"isMember", 0}});
    Data group = publicOf(guild);
    group.set("status", self()["status"]);
    group.set("help_list", guild["helps"].clone());
    group.set("tipNum", Data::map({{"help", guild["helps"].size()},
                                   {"join", guild["applies"].size()},
                                   {"gift", guild["gifts"].size()},
                                   {"message", guild["messages"].size()}}));
    return Data::map({{"isMember", 1}, {"status", self()["status"]}, {"group", group}});
}

}  // namespace localserver
