#pragma once

#include "localserver/Actions.h"

namespace localserver {

/// Guild gold for each member helped, up to so much a day.
inline constexpr double goldForHelp = 100, goldADay = 1000;

/// Drops the requests whose works are over.
void forgetEndedWorks(const Caller& caller, const Data& guild);

}  // namespace localserver
