#include "localserver/login/Presence.h"

#include <cmath>

namespace localserver {

namespace {

constexpr const char* seen = "seen";

const Command leave(leftGate, [](Caller& caller, const Data&) { noteSeen(caller); });

}  // namespace

bool isOnline(const Account& account, double now) {
    constexpr double longestPause = 5;  // chores are done every second, but the machine may be busy
    return account.lastChores && now - *account.lastChores < longestPause;
}

double lastSeen(const Account& account) { return account.state["more"][seen].number(); }

void noteSeen(const Caller& caller) { caller.account->state["more"].set(seen, std::floor(caller.now)); }

}  // namespace localserver
