#pragma once

#include "localserver/Actions.h"

namespace localserver {

/// The goals and the race by their kinds; empty once nothing can be taken any more.
Data newServerOf(Caller& caller);

}  // namespace localserver
