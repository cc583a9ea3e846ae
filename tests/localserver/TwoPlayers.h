/*
 * Sets up a world with accounts "a" and "b" and calls the server's handlers in the same thread.
 * ask, pass and join each get a Caller from callerOf, which ties the shared world_, the clock now
 * and one account together and writes the names of messages into pushed or told. Time stands still
 * unless pass or a test moves now.
 */
#pragma once

#include "base/Json.h"
#include "localserver/Actions.h"
#include "localserver/Chores.h"
#include "localserver/guild/Guilds.h"
#include "localserver/state/StartData.h"

#include <gtest/gtest.h>

#include <string>
#include <vector>

namespace localserver {

/// Two accounts, "a" and "b", asked without a connection. Fields are written as JSON.
class TwoPlayers : public testing::Test {
protected:
    TwoPlayers() {
        for (const char* uid : {"a", "b"}) {
            Account& account = world_.accounts[uid];
            account.token = uid;
            account.state = startOfAccount(world_, uid, now);
            account.state.set("uid", uid);
            for (const char* id : {"uid", "uidk", "name"}) account.state["lord"].set(id, uid);
        }
    }

    Answer ask(const std::string& action, const std::string& fields = "{}", const char* uid = "a") {
        Caller caller = callerOf(uid);
        return findAction(action)->handler(caller, readJson(fields).data);
    }
    // Runs the chores before it moves the clock, so pass(2) runs them at now and at now + 1 and
    // leaves now 2 higher. A part of a second counts as a whole one.
    void pass(double seconds, const char* uid = "a") {
        for (; seconds > 0; --seconds, ++now) {
            Caller caller = callerOf(uid);
            doChores(caller);
        }
    }
    void join(std::int64_t status, const char* uid = "a") {
        Caller caller = callerOf(uid);
        Guilds guilds(caller);
        guilds.enter("1", guilds.asMember(), status);
        renewMembership(caller);
    }
    // The Caller points into world_ and its callbacks capture this, so it must not outlive the
    // fixture. at() throws for a uid that has no account instead of adding one.
    Caller callerOf(const char* uid) {
        return {world_, now, &world_.accounts.at(uid),
                [this](const std::string& name, const Data&) { pushed.push_back(name); },
                [this](const std::string& token, const std::string& name, const Data&) {
                    told.push_back(token + " " + name);
                }};
    }
    Data state(const char* uid = "a") { return world_.accounts.at(uid).state; }

    double now = 1'500'000'000;
    std::vector<std::string> pushed;  ///< to who asks
    std::vector<std::string> told;    ///< to others, with their names before it
    World world_{.assets = "assets", .tables = localserver::Tables("assets/config")};
};

}  // namespace localserver
