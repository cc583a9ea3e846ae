#include "localserver/login/Presence.h"

#include "localserver/Chores.h"
#include "localserver/state/Day.h"

#include <cmath>

namespace localserver {

namespace {

constexpr const char* seen = "seen";

void noteSeen(const Caller& caller) { caller.account->state["more"].set(seen, std::floor(caller.now)); }

const Command leave(leftGate, [](Caller& caller, const Data&) { noteSeen(caller); });
/// A server that is killed hears nobody leave.
const Chore stay(noteSeen);

}  // namespace

bool isOnline(const Account& account, double now) {
    constexpr double longestPause = 5;  // chores are done every second, but the machine may be busy
    return account.lastChores && now - *account.lastChores < longestPause;
}

/// Of who was last there under an older build, only the day is known.
double lastSeen(const Account& account) {
    const Data more = account.state["more"];
    return more[seen].number(double(startOfDay(more["loginGifts"]["day"].whole())));
}

}  // namespace localserver
