#pragma once

#include "localserver/Actions.h"

namespace localserver {

/// Today's tasks and boxes, as their view, the main city and the login's late data tell them.
Data dailyTasksOf(const Caller& caller);

}  // namespace localserver
