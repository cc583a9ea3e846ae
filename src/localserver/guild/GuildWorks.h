#pragma once

#include "localserver/Actions.h"

namespace localserver {

/// Guild gold for each member helped, up to so much a day.
inline constexpr double goldForHelp = 100, goldADay = 1000;

/// The share of the time for building that a raised technology of the player's guild saves. His client hears
/// of it only when it is raised.
double buildTimeSaved(Caller& caller);

/// Drops the requests whose works are over.
void forgetEndedWorks(const Caller& caller, const Data& guild);

}  // namespace localserver
