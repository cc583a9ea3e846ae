// The king, and what he does for his kingdom. Whoever asks here may do all that he may.

#include "localserver/state/Goods.h"
#include "localserver/state/StartData.h"

#include <cmath>

namespace localserver {

namespace {

Data kingdom(Caller& caller) { return shared(caller)["kingdom"]; }

Data nameOf(Caller& caller, const std::string& uid) {
    const Data player = shared(caller)["players"][uid];
    return player ? player["name"] : Data(uid);
}

const Action view("Get_King_View_DATA",
                  [](Caller& caller, const Data&) -> Answer { return kingdom(caller)["king"].clone(); });

const Action readNotice("Read_King_Notice", [](Caller& caller, const Data&) -> Answer {
    return Data::map({{"message", kingdom(caller)["notice"]}});
});
const Action setNotice("Set_King_Notice", [](Caller& caller, const Data& fields) -> Answer {
    kingdom(caller).set("notice", fields["msg"].text());
    return Data::map();
});

const Action grants("Read_King_Grant", [](Caller& caller, const Data&) -> Answer {
    return Data::map({{"rewards", kingdom(caller)["grants"].clone()}});
});
const Action grant("Set_King_Grant", [](Caller& caller, const Data& fields) -> Answer {
    Data all = kingdom(caller)["grants"];
    const std::string id = fields["id"].text(), uid = fields["uid"].text();
    if (!all.has(id)) all.set(id, Data::list());
    all[id].append(Data::map({{"uid", uid}, {"name", nameOf(caller, uid)}, {"gSName", "RAV"}}));
    return Data::map();
});

const Action titles("Get_King_Title", [](Caller& caller, const Data&) -> Answer {
    return Data::map({{"titles", Data::list(kingdom(caller)["titles"].clone().values())}});
});
const Action setTitle("Set_King_Title", [](Caller& caller, const Data& fields) -> Answer {
    const std::string id = fields["id"].text(), uid = fields["uid"].text();
    kingdom(caller)["titles"].set(
        id, Data::map({{"titleId", id}, {"uid", uid}, {"name", nameOf(caller, uid)}, {"k", 1}}));
    return Data::map();
});
const Action cancelTitle("Cancle_King_Title", [](Caller& caller, const Data& fields) -> Answer {
    kingdom(caller)["titles"].set(fields["id"].text(), {});
    return Data::map();
});

const Action enhancements("Read_King_Enhance", [](Caller& caller, const Data&) -> Answer {
    return Data::map({{"enhance", Data::list(kingdom(caller)["enhancements"].clone().values())}});
});
const Action enhance("Set_King_Enhance", [](Caller& caller, const Data& fields) -> Answer {
    constexpr double duration = 86400;
    const std::string id = fields["id"].text();
    const Data row = caller.world.tables.row("brannock_kingdom_buff", id);
    if (!row) return notAllowed();
    Goods goods(caller);
    if (!goods.pay(row["consume"])) return tooPoor();
    const double now = std::floor(caller.now);
    kingdom(caller)["enhancements"].set(id,
                                        Data::map({{"id", id}, {"sTime", now}, {"eTime", now + duration}}));
    return goods.answer();
});

/// All lords in the kingdom's prisons are free.
const Action amnesty("King_Amnesty", [](Caller& caller, const Data&) -> Answer {
    for (auto& [token, account] : caller.world.accounts)
        if (account.state["more"].isContainer()) account.state["more"].set("prison", Data::map());
    return Data::map();
});

const Action overview("Thumbnail_Data", [](Caller& caller, const Data&) -> Answer {
    return kingdom(caller)["overview"].clone();
});
const Action setOverview("Thumbnail_Set_Guild_Data", [](Caller& caller, const Data& fields) -> Answer {
    kingdom(caller)["overview"].set("view", fields["view"].whole());
    return Data::map();
});

}  // namespace

}  // namespace localserver
