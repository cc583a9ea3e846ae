#pragma once

#include "localserver/Actions.h"

namespace localserver {

/// The goals and the race by their kinds; empty once nothing can be taken any more.
Data newServerOf(Caller& caller);

/// Adds to the login's answer whether the events of a new server run, and the goals for buying diamonds.
void addNewServer(Caller& caller, Data info);

}  // namespace localserver
