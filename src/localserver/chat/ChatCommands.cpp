#include "localserver/state/StartData.h"

namespace localserver {

namespace {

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
