#pragma once

#include "localserver/Actions.h"

namespace localserver {

/// Whether the player of this account is at the gate.
bool isOnline(const Account& account, double now);

/// Since when he isn't any more.
double lastSeen(const Account& account);

}  // namespace localserver
