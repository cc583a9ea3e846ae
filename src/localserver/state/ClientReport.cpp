#include "base/Log.h"
#include "localserver/Actions.h"

namespace localserver {

namespace {

/// Errors that a client has met.
const Action report(
    "ClientAction.setClientData",
    [](Caller&, const Data& fields) -> Answer {
        log::info("a client reports: ", fields["error_msg"].text());
        return Data::map();
    },
    Login::NotNeeded);

/// A package has arrived beside the game.
const Action quietLoad("UserAction.mbQuietLoad", [](Caller&, const Data&) -> Answer { return Data::map(); });

}  // namespace

}  // namespace localserver
