#pragma once

#include "localserver/Actions.h"

#include <string>

namespace localserver {

/// Name, level and server of those who have come by this lord's code, by their uids.
Data invitedBy(Caller& caller, const std::string& uid);

}  // namespace localserver
