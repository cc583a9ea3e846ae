// Garrisons of wonders, and soldiers who help elsewhere.

#include "localserver/state/Goods.h"
#include "localserver/state/StartData.h"

namespace localserver {

namespace {

Data garrison(Caller& caller, const Data& body) {
    return shared(caller)["garrisons"][body["wonderId"].text()];
}

void tell(Caller& caller, const Data& body) {
    Data push = Data::map({{"k", body["k"]}, {"wonderId", body["wonderId"]}, {"participant", Data::list()}});
    const Data armies = garrison(caller, body);
    for (const auto& [name, part] : armies.clone().entries()) push.set(name, part);
    caller.push("Ack_Wonder_Army_Data", push);
}
const Command armies("Req_Wonder_Army_Data", tell);

void sendHome(Caller& caller, const Data& body) {
    Data left = Data::list();
    for (const Data& lord : garrison(caller, body)["participant"].values())
        if (lord["uid"].text() != body["uid"].text()) left.append(lord);
    if (Data here = garrison(caller, body)) here.set("participant", left);
    caller.push("Ack_Wonder_Member_Update", body.clone());
}
const Command repatriate("Req_Wonder_Repatriate_Army", sendHome);
const Command withdraw("Req_Wonder_Withdraw_By_Self", sendHome);

const Command dissolve("Req_Wonder_Dissolution", [](Caller& caller, const Data& body) {
    shared(caller)["garrisons"].set(body["wonderId"].text(), {});
    tell(caller, body);
});

/// The next in the list leads.
const Command changeLeader("Req_Wonder_Change_Leader", [](Caller& caller, const Data& body) {
    Data here = garrison(caller, body);
    const Data next = here["participant"][1];
    if (!next) return;
    here.set("publisher", next.clone());
    caller.push("Ack_Wonder_Change_Laeder",
                Data::map({{"k", body["k"]}, {"wonderId", body["wonderId"]}, {"name", next["name"]}}));
    tell(caller, body);
});

// --- The embassy

void tellEmbassy(Caller& caller, const Data&) {
    caller.push("Ack_Embass_Data", more(caller, "embassy").clone());
}
const Command embassy("Req_Embass_Data", tellEmbassy);
const Command sendAllHome("Req_Repatriate_Embass_Data", [](Caller& caller, const Data& body) {
    const Data nobody = Data::map({{"lord", 0}, {"hero", Data::list()}, {"soldier", Data::list()}});
    more(caller, "embassy").set(body["type"].whole() == 1 ? "helpFormation" : "holdFormation", nobody);
    tellEmbassy(caller, body);
});

// --- The chat

const Command say("Req_Chat_Send", [](Caller& caller, const Data& body) {
    const Data& state = caller.account->state;
    const Data number = shared(caller)["messages"];
    shared(caller).set("messages", number.whole() + 1);
    caller.push("Ack_Chat_Recv",
                Data::map({{"chatData", Data::list({Data::map({{"msgId", number.whole() + 1},
                                                               {"channel", body["tp"]},
                                                               {"content", body["content"]},
                                                               {"lang", "en"},
                                                               {"time", caller.now},
                                                               {"uid", state["uid"]},
                                                               {"k", state["k"]},
                                                               {"name", state["lord"]["name"]}})})}}));
});

}  // namespace

}  // namespace localserver
