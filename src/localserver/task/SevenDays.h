#pragma once

#include "localserver/Actions.h"

namespace localserver {

/// The seconds until the tasks of a newcomer's first or second event end, and until it closes, for the login.
Data sevenDayTimesOf(const Caller& caller, int flag);

}  // namespace localserver
