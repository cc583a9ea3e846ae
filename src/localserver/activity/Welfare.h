#pragma once

#include "localserver/Actions.h"

#include <string>

namespace localserver {

/// The rewards for being online, for the days of login and for the lord's levels, and the month cards, with
/// what the player has taken of them.
Data welfareOf(Caller& caller);

/// For a package that the player has paid in the phone's store. Those that are no month card change nothing.
void extendMonthCard(Caller& caller, const std::string& package, const Data& row);

}  // namespace localserver
