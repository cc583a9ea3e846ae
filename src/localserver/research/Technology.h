#pragma once

#include "localserver/Actions.h"

#include <string>

namespace localserver {

/// What the player's studies have added to a lasting buff, for others who give that buff a new value.
double studiedShare(const Caller& caller, const std::string& buff);

}  // namespace localserver
