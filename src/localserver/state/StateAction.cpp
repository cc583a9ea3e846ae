/*
 * Answers `ServerAction.state` with a fixed "ready", even before a login.
 */
#include "localserver/Actions.h"

namespace localserver {

namespace {

const Action state(
    "ServerAction.state",
    [](Caller&, const Data&) -> Answer {
        return Data::map({{"state", "ready"}});
    },
    Login::NotNeeded);

}  // namespace

}  // namespace localserver
