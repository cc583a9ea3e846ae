#pragma once

#include "localserver/world/March.h"

namespace localserver {

/// Sets `state`, `nextOpenTime` and `pkEndTime` of a wonder's cell: it is fought for at the same hours each
/// day.
void setWonderTimes(const Caller& caller, Data info);

/// Why nobody can attack it, or help there; null when one can.
const char* refuseWonder(Caller& caller, const Data& cell, const Data& order);
const char* refuseWonderHelp(Caller& caller, const Data& cell);

/// The winner's guild holds it, and his army stays as its garrison.
void attackWonder(March& march, double when);

/// Puts the army on the garrison's list, from its departure on.
void joinGarrison(const March& march);
void leaveGarrison(March& march);

}  // namespace localserver
