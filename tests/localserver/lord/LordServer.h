/*
 * Calls action handlers directly on one account in a world of its own. The constructor fills the
 * account from the start data of the given uid, ask() runs a handler on it at the time in now, and
 * tests may change both now and state() between requests.
 */
#pragma once

#include "base/Json.h"
#include "localserver/Actions.h"
#include "localserver/state/StartData.h"

namespace localserver {

/// One account, asked without a connection. Fields are written as JSON.
class LordServer {
public:
    explicit LordServer(const std::string& uid) : account_(world_.accounts["token"]) {
        account_.state = startOfAccount(world_, uid, now);
        account_.state.set("uid", uid);
        account_.state["lord"].set("uid", uid);
    }

    Answer ask(const std::string& action, const std::string& fields = "{}") {
        // Messages pushed to the client are dropped; only the answer counts.
        Caller caller{world_, now, &account_, [](const std::string&, const Data&) {}};
        return findAction(action)->handler(caller, readJson(fields).data);
    }
    Data& state() { return account_.state; }

    double now = 1'500'000'000;

private:
    // Must stay above account_, which refers to an entry in it and is initialised after it.
    World world_{.assets = "assets", .tables = localserver::Tables("assets/config")};
    Account& account_;
};

}  // namespace localserver
