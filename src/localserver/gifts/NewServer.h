#pragma once

#include "localserver/Actions.h"

namespace localserver {

/// Adds to the login's answer whether the events of a new server run, and the goals for buying diamonds.
void addNewServer(Caller& caller, Data info);

}  // namespace localserver
