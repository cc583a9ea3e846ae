/*
 * Answers the client's two heartbeat commands, one with the server's time in whole seconds and the
 * client's own "ct" sent back, the other with an empty push.
 */
#include "localserver/Actions.h"

#include <cstdint>

namespace localserver {

namespace {

const Command heartBeat("Req_Heart_Beat", [](Caller& caller, const Data& body) {
    caller.push("ACK_Heart_Beat",
                Data::map({{"st", static_cast<std::int64_t>(caller.now)}, {"ct", body["ct"]}}));
});

const Command emptyHeart("Req_Empty_Heart",
                         [](Caller& caller, const Data&) { caller.push("Ack_Empty_Heart", Data::map()); });

const Idle beats[] = {Idle("Req_Heart_Beat"), Idle("Req_Empty_Heart")};

}  // namespace

}  // namespace localserver
