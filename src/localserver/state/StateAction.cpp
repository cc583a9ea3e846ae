#include "localserver/Actions.h"

namespace {

const Action state(
    "ServerAction.state",
    [](Caller&, const Data&) -> Answer {
        return Data::map({{"state", "ready"}});
    },
    Login::NotNeeded);

}  // namespace
