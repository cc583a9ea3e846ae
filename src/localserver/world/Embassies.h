#pragma once

#include "localserver/Actions.h"

#include <string>

namespace localserver {

/// Whether this lord's embassy takes so many more soldiers, given as a formation's list.
bool hasRoomFor(Caller& caller, const std::string& uid, const Data& soldiers);

}  // namespace localserver
