#pragma once

#include "localserver/buffs/Boosts.h"
#include "localserver/world/March.h"

#include <string>
#include <vector>

namespace localserver {

/// Sets `state`, `nextOpenTime` and `pkEndTime` of a wonder's cell: it is fought for at the same hours each
/// day.
void setWonderTimes(const Caller& caller, Data info);

/// Without an id it is the great wonder, and who holds that is king.
Data wonderCell(Caller& caller, const std::string& id);
/// The cells of those that the guild holds.
std::vector<Data> wondersOf(Caller& caller, const std::string& gid);
/// What his guild's wonders give the player.
Boost wondersBoost(Caller& caller);

/// Why nobody can attack it, or help there; null when one can.
const char* refuseWonder(Caller& caller, const Data& cell, const Data& order);
const char* refuseWonderHelp(Caller& caller, const Data& cell);

/// The winner's guild holds it, and his army stays as its garrison.
void attackWonder(March& march, double when);

/// Of the armies that defend the wonder at that time, on the scale of a lord's rating. The lords of the start
/// data each send a part of theirs to the wonders of their guild.
double garrisonPower(Caller& caller, const Data& cell, double when);
/// Puts the army on the garrison's list, from its departure on.
void joinGarrison(const March& march);
void leaveGarrison(March& march);

}  // namespace localserver
