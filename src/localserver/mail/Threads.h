#pragma once

#include "base/Data.h"

namespace localserver {

struct Caller;

/// Adds to a thread what depends on the players as they are now: names, guilds and heads.
void describeThread(Caller& caller, Data mail);

}  // namespace localserver
