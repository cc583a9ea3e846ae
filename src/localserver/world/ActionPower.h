#pragma once

#include "localserver/Actions.h"

namespace localserver {

// What marches against monsters cost. It comes back by itself, a point at a time, up to the rule table's
// "base_energy"; items lift it above that.

/// As it is now.
double actionPower(const Caller& caller);
/// False, and nothing is taken, when it isn't enough.
bool spendActionPower(const Caller& caller, double points);
/// Pushes how much there is.
void tellActionPower(const Caller& caller);

}  // namespace localserver
