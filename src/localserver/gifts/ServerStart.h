#pragma once

#include "localserver/Actions.h"

namespace localserver {

/// The midnight at which the first day of the server began.
std::int64_t openingOf(Caller& caller);

/// How far the rewards for the server's first days are, for the login.
Data serverStartOf(Caller& caller);

}  // namespace localserver
