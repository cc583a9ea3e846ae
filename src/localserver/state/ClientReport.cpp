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

Answer takeNote(Caller&, const Data&) { return Data::map(); }
/// A package has arrived beside the game.
const Action quietLoad("UserAction.mbQuietLoad", takeNote);
/// How the player likes the game.
const Action rating("UserAction.statIos", takeNote);

}  // namespace

}  // namespace localserver
